namespace HalvexSDK;

/// <summary>The account service's paths; each follows its address directly.</summary>
public static class HalvexHttpInterfaceAddress
{
    public const string Init = "/api/init";
    public const string VerifyCode = "/api/smsCode";
    public const string Login = "/api/login";
    public const string TokenLogin = "/api/tokenLogin";
    public const string AccountRegister = "/api/register";
    public const string PasswordRecovery = "/api/passwordRecovery";
    public const string UserSignOut = "/api/userDelete";
    public const string BeforeWind = "/api/beforeWind";
    public const string UserCenter = "/api/userCenter";
    public const string UserBind = "/api/bindAccount";
    public const string UserRebind = "/api/userExchange";
    public const string SetAccountAndPassword = "/api/setAccountAndPassword";
    public const string UpdatePassword = "/api/updatePassword";
    public const string PayPreOrder = "/api/preOrder";
    public const string Pay = "/api/pay";
    public const string CloseOrder = "/api/closeOrder";
    public const string NotifySend = "/api/notifySend";
    public const string InitProducts = "/api/platformProduce";
    public const string VerifyReceipt = "/api/VerifyReceipt";
    public const string VerifyReceiptV2 = "/api/VerifyReceiptV2";
    public const string VerifyReceiptV3 = "/api/VerifyReceiptV3";
    public const string SupplementIosOrder = "/api/supplementIosOrder";
    public const string RealNameAuth = "/api/realNameAuth";
    public const string QueryRealName = "/api/queryRealName";
    public const string QueryRealLoginOut = "/api/queryRealNameLogInOut";
    public const string RedeemCode = "/api/consume";
}
