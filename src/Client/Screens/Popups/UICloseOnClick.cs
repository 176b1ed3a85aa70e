namespace Courtlark.Client;

/// <summary>Closes a popup: a click on its object, or on the child "ButtonClose", destroys the parent.</summary>
public sealed class UICloseOnClick : Component
{
    public delegate void OnClosed();

    public OnClosed? closeCallBack;

    protected override void OnStarted()
    {
        Object.On.Click = _ => Close();
        Object.Find("ButtonClose")?.GetOrAdd<Button>().Clicked += Close;
    }

    void Close()
    {
        (Object.Parent ?? Object).DestroyNow();
        closeCallBack?.Invoke();
    }
}
