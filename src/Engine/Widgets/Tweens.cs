namespace Courtlark.Engine;

/// <summary>Moves all tweens on.</summary>
static class Tweens
{
    public static void Advance() { }
}
