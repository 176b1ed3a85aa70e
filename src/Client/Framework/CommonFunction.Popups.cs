namespace Courtlark.Client;

/// <summary>Message boxes. Each is a template with a script that shows the text and closes it.</summary>
public static partial class CommonFunction
{
    public static LuaComponent? ShowErrorMsg(ErrorID code, SceneObject? parent = null, Action<SceneObject>? onOK = null) => null;

    public static LuaComponent? ShowErrorMsg(int code) => ShowErrorMsg((ErrorID)code);

    /// <param name="uniqueness">A box of the kind that stands there already is used again.</param>
    public static LuaComponent? ShowPopupMsg(string message, SceneObject? parent = null, Action<SceneObject>? onOK = null,
        Action<SceneObject>? onCancel = null, string? okLabel = null, string? cancelLabel = null, bool uniqueness = true) => null;

    public static LuaComponent? ShowTip(string message, SceneObject? parent = null) => ShowPopupMsg(message, parent);

    public static LuaComponent? ShowPopupMsgWithClose(string message, SceneObject? parent, Action<SceneObject>? onOK,
        Action<SceneObject>? onCancel, string? okLabel, string? cancelLabel) => null;

    public static LuaComponent? ShowRitchTip(string message, SceneObject? parent, Action<SceneObject>? onOK, Action<SceneObject>? onCancel,
        string? okLabel, string? cancelLabel, bool switchAcc) => null;

    public static LuaComponent? ShowPopupTimeMsg(string message1, string message2, uint time, Action<SceneObject>? onOK, SceneObject? parent) => null;

    public static LuaComponent? ShowInviteMsg(string accId, string accIcon, string accName, string message, SceneObject? parent,
        Action<SceneObject>? onOK, Action<SceneObject>? onCancel, string? okLabel, string? cancelLabel) => null;

    public static LuaComponent? ShowPermissionTip(string message, string title) => null;

    /// <summary>A box without a script.</summary>
    public static void ShowUpdateTip(string message, SceneObject? parent, Action<SceneObject>? onOK, Action<SceneObject>? onCancel,
        string? okLabel = null, string? cancelLabel = null)
    { }

    public static LuaComponent? PopPauseDlg(SceneObject? parent, Action<SceneObject>? onQuit, Action<SceneObject>? onContinue) => null;

    public static void PopTextTips(string text) { }

    public static SceneObject? InstantiateObject(SceneObject? template, SceneObject? parent, string resPath = "") => null;

    public static SceneObject? InstantiateObject(string templatePath, SceneObject? parent) => null;

    public static void SetAnimatorShade(bool show) { }

    /// <summary>These do nothing; scripts call them.</summary>
    public static SceneObject? ShowWaitMask() => null;
    public static void HideWaitMask() { }
    public static void ShowWait() { }
    public static void StopWait() { }
    public static void ShowWaitWithParam(int delay, int timeOut) { }
}
