namespace Courtlark.Client;

/// <summary>Keeps something of the display above a player's head.</summary>
public sealed class UITracePlayer : Component
{
    /// <summary>From the head, in units of the interface.</summary>
    public static readonly Vector3 offset = new(0, 72, 0);

    /// <summary>The same for the followed player, whose arrow stands there.</summary>
    static readonly Vector2 overArrow = new(0, 100);

    /// <summary>Units around the text or picture, including the bubble's tail.</summary>
    static readonly Vector2 border = new(36, 34);

    /// <summary>Behind what else lies over the court.</summary>
    const float DEPTH = 2;

    MatchView? _matchView;
    PlayerView? _playerView;

    public void Reset(MatchView view, PlayerView playerView)
    {
        (_matchView, _playerView) = (view, playerView);
        Place();
        KeepClear(Object, view, playerView);
    }

    protected override void OnFrame() => Place();

    void Place()
    {
        if (_playerView?.model?.head is { } head && Above(head.Position, _matchView) is { } place)
            Object.LocalPosition = place;
    }

    /// <summary>Lets the bubble move aside from what it would hide.</summary>
    public static void KeepClear(SceneObject bubble, MatchView view, PlayerView speaker)
    {
        var written = bubble.GetBelow<Label>() is { } label ? label.TextSize : bubble.GetBelow<Sprite>() is { } face ? new(face.Width, face.Height) : default;
        view.tipView?.room.Add(bubble, (written + border) * bubble.Scale.X, () => speaker.model?.head?.Position ?? speaker.Feet,
            speaker.player == view.mainRole ? overArrow : new(offset.X, offset.Y));
    }

    /// <summary>The place above a point of the court, in the space of the view's display. None while a camera or the display is missing.</summary>
    public static Vector3? Above(Vector3 point, MatchView? view)
    {
        if (view?.m_uiMatch?.displayNode is not { } display || Camera.Main is not { } court
            || UIManager.Instance?.m_uiCamera?.Object.Get<Camera>() is not { } screen)
            return null;
        var place = screen.ViewToWorld(court.WorldToView(point));
        return (display.FromWorld(place with { Z = 0 }) + offset) with { Z = DEPTH };
    }
}
