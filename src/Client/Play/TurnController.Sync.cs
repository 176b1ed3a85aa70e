using System.IO.Compression;
using vesk.proto.msg.core.conv;

namespace Courtlark.Client;

/// <summary>Plays the turns that have arrived. This part compares the clients' digests, and uploads a trace when they differ.</summary>
public sealed partial class TurnController
{
    const int KEPT_STATES = 500;

    /// <summary>Traces in the folder: of the last matches whose copies disagreed.</summary>
    const int KEPT_TRACES = 10;

    readonly Queue<CheckFrame> checkData = [];
    readonly Crc16 crc16 = new();

    /// <summary>By turn: what each account's device has reported, 0 as long as it hasn't.</summary>
    readonly Dictionary<uint, uint[]> checksumMap = [];
    bool outsync;
    uint outsyncFrame;

    void ClearChecks()
    {
        checkData.Clear();
        checksumMap.Clear();
        outsync = false;
    }

    void ReportState(GameMatch match)
    {
        GameMsgSender.SendTurnCheckSum((uint)match.curTurnID, GenerateCheckSum(GenerateCheckData()));
        match.tracer.FinishEntryList(match.curTurnID);
    }

    CheckFrame GenerateCheckData()
    {
        var match = GameSystem.Instance.mClient!.mCurMatch!;
        var state = new CheckFrame
        {
            frameNum = (uint)turnManager!.curExecTurnID,
            matchState = (int)(match.m_stateMachine.m_curState?.m_eState ?? 0),
            randomState = match.m_random._curState,
        };
        foreach (var player in match.playerMgr)
            state.roleDatas.Add(new()
            {
                index = player.m_roleInfo.index,
                position = Raw(player.position),
                hori_angle = player.rotation.eulerAngles.y.raw,
                state = (int)(player.m_StateMachine.m_curState?.m_eState ?? 0),
            });
        foreach (var ball in match.mCurScene.balls)
            state.ballDatas.Add(new() { index = (uint)ball.m_id, position = Raw(ball.position), state = (int)ball.m_ballState });
        checkData.Enqueue(state);
        while (checkData.Count > KEPT_STATES)
            checkData.Dequeue();
        return state;
    }

    static SVector3 Raw(IM.Vector3 at) => new() { x = at.x.raw, y = at.y.raw, z = at.z.raw };

    uint GenerateCheckSum(CheckFrame state)
    {
        crc16.Reset();
        crc16.ProcessBytes(Codec.Encode(state));
        return crc16.Checksum;
    }

    public void HandleFrameSync(BroadcastFrameSync message)
    {
        if (outsync)
            return;
        var turn = message.frame_no;
        if (!checksumMap.TryGetValue(turn, out var digests))
            checksumMap.Add(turn, digests = new uint[GameMatch.MAX_ACCOUNTS]);
        if (message.index >= digests.Length)
        {
            Log.Error($"HandleFrameSync, Error index: {message.index}");
            return;
        }
        digests[message.index] = message.frame_digest;
        switch (CheckSync(digests))
        {
            case true:
                checksumMap.Remove(turn);
                _match?.tracer.DiscardEntryList((int)turn);
                break;
            case false:
                outsync = true;
                outsyncFrame = turn;
                _match?.tracer.Log(TraceType.OutSync, (int)turn);
                SaveTraceData();
                Log.Error($"发生不同步。帧: {turn}");
                break;
        }
    }

    /// <summary>Whether all devices agree; unknown while some have not reported and the others do.</summary>
    bool? CheckSync(uint[] digests)
    {
        var complete = true;
        var reference = 0u;
        for (var i = 0; i < digests.Length; i++)
        {
            if (string.IsNullOrEmpty(_match?.accIDList[i]))
                continue;
            if (digests[i] == 0)
                complete = false;
            else if (reference == 0)
                reference = digests[i];
            else if (digests[i] != reference)
                return false;
        }
        return complete ? true : null;
    }

    /// <summary>Saves and uploads the trace, at most once a match.</summary>
    public void SaveTraceData()
    {
        if (_match is not { tracer: { enabled: true } tracer } match)
            return;
        tracer.SetVersion(GlobalConst.GetVersionStr());
        tracer.Assemble();
        tracer.AddConfigMD5(ConfigManager.Instance.GetMD5Map());
        var trace = new MatchTraceDataEx { data = Converter.ToOrigin(tracer.traceData), frames = new() };
        // The server has the turns of a match between people.
        if (!match.m_config.isPVP)
            trace.frames.frames.AddRange(turns);
        trace.check_frames.AddRange(checkData);
        var file = SaveTraceDataToFile(trace, match.m_config.room_id);
        UploadTrace(file);
        tracer.enabled = false;
    }

    /// <summary>On a worker: a transfer may block for 45 seconds in each of its phases.</summary>
    static void UploadTrace(string file)
    {
        var storage = NewKelpNativeApiManager.Instance;
        var remotePath = FormattableString.Invariant($"MatchTrace/{DateTime.Now:yyyy_MM_dd}/{Path.GetFileName(file)}");
        Task.Run(() => storage.UploadFile(file, remotePath))
            .ContinueWith(upload => Log.Error($"上传跟踪数据文件:Exception:{upload.Exception!.InnerException}"), TaskContinuationOptions.OnlyOnFaulted);
    }

    static string SaveTraceDataToFile(MatchTraceDataEx trace, string? room)
    {
        var account = AsFileName(MainPlayer.Instance.AccountID);
        var time = $"{DateTime.Now:yyyy_MM_dd_hh_mm_ss}";
        var folder = Path.Combine(App.DataFolder, "MatchTrace");
        Directory.CreateDirectory(folder);
        MakeRoomForTrace(folder);
        var file = $"{folder}/{account}_{time}.zip";
        using var content = new MemoryStream();
        try
        {
            using var archive = new ZipArchive(content, ZipArchiveMode.Create, leaveOpen: true);
            using var entry = archive.CreateEntry($"{AsFileName(room)}_{account}_{time}.bytes").Open();
            entry.Write(Codec.Encode(trace));
        }
        catch (Exception error)
        {
            Log.Error($"Exception on add zip file.\n{error}");
        }
        try
        {
            File.WriteAllBytes(file, content.ToArray());
        }
        catch (Exception error)
        {
            Log.Error($"Exception on commit zip file.\n{error}");
        }
        return file;
    }

    static void MakeRoomForTrace(string folder)
    {
        try
        {
            // Their names don't tell morning from afternoon.
            var traces = new DirectoryInfo(folder).GetFiles("*_????_??_??_??_??_??.zip").OrderByDescending(trace => trace.LastWriteTimeUtc);
            foreach (var old in traces.Skip(KEPT_TRACES - 1))
                old.Delete();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"Older traces cannot be deleted: {error.Message}");
        }
    }

    /// <summary>The text comes from the server and must not hold path separators.</summary>
    static string AsFileName(string? text) => (text ?? "").Replace('/', '_').Replace('\\', '_');
}
