namespace HalvexSDK;

/// <summary>The page that signs in with an account name and a password, and remembers the names.</summary>
public sealed class AccountLogin : SignInPage
{
    /// <summary>The background of the most recent name.</summary>
    static readonly Color firstItemGrey = new(0.8f, 0.8f, 0.8f, 1);

    TextInput account = null!, password = null!;
    SceneObject dropdown = null!;
    string[] accounts = [];

    /// <summary>The format rules are not applied: the service decides.</summary>
    public void OnAccountLogin()
    {
        if (account.Text == "")
            AskFor(account, LoginUtils.ErrUsernameEmpty);
        else if (password.Text == "")
            AskFor(password, LoginUtils.ErrPasswordEmpty);
        else
            HalvexLogin.Login(account.Text, password.Text, LoginType.Account);
    }

    public void ToggleDropdown()
    {
        dropdown.Active = !dropdown.Active;
        if (dropdown.Active)
            RefreshDropdown();
    }

    public void LoadAccounts()
    {
        accounts = SavedAccounts.Load();
        Part("Account/More").Active = accounts.Length > 0;
    }

    /// <summary>Leaves only the password to type.</summary>
    public void FillIn(string name) => account.Text = name;

    public void OnOneKeyLogin() => GoOnTo(() => UIUtils.LoadPrefab(TokenLogin.TEMPLATE));
    public void OnAccountRegister() => GoOnTo(() => UIUtils.LoadPrefab("HalvexAccoutRegister"));
    public void OnAccoutForgot() => GoOnTo(() => UIUtils.LoadPrefab("HalvexAccoutForgot"));
    public void VerifyCodeLogin() => GoOnTo(HalvexLogin.OpenVerifyCodeLoginPage);
    public void OnResetInfo() => account.Text = password.Text = "";

    protected override void OnCreated()
    {
        base.OnCreated();
        (account, password, dropdown) = (Field("Account"), Field("Password"), Part("Dropdown"));
        dropdown.Active = false;
        Bind("Account/More", ToggleDropdown);
        Bind("Login", OnAccountLogin);
        Bind("Register", OnAccountRegister);
        Bind("Forgot", OnAccoutForgot);
        Offer("Others/Guest", LoginType.Guest, GuestLogin);
        Offer("Others/Phone", LoginType.PhoneNum, VerifyCodeLogin);
        OfferApple();
        OfferStoredAccount(OnOneKeyLogin);
        LoadAccounts();
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        TypeAnew(account.Text == "" ? account : password);
    }

    protected override void OnLoginRet(HalvexLoginRet ret)
    {
        if (ret.code == 0)
        {
            AddAccount(account.Text);
            Close();
            return;
        }
        HalvexLog.Log($"AccountPwd Fail ! errCode:{ret.code}  Msg:{ret.msg}");
        TypeAnew(password);
    }

    void AskFor(TextInput field, string tip)
    {
        UIUtils.LoadFloatTip(tip);
        TypeAnew(field);
    }

    void AddAccount(string name)
    {
        SavedAccounts.PutFirst(name);
        LoadAccounts();
    }

    void MoveToFirstIndex(string name)
    {
        account.Text = name;
        dropdown.Active = false;
        AddAccount(name);
    }

    void RefreshDropdown()
    {
        var content = dropdown.Need<Grid>("Content");
        foreach (var old in content.Object.Children)
            old.DestroyNow();
        foreach (var name in accounts)
        {
            var item = dropdown.Need("Item").Copy(content.Object);
            item.Active = true;
            item.Need<Label>("Text").Text = name;
            item.On.Click += _ => MoveToFirstIndex(name);
            if (item.Index == 0)
                item.Need<Shape>().Color = firstItemGrey;
        }
        content.Reposition();
    }
}
