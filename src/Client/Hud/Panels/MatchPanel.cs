namespace Courtlark.Client;

/// <summary>A panel of a match's display that stands alone. It has its view before its first frame.</summary>
public abstract class MatchPanel : Component
{
    public MatchView? matchView
    {
        get;
        set
        {
            field?.MainRoleChanged -= OnMainRoleChanged;
            field = value;
            value?.MainRoleChanged += OnMainRoleChanged;
            if (value?.mainRole is { } role)
                OnFollowed(role);
        }
    }

    protected Player? MainRole => matchView?.mainRole;

    void OnMainRoleChanged(Player? previous, Player current) => OnFollowed(current);

    /// <summary>Called at first, and whenever the view follows somebody else.</summary>
    protected virtual void OnFollowed(Player player) { }
}
