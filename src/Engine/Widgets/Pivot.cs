using System.Numerics;

namespace Courtlark.Engine;

public enum Pivot
{ Center, Left, Right, Top, Bottom, TopLeft, TopRight, BottomLeft, BottomRight }

public static class Pivots
{
    /// <summary>From the lower left corner, in parts of the size.</summary>
    public static Vector2 Part(this Pivot pivot) => new(
        pivot switch
        {
            Pivot.Left or Pivot.TopLeft or Pivot.BottomLeft => 0,
            Pivot.Right or Pivot.TopRight or Pivot.BottomRight => 1,
            _ => 0.5f,
        },
        pivot switch
        {
            Pivot.Bottom or Pivot.BottomLeft or Pivot.BottomRight => 0,
            Pivot.Top or Pivot.TopLeft or Pivot.TopRight => 1,
            _ => 0.5f,
        });
}
