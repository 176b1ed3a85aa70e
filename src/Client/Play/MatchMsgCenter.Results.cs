namespace Courtlark.Client;

/// <summary>The result screens.</summary>
public static partial class MatchMsgCenter
{
    public static void ShowGameResult() { }
    public static void ShowPractiseResult() { }
}
