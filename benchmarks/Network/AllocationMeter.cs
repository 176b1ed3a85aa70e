namespace Courtlark.Benchmarks.Network;

/// <summary>Adds up what this thread allocates between <see cref="Start"/> and <see cref="Stop"/>.</summary>
sealed class AllocationMeter
{
    public long Bytes;

    public void Start() => Bytes -= GC.GetAllocatedBytesForCurrentThread();

    public void Stop() => Bytes += GC.GetAllocatedBytesForCurrentThread();

    /// <summary>For the simulated network, which is called while the meter runs.</summary>
    public Action<ReadOnlySpan<byte>> Excluding(Action<ReadOnlySpan<byte>> send) => datagram =>
    {
        Stop();
        send(datagram);
        Start();
    };
}
