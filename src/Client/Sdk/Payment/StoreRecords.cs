/*
 * Plain data for app store purchases: the product list, the receipt check and the report of a
 * failure. The strings of the requests may be null, while those of the replies start empty.
 */
namespace HalvexSDK;

/// <summary>
/// productType is a number, but the reply's platform_produce_type is text and has to be parsed
/// first.
/// </summary>
public sealed record IAPProduct(string id, int productType);

public sealed class IAPInitParam : HalvexBaseParam
{
    public string? token, uid;
}

public sealed class IAPInitRet : HalvexRet<List<IAPInitRetData>>;

public sealed class IAPInitRetData
{
    public string platform_produce_id = "";

    /// <summary>A decimal integer.</summary>
    public string platform_produce_type = "";
}

public sealed class ReceiptParam : HalvexBaseParam
{
    public string? token, uid, appleReceipt, transactionId, productId, orderSn;
}

public sealed class ReceiptRet : HalvexRet<ReceiptRetData>;

public sealed class ReceiptRetData
{
    public string orderSn = "", transaction_id = "", produce_id = "";
}

/// <summary>The service's reply to a receipt that it refuses.</summary>
public sealed class ReceiptErrorRet : HalvexRet<ReceiptErrorData>;

/// <summary>
/// The base class brings error_code, which the data of an accepted receipt lacks.
/// </summary>
public sealed class ReceiptErrorData : HalvexRetDataBase
{
    public int verify_times;
    public string produce_id = "", transaction_id = "";
}

public sealed class IAPErrorParam : HalvexBaseParam
{
    public string? token, uid, orderSn, transactionId;

    /// <summary>The store's reason for the failure.</summary>
    public string? extra;
}
