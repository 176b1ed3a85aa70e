namespace HalvexSDK;

/// <summary>A page that signs somebody in. Of its other ways to sign in it shows those that the service offers.</summary>
public abstract class SignInPage : SdkPage
{
    readonly List<(SceneObject Button, Func<bool> IsOffered)> offers = [];
    (InitRet?, bool HasFailed) shownFor;

    public void GuestLogin() => HalvexLogin.Login("", "", LoginType.Guest);
    public void OnClose() => Close();

    protected abstract void OnLoginRet(HalvexLoginRet ret);

    protected override void OnCreated()
    {
        base.OnCreated();
        HalvexLogin.HalvexLoginRetEvent += OnLoginRet;
        Bind("Close", OnClose);
    }

    protected override void OnStarted() => ShowOffers();

    /// <summary>The page may have opened before the service said what it offers.</summary>
    protected override void OnFrame()
    {
        if (shownFor != (HalvexSDKInit.InitRet, HalvexSDKInit.HasFailed))
            ShowOffers();
    }

    protected override void OnDestroyed()
    {
        HalvexLogin.HalvexLoginRetEvent -= OnLoginRet;
        base.OnDestroyed();
    }

    protected void Offer(string path, LoginType type, Action action) => Offer(Bind(path, action), () => HalvexSDKInit.CheckLoginType(type));
    protected void Offer(SceneObject button, Func<bool> isOffered) => offers.Add((button, isOffered));

    protected void OfferApple() =>
        Offer(Part("Others/Apple"), () => AppleLogin.Platform != null && HalvexSDKInit.CheckLoginType(LoginType.Apple));

    protected void OfferStoredAccount(Action action) =>
        Offer(Bind("Others/OneKey", action), () => StoredAccount.HasToken && HalvexSDKInit.CheckLoginType(LoginType.PhoneNum));

    /// <summary>Leaves only the page's own form.</summary>
    protected void WithdrawOffers()
    {
        foreach (var (button, _) in offers)
            button.Active = false;
        offers.Clear();
    }

    /// <summary>Opens the second of the service's agreements, if it has that many.</summary>
    public void ShowUserAgreement()
    {
        if (HalvexSDKInit.Agreements is [_, var agreement, ..])
            SingleAgreement.Open(agreement);
    }

    void ShowOffers()
    {
        shownFor = (HalvexSDKInit.InitRet, HalvexSDKInit.HasFailed);
        foreach (var (button, isOffered) in offers)
            button.Active = isOffered();
        Part<Grid>("Others").Reposition();
        Part("Offline").Active = shownFor.HasFailed;
    }
}
