/*
 * Plays the attacker whose finishes are to be blocked. Idle waits for the ball, Positioning
 * carries it towards the basket, and Layup or Dunk finishes. An attacker who stands holding the
 * ball or is knocked goes to Shoot instead, and the finishing states lead on to Shoot or back to
 * Idle. The states read the drill's difficulty and step through behaviour and pass their choice of
 * skill to the player in m_toSkillInstance.
 */
using State = Courtlark.Match.PlayerState.State;

namespace Courtlark.Client;

public sealed class AI_PractiseBlock_Idle(AISystem owner) : DrillState<PractiseBehaviourBlock>(owner, Type.ePractiseBlock_Idle)
{
    public override void OnEnter(AIState? lastState)
    {
        m_player.m_dir = -1;
        m_player.m_moveType = Core.MoveType.eMT_Stand;
    }

    public override void Update(Number fDeltaTime)
    {
        if (m_player.m_bWithBall && (!behaviour.in_tutorial || behaviour.step == PractiseBehaviourBlock.Step.Run))
            Propose(Type.ePractiseBlock_Positioning);
    }
}

/// <summary>Drives at the basket: straight at the lowest difficulty, otherwise by way of a point on a wide arc.</summary>
public sealed class AI_PractiseBlock_Positioning(AISystem owner) : DrillState<PractiseBehaviourBlock>(owner, Type.ePractiseBlock_Positioning)
{
    const int TURN = 45;

    /// <summary>This close to the defender, in metres, he finishes at once.</summary>
    static readonly Number m_collideThreshold = new(0, 800);
    static readonly Number ARC_PAUSE = new(0, 100), ARC_NEAR = new(6, 500), ARC_FAR = 8;

    /// <summary>Metres from the basket at which he finishes.</summary>
    Number distance = new(1, 800);
    MatchUtils.Timer? timer;
    bool atMoveTarget;
    State? lastState = State.eNone;

    /// <summary>
    /// Holds only when the home team has exactly one member; with none or several he finishes by
    /// distance alone.
    /// </summary>
    bool MeetsDefender => m_match.m_homeTeam.m_members is [var defender] && !behaviour.in_tutorial && m_player.GetDistToOther(defender) <= m_collideThreshold;

    public override void OnEnter(AIState? lastState)
    {
        // The straight run returns before a timer is made, so on a first entry timer stays null
        // and distance keeps its 1.8 metres.
        if (behaviour.practise.diffcult == 1 || behaviour.in_tutorial)
        {
            PlayerTryMoveToTarget(basketCenter);
            return;
        }
        // Next leaves out its upper bound, so he finishes from 1.8, 2.8, 3.8 or 4.8 metres.
        distance = new(behaviour.Unseeded.Next(1, 5), 800);
        timer = new(ARC_PAUSE, OnTimer, -1) { stop = true };
        PlayerTryMoveToTarget(SeekPositioningTarget());
        atMoveTarget = false;
    }

    IM.Vector3 SeekPositioningTarget()
    {
        // The first draw is not used, but it moves the generator.
        m_match.m_random.Range((Number)90, (Number)270);
        var radius = m_match.m_random.Range(ARC_NEAR, ARC_FAR);
        var bearing = IM.Vector3.Angle(IM.Vector3.right, (m_player.position - basketCenter).xz.x0z) + 90;
        // The bearing lies between 90 and 270 degrees and the turn keeps it there: 120 goes on to
        // 165, 250 goes back to 205, and from 180 a coin decides between 225 and 135.
        var turnsOn = bearing < 135 || bearing <= 225 && behaviour.Unseeded.Next(2) == 1;
        return basketCenter + Drill.Direction(bearing + (turnsOn ? TURN : -TURN)) * radius;
    }

    void OnTimer()
    {
        timer!.stop = true;
        PlayerTryMoveToTarget(basketCenter);
    }

    public override void ArriveAtMoveTarget()
    {
        // The first arrival, on the arc, starts the pause; the later one at the basket must not
        // start it again.
        if (!atMoveTarget)
            timer?.stop = false;
        atMoveTarget = true;
    }

    public override void Update(Number fDeltaTime)
    {
        base.Update(fDeltaTime);
        var state = m_player.CurState();
        // The state has to be the same in two updates running, so a hold seen in a single update
        // does not make him shoot.
        if (state == lastState && state is State.eHold or State.eKnocked)
        {
            Propose(Type.ePractiseBlock_Shoot);
            return;
        }
        lastState = state;
        timer?.Update(fDeltaTime);
        // A null or stopped timer lets him finish, so only the pause on the arc holds him back.
        if (timer is not { stop: false } && (DistanceToBasket <= distance || MeetsDefender))
            Propose(behaviour.Unseeded.Next(10) < 5 || behaviour.in_tutorial ? Type.ePractiseBlock_Layup : Type.ePractiseBlock_Dunk);
    }
}

/// <summary>A layup or a dunk from the attacker's own skills; when he has none of the kind, one of the other kind.</summary>
public abstract class AI_PractiseBlock_Finish(AISystem owner, AIState.Type type, Command own, State action, Command other, AIState.Type otherType)
    : DrillState<PractiseBehaviourBlock>(owner, type)
{
    public override void OnEnter(AIState? lastState)
    {
        if (!behaviour.in_tutorial)
        {
            // Without a config row the list is empty, nothing passes the filter, and he falls
            // through to the basic skill.
            var skills = ConfigManager.Instance.GetConfig<NPCDataConfig>().GetConfigData(m_player.m_id)?.skills ?? [];
            if (Cast(own, filter: IsListed) != null)
                return;
            if (Cast(other, filter: IsListed) != null)
            {
                Propose(otherType);
                return;
            }

            bool IsListed(SkillInstance instance) => skills.Contains(instance.skill.id);
        }
        m_player.m_toSkillInstance = m_player.FirstBasicSkill(own);
    }

    public override void Update(Number fDeltaTime)
    {
        if (m_player.CurState() != action)
            Propose(m_player.CurState() == State.eHold ? Type.ePractiseBlock_Shoot : Type.ePractiseBlock_Idle);
    }

    public override void OnExit() => m_player.m_toSkillInstance = null;
}

public sealed class AI_PractiseBlock_Layup(AISystem owner)
    : AI_PractiseBlock_Finish(owner, Type.ePractiseBlock_Layup, Command.Layup, State.eLayup, Command.Dunk, Type.ePractiseBlock_Dunk);

public sealed class AI_PractiseBlock_Dunk(AISystem owner)
    : AI_PractiseBlock_Finish(owner, Type.ePractiseBlock_Dunk, Command.Dunk, State.eDunk, Command.Layup, Type.ePractiseBlock_Layup);

public sealed class AI_PractiseBlock_Shoot(AISystem owner) : AI_PartyShoot(owner, Type.ePractiseBlock_Shoot, Type.ePractiseBlock_Idle);
