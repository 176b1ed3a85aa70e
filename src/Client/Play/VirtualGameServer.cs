using System.Diagnostics;

namespace Courtlark.Client;

/// <summary>
/// Stands in for the game server in matches against the computer: on its own thread it makes a turn of the player's latest input,
/// again and again.
/// </summary>
public sealed class VirtualGameServer
{
    const int LOOP_MILLISECONDS = 10;

    /// <summary>The one that the client plays on, if any.</summary>
    public static VirtualGameServer? Instance;

    /// <summary>Seconds.</summary>
    public static float TURN_LENGTH = 0.05f;

    /// <summary>No turns are made, but requests are answered.</summary>
    public static volatile bool paused;

    /// <summary>The code that sets this calls <see cref="Step"/> itself, instead of a thread: the same inputs then give the same match on any machine.</summary>
    public static bool isSteppedByHand;

    static VirtualGameServer? serving;

    readonly VirtualNetworkConnSimple conn;
    Thread? thread;

    /// <summary>Tutorials slow the server down; at 0 it makes only turns that are forced.</summary>
    public volatile float timeScale = 1;
    volatile bool ready;
    volatile bool running;
    long beginTicks;
    readonly int playerNum = 1;
    int readyPlayerNum;

    /// <summary>Guards all below: a forced turn comes from the main thread.</summary>
    readonly Lock inputsLockObj = new();
    float acumulativeTime;
    uint curTurnID = 1;
    readonly InputLatch inputs = new();

    public VirtualGameServer(VirtualNetworkConnSimple link)
    {
        conn = link;
        Start();
    }

    void Start()
    {
        // Requests go to the current server: what the last one still handled would begin this game before its time.
        serving?.StopAndWait();
        serving = this;
        running = true;
        paused = GameSystem.Instance.appPaused;
        if (isSteppedByHand)
            return;
        thread = new(Run) { Name = "virtualGameServer", IsBackground = true };
        thread.Start();
    }

    public void Stop() => running = false;

    /// <summary>After this nothing comes from its thread any more.</summary>
    public void StopAndWait()
    {
        Stop();
        thread?.Join();
    }

    public void Pause()
    {
        if (paused)
            return;
        paused = true;
        Log.Info("VirtualGameServer.Pause");
    }

    /// <summary>The next turn comes at once.</summary>
    public void Resume()
    {
        if (!paused)
            return;
        lock (inputsLockObj)
            acumulativeTime = TURN_LENGTH;
        paused = false;
        timeScale = 1;
        Log.Info("VirtualGameServer.Resume");
    }

    void Run()
    {
        Log.Info($"VirtualGameServer.Run Start, running:{running}");
        var prevTicks = Stopwatch.GetTimestamp();
        while (running)
        {
            Thread.Sleep(LOOP_MILLISECONDS);
            if (!running)
                break;
            try
            {
                var now = Stopwatch.GetTimestamp();
                var elapsed = (float)Stopwatch.GetElapsedTime(prevTicks, now).TotalSeconds;
                prevTicks = now;
                Step(elapsed);
            }
            catch (Exception error)
            {
                Log.Exception(error);
            }
        }
        var total = Stopwatch.GetElapsedTime(beginTicks).TotalSeconds;
        Log.Info($"VirtualGameServer.Run End, running:{running}\nTotalTime:{total} Turns:{curTurnID} SecondsPerTurn:{total / curTurnID}");
    }

    /// <summary>Takes what has come from the client, and makes a turn when one is due.</summary>
    public void Step(float elapsed)
    {
        conn.ServerUpdate();
        if (!paused)
            Update(elapsed);
    }

    void Update(float elapsed)
    {
        if (!ready)
            return;
        lock (inputsLockObj)
        {
            acumulativeTime += timeScale * elapsed;
            if (acumulativeTime < TURN_LENGTH)
                return;
            acumulativeTime %= TURN_LENGTH;
            NewTurn();
        }
    }

    /// <summary>Turns leave in the order of their numbers, whichever thread makes them, because this runs under the lock.</summary>
    void NewTurn()
    {
        var frame = new FrameInfo { frame_num = curTurnID++ };
        frame.inputs.Add(MatchUtils.ConvertInput(inputs.Take()));
        conn.ServerSendPack(0, new PlayFrame { frames = { frame } }, MsgID.PlayFrameID);
    }

    public void AddInput(ClientInput input) => AddInput(MatchUtils.ConvertInput(input.input));

    void AddInput(TurnInput input)
    {
        if (!ready)
            return;
        lock (inputsLockObj)
            inputs.Add(input);
    }

    /// <summary>Takes effect in a turn made at once, also while the server stands still. The regular turn after it comes later instead.</summary>
    public void ForceExecCmd(Command command)
    {
        TurnController.Instance.urgentCommand = command;
        lock (inputsLockObj)
        {
            AddInput(new TurnInput { dir = InputDirection.Null, cmd = command });
            NewTurn();
            acumulativeTime -= TURN_LENGTH;
        }
    }

    /// <summary>For a developer at a breakpoint; nothing in the game calls it.</summary>
    public static void SaveTurns()
    {
        GameCore.CTable.SaveArchiveTxt(ClientGame.CTurnTable.CreateTurnTable("matchTurn.txt", TurnController.Instance.turns));
        Log.Info("--------------------------------save matchTurn end！！");
    }

    public void OnEnterGameSrv() =>
        conn.ServerSendPack(0, new EnterGameSrvResp { acc_id = MainPlayer.Instance.AccountID ?? "", result = 0 }, MsgID.EnterGameSrvRespID);

    public void OnGameBegin(GameBeginReq request)
    {
        if (ready || ++readyPlayerNum != playerNum)
            return;
        beginTicks = Stopwatch.GetTimestamp();
        ready = true;
        GameMsgSender.SendGameBeginResp(new() { enable_sync_check = 1 });
    }

    public void OnInstructionReq(InstructionReq request) =>
        conn.ServerSendPack(0, new InstructionBroadcast { char_id = request.char_id, id = request.id }, MsgID.InstructionBroadcastID);

    public void OnReqMissedFrame(MissFrameReq request) =>
        Log.Error("It's impossible to lose frame when working with virtual game server.");
}
