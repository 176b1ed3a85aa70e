namespace Courtlark.Engine;

/// <summary>Widgets and screen sides follow what they are anchored to.</summary>
static class Layout
{
    public static void Follow() { }
}
