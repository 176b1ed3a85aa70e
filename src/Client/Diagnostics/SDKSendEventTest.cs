namespace HalvexSDK.Ovra;

/// <summary>A developers' panel that fires each attribution report by hand.</summary>
public sealed class SDKSendEventTest : Component
{
    const int INSET = 100, ROWS = 12;

    string goodsId = "", goodsName = "", purchaseGoodsId = "", purchaseGoodsName = "", channel = "", level = "";

    static HalvexOvraSDK Reporter => HalvexOvraSDK.Instance;

    protected override void OnOverlay()
    {
        var style = new TextStyle(Size: 18, Height: (float)Device.Height / ROWS);
        using var panel = Overlay.Area(new(INSET, 0, Device.Width - 2 * INSET, Device.Height), Color.Parse("#17132EE6"));
        Offer("登录", Reporter.OnLogin);
        Offer("注册", Reporter.OnRegister);
        Offer("设置UserUniqueId", Reporter.SetUserUniqueId);
        Offer("创建角色", Reporter.OnCreateRole);
        using (Overlay.Row())
            (goodsId, goodsName) = (Ask("goodsId:", goodsId), Ask("goodsName:", goodsName));
        Offer("订单", () => Reporter.OnCheckout(goodsId, goodsName, "CNY"));
        using (Overlay.Row())
        {
            (purchaseGoodsId, purchaseGoodsName) = (Ask("PurchaseGoodsId:", purchaseGoodsId), Ask("PurchaseGoodsName:", purchaseGoodsName));
            channel = Ask("channel:", channel);
        }
        Offer("付款", () => Reporter.OnPurchase(purchaseGoodsId, purchaseGoodsName, channel, "CNY", price: 1, success: true));
        using (Overlay.Row())
        {
            level = Ask("Level:", level);
            if (Overlay.Button("升级：", style) && int.TryParse(level, out var reached))
                Reporter.OnUpdateLevel(reached);
        }
        Offer("关闭", () => Object.Active = false);

        void Offer(string title, Action action)
        {
            if (Overlay.Button(title, style))
                action();
        }

        string Ask(string title, string text)
        {
            Overlay.Label(title, style);
            return Overlay.TextField(text, style);
        }
    }
}
