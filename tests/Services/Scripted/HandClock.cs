namespace Courtlark.Services.Tests;

public sealed class HandClock : TimeProvider
{
    DateTimeOffset now = new(2030, 6, 1, 12, 0, 0, TimeSpan.Zero);
    long elapsed = TimeSpan.TicksPerDay;

    public override long TimestampFrequency => TimeSpan.TicksPerSecond;
    public override TimeZoneInfo LocalTimeZone => Zone!;

    /// <summary>Without one, whoever asks for the day fails.</summary>
    public TimeZoneInfo? Zone { get; set; } = TimeZoneInfo.Utc;

    /// <summary>What passes each time that somebody measures, as on a slow machine.</summary>
    public TimeSpan PerLook { get; set; }

    public override DateTimeOffset GetUtcNow() => now;

    public override long GetTimestamp() => elapsed += PerLook.Ticks;

    public void Advance(TimeSpan time) => (now, elapsed) = (now + time, elapsed + time.Ticks);

    /// <summary>Somebody corrects the time of day.</summary>
    public void PutBack(TimeSpan time) => now -= time;
}
