namespace Courtlark.Client;

/// <summary>Flies its object along a curve, faster and faster, and hides it on arrival.</summary>
public sealed class BezierAnimator : Component
{
    /// <summary>Seconds. The flight does not wait for the delay; it only restores both values at its end.</summary>
    [Setting] public float delay, duration;
    public float start_dy, start_dt;

    /// <summary>The control points, as offsets in the world from the start and from the end.</summary>
    [Setting] public Vector2 s_ctl_pos, e_ctl_pos;
    public Action? eachFinishAct;
    public Vector3 posIdx;

    public void SetFinishCback(Action? finished) => eachFinishAct = finished;

    /// <param name="end">In the world.</param>
    public void PlayAni(Vector3 end)
    {
        (start_dy, start_dt) = (delay, duration);
        Run(Fly(new(Object.Position, new(s_ctl_pos, 0), new(e_ctl_pos, 0), end)));
    }

    IEnumerator<Wait> Fly(Bezier path)
    {
        for (var time = Clock.Delta; ; time += Clock.Delta)
        {
            var part = duration > 0 ? time / duration : 1;
            posIdx = path.GetPointAtTime(part * part);
            Object.Position = posIdx with { Z = 0 };
            Object.LocalPosition = Object.LocalPosition with { Z = 0 };
            if (time >= duration)
                break;
            yield return Wait.Frame;
        }
        eachFinishAct?.Invoke();
        (delay, duration) = (start_dy, start_dt);
        Object.Active = false;
    }
}
