namespace Courtlark.Client;

/// <summary>Keeps something of the display above a player's head.</summary>
public sealed class UITracePlayer : Component
{
    /// <summary>From the head, in units of the interface.</summary>
    static readonly Vector3 offset = new(-30, 100, 0);

    /// <summary>Behind what else lies over the court.</summary>
    const float DEPTH = 2;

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
        if (_playerView?.model?.head is not { } head || _matchView?.m_uiMatch?.displayObject is not { } display
            || Camera.Main is not { } court || UIManager.Instance?.m_uiCamera?.Object.Get<Camera>() is not { } screen)
            return;
        var place = screen.ViewToWorld(court.WorldToView(head.Position));
        Object.LocalPosition = (display.FromWorld(place with { Z = 0 }) + offset) with { Z = DEPTH };
    }
}
