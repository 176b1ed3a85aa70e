namespace Courtlark.Client;

/// <summary>What the label says in a match of one against one, where nobody can be passed to. On anything else it hides the whole.</summary>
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
