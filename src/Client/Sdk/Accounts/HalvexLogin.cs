using static HalvexSDK.HalvexSDKHelper;
using Address = HalvexSDK.HalvexHttpInterfaceAddress;

namespace HalvexSDK;

/// <summary>Signs the player in and out, registers and deletes accounts. Results reach everybody else only through the events.</summary>
public static partial class HalvexLogin
{
    /// <summary>Seconds; a request gives up before that.</summary>
    const float LONGEST_WAIT = 25;

    internal const string BAD_ANSWER = "The account service sent an unreadable answer. Try again later.";

    /// <summary>The last successful sign-in of this run.</summary>
    public static HalvexLoginRet? LoginRet { get; internal set; }

    /// <exception cref="InvalidOperationException">Nobody is signed in.</exception>
    internal static LoginRetData SignedIn => LoginRet?.data ?? throw new InvalidOperationException("Nobody is signed in.");

    public static event OnHalvexSDKRetEventHandler<HalvexLoginRet>? HalvexLoginRetEvent;
    public static event OnHalvexSDKRetEventHandler<HalvexVerifyCodeRet>? HalvexVerifyCodeRetEvent;
    public static event OnHalvexSDKRetEventHandler<HalvexAccountRegisterRet>? HalvexAccountRegisterRetEvent;
    public static event OnHalvexSDKRetEventHandler<HalvexBaseRet>? HalvexAccountForgotRetEvent;

    /// <summary>The player has logged out.</summary>
    public static event OnHalvexSDKRetEventHandler<HalvexBaseRet>? HalvexUserLoginOutRetEvent;

    /// <summary>The service has answered a request to delete the account.</summary>
    public static event OnHalvexSDKRetEventHandler<HalvexBaseRet>? HalvexUserSignOutRetEvent;

    public static void Login(string account, string verifyCode, LoginType type) =>
        Ask(new LoginParam { bindAccount = account, verifyCode = verifyCode, type = (int)type, deviceArea = HalvexSDKInit.Region }, Address.Login, OnLoginRespond);

    /// <param name="type">Not used: the stored account's type is sent.</param>
    public static void TokenLogin(int type = 0) =>
        Ask(new TokenLoginParam { type = (int)StoredAccount.Type, deviceArea = HalvexSDKInit.Region }, Address.TokenLogin, OnLoginRespond);

    public static void RequestVerifyCode(string account, int useType) =>
        Post(new RequestVerifyCodeParam { account = account, useType = useType }, Address.VerifyCode, OnVerifyCodeRespond);

    public static void AccountRegister(string account, string password, string confirmPassword) =>
        Ask(new AccountRegisterParam { username = account, password = password, confirmed = confirmPassword, deviceArea = HalvexSDKInit.Region },
            Address.AccountRegister, OnAccountRegisterRespond);

    public static void AccountForgot(string account, string verifyCode, string password, string confirmPassword) =>
        Ask(new AccountForgotParam { bindAccount = account, verifyCode = verifyCode, password = password, confirmed = confirmPassword, deviceArea = HalvexSDKInit.Region },
            Address.PasswordRecovery, OnHalvexAccountForgotRespond);

    /// <summary>Asks the service to delete the account. A sign-in within seven days cancels that.</summary>
    public static void UserSignOut() => Post(new LoginBasicParam(), Address.UserSignOut, OnUserSignOutRespond);

    /// <summary>Shows the service's notice if it has one, and then the sign-in page.</summary>
    public static void GetNoticeTip() => Post(new HalvexBaseParam(), Address.BeforeWind, OnNoticeRespond);

    /// <summary>Forgets the stored account and the consent. The service is not told.</summary>
    public static void UserLoginOut()
    {
        Prefs.Set(HalvexCacheKey.AgreementTag, 0);
        StoredAccount.Forget();
        HalvexUserLoginOutRetEvent?.Invoke(new() { code = 0, msg = "success" });
    }

    public static void ConsentAgreement()
    {
        Prefs.Set(HalvexCacheKey.AgreementTag, 1);
        Prefs.Save();
        HalvexLog.Log("Consent Agreement!");
    }

    public static bool IsConsentAgreement() => Prefs.Get(HalvexCacheKey.AgreementTag, 0) == 1;

    /// <summary>
    /// Keeps off whoever presses again before the answer: his code would be used up by then, or his name taken, and he would be refused
    /// although he has succeeded.
    /// </summary>
    static void Ask(HalvexBaseParam request, string path, RequestResult heard)
    {
        UIManager.Instance?.m_uiWait?.ShowWait(bUIOnly: true, ActionDelay: 0, LONGEST_WAIT);
        Post(request, path, (reply, succeeded) =>
        {
            UIManager.Instance?.m_uiWait?.StopWait();
            heard(reply, succeeded);
        });
    }

    static void OnLoginRespond(DownloadHandler? reply, bool succeeded)
    {
        if (!TryRead(nameof(OnLoginRespond), reply, succeeded, out HalvexLoginRet? ret))
            return;
        HalvexLog.Log($"OnLoginRespond : retCode : {ret.code}, errorCode：{ret.data.error_code},msg: {ret.msg}, content: {HalvexJson.WithoutSecrets(reply!.text)}");
        // Without these nobody is signed in, and storing them would lose the account that is stored. The id also becomes the key of a setting:
        // with that of a shared one, a friend's host could change what holds at home.
        if (ret.code == 0 && (ret.data.uid == "" || ret.data.token == "" || Prefs.IsShared(ret.data.uid)))
            (ret.code, ret.msg) = (-1, BAD_ANSWER);
        if (ret.code == 0)
            Accept(ret);
        else
            Refuse(ret);
        HalvexLoginRetEvent?.Invoke(ret);
    }

    static void Accept(HalvexLoginRet ret)
    {
        HalvexLog.Log($"Login Success! uid: {ret.data.uid}, account: {ret.data.account}, type: {ret.data.type}");
        StoredAccount.Keep(ret.data);
        LoginRet = ret;
        if (ret.data.inDestroy == 1)
            UIUtils.LoadMessageTip("7日内重新登录游戏，账号注销流程已取消");
    }

    static void Refuse(HalvexLoginRet ret)
    {
        if (ret.data.error_code == (int)ErrorCode.TokenLoseEfficacy)
        {
            Prefs.Delete(HalvexCacheKey.AgreementTag);
            StoredAccount.Forget();
        }
        UIUtils.LoadMessageTip(ret.msg);
    }

    static void OnVerifyCodeRespond(DownloadHandler? reply, bool succeeded)
    {
        if (TryReadAndLog(nameof(OnVerifyCodeRespond), reply, succeeded, out HalvexVerifyCodeRet? ret))
            HalvexVerifyCodeRetEvent?.Invoke(ret);
    }

    static void OnAccountRegisterRespond(DownloadHandler? reply, bool succeeded)
    {
        if (TryReadAndLog(nameof(OnAccountRegisterRespond), reply, succeeded, out HalvexAccountRegisterRet? ret))
            HalvexAccountRegisterRetEvent?.Invoke(ret);
    }

    static void OnHalvexAccountForgotRespond(DownloadHandler? reply, bool succeeded)
    {
        if (TryReadAndLog(nameof(OnHalvexAccountForgotRespond), reply, succeeded, out HalvexBaseRet? ret))
            HalvexAccountForgotRetEvent?.Invoke(ret);
    }

    static void OnUserSignOutRespond(DownloadHandler? reply, bool succeeded)
    {
        if (!TryRead(nameof(OnUserSignOutRespond), reply, succeeded, out HalvexBaseRet? ret))
            return;
        if (ret.code == 0)
            UIUtils.KeepAcrossScenes(UIUtils.LoadMessageTip("注销账号流程进行中，如果7日内使用本账号再次登录游戏，则视为放弃注销。"));
        HalvexLog.Log($"OnUserSignOutRespond : retCode : {ret.code}, msg:{ret.msg}, content: {HalvexJson.WithoutSecrets(reply!.text)}");
        HalvexUserSignOutRetEvent?.Invoke(ret);
    }

    static void OnNoticeRespond(DownloadHandler? reply, bool succeeded)
    {
        if (TryRead(nameof(OnNoticeRespond), reply, succeeded, out HalvexNoticeRet? ret) && ret is { code: 0, data.is_open: true })
            UIUtils.LoadPrefab<NoticeTip>("HalvexNoticeTip").SetNoticeTitle(ret.data.title).SetNoticeContent(ret.data.content).Show();
        else
            OpenLoginPage(0);
    }
}
