namespace Courtlark.Client;

/// <summary>A state of a drill's computer player. Initial states are entered while the players are built, before the drill knows its row.</summary>
public abstract class DrillState<TDrill>(AISystem owner, AIState.Type type) : AIState(owner, type) where TDrill : Drill
{
    protected TDrill behaviour => (TDrill)((GameMatch_Practise)m_match).practise_behaviour;

    /// <summary>The floor under the basket.</summary>
    protected IM.Vector3 basketCenter => m_basket.m_vShootTarget.xz.x0z;
    protected Number DistanceToBasket => MatchUtils.HorizonalDistance(m_player.position, basketCenter);
    protected UBasketball? SceneBall => m_match.mCurScene.mBall;
}
