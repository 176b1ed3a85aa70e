namespace Courtlark.Client;

/// <summary>Tells newcomers what they see and what they can do: each thing once, when it first matters. A ball that nobody fetches is pointed out every time.</summary>
public sealed class CoachView(MatchView matchView) : ViewBase(0)
{
    const string PATH = "Prefab/GUI/CoachLine", WAY_TO_BALL = "Prefab/Indicator/PlayerArrowLineEffect";

    /// <summary>Seconds that a lesson stays, from its end to the next one, and until a free ball counts as left lying.</summary>
    const float SHOW_TIME = 5, PAUSE = 12, PATIENCE = 2;

    /// <summary>Seconds of play after which one has time for other things.</summary>
    static readonly Number AT_HOME = 45;

    /// <summary>How often a player hears whom he guards: in one match, and ever.</summary>
    const int MAN_A_MATCH = 2, MAN_EVER = 6;

    /// <summary>Metres at which a guard is in the way.</summary>
    const float CLOSE = 2;

    /// <summary>Its words are STR_COACH_ and the name. Under the name the account also keeps that it has been told.</summary>
    readonly record struct Lesson(string Name, Func<MatchView, Player, bool> IsDue);

    /// <summary>What matters most comes first.</summary>
    static readonly Lesson[] lessons =
    [
        new("Stopped", (_, player) => player is { m_bWithBall: true, m_bMovedWithBall: true } && player.CurState() == PlayerState.State.eHold
            && player.m_team.GetMemberCount() > 1),
        new("Fan", (_, player) => player.m_defenseTarget is { m_bWithBall: true, m_AOD.m_zone: AOD.Zone.eInvalid }),
        new("Drive", (view, player) => IsGuarded(player) && Offers(view, Command.CrossOver)),
        new("PostUp", (view, player) => IsGuarded(player) && Offers(view, Command.BackToBack)),
        new("Special", (view, _) => view.m_uiController?.GetButton(Command.FreeDunk) is { cmd: not Command.None }),
        new("Ring", (view, player) => view.match.GetScore(CoreConst.PT_3) == 3 && player.m_bWithBall && !player.match.mCurScene.mGround.In3PointRange(player.position.xz, Number.zero)),
        new("Badge", (view, player) => view.GetPlayerView(player.index)?.infoVisualizer is { ShowsTalent: true }),
        new("Talk", (view, _) => view.IsOnlineMatch),
        new("Pause", (view, _) => view.match.m_gameTime.elapsedTime > AT_HOME),
    ];

    SceneObject? line, wayToBall;
    Lesson? told;
    float toldSince, ballFreeSince;

    /// <summary>Nothing new before this time.</summary>
    float quietUntil;

    /// <summary>The player's own man, if nobody hindered him when he had the ball last.</summary>
    Player? openMan;

    /// <summary>He has scored like that, and is named until then.</summary>
    (Player Man, float Until)? lost;
    int timesLost;

    public override string name => "CoachView";

    public bool IsShown => line is { Active: true };

    GameMatch Match => matchView.match;

    /// <summary>Other lines have the same place, and what they say can't wait.</summary>
    bool IsTaken => matchView.absenceView is { IsShown: true } || matchView.assistTipView is { IsShown: true };

    static bool IsGuarded(Player player) => player is { m_bWithBall: true, m_defenseTarget: { } guard }
        && GameUtils.HorizonalDistance(IM.Utils.Convert(player.position), IM.Utils.Convert(guard.position)) < CLOSE;

    static bool Offers(MatchView view, Command command) =>
        view.m_uiController?.GetButton(command) is { btn.Enabled: true } button && button.cmd == command;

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
        else if (lost is var (man, until) && Clock.Now < until)
        {
            told = null;
            Say("Man", man.ShownName());
        }
        else if (told is { } lesson)
            GoOn(lesson);
        else if (IsShown)
            line!.Active = false;
        else if (Clock.Now >= quietUntil && !IsTaken && Match.IsInState(MatchState.State.ePlaying))
            Begin(player);
    }

    /// <summary>Two people may wait for each other, also at the tip-off.</summary>
    bool IsBallLeftLying()
    {
        if (Match.mCurScene?.mBall is not { m_owner: null, m_ballState: BallState.eLoseBall or BallState.eRebound }
            || !Match.IsInState(MatchState.State.ePlaying) && !Match.IsInState(MatchState.State.eTipOff))
            ballFreeSince = Clock.Now;
        return Clock.Now - ballFreeSince > PATIENCE;
    }

    /// <summary>That he has scored is told at once: during the pause after a goal there is time to read.</summary>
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
                (told, toldSince) = (lesson, Clock.Now);
                Say(lesson.Name);
                return;
            }
    }

    /// <summary>One that was cut short comes again.</summary>
    void GoOn(Lesson lesson)
    {
        var isDone = Clock.Now - toldSince > SHOW_TIME;
        if (!isDone && !IsTaken && Match.IsInState(MatchState.State.ePlaying))
            return;
        if (isDone)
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
