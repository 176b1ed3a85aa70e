using System.Diagnostics;
using System.Text;

namespace Courtlark.Net.Udp;

/// <summary>The transport's clock and byte helpers. The clock is monotonic: setting the device's time must not hold up retransmissions.</summary>
public static class Utils
{
    static readonly long s_StartupTime = Stopwatch.GetTimestamp();

    /// <summary>Milliseconds since the clock was first read.</summary>
    public static long TickSinceStartup64 => (long)Math.Round(Stopwatch.GetElapsedTime(s_StartupTime).TotalMilliseconds);
    public static uint TickSinceStartup32 => (uint)TickSinceStartup64;

    public static ArraySegment<byte> GetSegment(string text) => Encoding.UTF8.GetBytes(text);

    public static ArraySegment<byte> CloneSegment(ArraySegment<byte> segment, int length = int.MaxValue) =>
        segment.AsSpan(0, Math.Min(length, segment.Count)).ToArray();
}
