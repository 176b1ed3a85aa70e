using System.Text;
using System.Text.Json.Nodes;
using HalvexSDK;
using Address = HalvexSDK.HalvexHttpInterfaceAddress;

namespace Courtlark.Client.Tests;

/// <summary>Orders, store purchases and redeem codes, against a scripted account service and a recording native side.</summary>
public sealed class PaymentTests : AccountPagesTest
{
    readonly ScriptedAccountService service = new();
    readonly List<object> results = [];

    public PaymentTests()
    {
        AccountServiceAccess.Current = service.Access;
        service.Accept(Address.Init, "{}");
        service.Accept(Address.PayPreOrder, """{"order_sn":"sn-1","amount":6.5,"product_name":"Pack","product_count":2}""");
        StartSdk();
        HalvexLogin.LoginRet = new() { data = { uid = "7", token = "t0ken" } };
        HalvexPay.ToloPayCallbackEvent += NoteCode;
        HalvexPay.AliPayCallbackEvent += results.Add;
        HalvexIAP.HalvexIAPRetEvent += results.Add;
        RedeemCode.OnUseRedeemCodeRetEvent += NoteRedeemed;
    }

    public override void Dispose()
    {
        HalvexPay.ToloPayCallbackEvent -= NoteCode;
        HalvexPay.AliPayCallbackEvent -= results.Add;
        HalvexIAP.HalvexIAPRetEvent -= results.Add;
        RedeemCode.OnUseRedeemCodeRetEvent -= NoteRedeemed;
        base.Dispose();
        HalvexSDKInit.Shutdown();
        service.Dispose();
        (AccountServiceAccess.Current, OtherSDKConfig.IsDebug) = (null, false);
    }

    void NoteCode(int code) => results.Add(code);
    void NoteRedeemed(bool ok, string message) => results.Add((ok, message));

    static DownloadHandler Reply(string text) => new(Encoding.UTF8.GetBytes(text));
    static string Members(JsonNode record, params string[] names) => string.Join(' ', names.Select(name => record[name]?.ToString() ?? "null"));

    [Theory]
    [InlineData("Tolo", "tolo", 1, -1)]
    [InlineData("AliPay", "alipay", 2, "-1")]
    public void An_order_is_paid_in_the_chosen_way_and_fails_on_a_desktop(string way, string channel, int payType, object result)
    {
        service.Accept(Address.Pay, $$"""{"payType":"{{channel}}","paySign":"s1gn","prepayId":"p","nonceStr":"n0nce","payStr":"0rder"}""");
        HalvexPay.Instance.PayPreOrder("7", "t0ken", "code", "cp", 650, "1", 2, "Pack", "a", "9", "", "CNY", 1);
        AwaitPage(nameof(OrderPayDetails));
        Assert.Equal("code cp 650 2 9", Members(service.Sent(Address.PayPreOrder)[0], "appCode", "cpOrderId", "productPrice", "productCount", "roleId"));
        Assert.Equal(("Pack", "2", "￥6.5"), (TextOf("Product/Name"), TextOf("Product/Count"), TextOf("Product/Amount")));
        Click(way);
        Assert.Equal((payType == 1, payType == 2), (Part("Tolo/Selected").Active, Part("AliPay/Selected").Active));
        var panel = Scenes.First<OrderPayDetails>()!;
        panel.Commit();
        panel.Commit();
        StepUntil(() => results.Count > 0);
        Assert.Equal([result], results);
        Assert.Equal($"7 t0ken sn-1 {payType}", Members(Assert.Single(service.Sent(Address.Pay)), "uid", "token", "orderSn", "payType"));
        Assert.Empty(Pages);
        Assert.DoesNotContain(Lines, line => line.Contains("t0ken") || line.Contains("s1gn") || line.Contains("n0nce") || line.Contains("0rder"));
    }

    [Fact]
    public void The_native_payments_get_their_arguments_in_order()
    {
        using var native = new RecordingNativeSide();
        HalvexSDKHelper.Config.PartnerId = "partner";
        HalvexToloHelper.Instance.RegisterAppTolo();
        HalvexPay.Instance.OnPay(Reply("""
            {"code":0,"data":{"payType":"tolo","appId":"app","prepayId":"pre","nonceStr":"nonce","timeStamp":"time","paySign":"sign","signType":"type"}}
            """), true);
        HalvexPay.Instance.OnPay(Reply("""{"code":0,"data":{"payType":"alipay","payStr":"order"}}"""), true);
        HalvexPay.Instance.OnPay(Reply("""{"code":0,"data":{"payType":"cash"}}"""), true);
        HalvexToloHelper.Instance.LaunchMiniProgram("name", "path", "release", "extra");
        const string TOLO = "com.quorvane.courtlark.HalvexSDKToloKerroHelper";
        Assert.Equal(
        [
            $"{TOLO}.ToloPayReq(app,partner,pre,nonce,time,sign,type,HalvexPay,ToloPayCallback,currentActivity)",
            "com.halvex.ali.AliActivity.AliPay(order,HalvexPay,AliPayCallback,currentActivity)",
            $"{TOLO}.ToloMiniProgram(name,path,release,extra,HalvexToloHelper,ToloMiniProgramCallback)",
        ], native.Texts);
        NativeSide.Answer("HalvexPay", "ToloPayCallback", "soon");
        NativeSide.Answer("HalvexPay", "ToloPayCallback", "0");
        Assert.Equal([0], results);
    }

    [Fact]
    public void A_refused_order_is_told_unless_it_is_being_paid()
    {
        HalvexPay.Instance.OnPayPreOrder(Reply("""{"code":1,"msg":"Paying.","data":{"error_code":2024}}"""), true);
        HalvexPay.Instance.OnPayPreOrder(Reply("""{"code":1,"msg":"Sold out."}"""), true);
        Assert.Equal(["Sold out."], Toasts);
        Assert.Empty(Pages);
    }

    [Theory]
    [InlineData("True", Address.VerifyReceiptV3, true)]
    [InlineData("yes", Address.VerifyReceiptV2, true)]
    [InlineData("false", Address.VerifyReceiptV2, false)]
    public void A_receipt_check_ends_the_store_purchase_whatever_its_result(string flag, string path, bool isVerified)
    {
        if (isVerified)
            service.Accept(path, "{}");
        BuyTwice();
        IOSIAPManager.Instance.OnPurchaseSucceed($"pack,tx,receipt,sn-1,{flag}");
        StepUntil(() => Scenes.First<HalvexSDK.UIWait>() == null);
        Assert.Equal("pack tx receipt sn-1", Members(Assert.Single(service.Sent(path)), "productId", "transactionId", "appleReceipt", "orderSn"));
        Assert.Equal(isVerified, results is [HalvexIAPRet { succeed: true, productId: "pack" }]);
        HalvexIAP.Instance.BuyProductByProductId("pack", "sn-2");
        Assert.Equal(2, Lines.Count(line => line.EndsWith("IAP BuyProduct")));
    }

    [Fact]
    public void A_failed_store_purchase_is_reported_and_raised_only_while_somebody_waits()
    {
        BuyTwice();
        foreach (var report in (string[])["pack,short", "pack,cancelled,sn-1", "pack,again,sn-1"])
            IOSIAPManager.Instance.OnPurchaseFailed(report);
        StepUntil(() => service.Raw(Address.SupplementIosOrder).Count == 2);
        Assert.Contains("sn-1 cancelled null", service.Sent(Address.SupplementIosOrder).Select(sent => Members(sent, "orderSn", "extra", "transactionId")));
        Assert.True(results is [HalvexIAPRet { succeed: false, failedType: "cancelled", transactionId: "" }]);
    }

    static void BuyTwice()
    {
        HalvexIAP.Instance.BuyProductByProductId("pack", "sn-0");
        Assert.Null(Scenes.First<HalvexSDK.UIWait>());
        IOSIAPManager.Instance.OnInitProductsResult("success");
        HalvexIAP.Instance.BuyProductByProductId("pack", "sn-1");
        HalvexIAP.Instance.BuyProductByProductId("pack", "sn-1");
        Assert.NotNull(Scenes.First<HalvexSDK.UIWait>());
    }

    [Theory]
    [InlineData("""{"code":"0"}""", true, "")]
    [InlineData("""{"code":1,"msg":"m","data":{"error_msg":"Used."}}""", false, "Used.")]
    [InlineData("""{"code":1,"msg":"No.","data":[]}""", false, "No.")]
    [InlineData("{}", false, "")]
    [InlineData("<html>", false, "")]
    [InlineData(null, false, "")]
    public void A_redeem_code_always_gets_one_result(string? reply, bool ok, string message)
    {
        if (reply != null)
            service.Replies[Address.RedeemCode] = reply;
        (OtherSDKConfig.IsDebug, LoginManager.Instance.open_id) = (true, "7");
        RedeemCode.UseRedeemCode("g", "c", "礼包", "o", "a", "p", "z", "q");
        StepUntil(() => results.Count > 0);
        Assert.Equal([(ok, message)], results);
        Assert.Equal("""{"game_id":"g","channel_id":"c","code":"礼包","uid":"7","open_id":"o","area_id":"a","plat_id":"p","partition":"z","qa_info":"q"}""",
            Encoding.UTF8.GetString(Encoding.Latin1.GetBytes(service.Raw(Address.RedeemCode)[0].Body)));
    }

    [Fact]
    public void The_demo_panel_orders_and_redeems_once_somebody_is_signed_in()
    {
        service.Accept(Address.Login, """{"uid":"8","token":"t0ken","account":"Player 8","type":30}""");
        service.Accept(Address.RedeemCode, "{}");
        ZVKSDKManager.Instance.Destroy();
        Step();
        var demo = UIUtils.LoadPrefab<Demo>("HalvexDemo");
        var result = demo.Object.Need<Label>("Window/Result/Text");
        StepUntil(() => result.Text.StartsWith("HalvexSDK初始化成功！"));
        Click("Buttons/Pay");
        Assert.Equal("Sign in first.", result.Text);
        HalvexLogin.Login("", "", HalvexSDK.LoginType.Guest);
        StepUntil(() => result.Text == "登录成功！: uid： 8, phoneNum: Player 8");
        Click("Buttons/UseRedeemCode");
        StepUntil(() => result.Text == "使用兑换码： code: 0  msg: ok");
        Assert.Equal("WELCOME 8 t0ken", Members(service.Sent(Address.RedeemCode)[0], "code", "uid", "token"));
        Click("Buttons/Pay");
        Fill("PayPlatform", "2");
        Click("Buttons/Pay");
        AwaitPage(nameof(OrderPayDetails));
        Assert.Equal("测试商品 2", Members(Assert.Single(service.Sent(Address.PayPreOrder)), "productName", "payPlatform"));
    }
}
