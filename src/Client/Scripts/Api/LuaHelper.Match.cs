namespace Courtlark.Client;

/// <summary>What the player chose to see in a match; scripts set it.</summary>
public static partial class LuaHelper
{
    public static bool MatchSceneEffectEnable;
    public static bool MatchPlayerEffectEnable;

    /// <summary>Names above the heads are written out.</summary>
    public static bool MatchAllNameEnable;

    /// <summary>They are the roles' names, not the players'.</summary>
    public static bool MatchModelNameEnable;
}
