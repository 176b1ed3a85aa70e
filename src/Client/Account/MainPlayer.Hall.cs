namespace Courtlark.Client;

public sealed partial class MainPlayer
{
    public List<uint> VipGifts = []; // levels of the VIP gifts in the VIP record
    public uint CreateStep; // account creation step
    public uint CreateTime; // account creation time
    public NewComerInfo? NewComerSign;
    public PvpPlusInfo? PvpPlusInfo; // player-versus-player plus record
    public List<MailInfo>? MailList;
    public List<Role> RoleList = []; // owned roles
    public List<uint> StoreRefreshTimes = []; // refresh request count of each store, indexed by store type - 1
    public uint practice_cd; // practice cool-down
    public uint trialFlag; // newcomer trial award flags
    public uint trialTotalScore; // newcomer trial total score
    public PvpLadderInfo? pvpLadderInfo;
    public uint pvpLadderScore;
    internal readonly Queue<RoomActionResp> invitations = []; // into rooms, oldest first
    public bool inPvpJoining; // a player-versus-player match is being joined
    public bool IsLastShootGame;
    public List<uint> BullFightNpc = [];
    public PvpRegularInfo? pvp_regular; // regular player-versus-player record
    public QualifyingNewInfo? qualifying_new;
    public int LinkRoleId; // screen link, role
    public int LinkExerciseId; // screen link, exercise
    public bool LinkExerciseLeft = true; // screen link, side
    public int LinkTab; // screen link, tab
    public string? LinkUiName; // screen link, screen name
    public bool LinkEnable; // screen link enabled
    public Action? onMidNightCome; // raised at midnight
    public Action? onAnnounce;
    public Action? onNewChatMessage; // raised on a new world chat message
    public List<int> ChatWordsNum = []; // chat counters, emptied at logout
    public List<ChatBroadcast> WorldChatList = []; // world chat buffer
    public Action? onFriendChatMessage; // raised on a friend chat message
    public int FriendChatMsgNum; // unread friend chat messages
    public Action<int>? OnFriendChatMsgNumChange; // raised when that count changes

    // The last message of each channel, and who hears of it.
    public ChatBroadcast? FriendChatMessage, TeamChatMessage, LeagueChatMessage, RoomChatMessage, CorpsChatMessage, CallPlayerChatMessage;
    public Action? OnTeamChatMessage, OnLeagueChatMessage, OnRoomChatMessage, OnCorpsChatMessage, OnCallPlayerMessage;

    public List<uint> MapIDInfo = []; // map ids of the role map
    public List<uint> NewMapIDList = [];
    public List<RoleHall>? roleHall;
    public uint talkMatch; // audio frame in use
    public List<uint>? NewComerTrial_score_awards_flags;
    public uint ball = 1; // basketball in use
    public uint buy_goods_id; // goods id of a payment in progress
    public int rh_left_times; // role hall: tries left
    public int rh_left_value; // role hall: value left
    public int rh_swtich; // role hall switch
    public uint _shareActivityID;
    public uint _shareActivityStatus;
    public List<uint> loginPushPopList = []; // login popups to push
    public bool InitMap = true; // role map has not been initialised
    public Action? onCheckUpdate; // raised by the game manager's update-check event

    public uint ShareActivityID { get => _shareActivityID; set => Set(ref _shareActivityID, value, DataType.SHARE_ACTIVITY_ID); }
    public uint ShareActivityStatus { get => _shareActivityStatus; set => Set(ref _shareActivityStatus, value, DataType.SHARE_ACTIVITY_STATUS); }
}
