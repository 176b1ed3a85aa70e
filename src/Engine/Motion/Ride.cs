using System.Numerics;

namespace Courtlark.Engine;

/// <summary>Moves an object along points of the world in game time. It looks at a target, or along its way.</summary>
public sealed class Ride : Component
{
    IReadOnlyList<Vector3> points = [];
    float seconds, delay, lookSeconds, time;
    Ease ease;
    SceneObject? lookAt;
    Action? done;

    /// <param name="lookSeconds">How long it takes to turn to the target.</param>
    public static Ride Start(SceneObject who, IReadOnlyList<Vector3> points, float seconds, float delay = 0, Ease ease = Ease.Linear,
        SceneObject? lookAt = null, float lookSeconds = 0, Action? done = null)
    {
        if (who.Get<Ride>() is { } old)
            who.Remove(old);
        var ride = who.Add<Ride>();
        (ride.points, ride.seconds, ride.delay, ride.ease, ride.lookAt, ride.lookSeconds, ride.done) = (points, seconds, delay, ease, lookAt, lookSeconds, done);
        return ride;
    }

    public static void StopAll()
    {
        foreach (var ride in Poses.Rides)
            ride.Object.Remove(ride);
    }

    internal override void JoinArea() => Poses.Rides.Add(this);
    internal override void LeaveArea() => Poses.Rides.Remove(this);

    internal void Advance()
    {
        time += Clock.Delta;
        if (time < delay || points.Count == 0)
            return;
        var part = seconds <= 0 ? 1 : Math.Min((time - delay) / seconds, 1);
        var eased = Eased(part);
        var place = Route.Between(points, eased);
        var ahead = lookAt != null ? lookAt.Position - place : Route.Between(points, eased + 0.01f) - Route.Between(points, eased - 0.01f);
        Object.Position = place;
        if (ahead.LengthSquared() > 1e-10f)
            Turn(Engine.Turn.Look(ahead));
        if (part < 1)
            return;
        Object.Remove(this);
        done?.Invoke();
    }

    float Eased(float part) => ease switch
    {
        Ease.In => part * part,
        Ease.Out => part * (2 - part),
        Ease.InOut => Move.Smooth(part),
        Ease.Steep => part * part * part * (part * (part * 6 - 15) + 10),
        _ => part,
    };

    void Turn(Quaternion wanted)
    {
        var left = lookSeconds - (time - delay);
        Object.Rotation = lookAt == null || left <= 0 ? wanted
            : Quaternion.Slerp(Object.Rotation, wanted, Math.Min(1, Clock.Delta / (left + Clock.Delta)));
    }
}
