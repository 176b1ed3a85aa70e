/*
 * Plays what others bring upon a player: knocks, blocked shots, falls and box-out pushes. The
 * constructors register clips under AnimType keys, OnEnter picks one, and the end of the clip
 * decides the next state. PlayerState_Reaction supplies the plain return to standing, while the
 * knocked, ground-fall and box-out states choose for themselves. Fields such as Attacker,
 * m_bToHoldBall and m_dir are read in OnEnter, so callers must set them before they set the state.
 */
using BName = Courtlark.Match.SkillBuff.BName;

namespace Courtlark.Match;

/// <summary>Plays one clip that somebody else's action has brought upon the player, then stands.</summary>
public abstract class PlayerState_Reaction(PlayerStateMachine owner, GameMatch match) : PlayerState(owner, match)
{
    protected override void _OnActionDone() => m_stateMachine.SetState(State.eStand);
}

/// <summary>Knocked back by a rush, a collision or a crossover.</summary>
public class PlayerState_Knocked : PlayerState
{
    /// <summary>The clip has reached the point where the player stops sliding back.</summary>
    public bool m_bKnockedRecover;

    /// <summary>Keeps the ball and holds it afterwards.</summary>
    public bool m_bToHoldBall;

    /// <summary>It was a ball that knocked him over.</summary>
    public bool m_bDestructionPas;

    public PlayerState_Knocked(PlayerStateMachine owner, GameMatch match) : base(owner, match)
    {
        m_eState = State.eKnocked;
        // Two types share each clip because the type also records what follows: Update goes on to
        // holding the ball after B_TYPE_0 and B_TYPE_2, and to standing after the others.
        m_mapAnimType.Add(AnimType.B_TYPE_0, "knockedWithBallL");
        m_mapAnimType.Add(AnimType.B_TYPE_1, "knockedWithBallL");
        m_mapAnimType.Add(AnimType.B_TYPE_2, "knockedWithBallR");
        m_mapAnimType.Add(AnimType.B_TYPE_3, "knockedWithBallR");
        m_mapAnimType.Add(AnimType.N_TYPE_0, "knockedWithoutBall");
        m_mapAnimType.Add(AnimType.B_TYPE_4, "pass_hited");
    }

    public override void OnEnter(PlayerState? lastState)
    {
        base.OnEnter(lastState);
        // A hit by a ball outranks everything else, and without a ball side m_bToHoldBall has no
        // effect. For example, side B_TYPE_1 with m_bToHoldBall set gives B_TYPE_0, so the player
        // holds the ball afterwards.
        m_animType = (m_bDestructionPas, GetBallSide()) switch
        {
            (true, _) => AnimType.B_TYPE_4,
            (_, null) => AnimType.N_TYPE_0,
            (_, AnimType.B_TYPE_1) => m_bToHoldBall ? AnimType.B_TYPE_0 : AnimType.B_TYPE_1,
            _ => m_bToHoldBall ? AnimType.B_TYPE_2 : AnimType.B_TYPE_3,
        };
        m_curAction = m_mapAnimType[m_animType];
        m_player.animMgr.CrossFade(m_curAction, true);
        m_bKnockedRecover = false;
    }

    /// <summary>
    /// Does not call base.Update; it finds the end of the clip by asking animMgr. Until
    /// m_bKnockedRecover is set, the player slides backward at a speed of 2.
    /// </summary>
    public override void Update(Number fDeltaTime)
    {
        if (!m_player.animMgr.IsPlaying(m_curAction))
            m_stateMachine.SetState(m_animType is AnimType.B_TYPE_0 or AnimType.B_TYPE_2 ? State.eHold : State.eStand);
        else if (!m_bKnockedRecover)
            m_player.Move(fDeltaTime, -m_player.forward * 2);
    }

    public override void OnExit()
    {
        base.OnExit();
        // The flags count for one knock. Left set, they would give the next one the wrong clip and
        // the wrong state to follow.
        m_bToHoldBall = false;
        m_bDestructionPas = false;
        m_player.isBeDestructionPassHit = false;
    }
}

/// <summary>The knocked state of the party modes.</summary>
public sealed class PlayerState_Knocked_NoHold(PlayerStateMachine owner, GameMatch match) : PlayerState_Knocked(owner, match);

/// <summary>Plays its one clip, which moves the player, to the end.</summary>
public abstract class OneClipReaction(PlayerStateMachine owner, GameMatch match) : PlayerState_Reaction(owner, match)
{
    /// <summary>
    /// Subclasses must register N_TYPE_0, the type that is played here.
    /// </summary>
    public override void OnEnter(PlayerState? lastState)
    {
        base.OnEnter(lastState);
        PlayAction(AnimType.N_TYPE_0, rootMotion: true);
    }
}

public sealed class PlayerState_Blocked : OneClipReaction
{
    public PlayerState_Blocked(PlayerStateMachine owner, GameMatch match) : base(owner, match)
    {
        m_eState = State.eBlocked;
        m_mapAnimType.Add(AnimType.N_TYPE_0, "blockjiangzhi");
        m_mapAnimType.Add(AnimType.N_TYPE_1, "blockjiangzhi");
    }
}

public sealed class PlayerState_FailBlock : OneClipReaction
{
    public PlayerState_FailBlock(PlayerStateMachine owner, GameMatch match) : base(owner, match)
    {
        m_eState = State.eBlockFail;
        m_mapAnimType.Add(AnimType.N_TYPE_0, "blockganrao");
    }
}

/// <summary>
/// Also where PlayerState_DefenseCross ends when its InitState was told to let the defender fall.
/// </summary>
public sealed class PlayerState_Fall : OneClipReaction
{
    public PlayerState_Fall(PlayerStateMachine owner, GameMatch match) : base(owner, match)
    {
        m_eState = State.eFall;
        m_mapAnimType.Add(AnimType.N_TYPE_0, "fall");
    }
}

/// <summary>Knocked over by a dunker.</summary>
public sealed class PlayerState_DunkHitFall : PlayerState_Reaction
{
    /// <summary>The dunker; set before entry.</summary>
    public Player? Attacker;

    public PlayerState_DunkHitFall(PlayerStateMachine owner, GameMatch match) : base(owner, match)
    {
        m_eState = State.eDunkHitFall;
        AddClips("gDunkHitStand", ("F", AnimType.N_TYPE_0), ("B", AnimType.N_TYPE_1));
        AddClips("gDunkHitAir", ("F", AnimType.N_TYPE_2), ("B", AnimType.N_TYPE_3));
    }

    public override void OnEnter(PlayerState? lastState)
    {
        base.OnEnter(lastState);
        // Leaves before the attacker's direction is read; without him there is no way to choose a
        // clip.
        if (Attacker == null)
        {
            Debug.LogError("DunkHitFall State must has Attacker");
            m_stateMachine.SetState(State.eStand);
            return;
        }
        var drive = Attacker.dirToBasket;
        // A negative dot product means that the player looks against the drive. With a drive of
        // (0,0,1) and a forward of (0.6,0,-0.8) it is -0.8, so he is turned to (0,0,-1) and takes
        // the hit from the front. Zero counts as a hit from behind.
        var facing = Vector3.Dot(drive, m_player.forward) < Number.zero;
        // Snaps the player onto the line of the drive, so that a clip that moves him carries him
        // along it rather than at an angle.
        m_player.forward = facing ? -drive : drive;
        PlayAction((m_player.m_bOnGround, facing) switch
        {
            (true, true) => AnimType.N_TYPE_0,
            (true, false) => AnimType.N_TYPE_1,
            (false, true) => AnimType.N_TYPE_2,
            (false, false) => AnimType.N_TYPE_3,
        }, rootMotion: true);
    }
}

public sealed class PlayerState_FallGround : PlayerState
{
    /// <summary>
    /// Fixed at construction together with the clip it stands for, so a skill gained later changes
    /// neither.
    /// </summary>
    public readonly bool HasFastGetUpSkill;

    public PlayerState_FallGround(PlayerStateMachine owner, GameMatch match) : base(owner, match)
    {
        m_eState = State.eFallGround;
        m_mapAnimType.Add(AnimType.N_TYPE_0, "fallingbig");
        HasFastGetUpSkill = m_player.HasSkill(GameConst.FAST_GETUP_SKILL_ID);
        if (HasFastGetUpSkill)
            m_mapAnimType.Add(AnimType.B_TYPE_0, "qishenbig");
    }

    public override void OnEnter(PlayerState? lastState)
    {
        base.OnEnter(lastState);
        PlayAction(DrawFastGetUp(HasFastGetUpSkill) ? AnimType.B_TYPE_0 : AnimType.N_TYPE_0, rootMotion: true);
    }

    /// <summary>
    /// A player whose move type is already running or rushing goes straight into that state instead
    /// of standing first.
    /// </summary>
    protected override void _OnActionDone() => m_stateMachine.SetState(m_player.m_moveType switch
    {
        MoveType.eMT_Run => State.eRun,
        MoveType.eMT_Rush => State.eRush,
        _ => State.eStand,
    });
}

/// <summary>Falls and loses the ball, unless a talent turns it into a pass.</summary>
public sealed class PlayerState_FallLostBall : PlayerState_Reaction
{
    public enum Step
    {
        eFall = 0,

        /// <summary>The hips have touched the floor.</summary>
        eHipGrounded = 1,
    }

    public readonly bool HasFastGetUpSkill;
    /// <summary>
    /// Set back to eFall on entry. As long as it stays there, Update pushes the player backward.
    /// </summary>
    public Step m_step;

    public PlayerState_FallLostBall(PlayerStateMachine owner, GameMatch match) : base(owner, match)
    {
        m_eState = State.eFallLostBall;
        m_mapAnimType.Add(AnimType.N_TYPE_0, "fallLostBall");
        HasFastGetUpSkill = m_player.HasSkill(GameConst.FAST_GETUP_SKILL_ID);
        if (HasFastGetUpSkill)
            m_mapAnimType.Add(AnimType.B_TYPE_0, "qishenkuailost");
    }

    public override void OnEnter(PlayerState? lastState)
    {
        base.OnEnter(lastState);
        m_step = Step.eFall;
        var type = DrawFastGetUp(HasFastGetUpSkill) ? AnimType.B_TYPE_0 : AnimType.N_TYPE_0;
        // A player without a ball just falls, and the talent is not tried.
        if (m_player.m_ball is { } ball)
        {
            // When the talent takes effect, the ball is marked as a pass and the launch values for
            // a lost ball are left alone.
            if (CheckLimitPass())
                m_player.isLostPassBall = true;
            else
                PrepareLostBall(ball);
        }
        PlayAction(type);
    }

    public override void Update(Number fDeltaTime)
    {
        base.Update(fDeltaTime);
        if (m_step == Step.eFall)
            m_player.Move(fDeltaTime, -(m_player.forward * 2));
    }

    /// <summary>
    /// More than a query, since it tries to activate the talent; ask once per fall. A missing buff
    /// or one of another type gives false.
    /// </summary>
    public bool CheckLimitPass() =>
        m_player.m_buffSystem.GetSkillBuff(BName.limitPass) is TalentBuff_limitPass talent && talent.TryActiveBuff();

    /// <summary>The clip's event launches the ball from here.</summary>
    void PrepareLostBall(UBasketball ball)
    {
        // The ball is put at its place in the hand, and the same point is stored as the start of
        // the launch, so that it does not jump when it comes loose.
        m_player.GetNodeCurWorldPos(SampleNode.Ball, out var inHand);
        ball.position = inHand;
        m_player.m_lostBallContext.vInitPos = inHand;
        m_player.m_lostBallContext.vInitVel = m_player.forward;
    }
}

/// <summary>A reaction to a box-out, from which the player can go on into one of his own.</summary>
public abstract class PlayerState_BoxoutReaction : PlayerState
{
    protected PlayerState_BoxoutReaction(PlayerStateMachine owner, GameMatch match) : base(owner, match) => Accept(Command.Boxout);

    protected override void _OnActionDone()
    {
        // Without a pending skill the comparison is with null and gives false, so the player
        // stands.
        var boxesOut = m_player.m_toSkillInstance?.skill.action_type == (uint)Command.Boxout;
        m_stateMachine.SetState(boxesOut ? State.eBoxout : State.eStand);
    }
}

/// <summary>Staggers or falls from a box-out. Callers set the fields before entry; they keep their values until set again.</summary>
public sealed class PlayerState_BoxoutKnocked : PlayerState_BoxoutReaction
{
    static readonly Number CD_TIME = new(0, 300);

    /// <summary>The side that the push came from.</summary>
    public EDirection m_dir = EDirection.eForward;

    /// <summary>Pushed to the floor.</summary>
    public bool m_bPush;
    /// <summary>
    /// Picks the second set of stagger clips, unless m_bPush or useReboundFallDown is set as well.
    /// </summary>
    public bool useBoxoutPushTalent;
    public bool useReboundFallDown;

    /// <summary>Match time of the last exit.</summary>
    Number exitTime;

    public PlayerState_BoxoutKnocked(PlayerStateMachine owner, GameMatch match) : base(owner, match)
    {
        m_eState = State.eBoxoutKnocked;
        // Types 0 to 3 are the plain staggers and 6 to 9 their talent versions in the same order;
        // 4 and 5 are the falls for m_bPush, and the B types those for useReboundFallDown.
        m_mapAnimType.Add(AnimType.N_TYPE_0, "boxoutStagger");
        m_mapAnimType.Add(AnimType.N_TYPE_1, "boxoutStaggerBack");
        m_mapAnimType.Add(AnimType.N_TYPE_2, "boxoutPushL");
        m_mapAnimType.Add(AnimType.N_TYPE_3, "boxoutPushR");
        m_mapAnimType.Add(AnimType.N_TYPE_4, "boxoutFall");
        m_mapAnimType.Add(AnimType.N_TYPE_5, "boxoutFallBack");
        m_mapAnimType.Add(AnimType.N_TYPE_6, "boxoutStagger2");
        m_mapAnimType.Add(AnimType.N_TYPE_7, "boxoutStaggerBack2");
        m_mapAnimType.Add(AnimType.N_TYPE_8, "boxoutPushL2");
        m_mapAnimType.Add(AnimType.N_TYPE_9, "boxoutPushR2");
        AddClips("gReboundFallDown", ("F", AnimType.B_TYPE_1), ("B", AnimType.B_TYPE_2), ("L", AnimType.B_TYPE_3), ("R", AnimType.B_TYPE_4));
    }

    /// <summary>
    /// Counts match updates instead of reading a clock: 100 updates of 0.05 seconds make 5. This
    /// equals the time played as long as deltaTime stays the same throughout the match.
    /// </summary>
    Number MatchTime => m_match.deltaTime * m_match.curGameUpdateID;

    /// <summary>Whether the player can be knocked again.</summary>
    public bool IsCoolDown() => MatchTime - exitTime >= CD_TIME;

    public override void OnEnter(PlayerState? lastState)
    {
        base.OnEnter(lastState);
        PlayAction(GetAnimType(), rootMotion: true);
    }

    public override void OnExit()
    {
        base.OnExit();
        // The pause runs from the exit, so the length of the clip does not count toward it. The
        // field starts at zero, so before a first knock IsCoolDown turns true once the match time
        // reaches CD_TIME.
        exitTime = MatchTime;
    }

    AnimType GetAnimType()
    {
        // A push to the floor has two clips and ignores the talent and rebound flags: eForward
        // gives the one, and the other directions, sideways included, share the fall backward.
        if (m_bPush)
            return m_dir == EDirection.eForward ? AnimType.N_TYPE_4 : AnimType.N_TYPE_5;
        return m_dir switch
        {
            EDirection.eForward => Choose(AnimType.B_TYPE_1, AnimType.N_TYPE_6, AnimType.N_TYPE_0),
            EDirection.eRight => Choose(AnimType.B_TYPE_4, AnimType.N_TYPE_9, AnimType.N_TYPE_3),
            EDirection.eBack => Choose(AnimType.B_TYPE_2, AnimType.N_TYPE_7, AnimType.N_TYPE_1),
            EDirection.eLeft => Choose(AnimType.B_TYPE_3, AnimType.N_TYPE_8, AnimType.N_TYPE_2),
            _ => m_animType,
        };

        // The rebound fall outranks the talent. For eRight, the talent flag alone gives N_TYPE_9,
        // both flags give B_TYPE_4, and neither gives N_TYPE_3.
        AnimType Choose(AnimType rebound, AnimType talent, AnimType plain) =>
            useReboundFallDown ? rebound : useBoxoutPushTalent ? talent : plain;
    }
}

/// <summary>Pushes back in a box-out.</summary>
public sealed class PlayerState_BoxoutCompete : PlayerState_BoxoutReaction
{
    public PlayerState_BoxoutCompete(PlayerStateMachine owner, GameMatch match) : base(owner, match)
    {
        m_eState = State.eBoxoutCompete;
        m_animType = AnimType.N_TYPE_0;
        m_mapAnimType.Add(m_animType, "boxoutPushF");
    }

    public override void OnEnter(PlayerState? lastState)
    {
        base.OnEnter(lastState);
        // The type was set in the constructor and is not changed in this class, so the lookup
        // finds the one clip registered there.
        m_curAction = m_mapAnimType[m_animType];
        m_player.animMgr.CrossFade(m_curAction, true);
    }
}
