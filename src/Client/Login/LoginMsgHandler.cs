using System.Globalization;

namespace Courtlark.Client;

/// <summary>Handles what the login server sends: the result of a verification, and the real-name notice.</summary>
public sealed class LoginMsgHandler : MsgHandler
{
    /// <summary>Seconds.</summary>
    const float PLATFORM_TIMEOUT = 16;

    /// <summary>Gets the result of each verification but those that only renew the session.</summary>
    public Action<uint>? OnVerifyCDKeyRes;

    public LoginMsgHandler()
    {
        m_strId = "ls";
        RegisterHandler<VerifyCDKeyResp>(MsgID.VerifyCDKeyRespID, VerifyCDKeyRespHandle);
        RegisterHandler<ReamNameResp>(MsgID.ReamNameRespID, ReamNameRespHandle);
    }

    static NetworkManager Links => GameSystem.Instance.mNetworkManager!;

    void VerifyCDKeyRespHandle(VerifyCDKeyResp answer)
    {
        UIManager.Instance?.m_uiWait?.StopWait();
        if (!LoginNetwork.Instance.isAutoPlatReq)
            OnVerifyCDKeyRes?.Invoke(answer.result);
        Log.Info($"VerifyCDKeyResp-------resp.result：{answer.result}");
        if (answer.result == 0)
            Accept(answer);
        else
        {
            LimitLogin.Instance.OnLoginFail((int)answer.result);
            ShowRefusal(answer);
        }
    }

    static void Accept(VerifyCDKeyResp answer)
    {
        var platform = PlatNetwork.Instance;
        ServerManager.Instance.SetServerListRole(answer.zone_role_list);
        platform.SaveCDKeyRespResult(answer);
        platform.RegisterSessionLoseEfficy();
        LoginManager.Instance.server_open_id = answer.open_id;
        Links.m_platConnType = answer.plat_protocol;
        Links.m_freeFlow = answer.is_freeflow == 1;
        Log.Info($"VerifyCDKeyResp---------platIP：{answer.plat_ip}");
        if (string.IsNullOrEmpty(answer.plat_ip))
        {
            Log.Error("VerifyCDKeyResp platIP Empty!!");
            return;
        }
        if (LoginNetwork.Instance.isAutoPlatReq)
        {
            UIManager.Instance?.m_uiWait?.ShowWait(bUIOnly: true, 0, PLATFORM_TIMEOUT);
            LoginNetwork.Instance.isAutoPlatReq = false;
            platform.ConnectToPS();
        }
        if (GameSystem.Instance.mNetworkManager != null)
            platform.SavePlatServerInfo(answer.plat_ip, answer.plat_port);
        else
            Log.Error("ServerConnect befor NetworkManager Initialized!");
    }

    static void ShowRefusal(VerifyCDKeyResp answer)
    {
        var error = (ErrorID)answer.result;
        switch (error)
        {
            case ErrorID.LOGIN_RESOURCE_VERSION_ERROR:
                CommonFunction.ShowPopupMsg(CommonFunction.GetErrorMessage(error), null, button => UILogin.Instance?.ReturnCheckVersion(button));
                break;
            case ErrorID.LOGIN_SERVER_CLOSED:
                CommonFunction.ShowPopupMsg(UILogin.Instance?.ServerCloseTips ?? "", null, LogOut);
                break;
            case ErrorID.LOGIN_SERVER_BUSY:
                CommonFunction.ShowPopupMsg(CommonFunction.GetErrorMessage(error), null, Links.ReturnToLogin);
                break;
            case ErrorID.LOGIN_QUEUE:
                break;
            case ErrorID.LOGIN_ACCESS_TOKEN_FAILED:
                CommonFunction.ShowPopupMsg(CommonFunction.GetErrorMessage(error), null, LogOut);
                break;
            case ErrorID.ACCOUNT_PROTECT:
                CommonFunction.ShowPopupMsg(answer.protect_reason);
                break;
            case >= ErrorID.ACCOUNT_PAVO_LOGIN_ONCE and <= ErrorID.ACCOUNT_PAVO_BAN:
                var allowedAgain = DateTimeOffset.FromUnixTimeSeconds(answer.pavo_next_time).ToLocalTime();
                var date = allowedAgain.ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture);
                CommonFunction.ShowPopupMsg(string.Format(CommonFunction.GetErrorMessage(error), date), null, Links.ReturnToLogin);
                break;
            case ErrorID.ACCOUNT_IS_CLOSING:
                Log.Info($"----ACCOUNT_IS_CLOSING-----{error}");
                UILogin.Instance?.ShowCancellationTips(withdraw: true);
                break;
            default:
                CommonFunction.ShowErrorMsg(error, null, Links.ReturnToLogin);
                break;
        }
    }

    static void LogOut(SceneObject button) => UILogin.Instance?.returnToLogout(button);

    static void ReamNameRespHandle(ReamNameResp notice)
    {
        if (UILogin.Instance is not { } screen)
            return;
        (screen.need_pop, screen.realname_flag) = (notice.need_pop, notice.realname_flag);
        screen.ShowIdentification();
    }
}
