namespace Courtlark.Client;

/// <summary>Would tell an advertising network where players come from. Nothing is sent.</summary>
public static class HalvexOvraSDK
{
    public static void Init() => Log.Info("----HalvexOvraSDK Init");

    public static void SetUserUniqueId() => Log.Info("----HalvexOvraSDK SetUserUniqueId");

    // TODO
    public static void OnLogin() { }
    public static void OnRegister() { }
    public static void OnCreateRole() { }
    public static void OnCheckout(string goodsId, string goodsName, string currency) { }
    public static void OnPurchase(string goodsId, string goodsName, string channel, string currency, double price, bool success) { }
    public static void OnUpdateLevel(int level) { }
}
