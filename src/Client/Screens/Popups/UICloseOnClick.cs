namespace Courtlark.Client;

/// <summary>A click on its object, or on the child "ButtonClose", destroys the popup that is its parent.</summary>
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
