namespace Courtlark.Client;

/// <summary>Knows the login server's address, and asks that server to verify the signed-in account.</summary>
public sealed class LoginNetwork : Singleton<LoginNetwork>
{
    public string? serverIp;
    public int serverPort;

    /// <summary>Only the session is renewed: once verified, the player goes on without pressing START.</summary>
    public bool isAutoPlatReq;
    public bool canVerifyReq = true;

    /// <summary>"server" and the id of the zone that was verified last.</summary>
    public string ServerId { get; private set; } = "";

    /// <param name="address">"host:port". Any other text is refused, and no address is left.</param>
    public void SetServerIp(string? address)
    {
        if (string.IsNullOrEmpty(address))
            return;
        if (address.Split(':') is [var host, var number] && ushort.TryParse(number, out var port))
            (serverIp, serverPort) = (host, port);
        else
        {
            Log.Error($"The login server's address is not host:port: {address}");
            (serverIp, serverPort) = (null, 0);
        }
    }

    public void ConnectToLS(int time = 0)
    {
        if (GlobalConst.IS_NETWORKING && !string.IsNullOrEmpty(serverIp) && serverPort != 0)
            GameSystem.Instance.mNetworkManager!.ConnectToLS(serverIp, serverPort);
    }

    /// <summary>False only when no zone is chosen.</summary>
    /// <param name="isCancelCancellation">The player withdraws the deletion of his account.</param>
    public bool VerifyCDKeyReq(bool isCancelCancellation)
    {
        Log.Info("-------------VerifyCDKeyReq");
        if (ServerManager.Instance.CurrentChooseArea is not { } area)
        {
            Log.Error("Fail to find server info by id");
            return false;
        }
        var request = NewRequest(isCancelCancellation);
        ServerId = $"server{area.AreaID}";
        Log.Info($"--------openid:{request.open_id},areaid:{request.channel_id},platid:{request.platfrom_id},"
            + $"LoginPrivilege:{request.login_privilege},VipPrivilege:{PlatformPrivilegeManager.VipPrivilege}");
        var link = GameSystem.Instance.mNetworkManager?.m_loginConn;
        var canSend = link != null && link.CanSend();
        Log.Info($"loginnetwork-------m_loginConn：{link != null}");
        Log.Info($"loginnetwork-------CanSend：{canSend}");
        if (canSend)
        {
            Log.Info($"loginnetwork-------SendPack：{MsgID.VerifyCDKeyID}");
            link!.SendPack(0, request, MsgID.VerifyCDKeyID);
        }
        return true;
    }

    VerifyCDKey NewRequest(bool isCancelCancellation)
    {
        var login = LoginManager.Instance;
        var channel = login.GetAreaId();
        var request = new VerifyCDKey
        {
            open_id = login.open_id,
            channel_id = (uint)channel,
            platfrom_id = (uint)login.GetPlatId(),
            access_token = login.accessToken,
            login_channel = (uint)login.GetChannelId(),
            login_privilege = login.open_id == PlatformPrivilegeManager.OpenID ? PlatformPrivilegeManager.LoginPrivilege : 0,
            game_ver = GlobalConst.GetGameServiceValidateGameVersionCode(),
            res_ver = GlobalConst.GetsGameServiceValidateResVersionCode(),
            mac_add = ThirdPartManager.GetDeviceUUID(),
            mobile_oper = "Editor",
            reg_channel = (uint)login.GetRegisterChannelId(),
            system_hardware = Device.Model,
            network = "WIFI",
            abroad = CoreConst.CountrySDKLogin != 0 ? 1 : 0,
            zone_list_req = isAutoPlatReq ? 0u : 1u,
        };
        if (channel == LoginManager.APPLE_CHANNEL)
            request.device_info = login.GetAppleLoginDeviceInfo();
        if (isCancelCancellation)
            request.cancel_close_account = 1;
        if (channel == LoginManager.SERVICE_CHANNEL)
            request.sub_channel_id = (uint)login.GetSubChannelID();
        return request;
    }
}
