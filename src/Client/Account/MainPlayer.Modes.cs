namespace Courtlark.Client;

public sealed partial class MainPlayer
{
    public List<OperatingActivityInfo> activeList = []; // operating activities
    public List<FineOperatingActivityData> fineActiveList = []; // fine operating activities
    public List<RechargeRetGoods> rechargeList = []; // recharge rebate goods
    public Dictionary<uint, Chapter> ChapterList = []; // career chapters by chapter id
    public DateTime HpRestoreTime;
    public uint HpBuyTimes; // stamina purchases today
    public uint GoldBuyTimes; // gold purchases today
    public TaskInfo? taskInfo;
    public SignInfo? signInfo; // daily sign-in
    public SignInfo? rechargeSignInfo;
    public bool signFlag = true;
    public QualifyingStatsInfo? qualifyingStatsInfo; // own ranked statistics record
    public Dictionary<uint, bool> PractiseInfo = []; // practice id to finished
    public Dictionary<uint, bool> PractiseFirstInfo = []; // practice id to completed for the first time
    public Dictionary<uint, bool> PractrisePveInfo = []; // practice-versus-computer id to won
    public Dictionary<uint, uint> playerLevelAwardInfo = []; // level-award state by key
    public uint MoonHp; // noon stamina gift state
    public uint EvenHp; // evening stamina gift state
    public uint ThirdHp; // third stamina gift state
    public LotteryInfo? LotteryInfo;
    public QualifyingInfo? QualifyingInfo; // qualifying mode
    public uint assist_first_win_times;
    public uint first_win_time; // time of the day's first win
    public BullFight? BullFight; // one-on-one challenge mode
    public string phone_num = ""; // bound phone number
    public uint bind_phone_awards_flag; // phone-binding award flag
    public bool isShowPhoneBindTip; // show the phone-binding tip (set by the intake when the award flag is 0)
    public List<uint> newSkinBallIds = []; // ball skins not yet seen
    public BirthdayActivityInfo? BirthdayInfo; // birthday activity
    public readonly TBindableProperty<LuckyCatActivityInfo> m_LuckyCatInfos = new(); // lucky-cat activity state
    public readonly TBindableProperty<LuckyCatConfig> m_LuckyCatConfig = new(); // lucky-cat configuration
    public readonly TBindableProperty<StoreInfo> m_StreetShopInfo = new();
    public readonly TBindableProperty<List<MaterialObjectGoodsInfo>> m_OrderInfo = new(); // physical-goods orders
    public readonly TBindableProperty<OutletsStoreLimit> m_StreetShopLimit = new();
    public readonly TBindableProperty<AddressInfo> m_AddressInfo = new(); // delivery address
    public readonly TBindableProperty<uint> m_TopCoin = new(); // top-event medal count
    public List<StringKeyValueData>? playerSetting; // client settings stored on the server
    public uint seaon_awards_flag; // season award flags
    public ShootInfo? ShootInfo; // shooting mode
    public QualifyingNewerInfo? QualifyingNewerInfo; // ranked (newer qualifying) season record
    public Action<uint, uint>? OnQualifyNewerScoreChanged; // raised before the ranked score after a match changes
    public uint QualifyingNewerScore; // ranked score
    public uint QualifyingNewerTime; // ranked time stamp
    public uint QualifyingNewerPreScore; // ranked score before the last match
    public uint QualifyingNewerScreamScore; // ranked bonus (scream) score
    public uint QualifyingNewerPreScreamScore; // bonus score before the last match
    public uint isPreRMT; // star flag of the ranked record
    public ScreamScoreInfo? QualifyingNewerScreamInfo; // bonus score details of the last match
    public QualifyingNewerSeasonStatsInfo? NewSeasonStatsInfo; // last season's statistics
    public bool QualifyingNewerBegin = true; // ranked season start pending
    public uint QualifyingScreamScore;
    public List<FightRole> SquadInfo = []; // fighting squad
    public List<EquipInfo> EquipInfo = []; // equipment slots per position
    public RaceInfo? RaceInfo; // player-versus-player race record
    public uint active_open_level; // account level at the last intake
    public uint CurScore; // current regular points
    public uint LastScore; // last regular points
    public uint WinningStreak; // regular winning streak
    public uint QualifyingRanking;
    public Dictionary<uint, bool> GuideInfo = []; // tutorial module id to completed
    public int proficiency; // proficiency chosen in the first tutorial

    public TBindableProperty<LuckyCatActivityInfo> LuckyCatInfos => m_LuckyCatInfos;
    public TBindableProperty<LuckyCatConfig> LuckyCatCfg => m_LuckyCatConfig;
    public TBindableProperty<StoreInfo> StreetShopInfo => m_StreetShopInfo;
    public TBindableProperty<List<MaterialObjectGoodsInfo>> OrderInfo => m_OrderInfo;
    public TBindableProperty<OutletsStoreLimit> StreetShopLimit => m_StreetShopLimit;
    public TBindableProperty<AddressInfo> AddressInfo => m_AddressInfo;
    public TBindableProperty<uint> TopCoin => m_TopCoin;
}
