namespace Courtlark.Content.Sound;

/// <summary>What goes off beside the basket with a player's own ball.</summary>
static class Skins
{
    public static double[] Bubbles(Rng r)
    {
        var y = Signal.Silence(1.3);
        for (var i = 0; i < 16; i++)
        {
            double low = r.Range(420, 1100), high = low * r.Range(1.6, 2.2), turn = 0, length = r.Range(0.04, 0.09);
            y.Add(Signal.Make(length, t => Math.Sin(turn += Math.Tau * Audio.Mix(low, high, t / length) / Audio.Rate) * Env.Hump(t, length, 0.3)), r.Range(0, 1.15), r.Range(0.4, 1));
        }
        return y;
    }

    /// <summary>Bamboo and glass in the wind.</summary>
    public static double[] Chimes(Rng r)
    {
        double[] scale = [1, 1.125, 1.25, 1.5, 1.6667, 2];
        var y = Signal.Silence(1.8);
        for (var i = 0; i < 9; i++)
        {
            var hertz = 1244.5 * scale[i < scale.Length ? ^(i + 1) : ^(i - 3)];
            y.Add(Modes.Strike(r, 0.3).Ring(0.9, [new(hertz, 0.8, 1), new(hertz * 2.76, 0.35, 0.4), new(hertz * 5.4, 0.15, 0.2)]), 0.07 * i + r.Range(0, 0.05), r.Range(0.5, 1));
        }
        return y;
    }

    /// <summary>A crack, and what rolls after it.</summary>
    public static double[] Thunder(Rng r) => Signal.Silence(1.6)
        .Add(Signal.Noise(r, 0.2).Shape(t => Env.Hit(t, 0.001, 0.12) * (r.Chance(0.02) ? 3 : 1)).BandPass(2600, 0.5))
        .Add(Signal.Noise(r, 1.5).LowPass(240).LowPass(320).Shape(t => Env.Hit(t, 0.02, 1.5) * (0.7 + 0.3 * Math.Sin(41 * t) * Math.Sin(17 * t))), 0.03, 5);

    /// <summary>A flock takes off.</summary>
    public static double[] Wings(Rng r)
    {
        var y = Signal.Silence(1.5);
        for (var bird = 0; bird < 6; bird++)
        {
            double beat = r.Range(0.085, 0.11), pitch = r.Range(700, 1300);
            for (double at = r.Range(0, 0.25), left = 1; at < 1.3; at += beat, left *= 0.86)
                y.Add(Signal.Noise(r, 0.07).Shape(t => Env.Hump(t, 0.07, 0.3)).BandPass(pitch, 0.9), at, left);
        }
        return y;
    }
}
