namespace Courtlark.Client;

/// <summary>Shows how good the connection to the server is, and counts latencies and frame rates for the network report.</summary>
public sealed class ButtonWifi : Component
{
    const float INTERVAL = 3;

    static readonly Color cGreen = new(0, 1, 0), cYellow = new(1, 0.9215686f, 0.01568628f), cRed = new(1, 0, 0);

    /// <summary>Upper limits in milliseconds of the report's latency sections; the last section has none.</summary>
    static readonly int[] sections = [100, 150, 200, 250, 300, 350];

    Sprite uiIcon = null!;
    Label uiMs = null!;

    /// <summary>Milliseconds below which the connection is good, and below which it is fair.</summary>
    double greenMax, yellowMax;
    int lastRealPing;

    /// <summary>Milliseconds by which the latency has to change to show at once.</summary>
    int pingGap = 50;

    /// <summary>The sum of all frame rates so far, and the number of frames.</summary>
    float accum;
    int frames;

    static NetworkManager? Links => GameSystem.Instance.mNetworkManager;
    static bool IsOnGameServer => Links is { connGS: true, m_gameConn.m_type: NetworkConnType.eGameServer };

    protected override void OnCreated()
    {
        uiIcon = Object.Need<Sprite>("Icon");
        uiMs = Object.Need<Label>("Num");
        uiIcon.Object.Active = uiMs.Object.Active = false;
        var settings = GameSystem.Instance.CommonConfig;
        greenMax = settings.GetFloat("gNetStateGreen");
        yellowMax = settings.GetFloat("gNetStateYellow");
        pingGap = (int)settings.GetUInt("gPingWaveGap");
    }

    protected override void OnStarted()
    {
        CountFrame();
        Scheduler.Instance.AddTimer(INTERVAL, true, TimeCallBack);
        TimeCallBack();
    }

    protected override void OnDestroyed() => Scheduler.Instance.RemoveTimer(TimeCallBack);

    void TimeCallBack()
    {
        var isPlaying = GameSystem.Instance.mClient?.mCurMatch is null or { isWatching: false, isReferee: false };
        ShowPing(IsOnGameServer && isPlaying ? NetworkProfiler.Instance.m_gameAvgLatency : NetworkProfiler.Instance.m_platAvgLatency);
    }

    protected override void OnLateFrame()
    {
        if (IsOnGameServer)
        {
            var ping = NetworkProfiler.Instance.m_gameRealPing;
            if (Math.Abs(ping - lastRealPing) > pingGap)
                ShowPing(ping);
            lastRealPing = ping;
        }
        CountFrame();
    }

    /// <summary>A frame of a stopped game has no rate.</summary>
    void CountFrame()
    {
        if (Clock.Delta <= 0)
            return;
        accum += Clock.Scale / Clock.Delta;
        frames++;
    }

    internal void ShowPing(int ping)
    {
        var (level, color) = ping < greenMax ? (3, cGreen) : ping < yellowMax ? (2, cYellow) : (1, cRed);
        var net = ThirdPartManager.IsWifi() ? "0" : Links is { m_freeFlow: true } ? "l" : "g";
        uiIcon.Image = $"hall2_{net}{level}";
        uiIcon.NaturalSize();
        uiMs.Text = $"{ping}毫秒";
        uiMs.Color = color;
        uiIcon.Object.Active = uiMs.Object.Active = true;
        if (GameSystemSateManager.GameState == GameSystemSateManager.GameSystemSate.GAME_STATE_GAME
            && GameSystem.Instance.mClient?.mNetworkFlowLogInfo is { } report)
            Count(report, ping);
    }

    void Count(NetworkFlowLogInfo report, int ping)
    {
        switch (Array.FindIndex(sections, end => ping < end))
        {
            case 0: report.section1++; break;
            case 1: report.section2++; break;
            case 2: report.section3++; break;
            case 3: report.section4++; break;
            case 4: report.section5++; break;
            case 5: report.section6++; break;
            default: report.section7++; break;
        }
        switch (frames == 0 ? 0 : accum / frames)
        {
            case <= 0 or > 35: break;
            case <= 10: report.frame1++; break;
            case <= 20: report.frame2++; break;
            case <= 25: report.frame3++; break;
            default: report.frame4++; break;
        }
    }
}
