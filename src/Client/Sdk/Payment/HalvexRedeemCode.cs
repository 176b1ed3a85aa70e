/*
 * Keeps no subscribers: the event's accessors discard each handler, and UseRedeemCode returns
 * without sending a request.
 */
namespace HalvexSDK;

// TODO
public static class HalvexRedeemCode
{
    public static event OnHalvexSDKRetEventHandler<HalvexBaseRet>? OnUseRedeemCodeRetEvent { add { } remove { } }

    public static void UseRedeemCode(string gameId, string channelId, string code, string openId, string areaId, string platId, string partition, string qaInfo) { }
}
