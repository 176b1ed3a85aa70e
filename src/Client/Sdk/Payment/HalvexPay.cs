/*
 * Runs a purchase in steps. PayPreOrder posts the order, and OnPayPreOrder opens the order panel
 * when the reply's code is 0. The panel calls Pay, and OnPay hands a good reply to StartPayment,
 * which picks the payment channel by name. Both requests pass through Post, and the reply handlers
 * raise static events once their own work is done. Init must run before AliPay, because it creates
 * the native object that AliPay calls.
 */
using System.Globalization;
using Address = HalvexSDK.HalvexHttpInterfaceAddress;

namespace HalvexSDK;

/// <summary>
/// A purchase at the account service: a pre-order, the order panel, the pay request, then the native payment, which answers by a message to this object.
/// The goods come from the game's server, which the service notifies.
/// </summary>
public sealed class HalvexPay : MonoSingleton<HalvexPay>
{
    /// <summary>
    /// Null until Init has run; the null! only quiets the compiler.
    /// </summary>
    NativeObject alipay = null!;

    /// <summary>
    /// These events are static, so a subscriber stays referenced until it unsubscribes, as
    /// OrderPayDetails does when it is destroyed.
    /// </summary>
    public static event OnHalvexSDKRetEventHandler<int>? ToloPayCallbackEvent;
    public static event OnHalvexSDKRetEventHandler<string>? AliPayCallbackEvent;
    public static event OnHalvexSDKRetEventHandler<PayPreOrderRet>? HalvexPayPreOrderRetEvent;
    public static event OnHalvexSDKRetEventHandler<PayRet>? HalvexPayRetEvent;
    public static event OnHalvexSDKRetEventHandler<HalvexBaseRet>? HalvexCloseOrderRetEvent;

    /// <summary>
    /// A repeated Init keeps the first native object.
    /// </summary>
    public override void Init() => alipay ??= NativeSide.Create("com.halvex.ali.AliActivity");

    public void PayPreOrder(string uid, string token, string appCode, string cpOrderId, int productPrice, string productId, int productCount,
        string productName, string attach, string roleId, string notifyUrl, string currencyCode, int payPlatform)
    {
        var order = new PayPreOrderParam
        {
            uid = uid,
            token = token,
            cpOrderId = cpOrderId,
            productPrice = productPrice,
            productCount = productCount,
            productId = productId,
            productName = productName,
            notifyUrl = notifyUrl,
            roleId = roleId,
            currencyCode = currencyCode,
            attach = attach,
            payPlatform = payPlatform,
        };
        Post(order, appCode, Address.PayPreOrder, OnPayPreOrder);
    }

    /// <summary>
    /// orderSn is the number that the pre-order reply gave as order_sn, not the game's cpOrderId.
    /// </summary>
    public void Pay(string uid, string token, string appCode, string orderSn, int payType) =>
        Post(new PayParam { uid = uid, token = token, orderSn = orderSn, payType = payType }, appCode, Address.Pay, OnPay);

    public void OnPayPreOrder(DownloadHandler? reply, bool succeeded)
    {
        if (!HalvexSDKHelper.TryRead(nameof(OnPayPreOrder), reply, succeeded, out PayPreOrderRet? ret))
            return;
        // Three cases: code 0 opens the panel, the error Paying stays silent, and another error
        // shows its text. The event follows in all three, so listeners must look at the code
        // themselves.
        if (ret.code == 0)
            UIUtils.LoadPrefab<OrderPayDetails>("HalvexOrderPayDetails").SetContent(ret);
        else if (ret.data.error_code != (int)ErrorCode.Paying)
            UIUtils.LoadFloatTip(ret.msg);
        HalvexPayPreOrderRetEvent?.Invoke(ret);
    }

    public void OnPay(DownloadHandler? reply, bool succeeded)
    {
        if (!HalvexSDKHelper.TryRead(nameof(OnPay), reply, succeeded, out PayRet? ret))
            return;
        // The event tells that the pay request was answered, not that money was paid; the result
        // of the payment comes later through the channel's own callback.
        if (ret.code == 0)
            StartPayment(ret.data);
        else
            UIUtils.LoadMessageTip(ret.msg);
        HalvexPayRetEvent?.Invoke(ret);
    }

    public void OnCloseOrder(DownloadHandler? reply, bool succeeded)
    {
        if (HalvexSDKHelper.TryRead(nameof(OnCloseOrder), reply, succeeded, out HalvexBaseRet? ret))
            HalvexCloseOrderRetEvent?.Invoke(ret);
    }

    public void ToloPay(string appId, string partnerId, string prepayId, string nonceStr, string timeStamp, string sign, string signType) =>
        HalvexToloHelper.Instance.ToloPay(appId, partnerId, prepayId, nonceStr, timeStamp, sign, signType, nameof(HalvexPay), nameof(ToloPayCallback));

    /// <summary>
    /// The native side answers by object name and method name, so AliPayCallback must stay a method
    /// of an object called HalvexPay.
    /// </summary>
    public void AliPay(string orderInfo) => alipay.Call("AliPay", orderInfo, nameof(HalvexPay), nameof(AliPayCallback), NativeObject.Activity);

    public void ToloPayCallback(string retCode)
    {
        // "-2" parses to -2, is logged as cancelled and goes to the listeners. Text such as "abc"
        // stops here without an event, while an unlisted number such as 5 logs an empty line and
        // is still passed on.
        if (!int.TryParse(retCode, CultureInfo.InvariantCulture, out var code))
        {
            HalvexLog.LogError($"ToloPayCallback: '{retCode}' is no result code");
            return;
        }
        HalvexLog.Log(code switch { -2 => "支付取消", -1 => "支付失败", 0 => "支付成功", _ => "" });
        ToloPayCallbackEvent?.Invoke(code);
    }

    public void AliPayCallback(string result)
    {
        HalvexLog.Log($"AliPayCallback: result:{result}");
        AliPayCallbackEvent?.Invoke(result);
    }

    void StartPayment(PayRetData data)
    {
        // payStr changes its meaning with the channel: order information for "alipay", a product
        // id for "ios". The match is case-sensitive.
        switch (data.payType)
        {
            case "tolo":
                // The partner id comes from the local configuration; the other values come from
                // the service's reply.
                ToloPay(data.appId, HalvexSDKHelper.Config.PartnerId, data.prepayId, data.nonceStr, data.timeStamp, data.paySign, data.signType);
                break;
            case "alipay":
                AliPay(data.payStr);
                break;
            case "ios":
                HalvexIAP.Instance.BuyProductByProductId(data.payStr, data.orderSn);
                break;
        }
    }

    /// <summary>The caller's application code replaces the common one.</summary>
    static void Post(HalvexBaseParam record, string appCode, string path, RequestResult callback)
    {
        HalvexSDKHelper.WriteCommonParam(record);
        // Must come after WriteCommonParam, or the common code would win, and before the record is
        // written as JSON.
        record.appCode = appCode;
        HalvexSDKHelper.Post(HalvexJson.Write(record), path, callback, isEncryption: true);
    }
}
