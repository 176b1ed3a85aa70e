namespace Courtlark.Client;

/// <summary>The effects of a player's talents, one at a time.</summary>
public sealed class GameEffectPool(PlayerView playerView)
{
    readonly PlayerView _player = playerView;

    public void ShowGameEffect(PlayerView playerView, int effectId) { }
    public void OnUpdate(float deltaTime) { }
}
