/*
 * Keeps the player's own voice state and a table of the team's states that the platform server
 * sends. A changed switch, a completed join and a completed leave each send the whole own state
 * through SyncCloudVoiceState, and OnSyncCloudVoiceState refills the table and informs the
 * listener. JoinRoom only logs, so the room fields change when the completion methods are called.
 */
namespace Courtlark.Client;

/// <summary>Brivo, the team's voice chat: who is in the room, who speaks and who listens. No voice service is connected, so nobody joins a room.</summary>
public static class BrivoVoiceManager
{
    /// <summary>Values of <see cref="CloudVoiceState.joinRoom"/>.</summary>
    const int NEVER = -1, LEFT = 0, JOINED = 1;

    /// <summary>A room to join after the present one.</summary>
    static string cachedRoomId = "";

    /// <summary>-1 outside a room.</summary>
    static int voiceMemberID = -1;
    /// <summary>
    /// Moves between JOINED and LEFT after the first join and does not return to NEVER.
    /// </summary>
    static int joinRoom = NEVER;
    static Dictionary<string, CloudVoiceState>? cloudVoiceStates;

    /// <summary>Called when somebody starts or stops speaking, or is muted or unmuted.</summary>
    public static Action? OnSyncCloudVoiceStateData;

    public static bool isJoinedVoice { get; set; }

    /// <summary>One for all reports.</summary>
    public static SyncCloudVoiceStateReq SyncReq
    {
        // The same object is returned each time, with the account read anew, so a caller must not
        // keep it as a snapshot.
        get
        {
            field ??= new() { state = new() { memberID = voiceMemberID, joinRoom = NEVER } };
            field.state!.accid = MainPlayer.Instance.AccountID ?? "";
            return field;
        }
    }

    public static IReadOnlyDictionary<string, CloudVoiceState>? CloudVoiceStates => cloudVoiceStates;

    public static bool MicEnable { get; set => Switch(ref field, value); }
    /// <summary>
    /// The initial true goes straight to the backing field, so it sends no report.
    /// </summary>
    public static bool SpeakerEnable { get; set => Switch(ref field, value); } = true;

    static void Switch(ref bool isOn, bool value)
    {
        if (isOn == value)
            return;
        // Must be stored before the report, which reads the switches back through their
        // properties.
        isOn = value;
        SyncCloudVoiceState();
    }

    public static void SyncCloudVoiceState()
    {
        // Without a link the clearing of the table below is skipped as well.
        if (GameSystem.Instance.mNetworkManager?.m_platConn is not { } link)
            return;
        var state = SyncReq.state!;
        (state.joinRoom, state.memberID) = (joinRoom, voiceMemberID);
        (state.mic, state.speaker) = (MicEnable ? 1u : 0, SpeakerEnable ? 1u : 0);
        link.SendPack(0, SyncReq, MsgID.SyncCloudVoiceStateReqID);
        // Once the room is left, the team's states no longer apply. A microphone switch in that
        // condition also comes through here and calls the listener.
        if (joinRoom != LEFT)
            return;
        cloudVoiceStates = null;
        OnSyncCloudVoiceStateData?.Invoke();
    }

    /// <summary>
    /// Gives null for an empty account, for an unknown one and while there is no table.
    /// </summary>
    public static CloudVoiceState? GetCloudVoiceStateByAccid(string? accid) =>
        string.IsNullOrEmpty(accid) ? null : cloudVoiceStates?.GetValueOrDefault(accid);

    /// <summary>
    /// Scripts get an empty table instead of nil when no states are held.
    /// </summary>
    public static LuaTable GetCloudVoiceStates() => LuaTool.toLuaToTable(cloudVoiceStates ?? []);

    /// <summary>One room for each team, but one for all in a room of friends.</summary>
    public static string GetVoiceRoomId(string baseRoomId, bool isHome, int ltype, int mType) =>
        (ltype, mType) == ((int)LeagueType.LT_ROOM, (int)MatchType.MT_NORMAL) ? baseRoomId : baseRoomId + (isHome ? "Home" : "Away");

    public static void Init(string openId, bool enableLog) => Log.Info($"连接语音Init:{openId}");

    public static int JoinRoom(string roomName, int timeout)
    {
        Log.Info($"尝试连接语音,voidID:{roomName}");
        return 0;
    }

    public static int JoinRoom(List<string> accounts, int timeout)
    {
        Log.Info($"尝试连接语音,userAccoutIds:{string.Join(',', accounts)}");
        return 0;
    }

    public static int QuitRoom()
    {
        if (isJoinedVoice)
            Log.Info("尝试退出语音");
        isJoinedVoice = false;
        // The same -1 comes back whether or not a room was joined.
        return -1;
    }

    public static void JoinRoomByCachedName(string roomId)
    {
        // Stays stored until a join completes or a leave completes; the latter tries this room
        // again.
        cachedRoomId = roomId;
        JoinRoom(roomId, 0);
    }

    /// <summary>A voice service calls this, and the next.</summary>
    public static void OnJoinRoomComplete(int memberID)
    {
        Log.Info("连接语音房间成功！");
        isJoinedVoice = true;
        cachedRoomId = "";
        voiceMemberID = memberID;
        joinRoom = JOINED;
        SyncCloudVoiceState();
    }

    public static void OnQuitRoomComplete(int memberID)
    {
        Log.Info("退出语音房间成功！");
        joinRoom = LEFT;
        // Goes out before the member id is reset, so the server learns which member left. With
        // joinRoom at LEFT, it also drops the table.
        SyncCloudVoiceState();
        voiceMemberID = -1;
        isJoinedVoice = false;
        // For example, "B" cached while in room "A" is tried here. Clearing it afterwards limits
        // one leave to one attempt.
        if (cachedRoomId.Length > 0)
            JoinRoom(cachedRoomId, 0);
        cachedRoomId = "";
    }

    public static void OnSyncCloudVoiceState(Pack pack)
    {
        if (pack.Deserialize<SyncCloudVoiceStateRes>() is not { } told)
            return;
        cloudVoiceStates ??= [];
        // Each message replaces the whole table, so accounts missing from it disappear, and the
        // last entry wins for a repeated account. The dictionary is reused, so a held
        // CloudVoiceStates reference changes too.
        cloudVoiceStates.Clear();
        foreach (var state in told.state)
            cloudVoiceStates[state.accid] = state;
        OnSyncCloudVoiceStateData?.Invoke();
    }
}
