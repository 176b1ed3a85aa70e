namespace LogEvent;

/// <summary>Reports to analytics and attribution: here the game's own events. Prices of the table are tenths: analytics gets hundredths, attribution whole units.</summary>
public sealed partial class EventLogger
{
    internal static string Currency => CoreConst.CountrySDKLogin != 0 ? "USD" : "CNY";

    public static void ClickRewardAd(int sceneId) => AdEvent(EventLoggerName.ClickAd, sceneId, flag: 1).Send(EventPlatform.Analytics);
    public static void RewardedVideoShowSuccess(int sceneId) => AdEvent(EventLoggerName.ShowAdSuccess, sceneId, flag: 2).Send(EventPlatform.Analytics);
    public static void UseAdCoin(int sceneId) => AdEvent(EventLoggerName.UseAdCoin, sceneId, flag: 3).Send(EventPlatform.Analytics);

    public static void RewardedVideoShowFail(int sceneId, string? message) =>
        AdEvent(EventLoggerName.ShowAdFail, sceneId, flag: 4).Add("message", message).Send(EventPlatform.Analytics);

    static EventLogger AdEvent(string name, int sceneId, int flag) => Track(name).Add("ad_type", sceneId).Add("flag", flag);

    public static void GuideCompleted(uint id, int proficiency) =>
        Track(EventLoggerName.GuideCompleted).Add("guideid", id).Add("choose", proficiency).Send(EventPlatform.Analytics);

    public static void LevelUp(uint level)
    {
        Track(EventLoggerName.LevelUp).Add("level", level).Send(EventPlatform.Analytics);
        HalvexOvraSDK.Instance.OnUpdateLevel((int)level);
    }

    public static void CreateRole(string roleId)
    {
        Track(EventLoggerName.CreateRole).Add("roleId", roleId).Send(EventPlatform.Attribution);
        HalvexOvraSDK.Instance.OnCreateRole();
    }

    public static void Active() => Track(EventLoggerName.Active).Send(EventPlatform.Analytics | EventPlatform.Attribution);
    public static void Login(string accountId) => HalvexOvraSDK.Instance.OnLogin();
    public static void Login(Dictionary<string, object?> param) => Track(EventLoggerName.Login).Send(EventPlatform.Attribution, param);
    public static void LoginOut(string accountId) { }
    public static void Register(string accountId) => HalvexOvraSDK.Instance.OnRegister();
    public static void Register() => Track(EventLoggerName.Register).Send(EventPlatform.Attribution);
    public static void ApplePayFail(Dictionary<string, object?> data) => Track(EventLoggerName.IosPayFail).Send(EventPlatform.Attribution, data);

    public static void Order(uint productId, string orderId)
    {
        if (FindProduct(productId, nameof(Order)) is not { } product)
            return;
        ForAnalytics(EventLoggerName.Order, product, orderId).Add("currency_type", "CNY").Add("order_state", "0").Add("fail_reason", "0").Add("order_channel_id", "")
            .Send(EventPlatform.Analytics);
        ForAttribution(EventLoggerName.Order, product, orderId, Currency).Add("package_name", BuildParamGetter.ApplicationIdentifier).Send(EventPlatform.Attribution);
        HalvexOvraSDK.Instance.OnCheckout($"{productId}", product.name ?? "", Currency);
    }

    public static void Pay(uint productId, string? orderId, string payType, bool payState, string prepayId, Dictionary<string, object?>? data)
    {
        if (FindProduct(productId, nameof(Pay)) is not { } product)
            return;
        ForAnalytics(EventLoggerName.Pay, product, orderId).Add("currency_type", Currency).Add("order_state", payState).Add("fail_reason", "")
            .Add("order_channel_id", prepayId).Add("payment_type", payType).Add("pay_state", payState).Send(EventPlatform.Analytics);
        if (payState)
            ForAttribution(EventLoggerName.Pay, product, orderId, payType).Add("currency_type", Currency).Send(EventPlatform.Attribution, data);
        HalvexOvraSDK.Instance.OnPurchase($"{productId}", product.name ?? "", payType, Currency, product.price / 10.0, payState);
    }

    static DirectPurchaseInfo? FindProduct(uint productId, string operation)
    {
        var product = GameSystem.Instance.directPurchaseConfig.GetDirectPurchaseInfoByID(productId);
        if (product == null)
            Log.Error($"EventLogger {operation} produceId : {productId}  productData == null");
        return product;
    }

    static EventLogger ForAnalytics(string name, DirectPurchaseInfo product, string? orderId) => Track(name)
        .Add("pay_amount", product.price * 10).Add("payment_price", product.price * 10).Add("payment_name", product.name).Add("payment_num", "1")
        .Add("order_game_id", orderId).Add("order_sdk_id", "").Add("payment_channel", $"{LoginManager.Instance.GetAreaId()}_{LoginManager.Instance.GetSubChannelID()}");

    static EventLogger ForAttribution(string name, DirectPurchaseInfo product, string? orderId, string payType) =>
        Track(name).Add("pay_amount", product.price * 0.1f).Add("order_id", orderId).Add("pay_type", payType).Add("product_num", 1);
}
