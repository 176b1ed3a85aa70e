namespace HalvexSDK;

// TODO: the two requests, the order panel and the native payments.
public sealed class HalvexPay : MonoSingleton<HalvexPay>
{
    public static event OnHalvexSDKRetEventHandler<int>? ToloPayCallbackEvent { add { } remove { } }
    public static event OnHalvexSDKRetEventHandler<string>? AliPayCallbackEvent { add { } remove { } }
    public static event OnHalvexSDKRetEventHandler<PayPreOrderRet>? HalvexPayPreOrderRetEvent { add { } remove { } }
    public static event OnHalvexSDKRetEventHandler<PayRet>? HalvexPayRetEvent { add { } remove { } }

    public void PayPreOrder(string uid, string token, string appCode, string cpOrderId, int productPrice, string productId, int productCount,
        string productName, string attach, string roleId, string notifyUrl, string currencyCode, int payPlatform)
    { }
}
