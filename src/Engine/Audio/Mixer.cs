namespace Courtlark.Engine;

/// <summary>Mixes what all sources play.</summary>
static class Mixer
{
    public static void Open(AppOptions options) { }
    public static void Advance() { }
    public static void Close() { }
}
