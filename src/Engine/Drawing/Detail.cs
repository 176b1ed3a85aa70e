namespace Courtlark.Engine;

/// <summary>How finely the world is drawn. The interface always has all pixels of the window.</summary>
/// <param name="Scale">Width and height of the world's picture, as a part of the window's.</param>
/// <param name="Samples">In each pixel, for smooth edges.</param>
/// <param name="ShadowMap">Its width, in pixels.</param>
/// <param name="IsPlain">Shaders take short cuts, where they see PLAIN.</param>
readonly record struct Detail(float Scale, int Samples, int ShadowMap, bool IsPlain)
{
    /// <summary>The pace is measured over so many frames, or seconds when they are slow.</summary>
    const int Frames = 40;
    const float Seconds = 1.5f;

    /// <summary>Average seconds of a frame: above the first the world is drawn more coarsely, below the second more finely.</summary>
    const float Slow = 1 / 22f, Quick = 1 / 36f;

    /// <summary>Of a frame.</summary>
    const float LongestCounted = 0.1f;

    /// <summary>The first level that has all pixels of the window.</summary>
    const int FullSize = 4;

    static readonly Detail[] levels =
    [
        new(0.5f, 0, 1024, true),
        new(0.5f, 4, 1024, true),
        new(0.6f, 4, 1024, true),
        new(0.75f, 4, 1024, true),
        new(1, 4, 1024, true),
        new(1, 4, 2048, false),
    ];

    static int level = -1, frames;
    static float seconds;

    public static Detail Now => levels[App.Quality switch { 0 => 0, 1 => App.KeepsResolution ? Math.Max(Level, FullSize) : Level, _ => levels.Length - 1 }];

    /// <summary>Without short cuts a program in place of a graphics card is never quick enough.</summary>
    static int Highest => levels.Length - (Gpu.IsSoftware ? 2 : 1);

    static int Level => level < 0 ? level = Gpu.IsSoftware ? 1 : Highest : level;

    /// <summary>Finds the finest level that runs smoothly here.</summary>
    public static void Follow(float frame)
    {
        if (App.KeepsResolution)
            return;
        // Loading something now and then does not make a machine slow.
        seconds += MathF.Min(frame, LongestCounted);
        if (++frames < Frames && seconds < Seconds)
            return;
        var average = seconds / frames;
        // A graphics card waits for the display, however quick it is.
        var quick = Gpu.IsSoftware ? Quick : MathF.Max(Quick, App.VSync * 1.1f / 60);
        if (average > Slow)
            level = Math.Max(Level - (average > Slow * 1.5f ? 2 : 1), 0);
        else if (average < quick && Level < Highest)
            level++;
        (frames, seconds) = (0, 0);
    }

    public static void Forget() => (level, frames, seconds) = (-1, 0, 0);
}
