namespace Courtlark.Client;

/// <summary>Keeps the links alive and measures them.</summary>
public sealed class NetworkProfiler : Singleton<NetworkProfiler>
{
    const uint MOST_PING_ID = 254;

    readonly long[] cachedIDs = new long[MOST_PING_ID + 1];
    uint PingID;

    /// <summary>Milliseconds, as are the next two.</summary>
    public int m_platAvgLatency { get; private set; }
    public int m_gameAvgLatency { get; private set; }

    /// <summary>Of the inputs that came back in a turn.</summary>
    public int m_gameRealPing { get; private set; }

    public void Start(NetworkConnType link) { }
    public void Stop(NetworkConnType link) { }
    public void Update() { }
    public void OnApplicationPause(bool paused) { }
    public void UpdateTime(NetworkConnType link, Heartbeat answer) { }
    public void CalcPingValue(PlayFrame frames) { }
    public override void Destroy() { }

    /// <summary>A server says how long it waits for a heartbeat: seconds, 0 if it doesn't say.</summary>
    public void LimitTimeout(NetworkConnType link, uint seconds) { }

    /// <summary>Goes with an input to the game server and comes back in a turn. 0 is none.</summary>
    public uint GeneratePingID() => PingID = PingID % MOST_PING_ID + 1;

    public void CachedID(uint id, long time) => cachedIDs[id] = time;
}
