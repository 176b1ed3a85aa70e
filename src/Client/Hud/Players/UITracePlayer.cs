namespace Courtlark.Client;

/// <summary>Keeps something of the display above a player's head.</summary>
public sealed class UITracePlayer : Component
{
    /// <summary>Units from the head, and the depth behind what else lies over the court.</summary>
    static readonly Vector3 offset = new(-30, 100, 2);

    MatchView? _matchView;
    PlayerView? _playerView;

    public void Reset(MatchView view, PlayerView playerView)
    {
        (_matchView, _playerView) = (view, playerView);
        Place();
    }

    protected override void OnFrame() => Place();

    void Place()
    {
        if (_playerView?.model?.head is { } head && Above(head.Position, _matchView) is { } place)
            Object.LocalPosition = place;
    }

    /// <summary>The place above a point of the court, in the space of the view's display. None while a camera or the display is missing.</summary>
    public static Vector3? Above(Vector3 point, MatchView? view)
    {
        if (view?.m_uiMatch?.displayNode is not { } display || Camera.Main is not { } court
            || UIManager.Instance?.m_uiCamera?.Object.Get<Camera>() is not { } screen)
            return null;
        var place = screen.ViewToWorld(court.WorldToView(point));
        return display.FromWorld(place with { Z = 0 }) with { Z = 0 } + offset;
    }
}
