namespace Courtlark.Client;

/// <summary>The match that a spectator watches: how far its turns have come, and how fast they are played.</summary>
public sealed class WatchManager : Singleton<WatchManager>
{
    /// <summary>Buffered turns above which no more need to be requested.</summary>
    const int PLENTY = 200;

    public GameMatch? gameMatch { get; private set; }
    public MatchView? matchView { get; private set; }

    /// <summary>No more turns will come.</summary>
    public bool AllProcessLoaded;
    public string WatchAccId { get; private set; } = "";

    /// <summary>Tells the play bar to play (true) or pause (false).</summary>
    public Action<bool>? TogglePlayHanlder;

    static TurnManager Turns => TurnController.Instance.turnManager!;

    public bool HasVaildDataRemain => Turns.curServerTurnID - Turns.curExecTurnID > PLENTY;

    /// <summary>Despite its name: true when no turn is left to play.</summary>
    public bool HasMoreDataForPlay => Turns.curExecTurnID >= Turns.curServerTurnID;

    public void SetWatchAccId(string id) => WatchAccId = id;

    public void Init(GameMatch match, MatchView view)
    {
        gameMatch = match;
        matchView = view;
        AllProcessLoaded = false;
        TogglePlayHanlder = null;
    }

    public void RequestWatchPlayFrame(uint startFrame) => GameMsgSender.RequestWatchPlayFrame(startFrame);

    public void PlayStatusChanged(bool isPlay) => GameSystem.Instance.mClient!.pause = !isPlay;

    public void PlaySpeedChanged(int speed) => TurnController.Instance.watchSpeed = speed;

    public void TogglePlay(bool isPlay) => TogglePlayHanlder?.Invoke(isPlay);

    public void Reset()
    {
        gameMatch = null;
        matchView = null;
        TogglePlayHanlder = null;
        AllProcessLoaded = false;
    }
}
