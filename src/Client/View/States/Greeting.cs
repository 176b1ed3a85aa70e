namespace Courtlark.Client;

/// <summary>Two friends slap hands, or one points to the other.</summary>
/// <param name="isRight">The second player is to the right of the first.</param>
sealed class Greeting(PlayerView one, PlayerView other, bool isRight, Greeting.Kind kind)
{
    public enum Kind { Slap, Low, Point }

    /// <summary>Seconds into the clips at which the hands meet.</summary>
    public const float MEETING = 0.38f;

    /// <summary>Seconds before and after that for which the hands stay together, and which they take to get there.</summary>
    const float HOLD = 0.06f, REACH = 0.15f;

    /// <summary>Metres from the point between their heads to where the hands meet: up for a high and a low slap, and ahead.</summary>
    const float HIGH = 0.2f, LOW = -0.72f, AHEAD = 0.15f;

    float time;

    public void Begin()
    {
        var clip = kind.ToString().ToLowerInvariant();
        one.animView?.Gesture(clip + (isRight ? "R" : "L"));
        other.animView?.Gesture(clip + (isRight ? "L" : "R"));
    }

    public void Update(float deltaTime)
    {
        time += deltaTime;
        if (kind == Kind.Point || one.model?.head is not { } head || other.model?.head is not { } second)
            return;
        var share = Math.Clamp((HOLD + REACH - MathF.Abs(time - MEETING)) / REACH, 0, 1);
        var place = (head.Position + second.Position) / 2 + (kind == Kind.Low ? LOW : HIGH) * Vector3.UnitY + AHEAD * Vector3.Transform(Vector3.UnitZ, one.OnErrand().Rotation);
        one.OnErrand().Slap = (!isRight, place, share);
        other.OnErrand().Slap = (isRight, place, share);
    }
}
