namespace Courtlark.Client;

/// <summary>The result screens.</summary>
public static partial class MatchMsgCenter
{
    public static void ShowGameResult() { }
    public static void ShowPractiseResult() { }

    /// <param name="time">Seconds.</param>
    public static void SendWatchTimeReq(float time) { }
    public static void SendWatchGameExit(uint isFinal) { }
}
