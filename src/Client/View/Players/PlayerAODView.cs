namespace Courtlark.Client;

/// <summary>Shows on the floor how well the main role guards an attacker.</summary>
public sealed class PlayerAODView(AOD aod, PlayerView playerView) : ViewBase(0)
{
    const string INDICATOR = "prefab/indicator/aod";
    const float ALPHA = 0.5f;

    /// <summary>Seconds that a defender has to be in a zone before it counts, as the colours would flicker at its edge.</summary>
    const float LASTING = 0.35f;

    /// <summary>Metres: half the indicator's mesh, and its gap to the ring; then its greatest reach, as a share of the first.</summary>
    const float REACH = 3, FROM_RING = 0.3f, FARTHEST = 0.96f;

    static readonly Vector3 height = new(0, 0.02f, 0);

    readonly AOD _aod = aod;
    readonly PlayerView _playerView = playerView;
    SceneObject? mIndicator;
    AOD.Zone shown, next;
    float lasted;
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
        var isNew = !visible;
        visible = owner.match.IsInState(MatchState.State.ePlaying) && _playerView.matchView.mainRole?.m_defenseTarget == owner
            && owner.m_team.m_role == GameMatch.MatchRole.eOffense && HaveBall(owner.match);
        mIndicator.Active = visible;
        if (!visible || mIndicator.GetBelow<Renderer>()?.SharedMaterial is not { } material)
            return;
        Steady(deltaTime, isNew);
        var color = shown switch
        {
            AOD.Zone.eInvalid => GameUtils.red,
            AOD.Zone.eValid => GameUtils.yellow,
            AOD.Zone.eBest => GameUtils.green,
            _ => material.Color,
        };
        material.Color = color with { A = ALPHA };
        material.Set("_Taken", shown == AOD.Zone.eBest ? 1 : 0);
        var toRing = IM.Utils.Convert(owner.match.mCurScene.mBasket.m_vShootTarget - owner.position) with { Y = 0 };
        material.Set("_Far", Math.Min((toRing.Length() - FROM_RING) / REACH, FARTHEST));
        var way = IM.Utils.Convert(owner.dirToBasket) with { Y = 0 };
        if (way != Vector3.Zero)
            mIndicator.Forward = way;
        mIndicator.LocalPosition = height;
    }

    /// <summary>During a shot and with a loose ball nobody has to be guarded.</summary>
    static bool HaveBall(GameMatch match) =>
        match.mCurScene.mBall is not { m_owner: null, m_ballState: not (BallState.eUseBall_Pass or BallState.eUseBall_Alleyoop) };

    void Steady(float deltaTime, bool isNew)
    {
        lasted = _aod.m_zone == next ? lasted + deltaTime : 0;
        next = _aod.m_zone;
        if (isNew || lasted >= LASTING)
            shown = next;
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
