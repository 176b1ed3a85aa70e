/*
 * Describes the replies to the pre-order and pay requests, and the result of a store purchase. The
 * order_sn of the first reply goes into the pay request, whose reply names the channel in payType.
 */
namespace HalvexSDK;

public sealed class PayPreOrderRet : HalvexRet<PayPreOrderRetData>;

public sealed class PayPreOrderRetData : HalvexRetDataBase
{
    public string order_sn = "", product_name = "";

    /// <summary>Yuan.</summary>
    public double amount;
    public int product_count;
}

public sealed class PayRet : HalvexRet<PayRetData>;

public sealed class PayRetData
{
    public string appId = "", timeStamp = "", nonceStr = "", package = "", prepayId = "", paySign = "", signType = "";

    /// <summary>"tolo", "alipay" or "ios".</summary>
    public string payType = "";
    /// <summary>
    /// Read for "alipay" and "ios"; "tolo" uses the signed fields above instead.
    /// </summary>
    public string payStr = "", orderSn = "";
}

/// <summary>The end of a purchase in the app store.</summary>
public sealed class HalvexIAPRet : HalvexBaseRet
{
    public string productId = "", receipt = "", transactionId = "", failedType = "", orderSn = "";
    public bool succeed;
}
