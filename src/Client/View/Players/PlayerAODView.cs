namespace Courtlark.Client;

/// <summary>Shows on the floor how well the main role guards an attacker.</summary>
public sealed class PlayerAODView(AOD aod, PlayerView playerView) : ViewBase(0)
{
    const string INDICATOR = "prefab/indicator/aod";
    const float ALPHA = 0.5f;

    static readonly Vector3 height = new(0, 0.02f, 0);

    readonly AOD _aod = aod;
    readonly PlayerView _playerView = playerView;
    SceneObject? mIndicator;
    bool visible;

    public override string name => $"PlayerAODView({_playerView.player})";

    protected override void InitPreloadList(ref OrderedDictionary<string, int>? list) => list = new() { [INDICATOR] = 1 };

    protected override void OnLoadingCompleteImpl()
    {
        mIndicator = TryGetObject(INDICATOR);
        if (mIndicator == null)
        {
            Log.Error($"{name} has no indicator.");
            return;
        }
        ObjectPoolManager.ResetParent(mIndicator, _playerView.gameObject, Vector3.Zero, Vector3.One);
        mIndicator.GetBelow<Renderer>(inactive: true)?.SharedMaterial?.Queue = RenderQueue.IndicatorAod;
        mIndicator.Active = false;
    }

    protected override void OnUpdate(float deltaTime)
    {
        if (_aod?.owner is not { } owner || mIndicator == null)
            return;
        visible = owner.match.IsInState(MatchState.State.ePlaying) && _playerView.matchView.mainRole?.m_defenseTarget == owner
            && owner.m_team.m_role == GameMatch.MatchRole.eOffense;
        mIndicator.Active = visible;
        if (!visible || mIndicator.GetBelow<Renderer>()?.SharedMaterial is not { } material)
            return;
        var color = _aod.m_zone switch
        {
            AOD.Zone.eInvalid => GameUtils.red,
            AOD.Zone.eValid => GameUtils.yellow,
            AOD.Zone.eBest => GameUtils.green,
            _ => material.Color,
        };
        material.Color = color with { A = ALPHA };
        var way = IM.Utils.Convert(owner.dirToBasket) with { Y = 0 };
        if (way != Vector3.Zero)
            mIndicator.Forward = way;
        mIndicator.LocalPosition = height;
    }

    protected override void OnDestroy()
    {
        if (mIndicator != null)
            ReleaseObject(mIndicator, INDICATOR);
    }

    /// <summary>For developers: the attacker's sector towards the basket.</summary>
    public void _DebugDrawIndicator(ExtendShape.Arc indicator)
    {
        if (_aod?.owner is not { m_defenseTarget: not null } owner || GameSystem.Instance.mClient?.mCurMatch?.mCurScene is not { } scene)
            return;
        indicator.center = IM.Utils.Convert(owner.position) + new Vector3(0, 0.01f, 0);
        indicator.forward = IM.Utils.Convert(scene.mBasket.m_vShootTarget - owner.position);
        if (indicator.forward != Vector3.Zero)
            indicator.Draw();
    }
}
