namespace IM;

/// <summary>Converts the fixed-point vectors and rotations of a match for the engine.</summary>
public static class Utils
{
    public static bool EnableTrace;

    public static System.Numerics.Vector3 Convert(Vector3 v) => new((float)v.x, (float)v.y, (float)v.z);

    public static System.Numerics.Quaternion Convert(Quaternion q) => new((float)q.x, (float)q.y, (float)q.z, (float)q.w);

    public static void Trace(object? message)
    {
        if (EnableTrace)
            Log.Info($"{message}");
    }

    public static void Trace(object? message, EngineObject? context)
    {
        if (EnableTrace)
            Log.Info($"{message} ({context?.Name})");
    }
}
