namespace Courtlark.Match;

public partial class Player
{
    /// <summary>Unit directions of the stick, a sixteenth of a turn apart; the last closes the circle.</summary>
    public static readonly Vector3[] moveDirections = [];

    /// <summary>The rest turn of the sampled skeleton, whose nodes are z-up.</summary>
    public static readonly Quaternion PRESET_ROOT_ROT = Quaternion.Euler(-Math.QTR_CIRCLE, Number.zero, Number.zero);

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
        set => _position = value;
    }

    public Vector3 partnerPosition
    {
        get => _partnerPosition;
        set => _partnerPosition = value;
    }

    public Quaternion rotation
    {
        get => _rotation;
        set => _rotation = value;
    }

    public Vector3 forward
    {
        get => _rotation * Vector3.forward;
        set { }
    }

    public Vector3 right => _rotation * Vector3.right;

    public Vector3 scale
    {
        get => _scale;
        set => _scale = value;
    }

    /// <summary>The stick direction, 0 to 16; -1 for none.</summary>
    public int m_dir
    {
        get => _dir;
        set => _dir = value;
    }

    /// <summary>The last direction given by stick or move-to, until the player has turned to it.</summary>
    public Vector3 lastOpDir => _lastOpDir;

    /// <summary>Moves by a velocity per second, sliding along players in the way.</summary>
    public void Move(Number deltaTime, Vector3 velocity)
    {
    }

    /// <summary>Turns towards a direction, then moves.</summary>
    public void MoveTowards(Vector3 dirFaceTo, Number turningSpeed, Number deltaTime, Vector3 velocity)
    {
    }

    /// <summary>Turns to a point of the court at once.</summary>
    public void FaceTo(Vector3 vTarget)
    {
    }

    public void HandleRotation(Number deltaTime)
    {
    }

    public Quaternion GetInitialRotation() => rotation;

    public Vector3 GetInitialPosition() => position;

    public void ResetRoot()
    {
    }

    public void Apply(Vector3 movement, Quaternion rotation)
    {
    }

    /// <summary>Places a clip's node, given relative to the player, on the court.</summary>
    public Vector3 TransformNodePosition(SampleNode node, Vector3 localPosition) => default;

    public bool GetNodePosition(SampleNode node, string clip, Number time, out Vector3 position)
    {
        position = default;
        return false;
    }

    public bool GetNodeCurWorldPos(SampleNode node, out Vector3 position)
    {
        position = default;
        return false;
    }

    /// <summary>The time of a clip's key frame, raised to a whole number of match steps; 0 when it is unknown.</summary>
    public Number GetAnimKeyFrameTime(PlayerState.State state, string clip, string keyFrame) => default;

    public void SetDirToBasket(Vector3 pos)
    {
    }
}
