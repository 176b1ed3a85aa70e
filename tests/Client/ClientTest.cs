namespace Courtlark.Client.Tests;

/// <summary>A test with a fresh engine without a window, and the lines that were logged. Its data folder is its own.</summary>
public abstract class ClientTest : IDisposable
{
    /// <summary>Milliseconds.</summary>
    const int PATIENCE = 20_000;

    readonly List<string> lines = [];

    protected ClientTest() => Start();

    void Start()
    {
        App.Start(new(Window: false));
        VirtualGameServer.isSteppedByHand = true;
        Log.Written += (text, _, kind) =>
        {
            lock (lines) lines.Add($"{kind}: {text}");
        };
    }

    /// <summary>As if the program ended and began again.</summary>
    protected void Restart()
    {
        End();
        Start();
    }

    static void End()
    {
        CustomPlayerPrefs.Reset();
        App.Stop();
        ConfigManager.Instance.Destroy();
        // They went with the engine.
        Loader.CLoaderHelper.Instance.ClearConfigCache(false, false);
        Loader.CLoaderHelper.Instance.ClearLuaAndProtoCache(false, false);
        LoginManager.Instance.Destroy();
        NetworkProfiler.Instance.Destroy();
        TurnController.Instance.Destroy();
        InputReader.Instance.Destroy();
        CreditStatisticsManager.Instance.Destroy();
        MatchMsgCenter.match = null;
    }

    /// <summary>What was logged until now; a match on its own thread may go on writing.</summary>
    protected List<string> Lines
    {
        get
        {
            lock (lines) return [.. lines];
        }
    }

    protected static void Step(int frames = 1, float seconds = 0.02f)
    {
        for (var i = 0; i < frames; i++)
        {
            VirtualGameServer.Instance?.Step(seconds);
            App.Step(seconds);
        }
    }

    /// <summary>For what other threads do as well: a busy machine may keep them waiting.</summary>
    protected void StepUntil(Func<bool> done)
    {
        for (var begun = Environment.TickCount64; Environment.TickCount64 - begun < PATIENCE && !done();)
        {
            Thread.Sleep(1);
            Step();
        }
        Assert.True(done(), string.Join('\n', Lines.TakeLast(12)));
    }

    protected void EnterHall()
    {
        EngineFramework.Launch();
        StepUntil(() => Scenes.Find("UIHall(Clone)") != null);
        GameSystem.Instance.matchRelatedRandom = new(9);
        Step(20);
    }

    public virtual void Dispose()
    {
        if (GameSystem.Instance.mClient is { } client)
        {
            client.curClientState = Client.State.none;
            client.Reset();
        }
        End();
        GC.SuppressFinalize(this);
    }
}
