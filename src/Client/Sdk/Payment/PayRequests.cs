namespace HalvexSDK;

public enum PayType
{
    Tolo = 1,
    AliPay = 2,
    Apple = 3,
}

public sealed class PayPreOrderParam : HalvexBaseParam
{
    public string? uid, token;

    /// <summary>The game's own order id.</summary>
    public string? cpOrderId;

    /// <summary>Hundredths.</summary>
    public int productPrice;
    public int productCount;
    public string? productId, productName;

    /// <summary>The address that hears of the payment.</summary>
    public string? notifyUrl;
    public string? roleId, currencyCode;

    /// <summary>Goes to the game's server with that report, unread.</summary>
    public string? attach;
    public int payPlatform;
}

public sealed class PayParam : HalvexBaseParam
{
    public string? uid, token, orderSn;

    /// <summary>A <see cref="PayType"/>.</summary>
    public int payType;
}

public sealed class RedeemCodeParam : HalvexBaseParam
{
    public string? game_id, channel_id, code, uid, open_id, area_id, plat_id, partition, qa_info, token;
}
