namespace Courtlark.Client;

/// <summary>
/// Tells a newcomer why a move failed. Advice about a missed shot waits until his team begins its next attack, when he has time to read it
/// and can use it.
/// </summary>
public sealed class AssistTipView(MatchView matchView) : ViewBase(0)
{
    const string PATH = "Prefab/GUI/GuideTip_6";
    const float SHOW_TIME = 2.5f;

    /// <summary>Seconds until the same tip may show again: about a move, and about a shot.</summary>
    const float PAUSE = 3, SHOT_PAUSE = 60;

    /// <summary>Seconds from a failed move to its tip, which may be out of date by then.</summary>
    const float STEADY = 0.4f;

    /// <summary>Seconds that a tip waits for the result of its shot, as a blocked one has none, and after a miss for the next attack.</summary>
    const float LONGEST_SHOT = 4, MEMORY = 40;

    readonly MatchView matchView = matchView;
    GuideTip? tip;
    readonly bool enable = CustomPlayerPrefs.GetInt(MainPlayer.Instance.AccountID, "DisableAssistTip", 0) == 0;

    /// <summary>By reason and command.</summary>
    readonly Dictionary<int, float> lastShowTime = [];

    /// <summary>0 while nothing shows.</summary>
    float showTime;
    (Command Command, SkillFailReason Reason) shown;
    (Command Command, SkillFailReason Reason, float Time)? ofShot, ofMiss, ofMove;

    public override string name => "AssistTipView";

    public bool IsShown => showTime > 0;

    protected override void InitPreloadList(ref OrderedDictionary<string, int>? list) => list = new() { [PATH] = 1 };

    protected override void OnLoadingCompleteImpl()
    {
        tip = TryGetObject(PATH)?.Get<GuideTip>();
        if (tip == null)
            return;
        tip.Hide();
        ObjectPoolManager.ResetParent(tip.Object, null, Vector3.Zero, Vector3.One);
    }

    public void ShowTip(Command command, SkillFailReason reason)
    {
        // A word beside his name says so already.
        if (command == Command.Steal)
            return;
        // The match always tells guards off for going to the rebound. Their timing is what helps them, as it does the others.
        if (reason is SkillFailReason.BadSGRebound or SkillFailReason.BadPGRebound)
        {
            if (ReboundTiming is not { } timing)
                return;
            reason = timing;
        }
        // The match reports this as a failed block, but the player was shooting.
        if (command == Command.Block && matchView.mainRole?.CurState() == PlayerState.State.eShoot)
            command = Command.Shoot;
        if (IsAdvice(command, reason) || IsPraise(reason))
            ofShot = (command, reason, Clock.Now);
        else
            ofMove = (command, reason, Clock.Now);
    }

    /// <summary>Whether the tip helps with the next shot.</summary>
    static bool IsAdvice(Command command, SkillFailReason reason) => command == Command.Shoot && reason != SkillFailReason.FakeShootRateDown;

    static bool IsPraise(SkillFailReason reason) => reason is SkillFailReason.BestDefend or SkillFailReason.ValideDefend;

    /// <summary>Null if he got the ball, or was only beaten to it.</summary>
    SkillFailReason? ReboundTiming => (matchView.mainRole?.m_StateMachine.GetState(PlayerState.State.eRebound) as PlayerState_Rebound)?.m_reason switch
    {
        PlayerState_Rebound.FailReason.TooEarly => SkillFailReason.TooEarly,
        PlayerState_Rebound.FailReason.TooLate => SkillFailReason.TooLate,
        _ => null,
    };

    public void EndShot(bool missed)
    {
        if (!missed)
            Hide();
        if (ofShot is { } shot && Clock.Now - shot.Time <= LONGEST_SHOT)
            if (!IsPraise(shot.Reason))
                ofMiss = missed ? shot : null;
            else if (missed)
                Show(shot.Command, shot.Reason);
        ofShot = null;
    }

    void TellWhatWaits()
    {
        if (ofMove is var (command, reason, time) && Clock.Now - time > STEADY)
        {
            ofMove = null;
            Show(command, reason);
        }
        if (ofMiss is not { } miss || matchView.mainRole is not { } player)
            return;
        if (TipMoment.WillAttack(player))
            Show(miss.Command, miss.Reason);
        else if (Clock.Now - miss.Time <= MEMORY)
            return;
        ofMiss = null;
    }

    void Show(Command command, SkillFailReason reason)
    {
        if (!enable || !matchView.EnableAssistTips || tip == null || !Suits(command, reason) || IsTaken)
            return;
        var hint = $"ASSIST_TIP_{command}_{reason}";
        if (hint == "ASSIST_TIP_None_DoubleDribble")
            return;
        var key = (int)reason | (int)command << 16;
        if (lastShowTime.TryGetValue(key, out var last) && Clock.Now - last < (IsAdvice(command, reason) ? SHOT_PAUSE : PAUSE))
            return;
        tip.sTip = hint;
        tip.Show();
        (shown, showTime) = ((command, reason), Clock.Now);
        lastShowTime[key] = showTime;
    }

    void Hide()
    {
        tip?.Hide();
        showTime = 0;
    }

    /// <summary>The player has no time for a tip: the match is nearly over, or another message is more urgent.</summary>
    bool IsTaken => TipMoment.IsNearEnd(matchView.match) || matchView.absenceView is { IsShown: true } || matchView.TellsWayBack;

    bool Suits(Command command, SkillFailReason reason) => matchView.mainRole is { } player && TipMoment.Suits(player, command, reason);

    protected override void OnUpdate(float deltaTime)
    {
        TellWhatWaits();
        if (showTime > 0 && (Clock.Now - showTime > SHOW_TIME || !Suits(shown.Command, shown.Reason) || IsTaken))
            Hide();
    }

    protected override void OnDestroy()
    {
        if (tip != null)
            ReleaseObject(tip.Object, PATH);
    }
}
