namespace Courtlark.Client;

/// <summary>Says for whom the computer plays: for people who have left or lost their link, and for the player himself while he rests.</summary>
public sealed class AbsenceView(MatchView matchView) : ViewBase(0)
{
    const string PATH = "Prefab/GUI/AbsenceLine";

    /// <summary>Seconds that the news of somebody else stays.</summary>
    const float SHOW_TIME = 5;

    readonly GameMatch match = matchView.match;
    readonly HashSet<string> away = [];
    SceneObject? line;
    string news = "";
    float newsUntil;
    bool isIdle;

    public override string name => "AbsenceView";

    public bool IsShown => line is { Active: true };

    /// <summary>Any input brings him back.</summary>
    bool IsIdle => !matchView.IsOthersMatch && match.TakesOverIdlePlayers && match.IsInState(MatchState.State.ePlaying)
        && matchView.mainRole is { operMode: Player.OperMode.AI, AutoMatchTag: false };

    protected override void InitPreloadList(ref OrderedDictionary<string, int>? list) => list = new() { [PATH] = 1 };

    protected override void OnLoadingCompleteImpl() => line = TakePart(PATH, null, shown: false);

    protected override void OnUpdate(float deltaTime)
    {
        foreach (var player in match.playerMgr.m_Players)
            if (player.IsPerson() && player.accountInfo is { acc_id: { } account } && (matchView.IsOthersMatch || account != matchView.mainAccID))
                Notice(account, player, match.IsOffline(player));
        if (news != "" && Clock.Now >= newsUntil)
            Say("");
        if (isIdle != IsIdle)
        {
            isIdle = !isIdle;
            Show();
        }
    }

    void Notice(string account, Player player, bool isAway)
    {
        if (isAway ? away.Add(account) : away.Remove(account))
            Say(string.Format(CommonFunction.GetConstString(isAway ? "STR_MATCH_AWAY" : "STR_MATCH_BACK"), player.ShownName()));
    }

    void Say(string text)
    {
        (news, newsUntil) = (text, Clock.Now + SHOW_TIME);
        Show();
    }

    void Show()
    {
        line?.Active = isIdle || news != "";
        line?.GetBelow<Label>(inactive: true)?.Text = isIdle ? CommonFunction.GetConstString("STR_MATCH_IDLE") : news;
    }

    protected override void OnDestroy() => ReleaseObject(line, PATH);
}
