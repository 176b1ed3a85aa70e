using static Courtlark.Client.Records;

namespace Courtlark.Client;

/// <summary>The signed-in account: red dots, popups, titles, the way to a screen, settings, and what else the hall shows beside the records.</summary>
public sealed partial class MainPlayer
{
    static readonly RedHotPos[] dotsToReport = [.. Enumerable.Range(1, 7).Select(place => (RedHotPos)place), RedHotPos.RHP_ALL];

    public uint _redDotInfo;

    public List<uint> loginPushPopList = [];
    public bool LinkEnable;
    public string? LinkUiName;
    public int LinkTab;
    public int LinkRoleId;
    public int LinkExerciseId;
    public bool LinkExerciseLeft = true;

    public List<StringKeyValueData>? playerSetting; // kept by the server
    public List<KeyValueData> PrivacySettings = []; // of several entries with a key the first one counts
    public uint _customizeRoomTime; // until when the player may set up rooms of his own
    public bool videoLoad;
    public Action? onCheckUpdate;

    public uint RedDotInfo => _redDotInfo;
    public uint CustomizeRoomTime { get => _customizeRoomTime; set => _customizeRoomTime = value; }
    public uint TitleId => Convert.ToUInt32(LuaScriptMgr.Instance?.CallRequired("TitleInfoCtrl.GetCurTitleId")?.FirstOrDefault() ?? 0);

    public bool GetRedDot(uint bits) => (RedDotInfo & bits) != 0;
    public void AddRedDot(uint bits) => _redDotInfo |= bits;

    /// <summary>Also tells the server, a message for each of the first seven places and for the one that stands for all.</summary>
    public void DisRedDot(uint bits)
    {
        if (!GetRedDot(bits))
            return;
        foreach (var place in dotsToReport)
            if ((bits & 1u << (int)place - 1) != 0)
                GameSystem.Instance.mNetworkManager?.m_platConn?.SendPack(0, new RedHotDisappear { pos = place }, MsgID.RedHotDisappearID);
        _redDotInfo &= ~bits;
    }

    public static LuaTable GenerateTitleInfo(List<TitleInfo> titles) =>
        RecordsBy(titles, title => title.title_id, title => new { title.title_id, title.outdue_time });

    void TakeHall(PlayerInfo info, ExtraInfo extra, ExtraSimpleInfo simple, ExtraComplexInfo complex)
    {
        _redDotInfo = info.red_hot;
        Log.Info($"小红点信息：{RedDotInfo}");
        playerSetting = extra.client_settings;
        PrivacySettings.AddRange(complex.privacy_settings);
        CustomizeRoomTime = simple.customize_room_etime;
    }
}
