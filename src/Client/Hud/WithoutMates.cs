namespace Courtlark.Client;

/// <summary>For one-on-one matches, where there is nobody to pass to: replaces a label's text, and hides any other object.</summary>
public sealed class WithoutMates : Component
{
    [Setting] public string Text { get; set; } = "";

    protected override void OnStarted()
    {
        if (GameSystem.Instance.mClient?.mCurMatchView?.mainRole?.m_team.GetMemberCount() != 1)
            return;
        if (Object.Get<Label>() is { } label)
            label.Text = Text;
        else
            Object.Active = false;
    }
}
