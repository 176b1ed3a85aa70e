namespace HalvexSDK;

/// <summary>A page or dialog of the SDK. Its parts lie below the child "Window"; closing destroys it at once.</summary>
public abstract class SdkPage : Component
{
    /// <summary>What closing destroys when the page is only a part of its template.</summary>
    [Setting] public SceneObject? Whole;

    /// <summary>Whether the page is reported to the game, which blocks input to its own screens while it is open.</summary>
    protected virtual bool MasksGame => true;

    protected override void OnCreated()
    {
        if (MasksGame)
            HalvexSDKHelper.OnHalvexSDKUIOpt(true);
    }

    protected override void OnDestroyed()
    {
        if (MasksGame)
            HalvexSDKHelper.OnHalvexSDKUIOpt(false);
    }

    protected void Close() => (Whole ?? Object).DestroyNow();

    protected void GoOnTo(Action openNext)
    {
        openNext();
        Close();
    }

    protected SceneObject Part(string path) => Object.Need($"Window/{path}");
    protected T Part<T>(string path) where T : Component, new() => Object.Need<T>($"Window/{path}");
    protected TextInput Field(string name) => Part<TextInput>($"{name}/Input");

    protected SceneObject Bind(string path, Action action)
    {
        var button = Part(path);
        button.On.Click += _ => action();
        return button;
    }

    /// <summary>Empties a field and gives it the keys, as soon as no message lies above the page.</summary>
    protected void TypeAnew(TextInput field)
    {
        field.Text = "";
        Run(Await());

        IEnumerator<Wait> Await()
        {
            yield return Wait.Frame;
            var frame = Object.Need<FocusFrame>("Window");
            yield return Wait.Until(() => FocusFrame.Topmost == frame);
            if (!field.Object.ActiveInScene)
                yield break;
            frame.Current = field.Object;
            field.Focused = !Input.PadWasLast;
        }
    }

    /// <summary>For a text that scrolls in the page's reading area, from its beginning.</summary>
    protected void ShowLongText(string text)
    {
        Part<Label>("Reading/Scroll/Text").Text = text;
        Part<ScrollView>("Reading/Scroll").Reset();
    }
}
