/*
 * Plays the shooter of the rebound drill and, in the hard drill, also a rival who jumps for the
 * ball. The shooter goes from Idle to his spot, pauses, shoots and returns to Idle. In the hard
 * drill Idle_Hard parts the two: the player with the ball goes to ShootPositioning, the rival to
 * Positioning, from where he jumps in Rebound_Hard and comes back.
 */
using State = Courtlark.Match.PlayerState.State;
using Step = Courtlark.Client.PractiseBehaviourRebound.Step;

namespace Courtlark.Client;

public class AI_PractiseRebound_Idle(AISystem owner) : DrillState<PractiseBehaviourRebound>(owner, Type.ePractiseRebound_Idle)
{
    protected bool MayShoot => m_player.m_bWithBall && (!behaviour.in_tutorial || behaviour.step == Step.Shoot);

    public override void OnEnter(AIState? lastState) => m_player.m_dir = -1;

    public override void Update(Number fDeltaTime)
    {
        if (MayShoot)
            Propose(Type.ePractiseRebound_Positioning);
    }
}

/// <summary>Sends the shooter to his spot and the other one under the basket.</summary>
public sealed class AI_PractiseRebound_Idle_Hard(AISystem owner) : AI_PractiseRebound_Idle(owner)
{
    /// <summary>
    /// The ball is asked about first, so whoever has it goes to shoot; an attacker without it
    /// proposes nothing and waits.
    /// </summary>
    public override void Update(Number fDeltaTime)
    {
        if (MayShoot)
            Propose(Type.ePractiseRebound_ShootPositioning);
        else if (!behaviour.in_tutorial && m_player != behaviour.attacker)
            Propose(Type.ePractiseRebound_Positioning);
    }
}

/// <summary>The shooter walks to a spot, pauses and shoots.</summary>
public class AI_PractiseRebound_Positioning : DrillState<PractiseBehaviourRebound>
{
    static readonly IM.Vector3 tutorialSpot = new(5, 0, 6);
    static readonly Number NEAREST = new(4, 500), FARTHEST = 7;

    readonly MatchUtils.Timer timer;
    bool atMoveTarget;

    public AI_PractiseRebound_Positioning(AISystem owner, Type type = Type.ePractiseRebound_Positioning) : base(owner, type) =>
        timer = new(new(0, 100), OnTimer, -1) { stop = true };

    public override void OnEnter(AIState? lastState)
    {
        // Has to be cleared before the move is tried: a refused move calls ArriveAtMoveTarget at
        // once, and that starts the pause only while this is false.
        atMoveTarget = false;

        // A player who is already on the spot would never arrive there.
        if (!PlayerTryMoveToTarget(SeekPositioningTarget()))
            ArriveAtMoveTarget();
    }

    /// <summary>
    /// The tutorial spot is a fixed point of the court, the other lies 4.5 to 7 metres from the
    /// basket. The direction is drawn before the distance; swapping the draws would change the
    /// spots that a given seed yields.
    /// </summary>
    IM.Vector3 SeekPositioningTarget() =>
        behaviour.in_tutorial ? tutorialSpot : basketCenter + Drill.DrawDirection(m_match.m_random) * m_match.m_random.Range(NEAREST, FARTHEST);

    public override void ArriveAtMoveTarget()
    {
        if (!atMoveTarget)
            timer.stop = false;
        atMoveTarget = true;
    }

    void OnTimer()
    {
        Propose(Type.ePractiseRebound_Shoot);
        timer.stop = true;
    }

    public override void Update(Number fDeltaTime)
    {
        base.Update(fDeltaTime);
        if (behaviour.in_tutorial && behaviour.step != Step.Shoot)
            Propose(Type.ePractiseRebound_Idle);
        timer.Update(fDeltaTime);
    }
}

/// <summary>
/// Differs from its base only in the type, which leaves ePractiseRebound_Positioning to the rival.
/// </summary>
public sealed class AI_PractiseRebound_ShootPositioning_Hard(AISystem owner) : AI_PractiseRebound_Positioning(owner, Type.ePractiseRebound_ShootPositioning);

/// <summary>The shot, in the plain and in the hard drill.</summary>
public sealed class AI_PractiseRebound_Shoot(AISystem owner) : AI_PartyShoot(owner, Type.ePractiseRebound_Shoot, Type.ePractiseRebound_Idle);

/// <summary>The rival goes where the ball will come down, and times his jump.</summary>
public sealed class AI_PractiseRebound_Positioning_Hard(AISystem owner) : AI_TimedRebound(owner, Type.ePractiseRebound_Positioning, Type.ePractiseRebound_Rebound)
{
    protected override UBasketball? Ball => m_match.mCurScene.mBall;
    protected override SkillInstance? Jump => m_player.m_skillSystem.GetValidSkillInMatch(Command.Rebound, EDirection.eNone) ?? base.Jump;

    /// <summary>
    /// The ball's landing point is used only in eRebound; until then, or without a ball, he heads
    /// for the floor under the basket.
    /// </summary>
    protected override void Move(UBasketball? ball) =>
        PlayerTryMoveToTarget((ball is { m_ballState: BallState.eRebound } ? ball.m_reboundPlacement : m_basket.m_vShootTarget).xz.x0z);
}

public sealed class AI_PractiseRebound_Rebound_Hard(AISystem owner) : DrillState<PractiseBehaviourRebound>(owner, Type.ePractiseRebound_Rebound)
{
    public override void OnEnter(AIState? lastState)
    {
        // When Cast finds nothing he takes one of his basic rebounds at random; with none of those
        // either, no skill is chosen here.
        if (Cast(Command.Rebound) == null && m_player.m_skillSystem.GetBasicSkillsByCommand(Command.Rebound) is { Count: > 0 } basic)
            m_player.m_toSkillInstance = basic[behaviour.Unseeded.Next(basic.Count)];
    }

    public override void Update(Number fDeltaTime)
    {
        if (m_player.CurState() != State.eRebound)
            Propose(Type.ePractiseRebound_Positioning);
    }

    public override void OnExit() => m_player.m_toSkillInstance = null;
}
