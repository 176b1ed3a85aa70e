/*
 * Holds the order from SetContent and the chosen PayType until Commit sends both through HalvexPay
 * and closes the page. SetContent must come before Commit, which takes the order number from the
 * stored reply.
 */
using System.Globalization;

namespace HalvexSDK;

/// <summary>Shows what an order costs, and lets the player choose how to pay.</summary>
public sealed class OrderPayDetails : SdkPage
{
    PayPreOrderRet order = new();
    PayType payType = PayType.Tolo;
    bool paying;

    public void SetContent(PayPreOrderRet ret)
    {
        order = ret;
        Part<Label>("Product/Name").Text = ret.data.product_name;
        Part<Label>("Product/Count").Text = ret.data.product_count.ToString(CultureInfo.InvariantCulture);
        // G15 hides the rounding noise of a double: 0.1 + 0.2 shows as 0.3, not
        // 0.30000000000000004.
        Part<Label>("Product/Amount").Text = string.Create(CultureInfo.InvariantCulture, $"￥{ret.data.amount:G15}");
    }

    public void ToloPay() => Choose(PayType.Tolo);
    public void AliPay() => Choose(PayType.AliPay);
    public void OnClose() => Close();

    public void Commit()
    {
        // A second press sends no second request while the first is unanswered; OnPayRet lowers
        // the flag.
        if (paying)
            return;
        paying = true;
        var account = HalvexLogin.SignedIn;
        HalvexPay.Instance.Pay(account.uid, account.token, HalvexSDKHelper.Config.AppCode, order.data.order_sn, (int)payType);
        Close();
    }

    protected override void OnCreated()
    {
        // The event is static and would hold the page after its end, so OnDestroyed must remove
        // this handler.
        HalvexPay.HalvexPayRetEvent += OnPayRet;
        base.OnCreated();
        Bind("Tolo", ToloPay);
        Bind("AliPay", AliPay);
        Bind("Commit", Commit);
        Bind("Close", OnClose);
        // Draws the marks for the default choice, which the field's initial value alone does not
        // do.
        Choose(payType);
    }

    protected override void OnDestroyed()
    {
        HalvexPay.HalvexPayRetEvent -= OnPayRet;
        base.OnDestroyed();
    }

    void OnPayRet(PayRet ret) => paying = false;

    void Choose(PayType type)
    {
        payType = type;
        Part("Tolo/Selected").Active = type == PayType.Tolo;
        Part("AliPay/Selected").Active = type == PayType.AliPay;
    }
}
