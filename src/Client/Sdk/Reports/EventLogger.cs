namespace LogEvent;

// TODO
public sealed class EventLogger
{
    public static void Login(string accountId) { }
    public static void Login(Dictionary<string, object?> param) { }
    public static void Register() { }
    public static void ClickRewardAd(int sceneId) { }
    public static void RewardedVideoShowSuccess(int sceneId) { }
    public static void UseAdCoin(int sceneId) { }
    public static void RewardedVideoShowFail(int sceneId, string message) { }
    public static void Order(uint productId, string orderId) { }
    public static void Pay(uint productId, string? orderId, string payType, bool payState, string prepayId, Dictionary<string, object?>? data) { }
    public static void ApplePayFail(Dictionary<string, object?> data) { }
    public static void Register(string accountId) { }
    public static void CreateRole(string accountId) { }
    public static void GuideCompleted(uint guideId, int choose) { }
}
