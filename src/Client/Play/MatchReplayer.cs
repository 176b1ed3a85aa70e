using vesk.proto.msg.core.conv;

namespace Courtlark.Client;

/// <summary>
/// Holds one replay: a match's data and its turns, which are all that decides it. The record comes from the platform, from the match
/// being played, or from a file.
/// </summary>
public sealed partial class MatchReplayer : Singleton<MatchReplayer>
{
    public ClientMatchReplayData? replayData;

    /// <summary>The match being recorded or replayed.</summary>
    public GameMatch? match;

    static Client Client => GameSystem.Instance.mClient!;
    static TurnController Turns => TurnController.Instance;

    /// <summary>Begins a record of a match that has just been created.</summary>
    public void Initialize(GameMatch match, bool recordTurns)
    {
        this.match = match;
        replayData = new() { replay_data = new() { match_data = Converter.ToOrigin(match.m_config.matchData) }, match_info = DescribeDevice() };
        if (recordTurns)
            Turns.turnManager!.onNewFrame += OnNewFrame;
    }

    /// <summary>Who played, and with which of the developers' switches.</summary>
    static ClientMatchInfoData DescribeDevice()
    {
        var switches = Debugger.Instance;
        return new()
        {
            main_acc_id = MainPlayer.Instance.AccountID ?? "",
            main_name = MainPlayer.Instance.Name ?? "",
            enable_ai = $"{switches.EnableAI}",
            enable_defenders = $"{DebuggerEx.Instance?.m_bEnableDefenderAction ?? true}",
            enable_timeing = $"{switches.EnableTimming}",
            match_time = $"{switches.MatchTime}",
            enable_score = $"{switches.EnableScore}",
            def_home_score = $"{switches.HomeScore}",
            def_away_score = $"{switches.AwayScore}",
            enable_shoot_rate = $"{switches.EnableShootRate}",
            home_shoot_rate = $"{switches.HomeRate}",
            away_shoot_rate = $"{switches.AwayRate}",
        };
    }

    void OnNewFrame(Core.FrameInfo turn)
    {
        if (Turns.playMode != TurnController.PlayMode.Replay)
            replayData?.replay_data?.frames.Add(Converter.ToOrigin(turn));
    }

    /// <summary>Plays a record from the platform.</summary>
    /// <param name="recordTurns">Has no effect: the turns of a replay are in its record already.</param>
    public void Initialize(MatchDetailData? matchData, List<FrameInfo> frames, bool recordTurns)
    {
        if (IsBusy())
            return;
        replayData = new() { replay_data = new() { match_data = matchData } };
        replayData.replay_data.frames.AddRange(frames);
        Play(replayData);
    }

    /// <summary>Plays the record in memory.</summary>
    public void Replay()
    {
        if (replayData?.replay_data?.match_data != null && !IsBusy())
            Play(replayData);
    }

    /// <summary>Ends the running replay and starts it again.</summary>
    public void PlayAgain()
    {
        Client.OnRestComplete = Replay;
        Client.Reset();
    }

    /// <summary>Jumps to another place in the record. To go back, the replay starts again and fast-forwards.</summary>
    /// <param name="part">Of the whole record, from 0 to 1.</param>
    public void JumpTo(float part)
    {
        var queue = Turns.turnManager!;
        var start = (int)(part * queue.curServerTurnID);
        if (start < queue.curExecTurnID)
        {
            var (speed, view) = (Turns.replaySpeed, Client.mCurMatchView!);
            PlayAgain();
            Turns.replaySpeed = speed;
            Client.mCurMatchView?.FollowAs(view);
            start = Math.Max(Turns.replayStart, start);
        }
        Turns.replayStart = start;
    }

    /// <summary>Asked before anything changes: a match that is under way keeps its turns, its mode and its record.</summary>
    static bool IsBusy()
    {
        if (Client.mCurMatch != null)
            Log.Warning("Match haven't been created, or running.");
        return Client.mCurMatch != null;
    }

    /// <summary>All turns are queued at once. The match begins by itself when its loading screen is done.</summary>
    void Play(ClientMatchReplayData record)
    {
        try
        {
            var (data, frames) = Check(record);
            var turns = frames.ConvertAll(Converter.ToCore);

            // A player who watched or refereed the match is now an ordinary viewer.
            (data.watch_id, data.view_flag) = ("", 0);
            Turns.playMode = TurnController.PlayMode.Replay;
            Client.CreateNewMatch(data, null);
            match = Client.mCurMatch!;
            // Of the accounts, those that nobody has taken are null.
            if (Array.Find([record.match_info?.main_acc_id, MainPlayer.Instance.AccountID], id => id != null && match.accIDList.Contains(id)) is { } follows)
                Client.mCurMatchView!.watchingAccountID = follows;
            InputReader.Instance.enabled = false;
            VirtualGameServer.Instance?.Stop();
            Turns.turnManager!.NewTurn(turns);
            // Skips the rules. They stood until the player had read them, which may have taken minutes.
            Turns.replayStart = turns.FindIndex(turn => turn.inputs.Exists(input => MatchUtils.ConvertInput(input).cmd == Command.EndShowRule)) + 1;
        }
        catch (Exception error)
        {
            Turns.Reset();
            Refuse(error, Client.mCurMatch is { } begun ? _ => MatchMsgCenter.BackToHallByMatch(begun) : null);
        }
    }

    static (MatchDetailData Data, List<FrameInfo> Frames) Check(ClientMatchReplayData record)
    {
        if (record.replay_data is not { match_data: { update_interval: > 0 } data, frames: [_, ..] frames })
            throw new InvalidDataException("It lacks its match data, the length of a turn, or its turns.");
        for (var i = 0; i < frames.Count; i++)
            if (frames[i].frame_num != i + 1)
                throw new InvalidDataException($"Turn {frames[i].frame_num} stands where turn {i + 1} belongs.");
        return (data, frames);
    }

    static void Refuse(Exception error, Action<SceneObject>? onOK = null)
    {
        Log.Error($"The replay cannot be played. {error}");
        CommonFunction.ShowPopupMsg(CommonFunction.GetConstString("STR_REPLAY_BROKEN"), null, onOK);
    }

    /// <param name="speed">Turns played in the time of one.</param>
    public void PlaySpeedChanged(int speed) => Turns.replaySpeed = speed;

    public void Close()
    {
        replayData?.replay_data?.frames.Clear();
        replayData = null;
        match = null;
        Log.Info("MatchReplay,Close:");
    }
}
