namespace Courtlark.Engine;

public enum Pivot
{ Center, Left, Right, Top, Bottom, TopLeft, TopRight, BottomLeft, BottomRight }
