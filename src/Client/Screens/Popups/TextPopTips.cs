namespace Courtlark.Client;

/// <summary>A line of text that removes itself after a while, in a paused match too.</summary>
public sealed class TextPopTips : Component
{
    /// <summary>Seconds.</summary>
    [Setting] public float waitTime = 2;

    string text = "";
    Label info = null!;
    float remainTime;

    protected override void OnCreated()
    {
        if (UIManager.Instance is { m_uiRoot: { } root } && root != null)
            Object.Scale = root.Object.Scale;
        info = Object.Need<Label>("Info");
        info.Text = text;
        Object.Need<Panel>().Depth = UIManager.topPanelDepth;
        remainTime = waitTime;
    }

    public void SetText(string text)
    {
        this.text = text;
        info?.Text = text;
    }

    public void Close() => Object.Destroy();

    protected override void OnFrame()
    {
        if (remainTime < 0)
            Close();
        else
            remainTime -= Clock.RealDelta;
    }
}
