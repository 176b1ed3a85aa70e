namespace Courtlark.Client;

/// <summary>Message boxes. Each is a template with a script that shows the text and closes it.</summary>
public static partial class CommonFunction
{
    const string FOLDER = "Prefab/GUI/";

    /// <summary>Messages that contain this are coloured, and scroll past.</summary>
    const string COLOUR_END = "[-]";

    /// <summary>Letters beyond which a message is laid out as a long one.</summary>
    const int LONG_MESSAGE = 12;

    /// <summary>Places boxes in front of the models of the screens.</summary>
    const float BOX_Z = -700;
    const float UPDATE_BOX_Z = -500;

    const int SWITCH_ACCOUNT_DEPTH = 20000;

    public static LuaComponent? ShowErrorMsg(int code) => ShowErrorMsg((ErrorID)code);

    public static LuaComponent? ShowErrorMsg(ErrorID code, SceneObject? parent = null, Action<SceneObject>? onOK = null) =>
        ShowPopupMsg(GetErrorMessage(code), parent, onOK, null, GetConstString("BUTTON_OK"), "");

    /// <param name="uniqueness">A box of the kind that stands there already is used again.</param>
    public static LuaComponent? ShowPopupMsg(string message, SceneObject? parent = null, Action<SceneObject>? onOK = null,
        Action<SceneObject>? onCancel = null, string? okLabel = null, string? cancelLabel = null, bool uniqueness = true) => Guarded.Run(() =>
    {
        FillLabels(ref okLabel, ref cancelLabel, onCancel != null);
        var box = GetBox(message, onCancel != null ? "PopupMessage1" : "PopupMessage", parent, uniqueness);
        FillBox(box, message, onOK, onCancel, okLabel, cancelLabel);
        DepthOrder.BringForward(box.Object);
        return box;
    });

    /// <summary>Lifts a box above others.</summary>
    public static LuaComponent? Raise(this LuaComponent? box, int depth)
    {
        box?.Object.Get<Panel>()?.Depth = depth;
        return box;
    }

    public static LuaComponent? ShowTip(string message, SceneObject? parent = null) => ShowPopupMsg(message, parent);

    public static LuaComponent? ShowPopupMsgWithClose(string message, SceneObject? parent, Action<SceneObject>? onOK,
        Action<SceneObject>? onCancel, string? okLabel, string? cancelLabel)
    {
        var box = ShowPopupMsg(message, parent, onOK, onCancel, okLabel, cancelLabel);
        Call(box!, "SetCanClose", true);
        return box;
    }

    /// <param name="switchAcc">The box asks whether to change the account: it covers everything, and its labels stay as they are.</param>
    public static LuaComponent? ShowRitchTip(string message, SceneObject? parent, Action<SceneObject>? onOK, Action<SceneObject>? onCancel,
        string? okLabel, string? cancelLabel, bool switchAcc) => Guarded.Run(() =>
    {
        if (!switchAcc)
            FillLabels(ref okLabel, ref cancelLabel, onCancel != null);
        var box = GetBox(message, switchAcc ? "PopupMessage6" : "PopupMessage5", parent, uniqueness: true);
        FillBox(box, message, onOK, onCancel, okLabel, cancelLabel);
        if (!switchAcc)
            DepthOrder.BringForward(box.Object);
        else if (box.Object.Get<Panel>() is { } panel)
            panel.Depth = SWITCH_ACCOUNT_DEPTH;
        return box;
    });

    public static LuaComponent? ShowPopupTimeMsg(string message1, string message2, uint time, Action<SceneObject>? onOK, SceneObject? parent)
    {
        var box = GetBox("", "PopupMessage8", parent, uniqueness: true);
        box.table!.Set("onOKClick", onOK);
        box.table.Set("time", time);
        Call(box, "SetMessage", message1, message2, time);
        DepthOrder.BringForward(box.Object);
        return box;
    }

    public static LuaComponent? ShowInviteMsg(string accId, string accIcon, string accName, string message, SceneObject? parent,
        Action<SceneObject>? onOK, Action<SceneObject>? onCancel, string? okLabel, string? cancelLabel) => Guarded.Run(() =>
    {
        FillLabels(ref okLabel, ref cancelLabel, onCancel != null);
        var box = GetBox("", "PopupMessage3", parent, uniqueness: true);
        FillBox(box, message, onOK, onCancel, okLabel, cancelLabel);
        box.table!.Set("acc_id", accId);
        box.table.Set("acc_icon", accIcon);
        box.table.Set("acc_name", accName);
        return box;
    });

    public static LuaComponent? ShowPermissionTip(string message, string title)
    {
        var box = GetBox("", "PopupPermissionMessage", null, uniqueness: false);
        Call(box, "SetMessage", message);
        Call(box, "SetTitle", title);
        DepthOrder.BringForward(box.Object);
        return box;
    }

    /// <summary>A box without a script. A click first removes it.</summary>
    public static void ShowUpdateTip(string message, SceneObject? parent, Action<SceneObject>? onOK, Action<SceneObject>? onCancel,
        string? okLabel = null, string? cancelLabel = null) => Guarded.Run(() =>
    {
        var box = InstantiateObject(ResourceLoadManager.Instance.LoadPrefab($"{FOLDER}PopupUpdateTip", ResourceTag.etHotFix), OrBasePanel(parent))!;
        box.LocalPosition = box.LocalPosition with { Z = UPDATE_BOX_Z };
        DepthOrder.BringForward(box);
        box.Need<Label>("Window/Message").Text = message;
        foreach (var (button, clicked) in new[] { ("Window/ButtonOK", onOK), ("Window/ButtonCancel", onCancel) })
            box.Need(button).On.Click = (_ => box.Destroy()) + clicked;
    });

    public static LuaComponent? PopPauseDlg(SceneObject? parent, Action<SceneObject>? onQuit, Action<SceneObject>? onContinue) => Guarded.Run(() =>
    {
        var template = ResourceLoadManager.Instance.LoadPrefab($"{FOLDER}UIPause", ResourceTag.etGameMatch);
        var box = InstantiateObject(template, parent, $"{FOLDER}UIPause")!.Get<LuaComponent>()!;
        DepthOrder.BringForward(box.Object);
        box.table!.Set("outClicked", onQuit);
        box.table.Set("continueClicked", onContinue);
        return box;
    });

    public static void PopTextTips(string text) => Guarded.Run(() =>
    {
        if (ResourceLoadManager.Instance.LoadPrefab($"{FOLDER}TextPopTips") is { } template)
            InstantiateObject(template, UIManager.Instance!.m_uiRootBasePanel)!.Get<TextPopTips>()!.SetText(text);
    });

    /// <summary>A copy at its parent's place, drawn above what it lies on.</summary>
    public static SceneObject? InstantiateObject(SceneObject? template, SceneObject? parent, string resPath = "")
    {
        if (template == null)
            return null;
        var copy = template.Copy();
        if (parent == null)
            return copy;
        copy.Parent = parent;
        copy.LocalPosition = Vector3.Zero;
        copy.LocalRotation = Quaternion.Identity;
        copy.Scale = template.Scale;
        DepthOrder.RaiseAboveParent(copy);
        if (resPath.Length > 0)
            copy.Get<LuaComponent>()?.m_ResPath = resPath;
        return copy;
    }

    public static SceneObject? InstantiateObject(string? templatePath, SceneObject? parent) => templatePath == null ? null
        : InstantiateObject(ResourceLoadManager.Instance.LoadPrefab(templatePath), parent, templatePath);

    public static void SetAnimatorShade(bool show)
    {
        if (UIManager.Instance?.m_uiRootBasePanel?.Find("Mask/AnimatorShader") is { } shade && shade.Active != show)
            shade.Active = show;
    }

    /// <summary>These do nothing; scripts call them.</summary>
    public static SceneObject? ShowWaitMask() => null;
    public static void HideWaitMask() { }
    public static void ShowWait() { }
    public static void StopWait() { }
    public static void ShowWaitWithParam(int delay, int timeOut) { }

    static void FillLabels(ref string? ok, ref string? cancel, bool canCancel)
    {
        ok ??= GetConstString(canCancel ? "BUTTON_CONFIRM" : "BUTTON_OK");
        cancel ??= canCancel ? GetConstString("BUTTON_CANCEL") : "";
    }

    static LuaComponent GetBox(string message, string name, SceneObject? parent, bool uniqueness)
    {
        parent = OrBasePanel(parent);
        SceneObject? box = null;
        if (message.Contains(COLOUR_END))
            box = InstantiateObject($"{FOLDER}TipWithTween", parent);
        else if (!uniqueness || (box = parent?.Find(name)) == null)
        {
            box = InstantiateObject($"{FOLDER}{name}", parent);
            box?.Name = name;
        }
        if (box == null)
            throw new InvalidOperationException($"{FOLDER}{name} is missing: nobody sees the message \"{message}\".");
        box.LocalPosition = box.LocalPosition with { Z = BOX_Z };
        return box.Get<LuaComponent>()!;
    }

    static void FillBox(LuaComponent box, string message, Action<SceneObject>? onOK, Action<SceneObject>? onCancel, string? okLabel, string? cancelLabel)
    {
        Call(box, "SetMessage", message, message.Length > LONG_MESSAGE);
        box.table!.Set("onOKClick", onOK);
        box.table.Set("onCancelClick", onCancel);
        box.table.Set("okLabel", okLabel);
        box.table.Set("cancelLabel", cancelLabel);
    }

    static void Call(LuaComponent box, string function, params object?[] args) =>
        ((LuaFunction)box.table![function]!).Call([box.table, .. args]);

    /// <summary>The screen that a message was for may have gone since.</summary>
    static SceneObject? OrBasePanel(SceneObject? parent) => parent == null ? BasePanel() : parent;

    static SceneObject? BasePanel()
    {
        UIManager.Instance?.CreateUIRoot(false);
        return UIManager.Instance?.m_uiRootBasePanel;
    }
}
