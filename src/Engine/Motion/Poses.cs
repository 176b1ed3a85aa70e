namespace Courtlark.Engine;

/// <summary>Clips and state animators pose their objects; the events of the clips fire.</summary>
static class Poses
{
    public static void Advance() { }
}
