namespace Courtlark.Client;

/// <summary>Tells a newcomer why a move failed. What is to be said about a shot waits until it has missed, and nobody hears it when it goes in.</summary>
public sealed class AssistTipView(MatchView matchView) : ViewBase(0)
{
    const string PATH = "Prefab/GUI/GuideTip_6";
    const float SHOW_TIME = 2;

    /// <summary>Seconds until the same is told again.</summary>
    const float PAUSE = 3;

    /// <summary>Seconds. A shot that was blocked has no result.</summary>
    const float LONGEST_SHOT = 4;

    readonly MatchView matchView = matchView;
    GuideTip? tip;
    readonly bool enable = CustomPlayerPrefs.GetInt(MainPlayer.Instance.AccountID, "DisableAssistTip", 0) == 0;

    /// <summary>By reason and command.</summary>
    readonly Dictionary<int, float> lastShowTime = [];

    /// <summary>0 while nothing shows.</summary>
    float showTime;
    SkillFailReason shown;
    (Command Command, SkillFailReason Reason, float Time)? ofShot;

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
        // Guards are always told off for going there. What helps them is what the others hear.
        if (reason is SkillFailReason.BadSGRebound or SkillFailReason.BadPGRebound)
        {
            if (ReboundTiming is not { } timing)
                return;
            reason = timing;
        }
        // It is told as a block that failed.
        if (command == Command.Block && matchView.mainRole?.CurState() == PlayerState.State.eShoot)
            command = Command.Shoot;
        if (command == Command.Shoot && reason != SkillFailReason.FakeShootRateDown || reason is SkillFailReason.BestDefend or SkillFailReason.ValideDefend)
            ofShot = (command, reason, Clock.Now);
        else
            Show(command, reason);
    }

    /// <summary>None when he got the ball, or was only beaten to it.</summary>
    SkillFailReason? ReboundTiming => (matchView.mainRole?.m_StateMachine.GetState(PlayerState.State.eRebound) as PlayerState_Rebound)?.m_reason switch
    {
        PlayerState_Rebound.FailReason.TooEarly => SkillFailReason.TooEarly,
        PlayerState_Rebound.FailReason.TooLate => SkillFailReason.TooLate,
        _ => null,
    };

    public void EndShot(bool missed)
    {
        if (missed && ofShot is var (command, reason, time) && Clock.Now - time <= LONGEST_SHOT)
            Show(command, reason);
        else if (!missed)
            Hide();
        ofShot = null;
    }

    void Show(Command command, SkillFailReason reason)
    {
        if (!enable || !matchView.EnableAssistTips || tip == null || IsOutdated(reason) || IsTaken)
            return;
        var hint = $"ASSIST_TIP_{command}_{reason}";
        if (hint == "ASSIST_TIP_None_DoubleDribble")
            return;
        var key = (int)reason | (int)command << 16;
        if (lastShowTime.TryGetValue(key, out var last) && Clock.Now - last < PAUSE)
            return;
        tip.sTip = hint;
        tip.Show();
        (shown, showTime) = (reason, Clock.Now);
        lastShowTime[key] = showTime;
    }

    void Hide()
    {
        tip?.Hide();
        showTime = 0;
    }

    /// <summary>Both have the same place, and for what the computer does nobody needs advice.</summary>
    bool IsTaken => matchView.absenceView is { IsShown: true };

    /// <summary>Who is told to keep the ball moving, or how to shoot, may just do it.</summary>
    bool IsOutdated(SkillFailReason reason)
    {
        var state = matchView.mainRole?.CurState();
        return reason switch
        {
            SkillFailReason.LongHolding => state is not (PlayerState.State.eStand or PlayerState.State.eHold
                or PlayerState.State.eRun or PlayerState.State.eRush or PlayerState.State.eRushTurning),
            SkillFailReason.FakeShootRateDown => state is PlayerState.State.eShoot or PlayerState.State.eLayup or PlayerState.State.eDunk,
            _ => false,
        };
    }

    protected override void OnUpdate(float deltaTime)
    {
        if (showTime > 0 && (Clock.Now - showTime > SHOW_TIME || IsOutdated(shown) || IsTaken))
            Hide();
    }

    protected override void OnDestroy()
    {
        if (tip != null)
            ReleaseObject(tip.Object, PATH);
    }
}
