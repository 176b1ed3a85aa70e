namespace Courtlark.Engine;

/// <summary>Brings what fingers do to the widgets under them.</summary>
static class Fingers
{
    public static void Reach() { }
}
