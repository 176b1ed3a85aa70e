namespace Courtlark.Client;

public enum GameManagerEvent
{
    EventNone = -1,
    MainPlayeronCheckUpdate = 0,
}

/// <summary>Knows the address of the game server that the match runs on, and brings events of the links' threads to the main thread.</summary>
public sealed class GameManager
{
    static GameManager? instance;

    readonly Lock lockGM = new();
    readonly Queue<GameManagerEvent> EventList = [];

    public static GameManager Instance => instance ??= new();

    public GameManager() => Init();

    public string matchType { get; set; } = "";

    public uint gameServerId
    {
        get;
        set
        {
            field = value;
            Log.Info($"New gameServerId is {value}");
        }
    }

    public string gameServerIp
    {
        get;
        set
        {
            field = value;
            Log.Info($"New gameServerIp is {value}");
        }
    } = "";

    public uint gameServerPort
    {
        get;
        set
        {
            field = value;
            Log.Info($"New gameServerPort is {value}");
        }
    }

    /// <summary>Of the present connection; it never stands in a log.</summary>
    public uint secretKey { get; set; }

    public void setSecretKey(uint key) => secretKey = key;

    public void Init()
    {
        gameServerId = 0;
        secretKey = 0;
    }

    /// <summary>From any thread.</summary>
    public void PushEvent(GameManagerEvent which)
    {
        lock (lockGM)
            EventList.Enqueue(which);
    }

    public void Update(float deltaTime)
    {
        lock (lockGM)
            while (EventList.TryDequeue(out var which))
                if (which == GameManagerEvent.MainPlayeronCheckUpdate)
                    MainPlayer.Instance.onCheckUpdate?.Invoke();
    }

    public static void Destroy() => instance = null;
}
