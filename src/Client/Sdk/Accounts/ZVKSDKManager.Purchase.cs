using System.Globalization;
using HalvexSDK;
using LogEvent;

namespace Courtlark.Client;

public sealed partial class ZVKSDKManager
{
    const int ALIPAY_SUCCESS = 9000;

    /// <summary>The game's order token of the purchase under way.</summary>
    internal string? Token;
    public string PrepayId = "", orderSDKId = "";

    /// <summary>Success, pay type, prepay id, attributes. Answers the purchase under way, once.</summary>
    Action<bool, string, string, Dictionary<string, object?>?>? _paySuccessCallback;

    /// <summary>Orders one item of the direct-purchase table. The count only travels to the game's server, inside the order's attachment.</summary>
    public void Pay(uint id, int count, string token, string? notify_url)
    {
        Token = token;
        if (GameSystem.Instance.directPurchaseConfig.GetDirectPurchaseInfoByID(id) is not { } item)
        {
            HalvexLog.LogError($"当前拉起支付，id：{id}，data == null");
            return;
        }
        HalvexLog.Log($"当前拉起支付，id：{id}, price: {item.price}, count: {count}, dollar: {item.dollar}");
        var account = loginRet?.data ?? throw new InvalidOperationException("Nobody is signed in.");
        var payPlatform = BuildParamGetter.Channel == "official_taptap" ? 2 : 1;
        // The table has tenths, the service wants hundredths. Seven digits keep 9 * 0.1f from printing as 0.90000004.
        var attach = string.Create(CultureInfo.InvariantCulture, $"{id}*{item.price * 0.1f:G7}*{count}*{item.dollar}");
        HalvexPay.Instance.PayPreOrder(account.uid, account.token, Config.AppCode, token, (int)item.price * 10, id.ToString(), 1, item.name ?? "", attach,
            MainPlayer.Instance.AccountID ?? "", notify_url ?? "", EventLogger.Currency, payPlatform);
        _paySuccessCallback = (state, payType, prepayId, attributes) => EventLogger.Pay(id, Token, payType, state, prepayId, attributes);
        EventLogger.Order(id, token);
    }

    static void OnHalvexPayPreOrderRetEvent(PayPreOrderRet ret)
    {
        if (ret.code == 0)
            HalvexLog.Log($"OrderSn:{ret.data.order_sn}, Amount :{ret.data.amount},ProductName：{ret.data.product_name}, ProduceCount: {ret.data.product_count}");
    }

    void OnHalvexPayRetEvent(PayRet ret)
    {
        if (ret.code != 0)
        {
            HalvexLog.Log($"获取支付参数失败： retCode: {ret.code}, msg: {ret.msg}, payType: {ret.data.payType}");
            return;
        }
        PrepayId = "";
        if (ret.data.payType == "tolo")
        {
            HalvexLog.Log($"appId : {ret.data.appId}, prepayId : {ret.data.prepayId}, payType : {ret.data.payType}");
            PrepayId = orderSDKId = ret.data.prepayId;
        }
        else if (ret.data.payType == "alipay")
        {
            HalvexLog.Log($"payType : {ret.data.payType}");
        }
    }

    void OnToloPayCallbackEvent(int state)
    {
        HalvexLog.Log($"OnToloPayCallbackEvent  state: {state}");
        AnswerPurchase(state == 0, "tolo");
    }

    void OnAliPayCallbackEvent(string result)
    {
        HalvexLog.Log($"OnAliPayCallbackEvent  result: {result}");
        AnswerPurchase(int.TryParse(result, out var status) && status == ALIPAY_SUCCESS, "alipay");
    }

    void OnHalvexIAPRetEvent(HalvexIAPRet ret)
    {
        HalvexLog.Log($"OnApplePayCallbackEvent  result: {ret}");
        Dictionary<string, object?> attributes = new() { ["param5"] = ret.productId, ["param6"] = ret.succeed, ["param7"] = ret.failedType };
        AnswerPurchase(ret.succeed, "applepay", attributes);
        if (!ret.succeed)
            EventLogger.ApplePayFail(attributes);
    }

    void AnswerPurchase(bool succeeded, string payType, Dictionary<string, object?>? attributes = null)
    {
        var callback = _paySuccessCallback;
        _paySuccessCallback = null;
        callback?.Invoke(succeeded, payType, PrepayId, attributes);
    }
}
