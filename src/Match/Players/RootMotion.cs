namespace IM;

/// <summary>What the root of a clip moves: the player who plays it.</summary>
public interface IRootMotionTarget
{
    void ResetRoot();
    void Apply(Vector3 movement, Quaternion rotation);
    Quaternion GetInitialRotation();
    Vector3 GetInitialPosition();
}

/// <summary>Moves and turns a player, step by step, as the sampled root of his clip does.</summary>
public class RootMotion(IRootMotionTarget target)
{
    /// <summary>How much of the root's movement is taken, for each axis.</summary>
    public Vector3 scale;

    /// <summary>When set, the movement goes this way instead of the way that the target faced at the clip's start.</summary>
    public Vector3 dirMove;

    public Vector3 _lastPos;

    /// <summary>Degrees.</summary>
    public Number _lastAngle;

    public Quaternion _initRot;
    public Vector3 _initPos;
    public readonly IRootMotionTarget _target = target;

    public void Reset()
    {
        _lastPos = Vector3.zero;
        _lastAngle = Number.zero;
        scale = Vector3.one;
        _initRot = _target.GetInitialRotation();
        _initPos = _target.GetInitialPosition();
    }

    Quaternion Facing => dirMove == Vector3.zero ? _initRot : Quaternion.Euler(0, Vector3.FromToAngle(Vector3.forward, dirMove), 0);

    /// <summary>The movement that is still to come until the clip's root is at a place.</summary>
    public Vector3 MovementTo(Vector3 root) => Facing * ((root - _lastPos) * scale);

    /// <param name="curPos">The clip's root now.</param>
    /// <param name="curAngle">The root's heading now, in degrees.</param>
    /// <param name="ratio">The clip's share when several are blended.</param>
    public void Apply(Vector3 curPos, Number curAngle, Number ratio)
    {
        _target.ResetRoot();

        var delta = Vector3.Approximately(scale, Vector3.zero) ? Vector3.zero : (curPos - _lastPos) * scale;
        _lastPos = curPos;
        var turn = Math.DeltaAngle(_lastAngle, curAngle);
        _lastAngle = curAngle;

        var movement = Facing * delta.normalized * delta.magnitude * ratio;
        _target.Apply(movement, Quaternion.Euler(0, turn, 0));
    }
}
