using System.Diagnostics;

namespace Courtlark.Client;

/// <summary>The time that the loading of resources may take of a frame, so that the loading screen keeps moving. Each frame has a new one.</summary>
public readonly struct Slice()
{
    static readonly TimeSpan length = TimeSpan.FromMilliseconds(25);

    readonly long began = Stopwatch.GetTimestamp();

    public bool IsOver => Stopwatch.GetElapsedTime(began) >= length;
}
