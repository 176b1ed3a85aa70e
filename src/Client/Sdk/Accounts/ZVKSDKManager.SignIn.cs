using HalvexSDK;
using LogEvent;

namespace Courtlark.Client;

// From the service's answer to a sign-in, through the real-name checks, to the game's sign-in flow.
public sealed partial class ZVKSDKManager
{
    const int OLDEST_MINOR = 17;

    static string SignedInUid => HalvexLogin.LoginRet?.data.uid ?? throw new InvalidOperationException("Nobody is signed in.");

    public void RequireRealNameStatus() => HalvexRealNameAuth.QueryRealName(SignedInUid, Config.RealNameAppId, Config.RealNameSecret);

    void OnHalvexLoginRetEvent(HalvexLoginRet ret)
    {
        HalvexLog.Log($"登录ret！: uid： {ret.data.uid}, account: {ret.data.account}");
        if (ret.code != 0)
        {
            OnSignInRefused(ret);
            return;
        }
        loginRet = ret;
        HalvexLog.Log($"登录成功！: uid： {ret.data.uid}, account: {ret.data.account}");
        CoreConst.CountrySDKLogin = ret.data.country_info.country_sdk;
        RequireRealNameStatus();
        AttributionSDKManager.Instance.LoginAccountID();
        if (ret.data.is_new == 1)
            EventLogger.Register();
        HalvexLogin.RequestUserCenterInfo();
    }

    static void OnSignInRefused(HalvexLoginRet ret)
    {
        HalvexLog.Log($"登录失败！: errCode: {ret.code}, msg: {ret.msg}");
        if (ret.data.error_code == (int)HalvexSDK.ErrorCode.AccountDelete)
            HalvexLogin.OpenLoginPage(0);
        LoginManager.Instance.ZVKSDKLoginFail(currentLoginType == (int)CurrentLoginType.Account ? currentLoginType : 0);
    }

    void OnHalvexQueryRealNameRetEvent(HalvexQueryRealNameRet ret)
    {
        switch (ret)
        {
            case { code: not 0 }:
                UIUtils.LoadMessageTip(ret.msg);
                break;
            case { data: { switch_status: RealNameSwitch.Open, status: not RealNameStatus.PassAuth } }:
                // The SDK's name panel goes on from here. None opens while a name is still being checked; choosing a server then leads back to the sign-in.
                break;
            case { data: { switch_status: RealNameSwitch.Open, age: <= OLDEST_MINOR } }:
                HalvexRealNameAuth.QueryRealNameLoginLimit(SignedInUid, Config.RealNameAppId, Config.RealNameSecret);
                break;
            default:
                FinishSignIn();
                break;
        }
    }

    void OnHalvexRealNameLimitStatusRetEvent(HalvexRealNameLimitStatusRet ret)
    {
        if (ret.code != 0)
        {
            LogResult(ret);
            LoginManager.Instance.ZVKSDKLoginFail(0);
        }
        else if (ret.data.status != RealNameLimitStatus.NotPass)
        {
            FinishSignIn();
        }
        else
        {
            HalvexLog.Log($"限制登录结果查询，status: {(int)ret.data.status},  content:{ret.data.content}");
        }
    }

    void OnHalvexRealNameAuthRetEvent(HalvexRealNameAuthRet ret)
    {
        if (ret.code != 0)
        {
            LogResult(ret);
            return;
        }
        HalvexLog.Log($"实名认证成功，status: {ret.data.status}, age :{ret.data.age}");
        RequireRealNameStatus();
    }

    static void OnHalvexRealNameLimitTipConfirmEvent(bool confirmed)
    {
        HalvexLog.Log("关闭防沉迷提示弹窗");
        LogOutOfGame();
    }

    void FinishSignIn() => LoginManager.Instance.ZVKSDKLoginSuccess(loginRet!);
}
