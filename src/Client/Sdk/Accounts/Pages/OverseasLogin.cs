namespace HalvexSDK;

/// <summary>The first sign-in page of the overseas service. Google and Facebook are not connected: their buttons only close it.</summary>
public sealed class OverseasLogin : SignInPage
{
    /// <summary>This page stays open below the code page.</summary>
    public void PhoneNumLogin() => VerifyCodeLogin.OpenToSignIn(mayClose: true);
    public void OnGoogleLogin() => Close();
    public void OnFacebookLogin() => Close();

    protected override void OnCreated()
    {
        base.OnCreated();
        Offer("Guest", LoginType.Guest, GuestLogin);
        Offer("Others/Phone", LoginType.PhoneNum, PhoneNumLogin);
        Offer("Others/Facebook", LoginType.Facebook, OnFacebookLogin);
        Bind("Others/Google", OnGoogleLogin);
        Part("Others/Apple").Active = false;
    }

    protected override void OnLoginRet(HalvexLoginRet ret)
    {
        HalvexLog.Log(ret.code == 0 ? "OneKeyLogin Success !" : $"OneKeyLogin Fail ! errCode:{ret.code}  Msg:{ret.msg}");
        if (ret.code == 0)
            Close();
    }
}
