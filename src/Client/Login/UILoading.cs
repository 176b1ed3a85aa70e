namespace Courtlark.Client;

/// <summary>The last screen of the sign-in: its bar follows the table parsing, and then the queued set-up steps.</summary>
public sealed class UILoading : Component
{
    /// <summary>Tells whether a step is over.</summary>
    public delegate bool ProcState();

    /// <summary>The share of the bar that loading the tables takes.</summary>
    const float ConfigMaxPercent = 0.75f;
    const float FULL = 0.999f;

    [Setting] public string staticTip = "";
    Slider pbProgressBar = null!;
    Label lbProcess = null!;
    int pendingFileCount;
    bool configLoaded, PorcessOver, runChange;
    int totalFrame, curFrame;
    ProcState? curState;
    readonly List<(IEnumerator<Wait> Steps, ProcState IsDone)> ProcessEvents = [];
    Action? OnLoadEnded;
    Camera? court;

    public void RegisterOnLoadEnded(Action callback) => OnLoadEnded += callback;

    /// <summary>Queues a set-up step; <paramref name="frames"/> estimates how many frames it takes.</summary>
    public void RegisterEvent(IEnumerator<Wait> steps, ProcState isDone, int frames)
    {
        ProcessEvents.Add((steps, isDone));
        totalFrame += frames;
    }

    protected override void OnCreated()
    {
        pbProgressBar = Object.Need<Slider>("Point/Process");
        lbProcess = Object.Need<Label>("Point/Num");
        ResourceLoadManager.Instance.UnLoadResource(ResourceTag.etUILoginControl);
        ResourceLoadManager.Instance.UnLoadResource(ResourceTag.etUILoadingControl);
        GuideSystem.Instance.Init();
        Show(0);
        if (ChooseRow()?.effectName is { Length: > 0 } effect)
            CommonFunction.InstantiateObject($"Prefab/Effect/UiUse/{effect}", Object);
        if (staticTip.Length > 0)
            Object.Need<Label>("Point/Tip1").Text = staticTip;
        pendingFileCount = ConfigManager.Instance.pendingFileCount;
    }

    /// <summary>A random row of those valid now, never the last of several; row 1 when none is valid. Ids count from 1 without gaps.</summary>
    static LoadingData? ChooseRow()
    {
        var table = GameSystem.Instance.loadingConfig;
        var now = DateTimeOffset.UtcNow.ToUnixTimeSeconds();
        var all = table.GetLoadingConfig().Values;
        var rows = all.Where(row => row.ID >= 1 && row.ID <= all.Count && row.startTime <= now && row.endTime >= now).OrderBy(row => row.ID).ToList();
        return rows.Count > 0 ? rows[Random.Shared.Next(Math.Max(1, rows.Count - 1))] : table.GetLoadingConfigByID(1);
    }

    protected override void OnStarted() => SceneManager.Instance.CurrentSceneState = LoadSceneState.Loading;

    /// <summary>One table file is parsed in each frame, so frames are made cheap and many. The court behind this screen is not drawn.</summary>
    protected override void OnEnabled()
    {
        App.Hurries = true;
        court = Camera.Main;
        court?.Enabled = false;
    }

    protected override void OnDisabled()
    {
        App.Hurries = false;
        court?.Enabled = true;
    }

    protected override void OnFrame()
    {
        if (PorcessOver && !runChange)
        {
            runChange = true;
            ResourceLoadManager.Instance.UnLoadResource(ResourceTag.etConfigRes);
            Finish();
        }
        else if (!PorcessOver && !configLoaded)
            FollowTables();
        else if (!PorcessOver && curState != null)
            FollowStep(curState);
        else if (!PorcessOver)
            BeginStep();
    }

    void FollowTables()
    {
        var left = ConfigManager.Instance.pendingFileCount;
        var part = pendingFileCount == 0 ? ConfigMaxPercent : ConfigMaxPercent * (pendingFileCount - left) / pendingFileCount;
        Show(part);
        if (part < ConfigMaxPercent)
            return;
        configLoaded = true;
        ProcessEvents.Clear();
        var push = GameSystem.Instance.pushConfig;
        RegisterEvent(push.SetConfigForPhoneSys(), push.ProcessOver, push.GetPushConfigFrameCount());
        curFrame = 0;
    }

    void FollowStep(ProcState isDone)
    {
        curFrame++;
        if (isDone())
            curState = null;
        var quotient = totalFrame == 0 ? 0 : curFrame / totalFrame;
        var part = Math.Min(1, ConfigMaxPercent + quotient * (1 - ConfigMaxPercent));
        Show(part);
        if (part < FULL)
            return;
        PorcessOver = true;
        curState = null;
        ProcessEvents.Clear();
    }

    void BeginStep()
    {
        if (ProcessEvents.Count == 0)
        {
            Log.Info(" process over.");
            PorcessOver = true;
            Show(1);
            return;
        }
        var (steps, isDone) = ProcessEvents[^1];
        ProcessEvents.RemoveAt(ProcessEvents.Count - 1);
        curState = isDone;
        Run(steps);
    }

    void Finish()
    {
        SceneManager.Instance.CurrentSceneState = LoadSceneState.NotLoading;
        var told = OnLoadEnded;
        OnLoadEnded = null;
        told?.Invoke();
        GameSystem.Instance.mNetworkManager?.m_platMsgHandler.OfferWaitingInvitation();
        Enabled = false;
    }

    void Show(float part)
    {
        pbProgressBar.Value = part;
        lbProcess.Text = $"{(int)(part * 100)}%";
    }

    protected override void OnDestroyed()
    {
        Log.Info("LoadingOnDestroy");
        OnLoadEnded = null;
    }
}
