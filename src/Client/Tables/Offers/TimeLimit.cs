namespace Courtlark.Client;

/// <summary>A time of day.</summary>
public readonly record struct TimeLimit(int Hours, int Minutes, int Seconds)
{
    /// <summary>From "h:m:s"; the last second of an hour stands for the next hour.</summary>
    public static TimeLimit Parse(string text)
    {
        var parts = text.Split(':');
        var (hours, minutes, seconds) = (int.Parse(parts[0]), int.Parse(parts[1]), int.Parse(parts[2]));
        return minutes == 59 && seconds == 59 ? new(hours + 1, 0, 0) : new(hours, minutes, seconds);
    }
}
