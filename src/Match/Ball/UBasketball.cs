namespace Courtlark.Match;

/// <summary>A ball, its holder or its flight.</summary>
public partial class UBasketball
{
    public enum PassType
    {
        /// <summary>An arc through the air.</summary>
        Parabola = 0,
        /// <summary>By way of the floor.</summary>
        Ground = 1,
    }

    /// <summary>The pass skill that makes an unguarded catcher faster.</summary>
    public const int addSpeedAfterCatchBall = 3016;

    /// <summary>The gravity factor once a ball is neither loose nor a rebound.</summary>
    static readonly Number USED_BALL_GRAVITY = Number.Raw(900);

    public uint m_id;
    public Area m_shootArea;
    BallState ballState;
    public Player? m_actor;
    public bool m_isStrongerSanctions;
    PassType m_passType;
    public Player? m_passer;
    public Player? m_catcher;
    public Player? m_interceptor;
    public Vector3 m_interceptedPos;
    Number m_verticalVel;
    Number m_gravity;
    public Number m_passSpeed;
    public bool isOnDestructionPass;
    Player? _owner;
    public Vector3 m_reboundPlacement;
    public bool m_pickable = true;
    public bool m_special;
    public bool m_bGoal;
    public SkillInstance? m_castedSkill;
    public bool m_bReachMaxHeight;
    public int m_bounceCnt;
    public readonly Number m_ballRadius = new(0, 123);

    public BallDelegate? onHitGround;
    public BallDelegate? onBackboardCollision;
    public BallDelegate? onRimCollision;
    public BallDelegate? onRebound;
    public BallDelegate? onShoot;
    public BallDelegate? onShootGoal;
    public BallDelegate? onBlock;
    public BallDelegate? onLost;
    public BallDelegate? onIntercepted;
    public BallDelegate? onGrab;
    public BallDelegate? onCatch;
    public OnDunkDelegate? onDunk;

    public bool m_bBlockSuccess;
    public int m_pt = CoreConst.PT_2;
    public Number m_fTime;
    public Number m_fPrevTime;

    /// <summary>Who has claimed the free ball; nobody else may take it.</summary>
    public Player? m_picker;
    public Number m_fPickSaverTime;
    ShootSolution? _shootSolution;

    /// <summary>The ball's own copy of the recorded flight that it follows.</summary>
    readonly ShootSolution flight = new(0);

    public Player? curForcedShootPlayer;
    public bool m_isLayup;
    public bool m_isDunk;
    Vector3 _position;
    Vector3 _initPos;
    Vector3 _initVel;
    public Vector3 curVel;
    public LoseBallSimulator? m_loseBallSimulator;

    /// <summary>Where a contested rebound was won; zero when none.</summary>
    public Vector3 BallPosRebound;
    public GameMatch match;
    bool isBodyThrowCatchPass;
    public SkillInstance? passSkill;
    Player? _hitDefender;

    public UBasketball(GameMatch match) => this.match = match;

    public BallState m_ballState
    {
        get => ballState;
        set
        {
            ballState = value;
            if (value is not (BallState.eLoseBall or BallState.eRebound))
                ShootSimulation.Instance.gFixed = USED_BALL_GRAVITY;
        }
    }

    public Player? m_owner
    {
        get => _owner;
        set
        {
            var previous = _owner;
            _owner = value;
            _listeners.Tell(previous, value, false, static (listener, previous, owner, caught) => listener.OnOwnerChanged(previous, owner, caught));
        }
    }

    /// <summary>A flight that is given to the ball is copied, since flying writes into it.</summary>
    public ShootSolution? m_shootSolution
    {
        get => _shootSolution;
        set
        {
            if (_shootSolution == value)
                return;
            _shootSolution = null;
            if (value != null)
            {
                if (value != flight)
                    flight.Repeat(value);
                _shootSolution = flight;
                m_fTime = m_fPrevTime = Number.zero;
            }
            _listeners.Tell(static listener => listener.OnShootSolutionAssigned());
        }
    }

    /// <summary>Always inside the court.</summary>
    public Vector3 position
    {
        get => _position;
        set
        {
            match.mCurScene.mGround.BoundInZone(ref value, true);
            _position = value;
            _listeners.Tell(static listener => listener.OnPositioned());
        }
    }

    /// <summary>Where the free flight starts.</summary>
    public Vector3 initPos
    {
        get => _initPos;
        set
        {
            _initPos = value;
            position = value;
        }
    }

    public Vector3 initVel
    {
        get => _initVel;
        set
        {
            _initVel = value;
            curVel = value;
        }
    }

    public PassType passType => m_passType;
    public Number verticalVel => m_verticalVel;
    public Number gravity => m_gravity;

    public bool IsBodyThrowCatchPass
    {
        get => isBodyThrowCatchPass;
        set => isBodyThrowCatchPass = value;
    }

    public void SetInitPos(Vector3 pos)
    {
        initPos = pos;
        position = pos;
    }

    public void SetCatchet(Player? catcher) => m_catcher = catcher;

    public void Tipoff(Vector3 vel)
    {
        initVel = vel;
        m_fTime = Number.zero;
        ballState = BallState.eRebound;
        _listeners.Tell(static listener => listener.OnTipoff());
    }

    public void OnShoot(Player shooter, Area area, bool bLayup, ShootSolution? shootSolution, SkillInstance? skill)
    {
        m_castedSkill = skill;
        m_shootSolution = shootSolution;
        m_ballState = BallState.eUseBall_Shoot;
        m_pt = PointValue(shooter, area);
        m_actor = shooter;
        m_isDunk = false;
        m_isLayup = bLayup;
        m_picker = null;
        shooter.GetNodeCurWorldPos(SampleNode.Ball, out var release);
        position = release;
        if (!ShootSimulation.Instance.Redirect(this))
            return;
        if (_shootSolution != null)
            _shootSolution.m_vStartPos = position;
        else
            FallFrom(position);
        onShoot?.Invoke(this);
        NotifyOnShoot(shooter);
    }

    /// <summary>A shot without a recorded flight drops out of the hand.</summary>
    void FallFrom(Vector3 pos)
    {
        ballState = BallState.eLoseBall;
        initPos = pos;
        initVel = Vector3.down;
    }

    static int PointValue(Player shooter, Area area)
    {
        var extra = shooter.CheckIn4Point() ? 1 : 0;
        return (area == Area.eFar ? CoreConst.PT_3 : CoreConst.PT_2) + extra;
    }

    public void OnBeginDunk(Player dunker)
    {
        m_ballState = BallState.eUseBall_Shoot;
        m_pt = PointValue(dunker, Area.eNear);
    }

    public void OnDunk(bool bGoal, Vector3 vInitVel, Vector3 vInitPos, Player dunker)
    {
        m_actor = dunker;
        initPos = vInitPos;
        initVel = vInitVel;
        m_bGoal = bGoal;
        m_isLayup = false;
        m_isDunk = true;
        m_picker = null;
        if (!bGoal)
        {
            ballState = BallState.eRebound;
            onRebound?.Invoke(this);
            _listeners.Tell(static listener => listener.OnRebound());
        }
        onDunk?.Invoke(this, bGoal);
        _listeners.Tell(static listener => listener.OnDunk());
        if (!bGoal)
            RaiseRimCollision(vInitVel);
        _CalcReboundPlacementPos(vInitVel, vInitPos);
    }

    public void OnBlock(Player blocker)
    {
        m_shootSolution = null;
        // A shot may have been in the air for a while; its new flight starts at the blocker's hand.
        m_fTime = Number.zero;
        ballState = BallState.eLoseBall;
        m_pickable = false;
        onBlock?.Invoke(this);
        NotifyOnBlock(blocker);
        _CalcReboundPlacementPos(_initVel, _initPos);
    }

    /// <summary>A diving catch.</summary>
    public void OnCatch()
    {
        m_ballState = BallState.eUseBall;
        m_actor = null;
        m_catcher = null;
        _listeners.Tell(static listener => listener.OnCatch());
    }

    public void OnGrab(Player grabber, bool bCatch)
    {
        match.m_gameTime.m_count24TimeStop = false;
        m_shootSolution = null;
        m_bReachMaxHeight = false;
        m_owner = grabber;
        m_actor = null;
        m_ballState = BallState.eUseBall;
        m_bounceCnt = 0;
        m_bBlockSuccess = false;
        m_bGoal = false;
        m_picker = null;
        initVel = Vector3.zero;
        if (!bCatch)
        {
            onGrab?.Invoke(this);
            _listeners.Tell(static listener => listener.OnGrab());
            return;
        }
        onCatch?.Invoke(this);
        _listeners.Tell(static listener => listener.OnCatch());
        if (passSkill?.skill.id == addSpeedAfterCatchBall && grabber.m_StateMachine.m_curState?._CheckOpenShoot() == true)
            SpeedUp(grabber);
    }

    static void SpeedUp(Player catcher)
    {
        var buffs = catcher.m_buffSystem;
        if (buffs.GetSkillBuff(SkillBuff.BName.AddSpeedAfterCatchBall) == null)
            buffs.AddBuff(new TalentBuff_AddSpeedAfterCatchBall(catcher, (uint)SkillBuff.BName.AddSpeedAfterCatchBall, Number.one), (uint)SkillBuff.BName.AddSpeedAfterCatchBall);
        (buffs.GetSkillBuff(SkillBuff.BName.AddSpeedAfterCatchBall) as TalentBuff_AddSpeedAfterCatchBall)?.ActiveTalent();
    }

    /// <summary>The start velocity stays: who lets the ball go sets it afterwards when the ball is to fly.</summary>
    public void OnDrop(Vector3 pos)
    {
        if (_owner == null)
        {
            Debug.LogError("Basketball.OnDrop, owner is null.");
            return;
        }
        position = pos;
        m_castedSkill = null;
        m_owner = null;
        LetGo();
        _listeners.Tell(static listener => listener.OnDrop());
    }

    /// <summary>The catch failed: the ball flies on, away from the passer.</summary>
    public void OnMissCatch(Player passer, Player targetPlayer)
    {
        var pos = _position;
        Reset();
        position = pos;
        var velocity = MatchUtils.HorizonalNormalized(targetPlayer.position, passer.position) * m_passSpeed;
        velocity.y = m_verticalVel;
        initVel = velocity;
        initPos = pos;
        ballState = BallState.eLoseBall;
        _listeners.Tell(static listener => listener.OnMissCatch());
    }

    public void OnInterception(Vector3 pos, Vector3 vec)
    {
        initPos = pos;
        initVel = vec;
        ballState = BallState.eLoseBall;
        _listeners.Tell(static listener => listener.OnInterception());
    }

    /// <summary>The loser of a rebound knocks the ball out of the winner's hands.</summary>
    public void OnStrongerSanctions(Player reboundLoser, Player reboundWinner, Vector3 startPos, Vector3 velocity)
    {
        m_actor = null;
        m_catcher = null;
        m_picker = null;
        m_isStrongerSanctions = false;
        ballState = BallState.eLoseBall;
        position = startPos;
        initPos = startPos;
        initVel = velocity;
        _owner?.DropBall(startPos);
        BallPosRebound = Vector3.zero;
        _CalcReboundPlacementPos(_initVel, _initPos);
        NotifyOnLoseBall();
    }

    /// <summary>Sends the ball off as a rebound: a tip, or a block when there is a blocker.</summary>
    public void ReboundingBall(Vector3 pos, Vector3 vec, Player? blocker)
    {
        initPos = pos;
        initVel = vec;
        m_fTime = Number.zero;
        m_shootSolution = null;
        ballState = BallState.eRebound;
        _CalcReboundPlacementPos(vec, pos);
        m_picker = null;
        if (blocker != null)
        {
            onBlock?.Invoke(this);
            NotifyOnBlock(blocker);
        }
        _listeners.Tell(static listener => listener.OnReboundingBall());
    }

    public void Reset()
    {
        position = Vector3.zero;
        m_castedSkill = null;
        _owner?.DropBall(Vector3.zero);
        LetGo();
        _listeners.Tell(static listener => listener.OnReset());
    }

    void LetGo()
    {
        m_bounceCnt = 0;
        m_actor = null;
        ballState = BallState.eLoseBall;
        m_fPrevTime = Number.zero;
        m_fTime = Number.zero;
        m_picker = null;
        m_interceptor = null;
        if (m_catcher != null)
            m_catcher.m_bToCatch = false;
        m_catcher = null;
        m_shootSolution = null;
    }
}
