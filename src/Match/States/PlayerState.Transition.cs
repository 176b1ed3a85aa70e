/*
 * Turns a requested skill into a state change and answers two questions about how closely a player
 * is guarded. _UpdatePassiveStateTransaction filters the skill by accepted command and court area,
 * registers it with the skill system, then branches: passes and screens have conditions of their
 * own, calls for the ball go through SetParallalState, and the rest is mapped by GetSkillState.
 * States call it from their Update with the player's pending skill.
 */
namespace Courtlark.Match;

public partial class PlayerState
{
    /// <summary>Changes to the state that carries out the skill, when this state and the court area allow it.</summary>
    public void _UpdatePassiveStateTransaction(SkillInstance? newSkill)
    {
        if (newSkill == null)
            return;
        var command = (Command)newSkill.skill.action_type;
        var area = newSkill.skill.area;
        // An empty area list means that the skill works anywhere; otherwise the player's current
        // area must be listed.
        if (!IsCommandValid(command) || area.Count > 0 && !area.Contains((uint)m_player.area))
            return;
        // Logged before the switch, so m_eState is the state being left.
        m_match.tracer.Log(TraceType.PlayerCastSkill, m_player.index, (int)m_eState, (int)newSkill.skill.id, (Number)(int)command);
        m_player.m_skillSystem.AddSkillInstance(newSkill);
        switch (command)
        {
            case Command.Pass:
                Pass(newSkill);
                break;
            case Command.PickAndRoll:
                PickAndRoll(newSkill);
                break;
            case Command.RequireBall:
            case Command.RequireAlleyoop:
                m_stateMachine.SetParallalState(State.eRequireBall);
                break;
            default:
                m_stateMachine.SetState(GetSkillState(command, newSkill.skill.subtype));
                break;
        }
    }

    /// <summary>No rival is close, nor between the player and the basket.</summary>
    public bool _CheckOpenShoot()
    {
        // The target only leads to the rival team, whose members are all tested. Without a target
        // the shot counts as open at once.
        if (m_player.m_defenseTarget is not { } target)
            return true;
        var toBasket = MatchUtils.HorizonalNormalized(m_basket.m_vShootTarget, m_player.position);
        foreach (var rival in target.m_team.m_members)
        {
            var distance = m_player.GetDistToOther(rival);
            if (distance < CoreConst.OPEN_SHOOT_CYCLE_RADIUS)
                return false;
            // Beyond the inner circle a rival matters only near the line to the basket. The angle
            // is measured to either side, so the fan is twice as wide as the constant, edges
            // included.
            if (distance < CoreConst.OPEN_SHOOT_FAN_RADIUS
                && Vector3.Angle(toBasket, m_player.GetDirToOther(rival)) <= CoreConst.OPEN_SHOOT_FAN_ANGLE)
                return false;
        }
        return true;
    }

    /// <summary>Whether the disturber faces the owner between the owner and the basket.</summary>
    public static bool CalcIsFace(Player owner, Player disturber)
    {
        // Only positions count; the disturber's own facing is not read. A distance of exactly 3
        // fails, while an angle of exactly 30 degrees passes.
        var distance = owner.GetDistToOther(disturber);
        return distance > new Number(1, 500) && distance < 3
            && Vector3.Angle(owner.GetDirToOther(disturber), owner.dirToBasket) <= 30;
    }

    /// <summary>
    /// A command without an arm here ends in eStand, so a new skill needs its own arm or a case in
    /// the caller's switch.
    /// </summary>
    static State GetSkillState(Command command, SkillSubType subtype) => command switch
    {
        Command.Shoot => subtype is SkillSubType.SPEC or SkillSubType.BASIC ? State.ePrepareToShoot : State.eShoot,
        Command.Layup => State.eLayup,
        Command.Dunk => State.eDunk,
        Command.Block => State.eBlock,
        Command.Rebound => State.eRebound,
        Command.CrossOver or Command.AlternateDribble or Command.CrossTurn => State.eCrossOver,
        Command.Steal => State.eSteal,
        Command.CutIn => State.eCutIn,
        Command.BodyThrowCatch or Command.BodyThrowCatchPass => State.eBodyThrowCatch,
        Command.BackToBack => State.eBackToBack,
        Command.Boxout => State.eBoxout,
        Command.Defense => State.eDefense,
        Command.FollowingDunk => State.eFollowingDunk,
        Command.Alleyoop => State.eAlleyoopPass,
        Command.Interception => State.eInterception,
        Command.BoxoutTurnRound => State.eBoxoutTrunRound,
        Command.ReboundingBall => State.eReboundingBall,
        Command.FakeAttackAndPass => State.eFakeAttackAndPass,
        Command.FakeShootAndLayup => State.eFakeShootAndLayup,
        Command.WendrelStep => State.eWendrelStep,
        Command.CoverBack => State.eCoverBack,
        Command.FollowingLayup => State.eFollowingLayup,
        _ => State.eStand,
    };

    void Pass(SkillInstance skill)
    {
        // A target chosen earlier is kept; the helper is asked only when there is none. If it
        // finds nobody, the state does not change.
        m_player.m_passTarget ??= PassHelper.ChoosePassTarget(m_player);
        if (m_player.m_passTarget == null)
            return;
        if (m_stateMachine.IsMatchRunPassCondition(skill))
            m_stateMachine.SetParallalState(State.ePass);
        else
            m_stateMachine.SetState(State.ePass);
    }

    void PickAndRoll(SkillInstance skill)
    {
        // Stamina equal to the cost is enough: a cost of 30 passes with 30 and stops with 29.
        if (skill.curLevel is not { } level || m_player.m_stamina.m_curStamina < (int)level.stama)
            return;

        // A jump ends in the screen; the same skill only holds it then.
        var jumps = m_eState != State.ePickAndRoll && level.parameters.ContainsKey((uint)SkillSpecParam.ePickAndRoll_jump_dist);
        m_stateMachine.SetState(jumps ? State.ePickAndRollJump : State.ePickAndRoll);
    }
}
