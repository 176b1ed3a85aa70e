namespace HalvexSDK;

/// <summary>A message over the pages of the account service, with up to three buttons; each of them closes it.</summary>
public sealed class ConfirmTip : SdkPage
{
    Action? _confirm, _cancel;
    SceneObject _confirmBtn = null!, _cancelBtn = null!, _closeBtn = null!;

    /// <summary>A button shows only when its action is given; its text alone does nothing.</summary>
    public void SetConfirmTip(string content, Action? confirm, Action? cancel, string confirmText, string cancelText, bool showClose)
    {
        Part<Label>("Message").Text = content;
        _confirmBtn.Need<Label>("Text").Text = confirmText;
        _cancelBtn.Need<Label>("Text").Text = cancelText;
        (_confirm, _cancel) = (confirm, cancel);
        (_confirmBtn.Active, _cancelBtn.Active, _closeBtn.Active) = (confirm != null, cancel != null, showClose);
        if (confirm == null || cancel == null)
            _confirmBtn.LocalPosition = _cancelBtn.LocalPosition = _confirmBtn.LocalPosition with { X = 0 };
    }

    public void OnConfirm() => GoOnTo(() => _confirm?.Invoke());
    public void OnCancel() => GoOnTo(() => _cancel?.Invoke());

    protected override void OnCreated()
    {
        base.OnCreated();
        (_confirmBtn, _cancelBtn, _closeBtn) = (Bind("ButtonOK", OnConfirm), Bind("ButtonCancel", OnCancel), Bind("Close", Close));
    }
}
