namespace Courtlark.Match;

/// <summary>What the common table says about special skills.</summary>
public static class GameCommonConst
{
    /// <summary>How likely a player with the fast get-up skill gets up fast.</summary>
    public static Number FastGetUpRate => ConfigManager.Instance.GetConfig<CommonConfig>().GetNumber("gFastGetUpRate");
}
