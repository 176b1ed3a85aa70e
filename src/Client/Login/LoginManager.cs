using HalvexSDK;
using LogEvent;

namespace SDKManager;

/// <summary>
/// The sign-in flow between the account service, the login screen and the platform session. Holds the identity of whoever is signed in.
/// The launch scene creates it, before there are tables, scripts or screens.
/// </summary>
public sealed class LoginManager : Singleton<LoginManager>
{
    public enum LoginType
    {
        WAKEUP,
        NORMAL,
        AUTO,
        DIFF,
    }

    /// <summary>The value is the time-out in seconds.</summary>
    public enum LoginTimeOutEvent
    {
        IOSHandle = 5,
        AutoLogin = 15,
        Login = 30,
        None = 31,
    }

    public delegate void OnLoginSuccess(string? info);
    public delegate void OnLoginFail(object? info);
    public delegate void OnNicNameGot(string nickName);

    public const int SERVICE_CHANNEL = 1, SECOND_SERVICE_CHANNEL = 2, GUEST_CHANNEL = 3, APPLE_CHANNEL = 4, LOCAL_CHANNEL = 20;

    const string AUTO_LOGIN_STAMP = "TOVIK_AUTO_LOGIN_STAMP";
    const int TOKEN_DAYS = 29;

    // Seconds.
    const float CHECK_INTERVAL = 15, CHECK_DUE = 15.1f, PANEL_DELAY = 0.3f;

    public LoginType loginType = LoginType.AUTO;
    public int channel_id = LOCAL_CHANNEL;
    public string open_id = "";
    public string accessToken = "";
    public string loginAccount = "";
    public int loginFailTimes;
    public float loginInterval = 30;
    public bool autoLoginTokenExpired;

    /// <summary>Store-review mode: sharing stays silent.</summary>
    public bool iOS_Raeview_State;
    public string loginState = "未登录";

    /// <summary>An optional login panel, and its buttons.</summary>
    public SceneObject? LoginGo;
    public readonly List<Button?> LoginButtons = [];

    /// <summary>The login screen, while it is open.</summary>
    public SceneObject? transform;
    public OnLoginSuccess? LoginSuccessCallBack;
    public OnLoginFail? LoginFailCallBack;

    /// <summary>Hears the name of the account that signs in next, and of no other.</summary>
    public OnNicNameGot? onNicNameGot;
    public bool ShowLogout;
    public bool AppPause;
    public LoginTimeOutEvent timeoutEvent = LoginTimeOutEvent.None;
    public float checkDelta;
    public int backgroundReloginInterval = 1800;
    public int enterBackgroundTime;

    public LoginManager()
    {
        Log.Info($"LoginManager{Environment.StackTrace}");
        Scenes.Loaded += OnSceneLoadOver;
        ZVKSDKManager.Instance.InitZVKSDK();
        ADManager.Instance.InitADSDK();
        AttributionSDKManager.Instance.InitAttributionSDK();
        HalvexOvraSDK.Instance.Init();
        RedeemCode.Init();
        RedeemCode.OnUseRedeemCodeRetEvent += OnUseRedeemCodeRetEvent;
    }

    public static Action? useRedeemCodeCallback { get; set; }
    public static Action? useRedeemCodeCallbackError { get; set; }

    public AreaInfo? AreaInfo { get; set; }
    public string regionName { get; set; } = "";
    public string server_open_id { get; set; } = "";
    public uint loginPlatSvrId { get; set; }

    public bool IsGuest => false;
    public bool withSDK => true;

    public bool EnableLoginButton
    {
        get;
        set
        {
            Log.Info($"EnableLoginButton {value}");
            field = value;
            foreach (var button in LoginButtons)
                button?.Enabled = value;
        }
    } = true;

    public string GetAccessToken() => accessToken;
    public string GetOpenId() => open_id;
    public string GetLoginAccName() => loginAccount;
    public int GetChannelId() => 102;
    public int GetRegisterChannelId() => 1206;
    public int GetPlatId() => GlobalConst.PlatId;
    public string GetAppleLoginDeviceInfo() => "";

    /// <summary>Also resets <see cref="channel_id"/>: this build knows one channel only.</summary>
    public int GetAreaId() => channel_id = SERVICE_CHANNEL;

    public int GetSubChannelID() => BuildParamGetter.Channel switch
    {
        "official_self" => 200001,
        "official_haoyou" => 200002,
        "official_taptap" => 200004,
        "official_kuaishou" => 200005,
        "official_ovra" => 200007,
        _ => 0,
    };

    public void SetTouchEnable(bool enable) { }
    public void UpdateLoginUI() { }

    public override void Destroy()
    {
        base.Destroy();
        Scenes.Loaded -= OnSceneLoadOver;
        RedeemCode.OnUseRedeemCodeRetEvent -= OnUseRedeemCodeRetEvent;
        PlatNetwork.Instance.onLoginPlatSrvSuccess -= OnLoginPlatServerSuccess;
    }

    void OnSceneLoadOver(string scene, bool added)
    {
        Log.Info($"LoadSceneMode {(added ? "Additive" : "Single")},name {scene},login type {loginType}");
        if (scene == GlobalConst.SCENE_STARTUP)
            init();
    }

    /// <summary>Opens the login screen, unless it is open.</summary>
    public void init()
    {
        SDKTools.Instance.init();
        PaymentManager.Instance.init();
        if (transform != null && transform.Name == "UILogin(Clone)")
            return;
        Log.Info("**SDKInit*****");
        // The interface outlives scenes: after a log-out the screens of the hall are still in it.
        UIManager.Instance!.DestroyBasePanelObjects();
        var screen = UIManager.Instance.ShowUI(UILayers.Login);
        if (long.TryParse(Prefs.Get(AUTO_LOGIN_STAMP, ""), out var ticks) && ticks > 0 && ticks < DateTime.Now.AddDays(-TOKEN_DAYS).Ticks)
        {
            autoLoginTokenExpired = true;
            ZVKSDKManager.Instance.LoginOut();
        }
        transform = screen;
        PlatNetwork.Instance.onLoginPlatSrvSuccess -= OnLoginPlatServerSuccess;
        PlatNetwork.Instance.onLoginPlatSrvSuccess += OnLoginPlatServerSuccess;
    }

    public void ReloadLogin()
    {
        LoginGo?.Destroy();
        LoginGo = null;
        LoginButtons.Clear();
        EnableLoginButton = true;
        if (transform == null)
            init();
    }

    public void AutoLogin()
    {
        if (!GlobalConst.isCancellation)
            Login(0);
    }

    /// <summary>The account service shows its notice first, and then its login pages.</summary>
    public void Login(int type)
    {
        Log.Info($"Login {type}");
        ZVKSDKManager.Instance.GetNoticeTip();
        Log.Info($"Login with SDK?{withSDK}");
    }

    public void Switch() => Login(0);

    public void CancelLogin()
    {
        Logout();
        Login(0);
        (channel_id, open_id, loginAccount) = (LOCAL_CHANNEL, "", "");
        CommonFunction.Logout();
    }

    public void Logout()
    {
        Log.Info("Logout TOVIK");
        PersistentMessagesHandler.UnRegister();
    }

    /// <summary>The account service has let the player in, real-name checks included.</summary>
    public void ZVKSDKLoginSuccess(HalvexLoginRet userInfo)
    {
        var account = userInfo.data;
        channel_id = SERVICE_CHANNEL;
        SetChannelLoginConfig(account.uid, account.account, account.token);
        EventLogger.Login(new Dictionary<string, object?> { ["open_id"] = open_id, ["loginAccount"] = loginAccount });
    }

    /// <summary>The login pages come back, unless the failure belongs to the kind of page that is open.</summary>
    public void ZVKSDKLoginFail(int type)
    {
        if (type != ZVKSDKManager.currentLoginType)
            type = 0;
        loginFailTimes++;
        Log.Info($"LoginFail{type}");
        loginType = LoginType.NORMAL;
        if (type != ZVKSDKManager.currentLoginType)
            Login(0);
        LoginFailCallBack?.Invoke(null);
    }

    public bool LoginWithLocal()
    {
        if (LoginIDManager.GetLastLoginAccount() is not { Length: > 0 } account)
            return false;
        (open_id, ShowLogout) = (account, true);
        LoginSuccess($"{account}|true|true");
        return true;
    }

    public void NoSDKLogin()
    {
        Log.Info("NoSDKLogin");
        if (open_id == "")
        {
            LoginGo?.Active = false;
            CommonFunction.ShowPopupMsg(CommonFunction.GetConstString("LOGIN_TIPS"), transform, _ => LoginGo?.Active = true);
            return;
        }
        (channel_id, ShowLogout) = (LOCAL_CHANNEL, true);
        LoginSuccess($"{open_id}|true|false");
    }

    public void SetChannelLoginConfig(string openId, string userName, string token)
    {
        (open_id, loginAccount, accessToken) = (openId, userName, token);
        LoginSuccess(null);
    }

    void LoginSuccess(string? info)
    {
        if (loginType == LoginType.AUTO && channel_id == GUEST_CHANNEL)
        {
            CommonFunction.ShowRitchTip(CommonFunction.GetConstString("LOGIN_WITH_GUEST"), transform, _ => Accept(info), _ => Login(0), null, null, false);
            return;
        }
        Accept(info);
        if (onNicNameGot != null)
        {
            CommonFunction.ShowPopupMsg($"[00ff00]用户{loginAccount}登录成功[-]");
            onNicNameGot(loginAccount);
            onNicNameGot = null;
        }
        AnalyticsSDKManager.InitAnalyticsSDK();
    }

    void Accept(string? info)
    {
        if (LoginGo != null)
        {
            LoginButtons.Clear();
            LoginGo.DestroyAfter(PANEL_DELAY);
        }
        PaymentManager.Instance.payedFlag = true;
        loginFailTimes = 0;
        loginType = LoginType.NORMAL;
        LoginSuccessCallBack?.Invoke(info);
    }

    void OnLoginPlatServerSuccess()
    {
        Log.Info($"LoginManager.OnLoginPlatServerSuccess{channel_id}");
        Prefs.Set($"{MainPlayer.Instance.AccountID}CHANNEL_ID", channel_id);
        if (channel_id is SERVICE_CHANNEL or SECOND_SERVICE_CHANNEL)
            SDKFriendsManager.Instance.NotifyMySDKInfo();
        PaymentManager.Instance.RegisterPay();
        PaymentManager.Instance.OnPaySuccess(0);
    }

    public void OnUseRedeemCode(string gameId, string channelId, string code, string openId, string areaId, string platId, string partition,
        string qaInfo, Action? callback, Action? callbackError)
    {
        RedeemCode.UseRedeemCode(gameId, channelId, code, openId, areaId, platId, partition, qaInfo);
        (useRedeemCodeCallback, useRedeemCodeCallbackError) = (callback, callbackError);
    }

    void OnUseRedeemCodeRetEvent(bool success, string errorMsg)
    {
        Log.Error($"OnUseRedeemCodeRetEvent errorMsg:{errorMsg}");
        LuaScriptMgr.Instance?.CallRequired("UITrialsTaskManager.UseRedeemCodeCallback", success, errorMsg);
    }

    public void RegisterLoginEvent(LoginTimeOutEvent ev)
    {
        timeoutEvent = ev;
        UIManager.Instance?.m_uiWait?.ShowWait(bUIOnly: true, PANEL_DELAY, 2 * (int)ev);
        Scheduler.Instance.RemoveTimer(HandleTimeOutEvent);
        Scheduler.Instance.AddTimer((int)ev, false, HandleTimeOutEvent);
    }

    public void UnregisterLoginEvent()
    {
        Log.Info("UnregisterLoginEvent");
        timeoutEvent = LoginTimeOutEvent.None;
        EnableLoginButton = true;
        Scheduler.Instance.RemoveTimer(HandleTimeOutEvent);
        UIManager.Instance?.m_uiWait?.StopWait();
    }

    public void HandleTimeOutEvent()
    {
        if (timeoutEvent is LoginTimeOutEvent.Login or LoginTimeOutEvent.AutoLogin)
        {
            UIManager.Instance?.m_uiWait?.StopWait();
            Log.Warning(timeoutEvent == LoginTimeOutEvent.Login ? "授权超时，请重新登录。" : "自动授权超时，请手动登录。");
        }
        if (timeoutEvent == LoginTimeOutEvent.AutoLogin)
            Login(0);
        timeoutEvent = LoginTimeOutEvent.None;
    }

    public void OnAppPause(bool paused)
    {
        if (LoginGo != null)
        {
            if (AppPause && !paused)
                UnregisterLoginEvent();
            AppPause = paused;
        }
        var now = (int)(Environment.TickCount64 / 1000);
        if (!paused && now - enterBackgroundTime <= backgroundReloginInterval)
            checkDelta = CHECK_DUE;
        enterBackgroundTime = paused ? now : 0;
    }

    /// <summary>Runs the check timer; no action is attached to it.</summary>
    public void Update(float deltaTime) => checkDelta = checkDelta < CHECK_INTERVAL ? checkDelta + deltaTime : 0;
}
