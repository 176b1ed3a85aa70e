namespace Courtlark.Match;

public static class GameCommonConst
{
    /// <summary>How likely a player with the fast get-up skill gets up fast.</summary>
    public static Number FastGetUpRate => ConfigManager.Instance.GetConfig<CommonConfig>().GetNumber("gFastGetUpRate");
}
