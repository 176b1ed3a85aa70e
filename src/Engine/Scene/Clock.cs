namespace Courtlark.Engine;

public static class Clock
{
    public static float Scale { get; set; } = default!;
    public static float FixedDelta { get; set; } = default!;
    public static float Delta => default!;
    public static float Now => default!;
    public static float RealDelta => default!;
    public static float RealNow => default!;
    public static int Frame => default!;
}
