namespace Courtlark.Client;

/// <summary>
/// Tells a newcomer why a move failed: at the edge of the screen at first, and beside his player when he tries the same again soon.
/// </summary>
public sealed class AssistTipView(MatchView matchView) : ViewBase(0)
{
    const string PATH = "Prefab/GUI/GuideTip_6";
    const float SHOW_TIME = 1, SHOW_TIME_BESIDE = 2;

    /// <summary>Seconds until the same is told again.</summary>
    const float PAUSE = 3;

    /// <summary>Seconds in which the same failure means that he has not read it.</summary>
    const float AGAIN = 8;

    /// <summary>Units: where the template has its words, how far below the feet they stand, and how far from the middle they still fit.</summary>
    const float EDGE = -336, BELOW_FEET = 84, ASIDE = 380;

    readonly MatchView matchView = matchView;
    GuideTip? tip;
    readonly bool enable = CustomPlayerPrefs.GetInt(MainPlayer.Instance.AccountID, "DisableAssistTip", 0) == 0;

    /// <summary>By reason and command.</summary>
    readonly Dictionary<int, (float Time, bool BesidePlayer)> lastShowTime = [];

    /// <summary>0 while nothing shows.</summary>
    float showTime;
    SkillFailReason shown;
    bool besidePlayer;

    public override string name => "AssistTipView";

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
        if (!enable || !matchView.EnableAssistTips || tip == null)
            return;
        if (IsOutdated(reason))
            return;
        var hint = $"ASSIST_TIP_{command}_{reason}";
        if (hint == "ASSIST_TIP_None_DoubleDribble")
            return;
        var key = (int)reason | (int)command << 16;
        var since = lastShowTime.TryGetValue(key, out var last) ? Clock.Now - last.Time : float.MaxValue;
        var isAgain = command != Command.None && since < AGAIN;
        if (since < PAUSE && isAgain == last.BesidePlayer)
            return;
        tip.sTip = hint;
        tip.Show();
        (shown, besidePlayer, showTime) = (reason, isAgain, Clock.Now);
        lastShowTime[key] = (showTime, isAgain);
        Place();
    }

    void Place()
    {
        var feet = besidePlayer && matchView.mainRole is { } role ? matchView.GetPlayerView(role.index)?.infoVisualizer?.infoNode?.LocalPosition : null;
        tip?.Object.LocalPosition = feet is { } at ? new(Math.Clamp(at.X, -ASIDE, ASIDE), Math.Max(at.Y - BELOW_FEET - EDGE, 0), 0) : Vector3.Zero;
    }

    /// <summary>Who is told to keep the ball moving may just be on his way to the ring.</summary>
    bool IsOutdated(SkillFailReason reason) => reason == SkillFailReason.LongHolding
        && matchView.mainRole?.m_StateMachine?.m_curState?.m_eState is not (PlayerState.State.eStand or PlayerState.State.eHold
            or PlayerState.State.eRun or PlayerState.State.eRush or PlayerState.State.eRushTurning);

    protected override void OnUpdate(float deltaTime)
    {
        if (showTime <= 0)
            return;
        Place();
        if (Clock.Now - showTime <= (besidePlayer ? SHOW_TIME_BESIDE : SHOW_TIME) && !IsOutdated(shown))
            return;
        tip?.Hide();
        showTime = 0;
    }

    protected override void OnDestroy()
    {
        if (tip != null)
            ReleaseObject(tip.Object, PATH);
    }
}
