namespace Courtlark.Engine;

public enum Key
{ None = 0, Return = 13, Escape = 27, Space = 32, A = 97, RightAlt = 307, Mouse0 = 323, Pad0 = 350 }
