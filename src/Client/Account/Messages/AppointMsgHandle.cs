using static vesk.proto.msg.AppointmentOperationType;

namespace Courtlark.Client;

/// <summary>Appointments for a next match together: the requests that wait, and the popups about them. It outlives matches.</summary>
public sealed class AppointMsgHandle : Singleton<AppointMsgHandle>, IForgettable
{
    /// <summary>Oldest first.</summary>
    public readonly Queue<AppointMsgData> appointorQueue = [];

    /// <summary>Called after a request was queued.</summary>
    public Action? onMatchUiMsgResq;

    /// <summary>Called when the server has confirmed the player's answer; true if he accepted.</summary>
    public Action<AppointMsgData?, bool>? onAppointedOver;

    /// <summary>Called with the server's acceptance state: 0 while the player takes no requests.</summary>
    public Action<uint>? onAppointedBan;

    /// <summary>The partners of finished matches, until the hall shows them.</summary>
    public readonly Queue<Queue<UserInfo>> overMatchMsgQueue = [];

    void IForgettable.Forget()
    {
        appointorQueue.Clear();
        overMatchMsgQueue.Clear();
    }

    /// <summary>Tells the player what the one he has asked has answered.</summary>
    public void AppointorTips(UserInfo? info, AppointmentOperationType type)
    {
        if (info != null)
            CommonFunction.ShowPopupMsg(type is AOT_NOTIFY_ACCEPT_APPOINTMENT or AOT_NOTIFY_REFURE_APPOINTMENT ? Format($"{type}", info.name) : "");
    }

    /// <summary>Reminds the player of his partners once the match is over.</summary>
    public void AppointorOverMatchTips(Queue<UserInfo>? users, AppointmentOperationType type)
    {
        if (users is not { Count: > 0 })
            return;
        var format = type is AOT_OVER_APPOINTMENT or AOT_NOTIFY_OVER_APPOINTMENT ? CommonFunction.GetConstString($"{type}") : "";
        var names = string.Join(',', users.Select(user => Quote(user.name)));
        CommonFunction.ShowPopupMsg(string.Format(format, names), uniqueness: false)?.Object.Name = "AppointDlg";
    }

    public string GetLeagueText(LeagueType type) => type switch
    {
        LeagueType.LT_REGULAR => "常规赛",
        LeagueType.LT_CHALLENGE => "挑战赛",
        LeagueType.LT_QUALIFYING => "排位赛",
        LeagueType.LT_ENTERTAINMENT => "街头娱乐",
        LeagueType.LT_ROOM => "开房间",
        LeagueType.LT_CLONEFIGHT => "克隆赛",
        LeagueType.LT_WEEKMATCH => "周赛",
        LeagueType.LT_TEMPMATCH => "临时赛事",
        LeagueType.LT_MONTHMATCH => "月赛",
        _ => "",
    };

    public string GetMatchText(MatchType type) => "";

    /// <summary>A text of the table, with each name in double quotes.</summary>
    internal static string Format(string key, params string?[] names) => string.Format(CommonFunction.GetConstString(key), [.. names.Select(Quote)]);

    static string Quote(string? name) => $"\"{CommonFunction.FilterDirtyWordFilter(name ?? "")}\"";
}
