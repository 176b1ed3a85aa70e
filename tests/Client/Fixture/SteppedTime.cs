namespace Courtlark.Client.Tests;

/// <summary>A clock that moves with the frames of a test.</summary>
public sealed class SteppedTime : TimeProvider
{
    readonly DateTimeOffset start = DateTimeOffset.UtcNow;
    long ticks;

    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    public void Advance(float seconds) => Interlocked.Add(ref ticks, TimeSpan.FromSeconds(seconds).Ticks);

    public override long GetTimestamp() => Interlocked.Read(ref ticks);

    public override DateTimeOffset GetUtcNow() => start.AddTicks(GetTimestamp());
}
