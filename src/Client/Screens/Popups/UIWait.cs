namespace Courtlark.Client;

/// <summary>The wait mask of an outstanding request: it blocks input at once, and shows the dark veil and the spinner after a delay.</summary>
public sealed class UIWait : Component
{
    const float MIN_DELAY_TIME_DEFAULT = 0.5f;

    // Nearly transparent, but it still blocks clicks.
    static readonly Color clear = Color.Bytes(1, 0, 0, 2);
    static readonly Color veil = Color.Bytes(1, 0, 0, 180);

    /// <summary>Disabled between waits, so that its depth does not count when a window is brought to the front.</summary>
    Panel panel = null!;
    SceneObject mask = null!;
    SceneObject goLoadingNubmer = null!;
    string timeoutTip = "";
    float m_timeout;
    float m_timeoutCount;
    float m_configDelay = -1;

    /// <summary>Seconds until the veil shows; 0 when it is shown or no wait runs.</summary>
    float untilVeil;

    /// <summary>A time-out only shows a tip, and does not reconnect.</summary>
    bool m_bUIOnly;

    public bool m_bWaiting { get; private set; }

    public float configDelay
    {
        get
        {
            if (m_configDelay < 0)
                ReadDelay();
            return m_configDelay > 0 ? m_configDelay : MIN_DELAY_TIME_DEFAULT;
        }
    }

    static InterfaceRoot? Root => UIManager.Instance is { m_uiRoot: { } root } && root != null ? root : null;

    protected override void OnCreated()
    {
        if (Root is { } root)
            Object.Scale = root.Object.Scale;
        Object.Name = "UIWait";
        mask = Object.Need("Mask");
        goLoadingNubmer = Object.Need("Loading_Number");
        panel = Object.Need<Panel>();
        panel.Depth = UIManager.topPanelDepth;
        panel.Enabled = false;
        Object.SurvivesScenes = true;
    }

    protected override void OnStarted() => ReadDelay();

    void ReadDelay()
    {
        if (ConfigManager.Instance.TryGetConfig<CommonConfig>(out var common))
            m_configDelay = common.GetFloat("gUIWaitDelay");
    }

    /// <param name="bUIOnly">A time-out only shows a tip; otherwise it also reconnects the platform link.</param>
    /// <param name="ActionDelay">Seconds until the veil shows; "gUIWaitDelay" is the minimum.</param>
    /// <param name="timeout">Seconds; negative: never.</param>
    public void ShowWait(bool bUIOnly, float ActionDelay, float timeout)
    {
        if (m_bWaiting || UIManager.Instance?.m_uiNetLoading is { play: true })
            return;
        m_bWaiting = true;
        Cover();
        m_timeout = timeout;
        untilVeil = Math.Max(ActionDelay, configDelay);
        m_bUIOnly = bUIOnly;
    }

    void Cover()
    {
        if (!mask.ActiveInScene)
        {
            if (Root is not { } root)
                return;
            Object.Scale = root.Object.Scale;
            goLoadingNubmer.Active = false;
            panel.Enabled = true;
            mask.Active = true;
            mask.Get<Widget>()?.Color = clear;
        }
        m_timeoutCount = 0;
    }

    public void StopWait()
    {
        m_bWaiting = false;
        untilVeil = 0;
        panel.Enabled = false;
        mask.Active = false;
        goLoadingNubmer.Active = false;
    }

    /// <summary>Counts real time, so that a wait also times out in a paused match.</summary>
    protected override void OnFrame()
    {
        if (!m_bWaiting)
            return;
        if (untilVeil > 0 && (untilVeil -= Clock.RealDelta) <= 0)
        {
            goLoadingNubmer.Active = true;
            mask.Get<Widget>()?.Color = veil;
        }
        if (m_timeout < 0)
            return;
        m_timeoutCount += Clock.RealDelta;
        if (m_timeoutCount > m_timeout)
            OnTimeOut();
    }

    void OnTimeOut()
    {
        if (timeoutTip == "")
            timeoutTip = CommonFunction.GetConstString("WT_RSP_TIMEOUT");
        StopWait();
        CommonFunction.ShowTip(timeoutTip);
        var links = GameSystem.Instance.mNetworkManager;
        if (links?.m_loginConn != null)
            links.CloseLoginConn();
        if (links is { CurrentGameState: not GameState.InGame })
            links.ClosePlatConn();
        Log.Warning("UIWait wait time out");
        if (m_bUIOnly || links?.m_platConn is not { } link)
            return;
        if (link.TryGetUnhandledMsg(out var request) && request != null)
            Log.Info($"Unhandled pack:{request.msgID} found.");
        Log.Info("===>>>> Reconnect");
        UIManager.Instance?.m_uiNetLoading?.ReconnectToPS();
    }
}
