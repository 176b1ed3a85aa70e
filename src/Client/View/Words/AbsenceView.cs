namespace Courtlark.Client;

/// <summary>Tells for whom the computer plays: for people who have left or lost their connection, and for the player himself while he is idle.</summary>
public sealed class AbsenceView(MatchView matchView) : ViewBase(0)
{
    /// <summary>Seconds that news about another player stays, and without a turn until a spectator is told why.</summary>
    const float SHOW_TIME = 5, HALT_TIME = 3;

    readonly GameMatch match = matchView.match;
    readonly string path = matchView.IsOthersMatch ? "Prefab/GUI/SpectatorLine" : "Prefab/GUI/AbsenceLine";
    readonly HashSet<string> away = [];
    SceneObject? line;
    string news = "";
    float newsUntil;
    bool isIdle, isHalted;
    int lastTurn;
    float lastTurnAt;

    public override string name => "AbsenceView";

    /// <summary>Any input brings him back.</summary>
    bool IsIdle => !matchView.IsOthersMatch && match.TakesOverIdlePlayers && match.IsInState(MatchState.State.ePlaying)
        && matchView.mainRole is { operMode: Player.OperMode.AI, AutoMatchTag: false };

    protected override void InitPreloadList(ref OrderedDictionary<string, int>? list) => list = new() { [path] = 1 };

    protected override void OnLoadingCompleteImpl() => line = TakePart(path, null, shown: false);

    protected override void OnUpdate(float deltaTime)
    {
        foreach (var player in match.playerMgr.m_Players)
            if (player.IsPerson() && player.accountInfo is { acc_id: { } account } && (matchView.IsOthersMatch || account != matchView.mainAccID))
                Notice(account, player, match.IsOffline(player));
        if (news != "" && Clock.Now >= newsUntil)
            Say("");
        if (isIdle == IsIdle && isHalted == IsHalted())
            return;
        (isIdle, isHalted) = (IsIdle, IsHalted());
        Show();
    }

    /// <summary>When all its players have lost their connection, the match waits for them and sends its spectators nothing.</summary>
    bool IsHalted()
    {
        if (match.curTurnID != lastTurn || GameSystem.Instance.mClient is { pause: true })
            (lastTurn, lastTurnAt) = (match.curTurnID, Clock.RealNow);
        return match is { isWatching: true, over: false, curTurnID: > 0 } && !match.IsInState(MatchState.State.eOver) && Clock.RealNow - lastTurnAt >= HALT_TIME;
    }

    string Waiting()
    {
        var people = match.playerMgr.m_Players.Where(player => player.IsPerson()).Select(player => player.ShownName()).Distinct().ToList();
        return people is [var one] ? string.Format(CommonFunction.GetConstString("STR_MATCH_WAITS"), one) : CommonFunction.GetConstString("STR_MATCH_ALL_WAIT");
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
        line?.Active = isIdle || isHalted || news != "";
        line?.GetBelow<Label>(inactive: true)?.Text = isHalted ? Waiting() : news != "" ? news : CommonFunction.GetConstString("STR_MATCH_IDLE");
    }

    protected override void OnDestroy() => ReleaseObject(line, path);
}
