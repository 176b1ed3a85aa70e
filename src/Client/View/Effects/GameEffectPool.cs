namespace Courtlark.Client;

/// <summary>The effects of a player's talents, one at a time.</summary>
public sealed class GameEffectPool(PlayerView playerView)
{
    const int ON_BONE = 1;
    const int ON_BASKET = 2;
    const int ON_BALL = 3;

    readonly Dictionary<string, GameEffectItem> _gameEffectItems = [];
    readonly PlayerView _player = playerView;
    float _curTime;

    /// <summary>0: no end.</summary>
    float _effectTime;
    string _curShowEffectName = "";

    public static bool IsShowEffect(PlayerView playerView, EffectShowType showType)
    {
        var main = playerView.matchView.mainRole;
        return showType switch
        {
            EffectShowType.All => true,
            EffectShowType.Self => main?.index == playerView.player.index,
            EffectShowType.Team => main?.m_team.m_side == playerView.player.m_team.m_side,
            _ => throw new ArgumentOutOfRangeException(nameof(showType)),
        };
    }

    public static SceneObject? GetParent(PlayerView playerView, int tag, string name) => tag switch
    {
        ON_BONE when playerView.gameObject is { } body => GameUtils.FindChildRecursive(body, name),
        ON_BASKET => playerView.matchView.sceneView?.basketView?.gameObject,
        ON_BALL => playerView.matchView.sceneView?.GetBallViewByOwner(playerView.player)?.gameObject,
        _ => null,
    };

    public void ShowGameEffect(PlayerView playerView, int effectId)
    {
        if (GameSystem.Instance.talentEffectConfig.GetConfig(effectId) is not { } row || !IsShowEffect(playerView, row.effect_aspect))
            return;
        var parent = GetParent(playerView, row.effect_skeleton.Kind, row.effect_skeleton.Name);
        EndTime();
        if (!_gameEffectItems.TryGetValue(row.effect_path, out var item))
        {
            item = ResourceLoadManager.Instance.LoadPrefab(row.effect_path, ResourceTag.etGameMatch)?.Copy().Get<GameEffectItem>();
            if (item == null)
            {
                Log.Error($"The talent effect {effectId} has no GameEffectItem at {row.effect_path}.");
                return;
            }
            _gameEffectItems[row.effect_path] = item;
        }
        _curTime = 0;
        _curShowEffectName = row.effect_path;
        _effectTime = row.effect_time;
        item.Show(parent);
    }

    public void OnUpdate(float deltaTime)
    {
        if (_effectTime <= 0)
            return;
        _curTime += deltaTime;
        if (_effectTime - _curTime > 0)
            return;
        _curTime = _effectTime = 0;
        EndTime();
    }

    public void EndTime()
    {
        if (!_gameEffectItems.TryGetValue(_curShowEffectName, out var item))
            return;
        item.Hide();
        _curShowEffectName = "";
    }
}
