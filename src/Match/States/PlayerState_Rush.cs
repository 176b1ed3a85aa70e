/*
 * Moves the player at rush speed for as long as each step's stamina can be paid. OnEnter reads the
 * speeds, starts the clip and takes the starting cost. Update deals first with a pending skill,
 * then with stamina, then with a change of movement, and only then moves. After the move
 * TryRushHit may contest the matched man, and a contest ends the rush in eStand whoever wins.
 */
using BName = Courtlark.Match.SkillBuff.BName;

namespace Courtlark.Match;

/// <summary>Sprints while the stamina lasts. A talent lets the player run his man over.</summary>
public sealed class PlayerState_Rush : PlayerState
{
    static readonly Number m_collideThreshold = new(0, 800);
    static readonly PerMatch<HedgingHelper> rushHitHedging = new(() => new HedgingHelper("RushHit", ""));

    Number m_fSpeedRushWithoutBall;
    Number m_fSpeedRushWithBall;
    Number m_fRushSpeed;

    public PlayerState_Rush(PlayerStateMachine owner, GameMatch match) : base(owner, match)
    {
        m_eState = State.eRush;
        Accept(FieldCommands);
        m_mapAnimType.Add(AnimType.N_TYPE_1, "rush");
        m_mapAnimType.Add(AnimType.B_TYPE_1, "rushWithBallL");
        m_mapAnimType.Add(AnimType.B_TYPE_2, "rushWithBallR");
    }

    public override void OnEnter(PlayerState? lastState)
    {
        base.OnEnter(lastState);
        // Both speeds are read on entry because Update chooses between them at each step: a ball
        // won or lost on the way changes the speed, while clip and turning speed stay as chosen
        // here.
        m_fSpeedRushWithoutBall = GetMovement(PlayerMovement.Type.eRushWithoutBall).m_curSpeed;
        m_fSpeedRushWithBall = GetMovement(PlayerMovement.Type.eRushWithBall).m_curSpeed;
        var movement = GetMovement(m_player.m_bWithBall ? PlayerMovement.Type.eRushWithBall : PlayerMovement.Type.eRushWithoutBall);
        m_turningSpeed = movement.m_TurningSpeed;
        if (!Number.Approximately(m_player.position.y, Number.zero))
            PutOnGround();
        m_animType = GetBallSide() ?? AnimType.N_TYPE_1;
        m_curAction = m_mapAnimType[m_animType];
        m_player.animMgr.CrossFade(m_curAction, movement.m_playSpeed, false);
        m_player.m_bMovedWithBall = true;
        m_player.m_bOnGround = true;
        m_player.m_stamina.ConsumeStamina(m_player.m_skillSystem.m_startRushStamina);
        // Without this, a move type left at eMT_Run would make GetNextMovement end the rush on the
        // first step.
        m_player.m_moveType = MoveType.eMT_Rush;
    }

    public override void Update(Number fDeltaTime)
    {
        if (m_player.m_toSkillInstance != null)
        {
            _UpdatePassiveStateTransaction(m_player.m_toSkillInstance);
            return;
        }
        // The cost is a rate multiplied by the step: 10 with a step of 0.02 takes 0.2. It is taken
        // before the movement is tested, so the step in which the player stops is paid for too.
        if (!m_player.m_stamina.ConsumeStamina(m_player.m_skillSystem.m_rushStamina * fDeltaTime))
        {
            m_player.NotifyOnInsufficientStamina();
            m_stateMachine.SetState(State.eRun);
            return;
        }
        if (GetNextMovement() is { } next)
        {
            m_stateMachine.SetState(next);
            return;
        }
        m_fRushSpeed = m_player.m_bWithBall ? m_fSpeedRushWithBall : m_fSpeedRushWithoutBall;
        // Normalised, so that a short move vector does not slow the rush.
        var direction = m_player.moveDirection.normalized;
        m_player.MoveTowards(direction, m_turningSpeed, fDeltaTime, direction * m_fRushSpeed);
        if (m_player.m_defenseTarget is { } target && TryRushHit(target))
            m_stateMachine.SetState(State.eStand);
    }

    /// <summary>
    /// Null means that the rush goes on. Having no direction comes before the move type, so a
    /// player who stops stands even if he asked for defence.
    /// </summary>
    State? GetNextMovement()
    {
        if (m_player.moveDirection == Vector3.zero)
            return State.eStand;
        return m_player.m_moveType switch
        {
            MoveType.eMT_Defense => State.eDefense,
            MoveType.eMT_Run => State.eRun,
            _ => null,
        };
    }

    /// <summary>Whether it came to a contest, won or lost: the rush ends with it.</summary>
    bool TryRushHit(Player target)
    {
        // The man must also be the nearest of his team; a team mate of his who is closer prevents
        // the contest.
        if (GetNearest(target.m_team) != target || m_player.GetDistToOther(target) > m_collideThreshold
            || !m_player.m_buffSystem.ApplyTalentBuff(BName.RushHit))
            return false;
        // A man without the ball can be hit only in these four states and not while he is the
        // ball's catcher. For the ball owner neither test is made.
        if (!target.m_bWithBall
            && (target.CurState() is not (State.eStand or State.eRun or State.eRush or State.eDefense)
                || m_ball?.m_catcher == target))
            return false;
        if (Vector3.Angle(m_player.GetDirToOther(target), m_player.forward) >= 45)
            return false;

        var rate = rushHitHedging.Value.Calc(m_player.Attribute("strength"), target.Attribute("strength"), m_match);
        var random = m_match.m_random.value;
        Debug.LogFormat("RushHit rate:{0},randomValue:{1}", rate, random);
        // Lost, but still a contest: at a rate of 0.4 a draw of 0.55 leaves the man untouched and
        // ends the rush.
        if (random >= rate)
            return true;
        if (target.m_bWithBall)
        {
            KnockWithBall(target);
            target.m_bMovedWithBall = true;
        }
        else
        {
            target.m_StateMachine.SetState(State.eBackDown);
            m_player.mStatistics.data.knock_down++;
        }
        // Reached only after a won contest.
        m_player.m_buffSystem.ApplyTalentBuffCout(BName.RushHit);
        return true;
    }
}
