namespace Courtlark.Match;

/// <summary>Marks costly sections for whoever measures them; empty otherwise.</summary>
public static class ProfileTool
{
    public static void Begin(string name) { }
    public static void Begin(string name, int id) { }
    public static void End() { }
    public static void End(int id) { }
}
