namespace Courtlark.Engine;

/// <summary>Tells boxes in the world that somebody listens to which others have entered them, in each fixed step.</summary>
static class HitBoxes
{
    public static void Meet() { }
}
