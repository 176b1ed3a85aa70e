namespace Courtlark.Engine;

public static class Device
{
    public static string Id => default!;
    public static string Model => default!;
    public static string System => default!;
    public static string Network => default!;
    public static string Processor => default!;
    public static string Graphics => default!;
    public static int MemoryMb => default!;
    public static int GraphicsMb => default!;
    public static int Width => default!;
    public static int Height => default!;
    public static float Dpi => default!;
}
