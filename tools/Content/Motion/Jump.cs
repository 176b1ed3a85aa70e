using Courtlark.Content.Portable;

namespace Courtlark.Content.Motion;

/// <summary>A jump with real gravity: from the deepest bend up to the toes, a free flight, a landing that gives way like a spring. Times in seconds.</summary>
sealed class Jump
{
    const float GRAVITY = 9.81f;

    /// <summary>Metres from the ground to the hips when the toes leave it, and when they touch it again.</summary>
    const float LEAVING_HEIGHT = 1.105f, TOUCHING_HEIGHT = 1.025f;

    /// <summary>Metres that a player on the rim drops until his arm is stretched.</summary>
    const float STRETCH = .28f;

    /// <summary>How many times faster a sprung jump falls.</summary>
    const float HARDER = 1.3f;

    readonly float height, speed, stretch, sink, landingSpeed, pull = GRAVITY;
    readonly bool isSprung;

    /// <param name="hang">Seconds on the rim.</param>
    /// <param name="isSprung">Rises faster, stays up longer and falls harder than a real body. Only the start of the fall is at another time.</param>
    public Jump(float bend, float off, float height, float hang, float sink, bool isSprung)
    {
        (Bend, Off, this.height, this.sink, this.isSprung) = (bend, off, height, sink, isSprung);
        speed = MathF.Sqrt(2 * GRAVITY * height);
        stretch = hang > 0 ? STRETCH : 0;
        Apex = off + speed / GRAVITY;
        Drop = Apex + hang;
        var fall = MathF.Sqrt(2 * (LEAVING_HEIGHT + height - stretch - TOUCHING_HEIGHT) / GRAVITY);
        (Land, landingSpeed) = (Drop + fall, GRAVITY * fall);
        if (!isSprung)
            return;
        // The speed at which the curve of ToGo leaves the ground.
        speed *= 1.25f;
        pull *= HARDER * HARDER;
        Drop = Land - fall / HARDER;
    }

    /// <summary>The deepest bend, the toes leaving, the highest point, the start of the fall, the touch-down.</summary>
    public float Bend { get; }
    public float Off { get; }
    public float Apex { get; }
    public float Drop { get; }
    public float Land { get; }

    /// <summary>Whether the player hangs on the rim.</summary>
    public bool Hangs => stretch > 0;

    /// <summary>The height of the hips, given what the recipe's keys alone would say.</summary>
    public float At(float time, Func<float, float> keyed)
    {
        if (time <= Bend)
            return keyed(time);
        if (time < Off)
            return Push(time, keyed(Bend));
        if (time <= Apex)
            return LEAVING_HEIGHT + height - (isSprung ? ToGo((Apex - time) / (Apex - Off)) : Fallen(Apex - time));
        if (time <= Drop)
            return LEAVING_HEIGHT + height - stretch * Ease.Smooth((time - Apex) / .26f);
        if (time <= Land)
            return LEAVING_HEIGHT + height - stretch - Fallen(time - Drop);
        return keyed(time) + GiveWay(time - Land, TOUCHING_HEIGHT - keyed(Land));
    }

    float Fallen(float seconds) => pull * seconds * seconds / 2;

    /// <summary>Metres that a sprung jump has still to rise, given the share of its rising time that is left.</summary>
    float ToGo(float part) => height * part * part * MathF.Sqrt(part);

    /// <summary>Slow out of the bend, at full speed when the toes leave.</summary>
    float Push(float time, float from)
    {
        float length = Off - Bend, u = (time - Bend) / length, u2 = u * u, u3 = u2 * u;
        return (2 * u3 - 3 * u2 + 1) * from + (3 * u2 - 2 * u3) * LEAVING_HEIGHT + (u3 - u2) * length * speed * .92f;
    }

    float GiveWay(float since, float above)
    {
        const float damping = .74f;
        float w = 6.6f / sink, swing = w * MathF.Sqrt(1 - damping * damping);
        return Scalar.Exp(-damping * w * since)
            * (above * Scalar.Cos(swing * since) + (damping * w * above - landingSpeed) / swing * Scalar.Sin(swing * since));
    }
}

static class Ease
{
    /// <summary>Eases from 0 to 1, slow at both ends; clamped outside.</summary>
    public static float Smooth(float u)
    {
        u = Math.Clamp(u, 0, 1);
        return u * u * (3 - 2 * u);
    }
}
