namespace Courtlark.Match;

/// <summary>One thing a computer player can be busy with. States propose their successors; the system draws one.</summary>
public abstract class AIState
{
    public enum Type
    {
        eDefense = 1, eOffense, eCheckBall, eTraceBall, eBodyThrowCatch, eBlock, eCrossOver, eDefenseCross, eDefenseBack,
        eDunk, eIdle, eLayup, ePass, ePositioning, eRebound, eRequireBall, eShoot, eSteal, eBoxout, eInit, eCutIn,
        eFakeShoot, ePickAndRoll,

        ePractiseRule_Idle, ePractiseRule_Shoot, ePractiseRule_TraceBall, ePractiseRule_CheckBall,
        ePractisePass_Idle, ePractisePass_Positioning, ePractisePass_RequireBall, ePractisePass_TraceBall, ePractisePass_Pass,
        ePractiseShoot_Idle, ePractiseShoot_TraceBall, ePractiseShoot_Pass,
        ePractiseLayupDunk_Defense, ePractiseLayupDunk_Block, ePractiseLayupDunk_Positioning,
        ePractiseBlock_Idle, ePractiseBlock_Positioning, ePractiseBlock_Layup, ePractiseBlock_Dunk, ePractiseBlock_Shoot,
        ePractiseRebound_Idle, ePractiseRebound_Positioning, ePractiseRebound_Shoot, ePractiseRebound_Rebound,
        ePractiseRebound_ShootPositioning,
        ePractiseBaseGuide_Idle, ePractiseBaseGuide_RequireBall, ePractiseBaseGuide_Pass, ePractiseBaseGuide_TraceBall,
        ePractiseBaseGuide_Positioning, ePractiseBaseGuide_Layup,
        ePractiseGuide_Idle, ePractiseGuide_Face2Mate, ePractiseGuide_TraceBall, ePractiseGuide_Block,
        ePractiseGuide_Positioning, ePractiseGuide_Pass, ePractiseGuide_Layup, ePractiseGuide_Dunk, ePractiseGuide_Shoot,
        ePractiseGuide_Rebound, ePractiseGuide_Defense, ePractiseGuide_RequireBall, ePractiseGuide_Run2Pos,

        eReboundStorm_Idle, eReboundStorm_ShooterIdle, eReboundStorm_Shoot, eReboundStorm_Positioning, eReboundStorm_Rebound,
        eBlockStorm_Idle, eBlockStorm_Positioning, eBlockStorm_Layup, eBlockStorm_Dunk,
        eMassBall_Init, eMassBall_TraceBall, eMassBall_Positioning, eMassBall_Shoot,
        eGrabZone_Init, eGrabZone_TraceBall, eGrabZone_Positioning, eGrabZone_AvoidDefender, eGrabZone_Shoot,
        eGrabPoint_Init, eGrabPoint_TracePoint, eGrabPoint_Positioning, eGrabPoint_Shoot,
        eBullFight_Positioning,
        eAssistInit, eAssistSteal, eAssistDefense, eAssistTraceBall,

        eDebug_Init, eDebug_Shoot, eDebug_Positioning2Basket, eDebug_PositioningRandom, eDebug_TraceBall,
        ePVP_Idle, ePVP_Positioning, ePVP_Layup, ePVP_TraceBall, ePVP_Shoot, ePVP_Dunk,

        eMax,
    }

    protected readonly AISystem m_system;
    protected readonly Player m_player;
    protected readonly GameMatch m_match;
    protected readonly UBasket m_basket;
    protected readonly MatchUtils.Timer m_timerTick = null!;

    protected AIState(AISystem owner)
    {
        m_system = owner;
        m_player = owner.m_player;
        m_match = owner.m_curMatch;
        m_basket = m_match.mCurScene.mBasket;
    }

    public Type m_eType { get; protected set; }
    public Vector3 m_moveTarget => default;
    public UBasketball? m_ball => null;

    public virtual void OnEnter(AIState? lastState) { }
    public virtual void Update(Number fDeltaTime) { }
    public virtual void OnTick() { }
    public virtual void OnExit() { }
    public virtual void OnPlayerCollided(Player colPlayer) { }
    public virtual void ArriveAtMoveTarget() { }

    protected bool PlayerTryMoveToTarget(Vector3 value) => false;
}
