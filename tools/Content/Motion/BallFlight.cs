using System.Numerics;
using Courtlark.Content.Portable;

namespace Courtlark.Content.Motion;

/// <summary>The ball on its own: thrown, dropped or rolling. Straight over the ground, gravity in the air. Times in seconds.</summary>
sealed class BallFlight
{
    public const float Radius = .125f;
    const float GRAVITY = 9.81f;

    /// <summary>What the floor leaves of the speed.</summary>
    const float BOUNCE = .80f;

    public enum Way { Thrown, OffTheFloor, Rolling }

    readonly Vector3 start, end;
    readonly Way way;
    readonly float rise, fall, rebound;

    public BallFlight(float from, float to, Vector3 start, Vector3 end, Way way)
    {
        (From, To, this.start, this.end, this.way) = (from, to, start, end, way);
        var time = to - from;
        if (way != Way.OffTheFloor)
        {
            rise = way == Way.Rolling ? 0 : (end.Y - start.Y) / time + GRAVITY * time / 2;
            StartSpeed = rise;
            EndSpeed = rise - GRAVITY * time;
            return;
        }
        fall = FindPush(time);
        rebound = Rebound(fall);
        FloorTime = from + FallTime(fall);
        StartSpeed = -fall;
        EndSpeed = rebound - GRAVITY * (to - FloorTime.Value);
    }

    public float From { get; }
    public float To { get; }

    /// <summary>When it touches the floor, if it does.</summary>
    public float? FloorTime { get; }

    /// <summary>Upwards, metres per second.</summary>
    public float StartSpeed { get; }
    public float EndSpeed { get; }

    public Vector3 At(float time)
    {
        var since = time - From;
        var place = Vectors.Lerp(start, end, since / (To - From));
        if (way == Way.Rolling)
            return place;
        if (FloorTime is not { } floor)
            place.Y = start.Y + rise * since - GRAVITY * since * since / 2;
        else if (time < floor)
            place.Y = start.Y - fall * since - GRAVITY * since * since / 2;
        else
            place.Y = Radius + rebound * (time - floor) - GRAVITY * (time - floor) * (time - floor) / 2;
        return place;
    }

    /// <summary>The push down with which the ball is back in the hand in time.</summary>
    float FindPush(float time)
    {
        float low = -2, high = 25;
        for (var i = 0; i < 40; i++)
        {
            var push = (low + high) / 2;
            if (TimeToEnd(push) > time)
                low = push;
            else
                high = push;
        }
        return high;
    }

    float FallTime(float push) => (MathF.Sqrt(push * push + 2 * GRAVITY * Math.Max(0, start.Y - Radius)) - push) / GRAVITY;

    float Rebound(float push) => BOUNCE * MathF.Sqrt(push * push + 2 * GRAVITY * Math.Max(0, start.Y - Radius));

    float TimeToEnd(float push)
    {
        var up = Rebound(push);
        var left = up * up - 2 * GRAVITY * (end.Y - Radius);
        return left < 0 ? float.MaxValue : FallTime(push) + (up - MathF.Sqrt(left)) / GRAVITY;
    }
}
