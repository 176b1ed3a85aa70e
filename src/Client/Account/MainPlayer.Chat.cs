namespace Courtlark.Client;

/// <summary>The signed-in account: what players write to each other.</summary>
public sealed partial class MainPlayer
{
    public List<ChatBroadcast> WorldChatList = [];
    public List<int> ChatWordsNum = [];
    public int FriendChatMsgNum; // unread
    public uint _silentTime; // the player may not write: for how long, and since when
    public uint _silentStart;

    // The last message of each channel, and the listeners for it.
    public ChatBroadcast? FriendChatMessage, TeamChatMessage, LeagueChatMessage, RoomChatMessage, CorpsChatMessage, CallPlayerChatMessage;
    public Action? OnTeamChatMessage, OnLeagueChatMessage, OnRoomChatMessage, OnCorpsChatMessage, OnCallPlayerMessage;

    public Action? onNewChatMessage;
    public Action? onFriendChatMessage;
    public Action<int>? OnFriendChatMsgNumChange;
    public Action? onAnnounce;

    public uint SilentTime { get => _silentTime; set => _silentTime = value; }
    public uint SilentStart { get => _silentStart; set => _silentStart = value; }

    /// <summary>What friends write is counted only while a match keeps the player from reading it.</summary>
    public void OnRecieveChatMsg(ChatBroadcast message)
    {
        if (message.type == (uint)ChatChannelType.CCT_PRIVATE)
        {
            FriendChatMsgNum++;
            OnFriendChatMsgNumChange?.Invoke(FriendChatMsgNum);
        }
        if (!GameSystemSateManager.IsInGame)
            FriendChatMsgNum = 0;
    }

    public void OnGameSystemSateChange(GameSystemSateManager.GameSystemSate before, GameSystemSateManager.GameSystemSate now)
    {
        if (!GameSystemSateManager.IsInGame)
            FriendChatMsgNum = 0;
    }

    /// <summary>Does nothing; scripts call it.</summary>
    public void OnSystemStateChange() { }

    public void RemoveWorldMsgList(string account) => WorldChatList.RemoveAll(message => message.info?.acc_id == account);

    /// <summary>Speaking to everybody costs a horn.</summary>
    public bool isCanWorldChat()
    {
        var horn = GameSystem.Instance.CommonConfig.GetUInt("gTrumpetGoodsID");
        if (horn != 0 && GetGoodsCount(horn) != 0)
            return true;
        Log.Error(horn == 0 ? "没有找到Common表对应的配置：gTrumpetGoodsID"
            : "gTrumpetGoodsID 对应的道具出现了内部错误，服务器扣除道具失败！（玩家背包没有找到该道具）");
        return false;
    }
}
