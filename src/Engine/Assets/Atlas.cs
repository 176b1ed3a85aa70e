namespace Courtlark.Engine;

public sealed class Atlas : Asset;
