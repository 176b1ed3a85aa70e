using System.Globalization;
using Loader;

namespace Courtlark.Client;

/// <summary>
/// The update screen of the launch scene. It performs the steps that <see cref="VersionUpdateManager"/> queues and shows their progress;
/// when patching is over, it starts the scripts and loads the scene "Startup".
/// </summary>
public sealed partial class VersionUpdateScript : Component
{
    /// <summary>Megabytes from which a download asks first when the device is on neither Wi-Fi nor cable.</summary>
    const int CHECK_WIFISATE_RES_SIZE = 10;

    /// <summary>The bar stops just short of full, because the scripts still have to start.</summary>
    const float NEARLY_DONE = 0.99f;

    Label m_LoadingLbl = null!, m_CheckingTipsLbl = null!, m_VersionLbl = null!;
    Slider m_ProgressBar = null!;
    SceneObject m_ProgressBarGo = null!, m_TimeOut = null!, m_NetworkError = null!;

    // The download thread writes these; the widgets follow them in the next frame.
    volatile string m_LoadingTipsInfo = "", m_TipsMessage = "";
    volatile float m_ProgressPeracent;
    volatile bool m_IsShowUpdateCheckingTips = true, m_IsShowUpdateProgressBar;

    public static VersionUpdateScript? Instance { get; private set; }

    static VersionUpdateManager Manager => VersionUpdateManager.Instance;

    protected override void OnCreated()
    {
        CCommonPath.IS_DEV = true;
        GlobalConst.isAssetBundle = true;
        Instance = this;
        LoginManager.Instance.SetTouchEnable(true);
        App.StaysAwake = true;
        App.Paused += OnApplicationPause;
    }

    protected override void OnDestroyed() => App.Paused -= OnApplicationPause;

    static void OnApplicationPause(bool paused)
    {
        if (!paused)
            UIManager.AdaptiveUI();
    }

    protected override void OnStarted()
    {
        m_LoadingLbl = Object.Need<Label>("Update/Progress/Tips");
        m_CheckingTipsLbl = Object.Need<Label>("Update/UpdateCheckingTips");
        m_VersionLbl = Object.Need<Label>("BottomRight/Version");
        m_ProgressBarGo = Object.Need("Update/Progress");
        m_ProgressBar = Object.Need<Slider>("Update/Progress/BarBack");
        m_TimeOut = Object.Need("PopupTimeOut");
        m_NetworkError = Object.Need("PopupNotice");

        SDKStaticManager.SetCouldCollectSensitiveInfo(true);
        SetUpTipPopup();
        ChangeVersionLabel();
        Manager.OnDownLoadPeracent = OnDownLoadPeracentChanged;
        Manager.OnDecompressionPeracent = OnDecompressionPeracent;
        Manager.OnUpdateFinished = OnUpdateFinished;
        Manager.OnUpdateTips = OnUpdateTips;
        Manager.OnUpdateCheckingTips = UpdateCheckingTips;
        Manager.OnChangeCheckingTipsState = shown => m_IsShowUpdateCheckingTips = shown;
        Manager.OnChangeProgressBarGoState = shown => m_IsShowUpdateProgressBar = shown;
        if (PlatformPrivilegeManager.PlatformFlag)
            FollowStoreUpdates();
        m_TimeOut.Need("Window/ButtonOK").On.Click = OnCloseTimeOutDlg;
        if (FriendsGame.Farewell != TipsMessage.NONE)
            OnUpdateTips(FriendsGame.Farewell);
        else
            Manager.UpdateStep(UpdateStepType.CheckAppDataInfo);
        FriendsGame.Farewell = TipsMessage.NONE;
    }

    protected override void OnFrame()
    {
        Manager.GetUpdateStepList()?.ForEach(Perform);
        m_LoadingLbl.Text = m_LoadingTipsInfo;
        m_ProgressBar.Value = m_ProgressPeracent;
        m_ProgressBarGo.Active = m_IsShowUpdateProgressBar;
        m_CheckingTipsLbl.Object.Active = m_IsShowUpdateCheckingTips;
        m_CheckingTipsLbl.Text = m_TipsMessage;
    }

    void Perform(UpdateStep step)
    {
        switch (step.Step)
        {
            case UpdateStepType.CheckAppDataInfo:
                Manager.CheckAppData();
                break;
            case UpdateStepType.CheckAppResVersionInfo:
                Run(Manager.CheckAppResVersion());
                break;
            case UpdateStepType.CheckVersionInfo:
                Run(Manager.CheckUpdateInfo());
                break;
            case UpdateStepType.UpdateVersionFinish:
                CDynamicLoader.Instance.Init();
                LoadResouces();
                break;
            case UpdateStepType.ChangeVersionLabel:
                ChangeVersionLabel();
                break;
            case UpdateStepType.DownLoad:
                new Thread(Manager.DownLoadRes) { Name = "Patch download", IsBackground = true }.Start();
                break;
            case UpdateStepType.ShowTipsMessage:
                OnUpdateTips((TipsMessage)step.Parameter!);
                break;
            case UpdateStepType.CheckNetState:
                CheckBeforDownLoadState();
                break;
            case UpdateStepType.BundleInitError:
                OnUpdateTips(TipsMessage.AanalysisStreamAssetsInfoFail);
                break;
            case UpdateStepType.LoadStartUpScene:
                m_TimeOut.Active = false;
                QualityManager.SetFrameRate(GameSystem.Instance.vSyncCount);
                Run(InitLuaAndChangeScene());
                break;
            case UpdateStepType.NetworkRestricted:
                ShowNetworkRestrict();
                break;
        }
    }

    void ChangeVersionLabel() => m_VersionLbl.Text = GlobalConst.GetVersionStr();

    void UpdateCheckingTips(string text) => (m_TipsMessage, m_IsShowUpdateCheckingTips) = (text, true);

    void OnDownLoadPeracentChanged(long current, long total) =>
        (m_LoadingTipsInfo, m_ProgressPeracent) = ($"下载资源：  {Downloader.GetSizeStr(current)}/{Downloader.GetSizeStr(total)}", total > 0 ? (float)current / total : 0);

    void OnDecompressionPeracent(float part)
    {
        m_ProgressPeracent = part * NEARLY_DONE;
        m_LoadingTipsInfo = $"正在解压：{m_ProgressPeracent.ToString("0.00%", CultureInfo.InvariantCulture)}";
    }

    void OnUpdateFinished()
    {
        m_ProgressPeracent = NEARLY_DONE;
        (m_IsShowUpdateCheckingTips, m_IsShowUpdateProgressBar) = (false, true);
        m_LoadingTipsInfo = "正在初始化场景资源...";
        Manager.UpdateStep(UpdateStepType.UpdateVersionFinish);
    }

    void CheckBeforDownLoadState()
    {
        if (!Manager.IsHaveResNeedLoad())
        {
            Manager.ClearDownloads();
            OnUpdateFinished();
        }
        else if (Manager.GetUpdateResSize() >= CHECK_WIFISATE_RES_SIZE && Device.Network is not ("wifi" or "cable"))
            OnUpdateTips(TipsMessage.NotWifi);
        else
            Manager.UpdateStep(UpdateStepType.DownLoad);
    }

    void ShowNetworkRestrict()
    {
        m_NetworkError.Active = true;
        m_NetworkError.Need<ScrollView>("Window/Rule").Reset();
        m_NetworkError.Need("Window/Button").On.Click = _ =>
        {
            Run(Manager.CheckUpdateInfo());
            m_NetworkError.Active = false;
        };
    }

    void OnCloseTimeOutDlg(SceneObject button) => m_TimeOut.Active = false;

    /// <summary>A bundle that a patch has brought replaces all of the shipped scripts, protocol descriptions or tables.</summary>
    static void LoadResouces()
    {
        PatchedScripts.Check();
        if (GlobalConst.isAssetBundle)
            (LuaScriptMgr.luaBundle, LuaHelper.protoBundle, ClientConfigCustomizer.configBundle) = (load("lua.ab"), load("proto.ab"), load("config.ab"));
        PatchedScripts.BeginTrial();
        Manager.UpdateStep(UpdateStepType.LoadStartUpScene);
    }

    static Bundle? load(string name)
    {
        var file = CCommonPath.GetBundlePath(name, persistent: true);
        return File.Exists(file) && CryptographyHelper.DES.DESDecrypt(file) is { } plain ? Bundle.Open(plain) : null;
    }

    static IEnumerator<Wait> InitLuaAndChangeScene()
    {
        LoginManager.Instance.SetTouchEnable(false);
        yield return Wait.Frame;
        yield return Wait.Until(LuaMgr.Instance.initDoFile());
        yield return Wait.Frame;
        Scenes.Load(GlobalConst.SCENE_STARTUP);
    }
}
