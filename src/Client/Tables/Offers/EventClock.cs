namespace Courtlark.Client;

/// <summary>The clock by which activities open and close, at the same moment for everybody: UTC+8, whatever the device's zone.</summary>
static class EventClock
{
    static readonly DateTime epoch = new(1970, 1, 1, 8, 0, 0);

    public static DateTime Now => epoch.AddSeconds(GameSystem.mTime);

    /// <summary>Seconds since 1970 (UTC); the earliest date, which an unreadable cell gives, is 0.</summary>
    public static long ToSeconds(DateTime time) => time == default ? 0 : (long)(time - epoch).TotalSeconds;
}
