/*
 * Plays the defender of the layup and dunk drill, and walks the user's player in its tutorial.
 * Defense keeps him near the basket and proposes Block when the attacker's state makes a jump
 * worthwhile; Block returns to Defense. Positioning stands apart: it proposes no state and only
 * reports through onEnterLayupArea.
 */
using State = Courtlark.Match.PlayerState.State;

namespace Courtlark.Client;

/// <summary>Stands two metres from the basket, and jumps when the attacker goes up.</summary>
public sealed class AI_PractiseLayupDunk_Defense(AISystem owner) : DrillState<PractiseBehaviourLayupDunk>(owner, Type.ePractiseLayupDunk_Defense)
{
    /// <summary>Within this reach he goes for jump shots too.</summary>
    static readonly Number m_fDefenseDist = Number.one;
    static readonly Number TOLERANCE = new(0, 700);

    public override void OnEnter(AIState? lastState) => Stop();

    void Stop() => m_player.m_moveHelper.StopMove(Core.MoveType.eMT_Stand);

    public override void Update(Number fDeltaTime)
    {
        // The spot lies on the line from the basket to himself: from five metres out he comes in
        // to two on the same side. It is compared with the last move target, so shifts of up to
        // 0.7 metres give no new order.
        var stand = basketCenter + (m_player.position - basketCenter).normalized * Number.two;
        if (MatchUtils.HorizonalDistance(stand, m_moveTarget) > TOLERANCE)
            PlayerTryMoveToTarget(stand);
        base.Update(fDeltaTime);
        if (m_player.m_defenseTarget is not { m_bWithBall: true } target)
            Stop();
        else if (IsWorthBlocking(target))
            Propose(Type.ePractiseLayupDunk_Block);
    }

    /// <summary>
    /// Layups and dunks are answered at any distance, a jump shot only from under a metre and
    /// before the shooter leaves the floor.
    /// </summary>
    bool IsWorthBlocking(Player target) => target.CurState() switch
    {
        State.eLayup or State.eDunk => true,
        State.ePrepareToShoot or State.eShoot => m_player.GetDistToOther(target) < m_fDefenseDist && target.m_bOnGround,
        _ => false,
    };
}

public sealed class AI_PractiseLayupDunk_Block(AISystem owner)
    : AI_Action(owner, Type.ePractiseLayupDunk_Block, Command.Block, State.eBlock, Type.ePractiseLayupDunk_Defense)
{
    public override void OnEnter(AIState? lastState) => m_player.m_toSkillInstance = m_player.FirstBasicSkill(Command.Block);
    public override void OnExit() { }
}

/// <summary>Walks for the user in the tutorial, up to the basket.</summary>
public sealed class AI_PractiseLayupDunk_Positioning(AISystem owner) : DrillState<PractiseBehaviourLayupDunk>(owner, Type.ePractiseLayupDunk_Positioning)
{
    static readonly Number LAYUP_AREA = new(2, 700);

    /// <summary>Raised in every step inside the area.</summary>
    public Action? onEnterLayupArea;

    public override void OnEnter(AIState? lastState) => PlayerTryMoveToTarget(basketCenter);

    public override void Update(Number fDeltaTime)
    {
        base.Update(fDeltaTime);
        if (DistanceToBasket <= LAYUP_AREA)
            onEnterLayupArea?.Invoke();
    }
}
