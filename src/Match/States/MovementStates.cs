/*
 * Runs a player who is not carrying out a skill: inert, standing, or holding the ball in place. On
 * entry, standing and holding choose a clip and reset the fields of the last use; Update then
 * looks for a reason to leave. Both hand the player's m_toSkillInstance to
 * _UpdatePassiveStateTransaction, which picks the state for the skill, and both turn movement
 * input into a run. Hold falls back to Stand once the ball is gone. Starting a run from Hold sets
 * m_bMovedWithBall, and while that flag is set a later Hold lets the player only turn and use the
 * accepted commands.
 */
namespace Courtlark.Match;

/// <summary>The inert state before the match starts.</summary>
public sealed class PlayerState_None : PlayerState
{
    public PlayerState_None(PlayerStateMachine owner, GameMatch match) : base(owner, match) => m_eState = State.eNone;

    public override void OnEnter(PlayerState? lastState)
    {
        base.OnEnter(lastState);
        m_player.animMgr.Stop();
    }
}

public class PlayerState_Stand : PlayerState
{
    /// <summary>Whether the player held the ball on entry.</summary>
    protected bool m_bOrigWithBall;

    public PlayerState_Stand(PlayerStateMachine owner, GameMatch match) : base(owner, match)
    {
        m_eState = State.eStand;
        Accept(FieldCommands);
        m_mapAnimType.Add(AnimType.N_TYPE_1, "stand");
        m_mapAnimType.Add(AnimType.N_TYPE_2, "defense");
        m_mapAnimType.Add(AnimType.B_TYPE_1, "standWithBallL");
        m_mapAnimType.Add(AnimType.B_TYPE_2, "standWithBallR");
    }

    /// <summary>The clip to stand in.</summary>
    protected virtual string DetermineAction()
    {
        var guards = m_player.m_team.m_role == GameMatch.MatchRole.eDefense
            && m_ball?.m_owner != null && m_player.m_defenseTarget != null;
        // The ball side wins over guarding: with the ball in the left hand the type is B_TYPE_1,
        // so the clip is standWithBallL whatever the team's role. Update reads m_animType later to
        // know whether the player guards.
        m_animType = GetBallSide() ?? (guards ? AnimType.N_TYPE_2 : AnimType.N_TYPE_1);
        return m_mapAnimType[m_animType];
    }

    public override void OnEnter(PlayerState? lastState)
    {
        base.OnEnter(lastState);
        m_curAction = DetermineAction();
        CrossFadeAction();
        m_bOrigWithBall = m_player.m_bWithBall;
        m_player.m_bOnGround = true;
        // Here -1 stands for no direction. With the move type reset as well, StartMoving does
        // nothing until a run or rush is set again.
        m_player.m_dir = -1;
        m_player.m_curInputDir = -1;
        m_player.m_moveType = MoveType.eMT_Stand;
    }

    public override void Update(Number fDeltaTime)
    {
        base.Update(fDeltaTime);
        var skill = m_player.m_toSkillInstance;
        var parallel = m_stateMachine.IsInParallelState;
        // A pending skill takes the whole tick, even if the transaction refuses it. In a parallel
        // state it is not handed on here, but it still keeps the player from starting to move
        // below.
        if (skill != null && !parallel)
        {
            _UpdatePassiveStateTransaction(skill);
            return;
        }
        // Only a height that is already almost zero is snapped to exactly zero; a player clearly
        // above the court keeps his height.
        if (Number.Approximately(m_player.position.y, Number.zero))
            PutOnGround();
        if (skill == null && m_player.moveDirection != Vector3.zero && StartMoving())
            return;
        if (m_player.m_moveType == MoveType.eMT_Defense)
        {
            m_stateMachine.SetState(State.eDefense);
            return;
        }
        // The clip and m_bOrigWithBall are set on entry only, so gaining or losing the ball needs
        // a new entry to choose the clip again.
        if (m_player.m_bWithBall != m_bOrigWithBall && !parallel)
        {
            m_stateMachine.SetState(State.eStand, true);
            return;
        }
        if (m_animType == AnimType.N_TYPE_2)
        {
            // The guarding clip was chosen while somebody owned the ball. Without an owner
            // DetermineAction yields N_TYPE_1, so the state is entered again to drop the stance.
            FaceDefenseTarget();
            if (m_ball?.m_owner == null)
                m_stateMachine.SetState(State.eStand, true);
        }
    }

    /// <summary>
    /// True means that a state change was requested and Update must stop. A rush refused for lack
    /// of breath gives false, and Update goes on with its other tests.
    /// </summary>
    bool StartMoving()
    {
        switch (m_player.m_moveType)
        {
            case MoveType.eMT_Rush:
                return TryRush();
            case MoveType.eMT_Run:
                m_stateMachine.SetParallalState(State.eRun);
                return true;
            default:
                return false;
        }
    }
}

/// <summary>Stands without a defending stance, for party modes and practice.</summary>
public sealed class PlayerState_Stand_Simple(PlayerStateMachine owner, GameMatch match) : PlayerState_Stand(owner, match)
{
    /// <summary>
    /// Returns the clip without writing m_animType, the field by which Update decides whether to
    /// face the defense target.
    /// </summary>
    protected override string DetermineAction() => m_mapAnimType[GetBallSide() ?? AnimType.N_TYPE_1];
}

/// <summary>Holds the ball in place.</summary>
public sealed class PlayerState_Hold : PlayerState
{
    /// <summary>The clip of the skill that has just protected the ball from a steal.</summary>
    public string protectSkillAction = "";
    /// <summary>
    /// Set on entry when the protecting clip plays. UpdateProtection needs both this and the
    /// player's enterProtectBall, and clears only the latter when the clip ends.
    /// </summary>
    public bool isEnterProtect;
    Number protectSkillActionTime;
    Number postStealedActionTime;

    /// <summary>Until then the player who has got his ball back can do nothing with it.</summary>
    Number _onKnockedRecoverTime;

    public PlayerState_Hold(PlayerStateMachine owner, GameMatch match) : base(owner, match)
    {
        m_eState = State.eHold;
        Accept(Command.Shoot, Command.Dunk, Command.Layup, Command.Pass, Command.Alleyoop, Command.FakeAttackAndPass,
            Command.AlternateDribble, Command.FakeShootAndLayup);
        m_mapAnimType.Add(AnimType.B_TYPE_0, "standWithBallLR");
        m_mapAnimType.Add(AnimType.B_TYPE_1, "postStealed");
    }

    public override void OnEnter(PlayerState? lastState)
    {
        base.OnEnter(lastState);
        m_animType = AnimType.B_TYPE_0;
        isEnterProtect = false;
        _onKnockedRecoverTime = Number.zero;
        // The set of accepted commands outlives a single use, so BackToBack must be put back as
        // well as taken out.
        if (m_player.m_bMovedWithBall)
            m_validStateTransactions.Remove(Command.BackToBack);
        else
            m_validStateTransactions.Add(Command.BackToBack);

        if (m_player.m_isMagicBreaked)
        {
            m_player.m_isMagicBreaked = false;
            m_animType = AnimType.B_TYPE_1;
            m_curAction = m_mapAnimType[m_animType];
            // Both times are looked up by m_curAction, so the clip has to be assigned first.
            _onKnockedRecoverTime = GetKeyFrameTime("OnKnockedRecover");
            postStealedActionTime = GetClipDuration();
        }
        else if (m_player.enterProtectBall && m_player.m_bMovedWithBall && m_player.m_bWithBall)
        {
            // m_animType stays B_TYPE_0 here, which is the clip UpdateProtection returns to
            // afterwards.
            m_curAction = protectSkillAction;
            protectSkillActionTime = GetClipDuration();
            isEnterProtect = true;
        }
        else
        {
            m_curAction = m_mapAnimType[m_animType];
        }
        CrossFadeAction();
        if (m_player.m_bMovedWithBall)
            m_match.NotifyOnSkillFailed(m_player, Command.None, SkillFailReason.DoubleDribble);
    }

    /// <summary>Whoever has not dribbled yet may do anything.</summary>
    public override bool IsCommandValid(Command cmd) =>
        _onKnockedRecoverTime <= Number.zero && (!m_player.m_bMovedWithBall || base.IsCommandValid(cmd));

    /// <summary>
    /// Does not call the base Update, so m_time stays at its entry value and the stamina drain has
    /// to be called here.
    /// </summary>
    public override void Update(Number fDeltaTime)
    {
        if (!m_player.m_bWithBall)
        {
            m_stateMachine.SetState(State.eStand);
            return;
        }
        if (m_player.m_bMovedWithBall)
        {
            if (m_player.moveDirection != Vector3.zero)
                m_player.forward = m_player.moveDirection.normalized;
        }
        else if (m_player.m_enableMovement && m_player.m_dir != -1)
        {
            m_player.m_bMovedWithBall = true;
            m_stateMachine.SetState(State.eRun);
        }
        // Both countdowns run before the skill is looked at, so a skill can be accepted in the
        // very tick in which the recovery lock reaches zero.
        UpdateProtection(fDeltaTime);
        UpdateRecovery(fDeltaTime);
        _UpdatePassiveStateTransaction(m_player.m_toSkillInstance);
        DrainStaminaInAOD(fDeltaTime);
    }

    public void ChangeAmin(AnimType type) => PlayAction(type);

    void UpdateProtection(Number fDeltaTime)
    {
        if (!m_player.enterProtectBall || !isEnterProtect)
            return;
        protectSkillActionTime -= fDeltaTime;
        if (protectSkillActionTime > Number.zero)
            return;
        protectSkillActionTime = Number.zero;
        ChangeAmin(m_animType);
        m_player.enterProtectBall = false;
    }

    /// <summary>
    /// Counts down the lock on commands and the rest of the clip together. Switching to B_TYPE_0
    /// stops both, so the OnKnockedRecover key frame must not lie beyond the clip's end, or the
    /// lock would stay above zero.
    /// </summary>
    void UpdateRecovery(Number fDeltaTime)
    {
        if (m_animType != AnimType.B_TYPE_1)
            return;
        _onKnockedRecoverTime -= fDeltaTime;
        postStealedActionTime -= fDeltaTime;
        if (postStealedActionTime > Number.zero)
            return;
        postStealedActionTime = Number.zero;
        ChangeAmin(AnimType.B_TYPE_0);
    }
}
