namespace Courtlark.Client;

/// <summary>Keeps something of the display above a player's head.</summary>
public sealed class UITracePlayer : Component
{
    public void Reset(MatchView view, PlayerView playerView) { }
}
