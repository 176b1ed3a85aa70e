namespace Courtlark.Net;

/// <summary>
/// The settings of a session's <see cref="KCP"/> engine; times are milliseconds. The transport doesn't act on the two time-outs and the
/// keep-alive: the link's heartbeat judges whether a peer is alive.
/// </summary>
public readonly record struct SessionConfigure(
    int NoDelay, int Interval, int Resend, int NC, uint HeartbeatTimeout, uint ConnectTimeout, int SndWindow, int RcvWindow, uint KeepAliveTime)
{
    public static readonly SessionConfigure Default = new(0, 10, 0, 0, 64000, 12000, 128, 128, 24000);
    public static readonly SessionConfigure Normal = new(0, 10, 0, 1, 32000, 8000, 128, 128, 12000);
    public static readonly SessionConfigure Fast = new(1, 10, 2, 1, 16000, 5000, 128, 128, 8000);
}
