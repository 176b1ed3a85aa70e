namespace Courtlark.Match;

public partial class Player
{
    /// <summary>Unit directions of the stick, a sixteenth of a turn apart; the last closes the circle.</summary>
    public static readonly Vector3[] moveDirections =
        [.. Enumerable.Range(0, 17).Select(i => Quaternion.Euler(Number.zero, CoreConst.ANGLE_PER_DIR * i, Number.zero) * Vector3.forward)];

    /// <summary>The rest turn of the sampled skeleton, whose nodes are z-up.</summary>
    public static readonly Quaternion PRESET_ROOT_ROT = Quaternion.Euler(-Math.QTR_CIRCLE, Number.zero, Number.zero);

    /// <summary>Degrees; a player who faces a direction that closely has turned to it.</summary>
    static readonly Number TURNED_ANGLE = 5;

    public Quaternion rootLocalRotation = PRESET_ROOT_ROT;
    public Vector3 rootLocalPos;

    internal Vector3 _position;
    internal Quaternion _rotation = Quaternion.identity;
    internal Vector3 _scale = Vector3.one;
    internal Vector3 _lastPosition;
    Vector3 _partnerPosition;
    int _dir = -1;
    Vector3 _lastOpDir;
    Number prevVelocity;

    /// <summary>Metres per second. For the views only: it depends on the frame rate.</summary>
    public Number velocity { get; set; }

    public Number maxVelocity { get; set; }
    public Number turningSpeed { get; set; }

    /// <summary>The direction of the stick; zero when it rests.</summary>
    public Vector3 moveDirection { get; set; }

    /// <summary>Horizontal unit direction to the basket.</summary>
    public Vector3 dirToBasket { get; set; }

    public Vector3 position
    {
        get => _position;
        set
        {
            _position = value;
            _lastPosition = value;
            NotifyOnPositioned();
        }
    }

    public Vector3 partnerPosition
    {
        get => _partnerPosition;
        set
        {
            _partnerPosition = value;
            NotifyOnPartnerPosition();
        }
    }

    public Quaternion rotation
    {
        get => _rotation;
        set
        {
            _rotation = value;
            NotifyOnRotated();
        }
    }

    public Vector3 forward
    {
        get => _rotation * Vector3.forward;
        set => rotation = Quaternion.LookRotation(value);
    }

    public Vector3 right => _rotation * Vector3.right;

    public Vector3 scale
    {
        get => _scale;
        set
        {
            _scale = value;
            NotifyOnScaled();
        }
    }

    /// <summary>The stick direction, 0 to 16; -1 for none.</summary>
    public int m_dir
    {
        get => _dir;
        set
        {
            _dir = value;
            if (value < 0)
            {
                moveDirection = Vector3.zero;
                return;
            }
            moveDirection = moveDirections[value];
            _lastOpDir = moveDirection;
        }
    }

    /// <summary>Where he was last told to go. He may still be turning.</summary>
    public Vector3 lastOpDir => _lastOpDir;

    /// <summary>Moves by a velocity per second, sliding along players in the way.</summary>
    public void Move(Number deltaTime, Vector3 velocity)
    {
        if (velocity == Vector3.zero || Number.Approximately(deltaTime, Number.zero))
            return;

        var delta = m_moveCollider.AdjustDeltaMove(velocity * deltaTime);
        _position += delta;
        var speed = delta.magnitude / deltaTime;
        maxVelocity = Math.Max(speed, maxVelocity);
        this.velocity += speed;
        m_fakeShoot = false;
    }

    /// <summary>Turns towards a direction, then moves.</summary>
    public void MoveTowards(Vector3 dirFaceTo, Number turningSpeed, Number deltaTime, Vector3 velocity)
    {
        dirFaceTo.y = Number.zero;
        TurnTowards(dirFaceTo, turningSpeed, deltaTime);
        Move(deltaTime, velocity);
        this.turningSpeed = turningSpeed;
    }

    /// <summary>Turns to a point of the court at once.</summary>
    public void FaceTo(Vector3 vTarget)
    {
        ProfileTool.Begin("Player.FaceTo");
        var way = vTarget - _position;
        way.y = Number.zero;
        if (way != Vector3.zero)
            forward = way.normalized;
        ProfileTool.End();
    }

    /// <summary>Turns a standing or running player to where the stick last pointed, over as many steps as it takes.</summary>
    public void HandleRotation(Number deltaTime)
    {
        if (!m_enableMovement || _lastOpDir == Vector3.zero)
        {
            _lastOpDir = Vector3.zero;
            return;
        }

        var target = _lastOpDir;
        switch (m_StateMachine.GetCurState(ParallalLayer.eMovement))
        {
            case { m_eState: PlayerState.State.eRun } run:
                if (run is PlayerState_Run { m_type: PlayerState_Run.Type.eBackward })
                    target = -target;
                break;
            case { m_eState: PlayerState.State.eStand }:
                break;
            default:
                _lastOpDir = Vector3.zero;
                return;
        }

        if (Vector3.Angle(target, forward) < TURNED_ANGLE)
        {
            _lastOpDir = Vector3.zero;
            return;
        }
        var movement = m_bWithBall ? PlayerMovement.Type.eRunWithBall : PlayerMovement.Type.eRunWithoutBall;
        TurnTowards(target, mMovements[(int)movement].mAttr.m_TurningSpeed, deltaTime);
    }

    public Quaternion GetInitialRotation() => rotation;

    public Vector3 GetInitialPosition() => position;

    public void ResetRoot()
    {
        rootLocalPos = Vector3.zero;
        rootLocalRotation = PRESET_ROOT_ROT;
    }

    /// <summary>Moves and turns with the root of the clip that plays.</summary>
    public void Apply(Vector3 movement, Quaternion rotation)
    {
        turningSpeed = rotation.eulerAngles.y / match.deltaTime;
        this.rotation = _rotation * rotation;
        var delta = m_moveCollider.AdjustDeltaMove(movement);
        _position += delta;

        var stepTime = match.deltaTime / System.Math.Max(match.gameUpdateNumPerLoop, 1);
        velocity += delta.magnitude / (stepTime != Number.zero ? stepTime : Number.one);
    }

    /// <summary>Takes the direction to the basket as seen from a point.</summary>
    public void SetDirToBasket(Vector3 pos) =>
        dirToBasket = MatchUtils.HorizonalNormalized(match.mCurScene.mBasket.m_vShootTarget, pos);

    void TurnTowards(Vector3 direction, Number turningSpeed, Number deltaTime) =>
        forward = Vector3.Slerp(forward, direction, turningSpeed * deltaTime * Number.half);
}
