/*
 * Carries out the steps of a guided course that call for a skill: pass, block, layup, dunk, shot,
 * call for the ball and rebound. Entering a state prepares the skill, and Update watches the
 * player until the action is over and then proposes Idle. Idle may send him straight back while
 * the step stays the same.
 */
using State = Courtlark.Match.PlayerState.State;

namespace Courtlark.Client;

/// <summary>Holds the pass skill for exactly one step.</summary>
public sealed class AI_PractiseGuide_Pass(AISystem_PractiseGuide system) : AI_PractiseGuide_Base(system, Type.ePractiseGuide_Pass)
{
    /// <summary>
    /// Without a mate no skill is chosen; he returns to Idle all the same and tries again while the
    /// step says Pass and he has the ball.
    /// </summary>
    public override void OnEnter(AIState? lastState) => PracticePass.Choose(m_player, Mate);

    public override void Update(Number fDeltaTime) => Propose(Type.ePractiseGuide_Idle);
    public override void OnExit() => ClearSkill();
}

public sealed class AI_PractiseGuide_Block(AISystem_PractiseGuide system) : AI_PractiseGuide_Base(system, Type.ePractiseGuide_Block)
{
    public override void OnEnter(AIState? lastState) => Cast(Command.Block);
    /// <summary>
    /// A null state counts as still blocking, so he waits it out.
    /// </summary>
    public override void Update(Number fDeltaTime) => IdleIf(m_player.CurState() is not (null or State.eBlock));
    public override void OnExit() => ClearSkill();
}

/// <summary>A layup or a dunk.</summary>
public abstract class AI_PractiseGuide_Drive(AISystem_PractiseGuide system, AIState.Type type, Command command) : AI_PractiseGuide_Base(system, type)
{
    public override void OnEnter(AIState? lastState) => ChooseBasic(command);
    /// <summary>
    /// Being without the ball is the sign that the drive is over, whether it scored or not.
    /// </summary>
    public override void Update(Number fDeltaTime) => IdleIf(!m_player.m_bWithBall);
    public override void OnExit() => ClearSkill();
}

public sealed class AI_PractiseGuide_Layup(AISystem_PractiseGuide system) : AI_PractiseGuide_Drive(system, Type.ePractiseGuide_Layup, Command.Layup);

public sealed class AI_PractiseGuide_Dunk(AISystem_PractiseGuide system) : AI_PractiseGuide_Drive(system, Type.ePractiseGuide_Dunk, Command.Dunk);

public sealed class AI_PractiseGuide_Shoot(AISystem_PractiseGuide system) : AI_PractiseGuide_Base(system, Type.ePractiseGuide_Shoot)
{
    public override void OnEnter(AIState? lastState)
    {
        Cast(Command.Shoot);
        m_player.m_bForceShoot = true;
    }

    public override void Update(Number fDeltaTime) => IdleIf(!IsShooting);
    public override void OnExit() => ClearSkill();
}

/// <summary>Calls for the ball once a second.</summary>
public sealed class AI_PractiseGuide_RequireBall(AISystem_PractiseGuide system) : AI_PractiseGuide_Base(system, Type.ePractiseGuide_RequireBall)
{
    SkillInstance? toRequireBallSkill;
    MatchUtils.Timer timer = null!;

    public override void OnEnter(AIState? lastState)
    {
        toRequireBallSkill = m_player.FirstBasicSkill(Command.RequireBall);
        // A new timer for each entry puts the first call a full second after it.
        timer = new(Number.one, _OnTimer, -1);
    }

    public override void Update(Number fDeltaTime)
    {
        base.Update(fDeltaTime);
        timer.Update(fDeltaTime);
        // Only getting the ball ends the calls; a change of step does not.
        IdleIf(m_player.m_bWithBall);
    }

    void _OnTimer() => m_player.m_toSkillInstance = toRequireBallSkill;

    public override void OnExit() => ClearSkill();
}

/// <summary>Jumps for a rebound that he is to lose.</summary>
public sealed class AI_PractiseGuide_Rebound(AISystem_PractiseGuide system) : AI_PractiseGuide_Base(system, Type.ePractiseGuide_Rebound)
{
    public override void OnEnter(AIState? lastState)
    {
        ChooseBasic(Command.Rebound);
        // The flag sits on the player's own rebound state, not on the skill, and is set only when
        // there is a skill to jump with.
        if (m_player.m_toSkillInstance != null && m_player.m_StateMachine.GetState(State.eRebound) is PlayerState_Rebound rebound)
            rebound.m_forceToLose = true;
    }

    public override void Update(Number fDeltaTime)
    {
        base.Update(fDeltaTime);
        IdleIf(m_player.CurState() != State.eRebound);
    }
}
