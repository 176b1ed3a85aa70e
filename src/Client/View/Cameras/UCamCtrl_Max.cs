namespace Courtlark.Client;

/// <summary>For developers: turns around a point with the mouse. Alt and left button turn, Alt, Ctrl and middle button or the wheel zoom.</summary>
public sealed class UCamCtrl_Max : Component
{
    [Setting] public SceneObject? target;
    [Setting] public Vector3 targetOffset;
    [Setting] public float distance = 5;
    [Setting] public float maxDistance = 20;
    [Setting] public float minDistance = 0.6f;
    [Setting] public float xSpeed = 200;
    [Setting] public float ySpeed = 200;
    [Setting] public int yMinLimit = -80;
    [Setting] public int yMaxLimit = 80;
    [Setting] public int zoomRate = 40;
    [Setting] public float panSpeed = 0.3f;
    [Setting] public float zoomDampening = 5;

    float xDeg;
    float yDeg;
    float currentDistance;
    float desiredDistance;
    Quaternion currentRotation;
    Quaternion desiredRotation;
    Quaternion rotation;
    Vector3 position;

    protected override void OnStarted() => Init();
    protected override void OnEnabled() => Init();

    void Init()
    {
        if (target == null)
            target = new SceneObject("Cam Target") { Position = Object.Position + Object.Forward * distance };
        distance = currentDistance = desiredDistance = Vector3.Distance(Object.Position, target.Position);
        position = Object.Position;
        rotation = currentRotation = desiredRotation = Object.Rotation;
        xDeg = Turn.Angle(Vector3.UnitX, Object.Right);
        yDeg = Turn.Angle(Vector3.UnitY, Object.Up);
    }

    protected override void OnLateFrame()
    {
        if (target == null)
            return;
        var alt = Input.Held(Key.LeftAlt);
        if (Input.Held(Key.Mouse0 + 2) && alt && Input.Held(Key.LeftControl))
            desiredDistance += Math.Abs(desiredDistance) * (Input.Axis("Mouse Y") * Clock.Delta * zoomRate * -0.125f);
        else if (Input.Held(Key.Mouse0) && alt)
        {
            xDeg += Input.Axis("Mouse X") * xSpeed * 0.02f;
            yDeg = ClampAngle(yDeg - Input.Axis("Mouse Y") * ySpeed * 0.02f, yMinLimit, yMaxLimit);
            desiredRotation = Turn.By(yDeg, xDeg, 0);
            currentRotation = Object.Rotation;
            rotation = Quaternion.Lerp(currentRotation, desiredRotation, Math.Min(1, Clock.Delta * zoomDampening));
            Object.Rotation = rotation;
        }
        desiredDistance -= Input.Axis("Mouse ScrollWheel") * Clock.Delta * zoomRate * Math.Abs(desiredDistance);
        desiredDistance = Math.Clamp(desiredDistance, minDistance, maxDistance);
        currentDistance = float.Lerp(currentDistance, desiredDistance, Math.Min(1, Clock.Delta * zoomDampening));
        position = target.Position - (Vector3.Transform(Vector3.UnitZ, rotation) * currentDistance + targetOffset);
        Object.Position = position;
    }

    static float ClampAngle(float angle, float min, float max)
    {
        if (angle < -360)
            angle += 360;
        if (angle > 360)
            angle -= 360;
        return Math.Clamp(angle, min, max);
    }
}
