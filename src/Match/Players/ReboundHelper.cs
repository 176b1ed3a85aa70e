namespace Courtlark.Match;

/// <summary>Whether a player who starts a rebound now reaches the ball.</summary>
public static class ReboundHelper
{
    public static bool InReboundRange(Player player, SkillInstance? skillInst, PlayerState.State state) => false;

    public static void GetHeightRange(Player player, out Number minHeight, out Number maxHeight, SkillInstance? skillInst)
    {
        minHeight = default;
        maxHeight = default;
    }

    public static void GetDefaultHeightRange(Player player, out Number minHeight, out Number maxHeight, PlayerState.State state)
    {
        minHeight = default;
        maxHeight = default;
    }

    public static Number GetMaxDist(Player player, SkillInstance? skillInst) => default;

    public static Number GetDefaultMaxDist(Player player, PlayerState.State state) => default;

    public static string ParseReboundAction(Player player, SkillInstance? skillInst, PlayerState.State state) => "";

    public static Number GetEventTime(Player player, string action, PlayerState.State state) => default;

    public static Number GetDefalutEventTime(Player player, PlayerState.State state) => default;
}
