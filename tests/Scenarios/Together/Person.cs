using System.Collections.Concurrent;
using Courtlark.Game;
using Courtlark.Play;
using Courtlark.Services;

namespace Courtlark.Client.Tests;

/// <summary>Runs inside the load context of its client; a test reaches it through <see cref="SeparateClient"/>.</summary>
sealed class Person : IPerson
{
    /// <summary>Seconds of a frame, and of one in which the client waits for an answer: its time-outs must not outrun the threads that bring it.</summary>
    const float FRAME = 0.05f, WAITING_FRAME = 0.0005f;

    readonly ConcurrentQueue<(LogKind Kind, string Text)> lines = [];
    readonly KeyPlayer keys = new();
    GameMsgHandler? heard;

    static GameMatch? Match => GameSystem.Instance.mClient?.mCurMatch;
    static bool IsWaiting => UIManager.Instance is { IsReconnecting: true };

    public string[] Errors => [.. lines.Where(line => line.Kind is LogKind.Error or LogKind.Exception).Select(line => line.Text).Distinct()];
    public string[] LastLines => [.. lines.TakeLast(12).Select(line => $"{line.Kind}: {line.Text}")];
    public bool IsInRoom => LuaScriptMgr.Instance!.GetLuaTable("RoomByTypeCtrl")!["room"] != null;
    public int Turn => TurnController.Instance.turnManager?.curExecTurnID ?? 0;
    public (int Home, int Away) Score => (Match!.m_homeScore, Match.m_awayScore);
    public Dictionary<(uint Turn, uint Slot), uint> Digests { get; } = [];
    public (int Home, int Away)? Result => MatchMsgCenter.exitGameResp is { } answer ? ((int)answer.home_score, (int)answer.away_score) : null;
    public bool IsMatchOver => Match?.IsInState(MatchState.State.eOver) == true;
    public int Absentees => Match!.accIDList.Count(id => !string.IsNullOrEmpty(id) && Match.GetAccount(id) is { isOffline: true });

    public bool IsOnCourt => Turn > 0 && TurnController.Instance.playMode == TurnController.PlayMode.Normal
        && Scenes.First<UIMatchLoading>() == null && GameSystem.Instance.mNetworkManager!.m_gameConn is { m_isUDP: true };

    public void Launch(string servicesUrl, string dataFolder)
    {
        App.Start(new(Window: false, Data: dataFolder));
        Log.Shown = LogKind.Error;
        Log.Written += (text, stack, kind) => lines.Enqueue((kind, kind == LogKind.Exception ? $"{text}\n{stack}" : text));
        GameSession.Configure(ClientSettings.Fetch(servicesUrl));
        EngineFramework.Launch();
        AutoSignIn.Begin();
    }

    public void Step()
    {
        ListenToDigests();
        if (IsOnCourt)
            keys.Press(Match!, FRAME);
        App.Step(IsWaiting ? WAITING_FRAME : FRAME);
    }

    void ListenToDigests()
    {
        if (GameSystem.Instance.mNetworkManager?.m_gameMsgHandler is not { } handler || handler == heard)
            return;
        heard = handler;
        handler.RegisterHandler<BroadcastFrameSync>(MsgID.BroadcastFrameSyncID, message => Digests[(message.frame_no, message.index)] = message.frame_digest);
    }

    public bool Sees(string path) => Scenes.Find(path) != null && !IsWaiting;

    public string TeamName => ((UIMatch)GameSystem.Instance.mClient!.mCurMatchView!.m_uiMatch!).Object.Need<Label>("Top/LeftName").Text;

    public bool Reads(string key) =>
        UIManager.Instance!.m_uiRootBasePanel!.AllBelow<Label>().Exists(label => label.Text.Contains(CommonFunction.GetConstString(key)));

    public bool TryPress(string path)
    {
        if (!Sees(path))
            return false;
        // When a screen starts, it binds its buttons and may ask the server for what it shows.
        Step();
        Step();
        if (!Sees(path) || Scenes.Find(path)!.Get<Button>() is { Enabled: false })
            return false;
        AutoSignIn.Press(Scenes.Find(path)!);
        return true;
    }

    public void DrawOnceMore() => Match!.m_random.RandomInt();

    public void Kill()
    {
        GameSystem.Instance.mNetworkManager?.Exit();
        EngineFramework.Shutdown();
    }
}
