namespace Courtlark.Engine;

public sealed class Font : Asset;
