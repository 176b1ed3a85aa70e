namespace Courtlark.Client;

/// <summary>
/// Teaches newcomers what they see and what they can do, each lesson once, and mostly before a play, when there is time to read. A ball that
/// nobody fetches is pointed out every time.
/// </summary>
public sealed class CoachView(MatchView matchView) : ViewBase(0)
{
    const string PATH = "Prefab/GUI/CoachLine", WAY_TO_BALL = "Prefab/Indicator/PlayerArrowLineEffect";

    /// <summary>Seconds that a lesson stays, after which it counts as read, and from its end to the next one.</summary>
    const float SHOW_TIME = 5, READING = 2.5f, PAUSE = 12;

    /// <summary>Seconds until a free ball counts as left lying, and for which the reason for a lesson has to last before it shows.</summary>
    const float PATIENCE = 2, STEADY = 0.6f;

    /// <summary>Metres a second towards the ball from which a player counts as fetching it.</summary>
    const float FETCHING = 2;

    /// <summary>Seconds of play before the lesson about the pause key.</summary>
    static readonly Number AT_HOME = 45;

    /// <summary>How often a player is told whom he guards: in one match, and ever.</summary>
    const int MAN_A_MATCH = 2, MAN_EVER = 6;

    /// <summary>Its text is STR_COACH_ and the name. The account stores under the name that the lesson was read.</summary>
    /// <param name="Keys">The commands whose keys the text names.</param>
    readonly record struct Lesson(string Name, Func<MatchView, Player, bool> IsDue, params Command[] Keys)
    {
        /// <summary>It explains the display, so it doesn't end with the moment of play.</summary>
        public bool IsLasting { get; init; }
    }

    /// <summary>In order of priority.</summary>
    static readonly Lesson[] lessons =
    [
        new("Stopped", (_, player) => player is { m_bWithBall: true, m_bMovedWithBall: true } && player.CurState() == PlayerState.State.eHold
            && player.m_team.GetMemberCount() > 1, Command.Shoot, Command.Pass),
        new("Fan", (_, player) => TipMoment.IsBeforePlay(player.match) && player.m_team.m_role == GameMatch.MatchRole.eDefense),
        new("Shoot", (_, player) => TipMoment.WillAttack(player), Command.Shoot),
        new("Drive", (_, player) => TipMoment.WillAttack(player), Command.CrossOver),
        new("PostUp", (_, player) => TipMoment.WillAttack(player), Command.BackToBack),
        new("Special", (view, player) => TipMoment.WillAttack(player) && view.m_uiController?.GetButton(Command.FreeDunk) is { btn.Object.Active: true }),
        new("Ring", (view, player) => TipMoment.WillAttack(player) && view.match.GetScore(CoreConst.PT_3) == 3),
        new("Badge", (view, player) => view.GetPlayerView(player.index)?.infoVisualizer is { ShowsTalent: true }) { IsLasting = true },
        new("Talk", (view, _) => TipMoment.IsBeforePlay(view.match) && view.IsOnlineMatch) { IsLasting = true },
        new("Pause", (view, _) => !view.IsOnlineMatch && TipMoment.IsBeforePlay(view.match) && view.match.m_gameTime.elapsedTime > AT_HOME) { IsLasting = true },
    ];

    SceneObject? line, wayToBall;
    (Lesson What, TipMoment? When)? told;
    float toldSince, ballFreeSince;

    /// <summary>The lesson that there is a reason for, and since when.</summary>
    (string? Lesson, float Since) due;

    /// <summary>No new lesson before this time.</summary>
    float quietUntil;

    /// <summary>The opponent whom the player guards, if nobody was defending him when he last had the ball.</summary>
    Player? openMan;

    /// <summary>The open man once he has scored, and until when the player is reminded of him.</summary>
    (Player Man, float Until)? lost;
    int timesLost;

    public override string name => "CoachView";

    public bool IsShown => line is { Active: true };

    GameMatch Match => matchView.match;

    /// <summary>Other messages that use the same place on the screen are more urgent.</summary>
    bool IsTaken => matchView.absenceView is { IsShown: true } || matchView.assistTipView is { IsShown: true } || matchView.TellsWayBack;

    bool CanListen => !TipMoment.IsNearEnd(Match) && (Match.IsInState(MatchState.State.ePlaying) || Match.IsInState(MatchState.State.eBegin));

    protected override void InitPreloadList(ref OrderedDictionary<string, int>? list) => list = new() { [PATH] = 1 };

    protected override void OnLoadingCompleteImpl() => line = TakePart(PATH, null, shown: false);

    protected override void OnUpdate(float deltaTime)
    {
        if (matchView is not { IsOthersMatch: false, EnableAssistTips: true, mainRole: { } player })
            return;
        var isLeftLying = IsBallLeftLying();
        PointAtBall(isLeftLying ? player : null);
        WatchOwnMan(player);
        if (isLeftLying)
        {
            told = null;
            Say("Ball");
        }
        else if (lost is var (man, until) && Clock.Now < until && !IsOwnAttackComing(player) && !TipMoment.IsNearEnd(Match))
        {
            told = null;
            Say("Man", matchView.GetPlayerView(man.index)?.ShownName ?? "");
        }
        else if (told is var (lesson, moment))
            GoOn(lesson, moment);
        else if (IsShown)
            line!.Active = false;
        else if (Clock.Now >= quietUntil && !IsTaken && CanListen)
            Begin(player);
    }

    /// <summary>Players may wait for each other to fetch it, even at the tip-off.</summary>
    bool IsBallLeftLying()
    {
        if (Match.mCurScene?.mBall is not { m_owner: null, m_ballState: BallState.eLoseBall or BallState.eRebound } ball
            || !Match.IsInState(MatchState.State.ePlaying) && !Match.IsInState(MatchState.State.eTipOff) || IsFetched(ball))
            ballFreeSince = Clock.Now;
        return Clock.Now - ballFreeSince > PATIENCE;
    }

    bool IsFetched(UBasketball ball)
    {
        var place = IM.Utils.Convert(ball.position);
        foreach (var player in Match.playerMgr.m_Players)
            if (matchView.GetPlayerView(player.index) is { gameObject: not null } view && view.PaceTowards(place) > FETCHING)
                return true;
        return false;
    }

    /// <summary>Reminds the player right after the goal, as the pause leaves time to read.</summary>
    void WatchOwnMan(Player player)
    {
        if (Match.IsInState(MatchState.State.ePlaying) && player.m_defenseTarget is { m_bWithBall: true } man)
            openMan = man.m_AOD.m_zone == AOD.Zone.eInvalid ? man : null;
        if (Match.m_stateMachine.m_curState is not MatchStateGoal { m_goalOwner: { } scorer })
            return;
        var toldBefore = CustomPlayerPrefs.GetInt(matchView.mainAccID, "Man", 0);
        if (scorer == openMan && timesLost < MAN_A_MATCH && toldBefore < MAN_EVER)
        {
            lost = (scorer, Clock.Now + SHOW_TIME);
            timesLost++;
            CustomPlayerPrefs.SetInt(matchView.mainAccID, "Man", toldBefore + 1);
        }
        openMan = null;
    }

    static bool IsOwnAttackComing(Player player) =>
        player.match.IsInState(MatchState.State.eBegin) && player.m_team.m_role == GameMatch.MatchRole.eOffense;

    void PointAtBall(Player? player)
    {
        var body = player == null ? null : matchView.GetPlayerView(player.index)?.gameObject;
        if (wayToBall != null && wayToBall.Parent == body)
            return;
        wayToBall?.Destroy();
        wayToBall = body == null ? null : ResourceLoadManager.Instance.LoadPrefab(WAY_TO_BALL, ResourceTag.etGameMatch)?.Copy(body);
        wayToBall?.LocalPosition = Vector3.Zero;
    }

    void Begin(Player player)
    {
        foreach (var lesson in lessons)
            if (lesson.IsDue(matchView, player) && CustomPlayerPrefs.GetInt(matchView.mainAccID, lesson.Name, 0) == 0)
            {
                if (due.Lesson != lesson.Name)
                    due = (lesson.Name, Clock.Now);
                if (Clock.Now - due.Since < STEADY)
                    return;
                var moment = lesson.IsLasting ? null : new TipMoment(matchView, lesson.Keys);
                if (moment is { IsOver: true })
                    continue;
                (told, toldSince) = ((lesson, moment), Clock.Now);
                Say(lesson.Name);
                return;
            }
        due = default;
    }

    /// <summary>A lesson that ends before it counts as read is shown again later.</summary>
    void GoOn(Lesson lesson, TipMoment? moment)
    {
        var time = Clock.Now - toldSince;
        if (time <= SHOW_TIME && !IsTaken && CanListen && moment is not { IsOver: true })
            return;
        if (time > READING)
            CustomPlayerPrefs.SetInt(matchView.mainAccID, lesson.Name, 1);
        told = null;
        line?.Active = false;
        quietUntil = Clock.Now + PAUSE;
    }

    void Say(string what, string name = "")
    {
        if (line == null)
            return;
        line.GetBelow<Label>(inactive: true)?.Text = KeyHints.Fill(CommonFunction.GetConstString($"STR_COACH_{what}").Replace("{0}", name));
        line.Active = !IsTaken;
    }

    protected override void OnDestroy()
    {
        ReleaseObject(line, PATH);
        wayToBall?.Destroy();
    }
}
