namespace Courtlark.Engine;

public sealed class DragScroll : Component;
