namespace Courtlark.Client;

/// <summary>The voice chat's switches, for scripts. They cannot join or leave its rooms: those calls fail or do nothing.</summary>
public static partial class LuaHelper
{
    const int VOICE_CALL_FAILED = -1;

    public static bool isJoinedVoice => BrivoVoiceManager.isJoinedVoice;

    public static void SetMicEnable(bool enable) => BrivoVoiceManager.MicEnable = enable;

    public static void SetSpeakerEnable(bool enable) => BrivoVoiceManager.SpeakerEnable = enable;

    public static LuaTable GetCloudVoiceStates() => BrivoVoiceManager.GetCloudVoiceStates();

    public static void RegistOnSyncCloudVoiceStateData(LuaFunction? func)
    {
        if (func != null)
            s_brivo_proxy.Register(func);
    }

    public static int JoinVoiceRoom(string roomId) => VOICE_CALL_FAILED;

    public static int JoinVoiceRoom(LuaTable accounts) => VOICE_CALL_FAILED;

    public static int QuitVoiceRoom() => VOICE_CALL_FAILED;

    public static void Init(string openId, bool enableLog) { }

    public static void JoinRoomByCachedName(string roomId) { }

    public static string GetVoiceRoomId(string baseRoomId, bool isHome, int leagueType, int matchType) => "";
}
