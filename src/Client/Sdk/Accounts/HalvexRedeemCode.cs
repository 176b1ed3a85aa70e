namespace HalvexSDK;

/// <summary>Redeems a code through the account SDK, with the login token. Scripts take the game's own road, <see cref="RedeemCode"/>.</summary>
public static class HalvexRedeemCode
{
    public static event OnHalvexSDKRetEventHandler<HalvexBaseRet>? OnUseRedeemCodeRetEvent;

    public static void UseRedeemCode(string gameId, string channelId, string code, string openId, string areaId, string platId, string partition, string qaInfo)
    {
        var account = HalvexLogin.SignedIn;
        var request = new RedeemCodeParam
        {
            game_id = gameId,
            channel_id = channelId,
            code = code,
            uid = account.uid,
            open_id = openId,
            area_id = areaId,
            plat_id = platId,
            partition = partition,
            qa_info = qaInfo,
            token = account.token,
        };
        HalvexSDKHelper.Post(request, HalvexHttpInterfaceAddress.RedeemCode, OnUseRedeemCodeRespond);
    }

    public static void OnUseRedeemCodeRespond(DownloadHandler? reply, bool succeeded)
    {
        if (!HalvexSDKHelper.TryRead("OnUseRedeemCode", reply, succeeded, out HalvexBaseRet? ret))
            return;
        HalvexLog.Log($"OnUseRedeemCodeRespond : retCode : {ret.code}, msg:{ret.msg}, content: {HalvexJson.WithoutSecrets(reply!.text)}");
        OnUseRedeemCodeRetEvent?.Invoke(ret);
    }
}
