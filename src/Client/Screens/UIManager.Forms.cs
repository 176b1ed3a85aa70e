namespace Courtlark.Client;

/// <summary>Notified when the active form changes.</summary>
public interface FormChangeListener
{
    void OnActiveFormChanged(ActiveFormChangedEvent change);
}

/// <summary>Another form is now in front.</summary>
public sealed record ActiveFormChangedEvent(UIForm? old, UIForm? active);

/// <summary>Forms lie in two stacks. The top of the modal one is active, or else the top of the other.</summary>
public sealed partial class UIManager
{
    /// <summary>Seconds after the last form closes in which a click still belongs to it.</summary>
    const float CLICK_GRACE = 0.1f;

    readonly List<UIForm> lstModalForms = [];
    readonly List<UIForm> lstForms = [];
    readonly List<FormChangeListener> lstListeners = [];
    float fEllapsSinceNoForm;

    /// <summary>Any form is open: the match gets no input.</summary>
    public bool IsUIActived => lstModalForms.Count > 0 || lstForms.Count > 0;

    public bool IsBlockingClick => fEllapsSinceNoForm < CLICK_GRACE;

    public UIForm? GetActiveForm() => lstModalForms.LastOrDefault() ?? GetActiveNonModalForm();
    public UIForm? GetActiveNonModalForm() => lstForms.LastOrDefault();
    public bool IsActiveForm(UIForm? form) => form != null && form == GetActiveForm();
    public bool IsActiveNonModalForm(UIForm? form) => form != null && form == GetActiveNonModalForm();

    public void AddFormChangeListener(FormChangeListener listener) => lstListeners.Add(listener);

    public void ShowUIForm(UIForm form, UIForm.ShowHideDirection direction) => Change(() =>
    {
        lstForms.Remove(form);
        var below = lstForms.LastOrDefault();
        lstForms.Add(form);
        form.DoShowUI(direction);
        below?.DoHideUI(UIForm.ShowHideDirection.left);
    });

    public void ShowUIFormModal(UIForm form, UIForm.ShowHideDirection direction) => Change(() =>
    {
        lstModalForms.Remove(form);
        lstModalForms.LastOrDefault()?.DoHideUI(UIForm.ShowHideDirection.left);
        lstModalForms.Add(form);
        form.DoShowUI(direction);
    });

    /// <summary>Hides the form; if it was the top of its stack, the next one is shown again.</summary>
    public void HideUIForm(UIForm form, UIForm.ShowHideDirection direction) => Change(() =>
    {
        var stack = lstModalForms.Contains(form) ? lstModalForms : lstForms;
        if (stack.LastOrDefault() != form)
        {
            stack.Remove(form);
            return;
        }
        form.DoHideUI(direction);
        stack.RemoveAt(stack.Count - 1);
        stack.LastOrDefault()?.DoShowUI(UIForm.ShowHideDirection.left);
    });

    public void HideAllNonModal() => Change(() =>
    {
        lstForms.LastOrDefault()?.DoHideUI(UIForm.ShowHideDirection.right);
        lstForms.Clear();
    });

    public void RemoveAll()
    {
        lstModalForms.Clear();
        lstForms.Clear();
        lstListeners.Clear();
    }

    void Change(Action change)
    {
        var old = GetActiveForm();
        Guarded.Run(change);
        var active = GetActiveForm();
        if (active == old)
            return;
        foreach (var listener in lstListeners.ToArray())
            listener.OnActiveFormChanged(new(old, active));
    }
}
