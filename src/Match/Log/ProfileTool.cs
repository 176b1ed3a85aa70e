namespace Courtlark.Match;

/// <summary>Marks the costly sections of a step. It does nothing: whoever measures them fills it in.</summary>
public static class ProfileTool
{
    public static void Begin(string name) { }
    public static void Begin(string name, int id) { }
    public static void End() { }
    public static void End(int id) { }
}
