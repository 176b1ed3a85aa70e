using System.Globalization;

namespace HalvexSDK;

/// <summary>The account SDK's own trial page, which works it without the game: a button for each operation, and the last result in a label.</summary>
public sealed partial class Demo : SdkPage
{
    [Setting] public string TestRoleId = "1", TestNotifyUrl = "", TestRedeemCode = "WELCOME";

    HalvexLoginRet? loginRet;

    protected override bool MasksGame => false;

    static HalvexSDKConfig Config => HalvexSDKHelper.Config;

    public void OpenUserCenterPage() => HalvexLogin.OpenUserCenterPage();
    public void OpenUserAgreementPage() => HalvexLogin.OpenUserAgreementPage();
    public void OpenLoginPage() => HalvexLogin.OpenLoginPage(0);
    public void ClearCache() => Prefs.DeleteAll();
    public void OpenMiniProgram() => HalvexToloHelper.Instance.LaunchMiniProgram(Config.MiniProgramName, "", "preview", "");
    public void ApplePurchase() { }

    public void UseRedeemCode() => WhenSignedIn(account => HalvexRedeemCode.UseRedeemCode("1", "1", TestRedeemCode, account.uid, "1", "1", "1", ""));
    public void RequireRealNameStatus() => WhenSignedIn(account => HalvexRealNameAuth.QueryRealName(account.uid, Config.RealNameAppId, Config.RealNameSecret));

    public void Pay() => WhenSignedIn(account =>
    {
        if (int.TryParse(Field("PayPlatform").Text, CultureInfo.InvariantCulture, out var payPlatform))
            HalvexPay.Instance.PayPreOrder(account.uid, account.token, Config.AppCode, $"halvex{Random.Shared.Next(1, 999999)}", 1, Field("ProductId").Text, 1,
                "测试商品", "000", TestRoleId, TestNotifyUrl, "0", payPlatform);
        else
            Show("The pay platform is a number.");
    });

    protected override void OnCreated()
    {
        Action[] operations =
            [OpenLoginPage, OpenUserCenterPage, OpenUserAgreementPage, ClearCache, Pay, OpenMiniProgram, UseRedeemCode, RequireRealNameStatus, ApplePurchase];
        foreach (var operation in operations)
            Bind($"Buttons/{operation.Method.Name}", operation);
        Bind("Close", Close);
        Subscribe();
        HalvexSDKInit.Init("");
        HalvexLog.Log($"Appid : {Config.AppCode}, Url: {Config.Url}, IsDebug: {Config.IsDebug}");
    }

    protected override void OnDestroyed() => unsubscribe?.Invoke();

    void WhenSignedIn(Action<LoginRetData> act)
    {
        if (loginRet != null)
            act(loginRet.data);
        else
            Show("Sign in first.");
    }

    void Show(string text) => Part<Label>("Result/Text").Text = text;
}
