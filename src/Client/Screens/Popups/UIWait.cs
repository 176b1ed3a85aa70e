namespace Courtlark.Client;

/// <summary>Covers the screen while an answer is awaited: fingers are shut out at once, the veil and the turning ball come a little later.</summary>
public sealed class UIWait : Component
{
    const float MIN_DELAY_TIME_DEFAULT = 0.5f;

    // Nearly invisible, but fingers meet it.
    static readonly Color clear = Color.Bytes(1, 0, 0, 2);
    static readonly Color veil = Color.Bytes(1, 0, 0, 180);

    /// <summary>Off while nobody waits: a window that is brought to the front then stays below it.</summary>
    Panel panel = null!;
    SceneObject mask = null!;
    SceneObject goLoadingNubmer = null!;
    string timeoutTip = "";
    float m_timeout;
    float m_timeoutCount;
    float m_configDelay = -1;

    /// <summary>Seconds until the veil; 0: it is there, or none is due.</summary>
    float untilVeil;

    /// <summary>When it takes too long, the player is told, and that is all.</summary>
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

    /// <param name="bUIOnly">Too long a wait is only told; otherwise the link is won back as well.</param>
    /// <param name="ActionDelay">Seconds until the veil, at least those of the table.</param>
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

    /// <summary>On real time: a paused match must not hold a wait.</summary>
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
            TakeTooLong();
    }

    void TakeTooLong()
    {
        if (timeoutTip == "")
            timeoutTip = CommonFunction.GetConstString("WT_RSP_TIMEOUT");
        StopWait();
        CommonFunction.ShowTip(timeoutTip);
        var links = GameSystem.Instance.mNetworkManager;
        links?.m_loginConn?.Close();
        if (links is { m_platConn: { } platform, CurrentGameState: not GameState.InGame })
        {
            platform.Close();
            links.m_platConn = null;
        }
        Log.Warning("UIWait wait time out");
        if (m_bUIOnly || links?.m_platConn is not { } link)
            return;
        if (link.TryGetUnhandledMsg(out var request) && request != null)
            Log.Info($"Unhandled pack:{request.msgID} found.");
        Log.Info("===>>>> Reconnect");
        UIManager.Instance?.m_uiNetLoading?.ReconnectToPS();
    }
}
