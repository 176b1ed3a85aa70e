/*
 * Answers a redeem request at once, inside the call, with false and an empty text, so a subscriber
 * must be attached beforehand.
 */
namespace Courtlark.Client;

// TODO: the request and its reply.
public static class RedeemCode
{
    public static event Action<bool, string>? OnUseRedeemCodeRetEvent;

    public static void Init() { }

    public static void UseRedeemCode(string gameId, string channelId, string code, string openId, string areaId, string platId, string partition, string qaInfo) =>
        OnUseRedeemCodeRetEvent?.Invoke(false, "");
}
