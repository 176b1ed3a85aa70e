/*
 * Runs a defender's slide in front of the man he guards, and the raised hand against a shot. In
 * the slide, Update first leaves for standing if the conditions for defending are gone; otherwise
 * it picks a clip from the angle between facing and movement, knocks back a ball holder who runs
 * into the defender, and moves the player. Both states finish their update by passing
 * m_toSkillInstance to _UpdatePassiveStateTransaction, having named the commands they accept in
 * the constructor.
 */
namespace Courtlark.Match;

/// <summary>The defensive slide: faces the man he guards while moving, and stops a ball holder who runs straight into him.</summary>
public sealed class PlayerState_Defense : PlayerState
{
    /// <summary>Half the width of the defender's body.</summary>
    static readonly Number m_defenseRadius = Number.half;
    /// <summary>
    /// Greatest distance at which a runner can still be stopped.
    /// </summary>
    static readonly Number m_defenseDist = Number.half;

    /// <summary>Seconds between two changes to a moving clip.</summary>
    static readonly Number CHANGE_TYPE_INTERVAL = new(0, 300);

    /// <summary>Share of the speed that is left when moving backward.</summary>
    static readonly Number BACKWARD_FACTOR = new(0, 750);

    Number m_fSpeedDefense = Number.one;
    /// <summary>
    /// Counts down in Update and may sink below zero; a clip change is allowed from zero on.
    /// </summary>
    Number m_changeTypeCD;

    public PlayerState_Defense(PlayerStateMachine owner, GameMatch match) : base(owner, match)
    {
        m_eState = State.eDefense;
        Accept(Command.Steal, Command.Block, Command.Rebound, Command.BodyThrowCatch, Command.BodyThrowCatchPass,
            Command.Defense, Command.ReboundingBall, Command.CoverBack);
        m_animType = AnimType.N_TYPE_0;
        m_mapAnimType.Add(AnimType.N_TYPE_0, "defenseStand");
        m_mapAnimType.Add(AnimType.N_TYPE_1, "defenseForward");
        m_mapAnimType.Add(AnimType.N_TYPE_2, "defenseLeft");
        m_mapAnimType.Add(AnimType.N_TYPE_3, "defenseRight");
        m_mapAnimType.Add(AnimType.N_TYPE_4, "defenseBackward");
    }

    public override void OnEnter(PlayerState? lastState)
    {
        base.OnEnter(lastState);
        var movement = GetMovement(PlayerMovement.Type.eDefense);
        m_fSpeedDefense = movement.m_curSpeed;
        m_turningSpeed = movement.m_TurningSpeed;
        m_changeTypeCD = Number.zero;
        PlayAction(AnimType.N_TYPE_0);
        // StaysInDefense ends the state on eMT_Stand, so a move type left over from standing would
        // end the slide in the first update.
        m_player.m_moveType = MoveType.eMT_Defense;
    }

    public override void Update(Number fDeltaTime)
    {
        base.Update(fDeltaTime);
        if (!StaysInDefense())
        {
            m_stateMachine.SetState(State.eStand);
            return;
        }
        var type = _GetDefenseType();
        if (type != m_animType && m_changeTypeCD <= Number.zero)
        {
            // A change to the standing clip starts no new interval, so the player can move off
            // again at once, but it does wait for one that is still running.
            if (type != AnimType.N_TYPE_0)
                m_changeTypeCD = CHANGE_TYPE_INTERVAL;
            PlayAction(type);
        }
        m_changeTypeCD -= fDeltaTime;

        if (m_match.mCurScene.mBall?.m_owner is { } holder && _IsDefended(holder) && !m_match.m_ruler.m_bToCheckBall)
            KnockWithBall(holder);

        var facing = m_player.m_defenseTarget is { } target
            ? (target.position - m_player.position).normalized
            : m_player.forward;
        // Goes by the wanted type, not the clip being played, so backward movement slows down even
        // while the interval holds back the clip change.
        var speed = type == AnimType.N_TYPE_4 ? m_fSpeedDefense * BACKWARD_FACTOR : m_fSpeedDefense;
        m_player.MoveTowards(facing, m_turningSpeed, fDeltaTime, m_player.moveDirection.normalized * speed);
        _UpdatePassiveStateTransaction(m_player.m_toSkillInstance);
    }

    /// <summary>The slide clip for the current movement.</summary>
    public AnimType _GetDefenseType()
    {
        var direction = m_player.moveDirection.normalized;
        if (direction == Vector3.zero)
            return AnimType.N_TYPE_0;
        var angle = Vector3.Angle(m_player.forward, direction);
        if (angle <= Number.zero || angle >= Math.HALF_CIRCLE)
            return AnimType.N_TYPE_0;
        // Angles up to 45 degrees count as forward, those above 45 and up to 90 as sideways, and
        // larger ones as backward: 30 gives N_TYPE_1, 70 a side clip and 120 N_TYPE_4.
        if (angle <= 45)
            return AnimType.N_TYPE_1;
        if (angle > 90)
            return AnimType.N_TYPE_4;
        // Facing (0,0,1) and moving (-1,0,0), the cross product has y = 1, which picks the left
        // clip.
        return Vector3.Cross(direction, m_player.forward).y > Number.zero ? AnimType.N_TYPE_2 : AnimType.N_TYPE_3;
    }

    /// <summary>Whether the player runs into the defender: toward him, and between the edges of his body.</summary>
    public bool _IsDefended(Player target)
    {
        // The runner must be close, in a running state, and not heading the same way as the
        // defender faces.
        if (m_player.GetDistToOther(target) > m_defenseDist
            || target.CurState() is not (State.eRush or State.eRun)
            || Vector3.Dot(target.forward, m_player.forward) > Number.zero)
            return false;
        var edge = m_player.right * m_defenseRadius;
        // Each side's sign tells whether that edge of the body lies left or right of the runner's
        // path. Opposite signs give a negative product, so the path leads between the edges; equal
        // signs mean that he runs past. Zero, a path through an edge, counts as a hit.
        return Side(m_player.position + edge) * Side(m_player.position - edge) <= Number.zero;

        Number Side(Vector3 point) =>
            Vector3.Cross(MatchUtils.HorizonalNormalized(point, target.position), target.moveDirection).y;
    }

    /// <summary>
    /// A missing ball does not end the slide, since null differs from eLoseBall.
    /// </summary>
    bool StaysInDefense() =>
        m_player.m_team.m_role == GameMatch.MatchRole.eDefense
        && m_match.mCurScene.mBall?.m_ballState != BallState.eLoseBall
        && m_player.m_toSkillInstance != null
        && !m_player.m_bWithBall
        && m_player.m_moveType != MoveType.eMT_Stand;
}

/// <summary>Puts a hand up against a shot.</summary>
public sealed class PlayerState_Disturb : PlayerState_Reaction
{
    public PlayerState_Disturb(PlayerStateMachine owner, GameMatch match) : base(owner, match)
    {
        m_eState = State.eDisturb;
        Accept(Command.Steal, Command.Block, Command.BodyThrowCatch, Command.BodyThrowCatchPass, Command.CoverBack);
        m_mapAnimType.Add(AnimType.N_TYPE_0, "disturb");
    }

    /// <summary>
    /// When the clip ends, the inherited _OnActionDone returns the player to standing.
    /// </summary>
    public override void OnEnter(PlayerState? lastState)
    {
        base.OnEnter(lastState);
        m_rotateTo = RotateTo.eDefenseTarget;
        m_rotateType = RotateType.eDirect;
        PlayAction(AnimType.N_TYPE_0);
    }

    public override void Update(Number fDeltaTime)
    {
        base.Update(fDeltaTime);
        _UpdatePassiveStateTransaction(m_player.m_toSkillInstance);
    }
}
