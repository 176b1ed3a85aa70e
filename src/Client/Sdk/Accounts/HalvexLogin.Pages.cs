namespace HalvexSDK;

public static partial class HalvexLogin
{
    /// <summary>The sign-in page that suits the stored account and the country, unless one is open already.</summary>
    /// <param name="loginType">Not used.</param>
    public static void OpenLoginPage(int loginType)
    {
        HalvexLog.Log("OpenLoginPage!");
        // A refused sign-in restarts the game's sign-in flow, while the page that sent it stays or opens its successor.
        if (Scenes.First<SignInPage>() != null)
            return;
        if (StoredAccount.HasToken)
        {
            OpenTokenLoginPage();
            return;
        }
        HalvexLog.Log($"HalvexSDK OpenLoginPage region:{HalvexSDKInit.Region}");
        if (Prefs.Get(HalvexCacheKey.CountrySDK, 0) != 0)
            OpenOverseasLoginPage();
        else
            OpenVerifyCodeLoginPage();
    }

    public static void OpenTokenLoginPage()
    {
        ZVKSDKManager.currentLoginType = (int)CurrentLoginType.OneKey;
        UIUtils.LoadPrefab(HalvexSDK.TokenLogin.TEMPLATE);
    }

    public static void OpenVerifyCodeLoginPage()
    {
        ZVKSDKManager.currentLoginType = (int)CurrentLoginType.PhoneNum;
        VerifyCodeLogin.OpenToSignIn();
    }

    public static void OpenAccountLoginPage()
    {
        ZVKSDKManager.currentLoginType = (int)CurrentLoginType.Account;
        UIUtils.LoadPrefab("HalvexAccountLogin");
    }

    public static void OpenOverseasLoginPage() => UIUtils.LoadPrefab("HalvexOverseasLogin");

    public static void OpenUserAgreementPage()
    {
        HalvexLog.Log("Open HalvexUserAgreement!");
        UIUtils.LoadPrefab("HalvexUserAgreement");
    }

    public static void OpenUserCenterPage()
    {
        if (StoredAccount.HasToken)
            UIUtils.LoadPrefab("HalvexUserCenter");
    }

    public static void OpenSignOutAgreementPage() => UIUtils.LoadPrefab("HalvexSignOutAgreement");
}
