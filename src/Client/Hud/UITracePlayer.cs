using System.Numerics;

namespace Courtlark.Client;

/// <summary>Keeps something of the display above a player's head.</summary>
public sealed class UITracePlayer : Component
{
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
        if (PlaceOver(_matchView, _playerView) is { } place)
            Object.LocalPosition = place;
    }

    /// <summary>In the units of the display.</summary>
    internal static Vector3? PlaceOver(MatchView? view, PlayerView? player)
    {
        if (player?.model?.head is not { } head || view?.m_uiMatch?.displayNode is not { } display
            || Camera.Main is not { } court || UIManager.Instance?.m_uiCamera?.Object.Get<Camera>() is not { } screen)
            return null;
        var place = display.FromWorld(screen.ViewToWorld(court.WorldToView(head.Position)) with { Z = 0 });
        return new(place.X - 30, place.Y + 100, 2);
    }
}
