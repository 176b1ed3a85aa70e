namespace HalvexSDK;

/// <summary>The signed-in account: its name and phone number, and the ways to bind a number, log out and delete it.</summary>
public sealed class UserCenter : SdkPage
{
    /// <summary>Purposes of a code request.</summary>
    const int NEW_NUMBER = 0, BOUND_NUMBER = 1;

    /// <summary>Digits before the end of a number that the player is shown.</summary>
    const int HIDDEN_DIGITS = 7;

    Label _userNameLabel = null!, _phoneNumLabel = null!;
    HalvexUserCenterInfoRet? _ret;

    string? BoundPhone => _ret?.data.bind.Find(binding => binding.type == (int)LoginType.PhoneNum)?.bind_account;

    public void CopyId()
    {
        App.Clipboard = _userNameLabel.Text;
        UIUtils.LoadFloatTip("复制成功", isGoodNews: true);
    }

    /// <summary>Does nothing until the service has said whether a number is bound.</summary>
    public void OnClickRebind()
    {
        if (_ret == null)
            return;
        if (BoundPhone is { } bound)
            UIUtils.LoadConfirmTip("确认要重新绑定账号？", () => Rebind(bound), HalvexLogin.OpenUserCenterPage, "确定", "取消", showClose: false);
        else
            VerifyCodeLogin.OpenToProve("请输入需要绑定的手机号", NEW_NUMBER, BindFirstNumber);
        Close();
    }

    public void OnClickSignOut() => GoOnTo(HalvexLogin.OpenSignOutAgreementPage);
    public void OnClickLoginOut() => GoOnTo(HalvexLogin.UserLoginOut);
    public void OnClose() => Close();

    protected override void OnCreated()
    {
        (_userNameLabel, _phoneNumLabel) = (Part<Label>("User/Value"), Part<Label>("Phone/Value"));
        _userNameLabel.Text = _phoneNumLabel.Text = "";
        Bind("User/Button", CopyId);
        Bind("Phone/Button", OnClickRebind);
        Bind("Delete", OnClickSignOut);
        Bind("LogOut", OnClickLoginOut);
        Bind("Close", OnClose);
        Bind("Done", OnClose);
        HalvexLogin.HalvexUserCenterInfoRetEvent += OnHalvexUserCenterInfoRetEvent;
        HalvexLogin.RequestUserCenterInfo();
        base.OnCreated();
    }

    protected override void OnDestroyed()
    {
        HalvexLogin.HalvexUserCenterInfoRetEvent -= OnHalvexUserCenterInfoRetEvent;
        base.OnDestroyed();
    }

    static void BindFirstNumber(string number, string code)
    {
        HalvexLog.Log($"Bind phone number: {number}");
        HalvexLogin.UserBind(number, code);
    }

    /// <summary>The old number is proved first, then the new one.</summary>
    static void Rebind(string bound) =>
        VerifyCodeLogin.OpenToProve($"请输入尾号为{bound[Math.Min(HIDDEN_DIGITS, bound.Length)..]}的手机号码", BOUND_NUMBER, (oldNumber, oldCode) =>
            VerifyCodeLogin.OpenToProve("请输入需要绑定的手机号码", NEW_NUMBER, (number, code) => HalvexLogin.UserRebind(number, code, oldNumber, oldCode)));

    void OnHalvexUserCenterInfoRetEvent(HalvexUserCenterInfoRet ret)
    {
        if (ret.code != 0)
        {
            HalvexLog.Log($"OnHalvexUserCenterInfoRetEvent Fail! errCode : {ret.code}, msg : {ret.msg}");
            return;
        }
        _ret = ret;
        _userNameLabel.Text = ret.data.basic.username;
        _phoneNumLabel.Text = BoundPhone ?? "";
        Part<Label>("Phone/Name").Text = BoundPhone != null ? "手机号码(+86)" : "没有绑定手机";
        Part<Label>("Phone/Button/Text").Text = BoundPhone != null ? "重新绑定" : "绑定";
    }
}
