using System.Diagnostics;

namespace Courtlark.Engine;

/// <summary>
/// While developing: what each thing in the picture costs. The graphics card finishes one after the other for it, so all
/// together takes longer than usual; processor time is that of all cores, which is where a software renderer works.
/// </summary>
public static class DrawCosts
{
    static readonly Dictionary<string, (double Passed, double Worked, int Triangles)> sums = [];
    static long last;
    static TimeSpan worked;
    static int triangles;

    public static bool AreWanted { get; set; }

    /// <summary>Of all cores since the start.</summary>
    public static TimeSpan Worked => Environment.CpuUsage.TotalTime;

    /// <summary>Averages for each frame, the most expensive first.</summary>
    public static IEnumerable<string> Lines(int frames) => sums.OrderByDescending(sum => sum.Value.Worked).Select(sum =>
        $"{sum.Key,-44} {sum.Value.Passed / frames,6:f2} ms, {sum.Value.Worked / frames,6:f2} ms on all cores, {sum.Value.Triangles / frames} triangles");

    /// <summary>Counts the cost since the last note towards this.</summary>
    internal static void Note(string what, string pass = "", string mesh = "")
    {
        if (!AreWanted)
            return;
        Gpu.Gl.Finish();
        if (last != 0)
        {
            var name = $"{what} {pass} {mesh}";
            var (passed, work, drawn) = sums.GetValueOrDefault(name);
            sums[name] = (passed + Stopwatch.GetElapsedTime(last).TotalMilliseconds, work + (Worked - worked).TotalMilliseconds,
                drawn + Painter.Triangles - (Painter.Triangles < triangles ? 0 : triangles));
        }
        (last, worked, triangles) = (Stopwatch.GetTimestamp(), Worked, Painter.Triangles);
    }
}
