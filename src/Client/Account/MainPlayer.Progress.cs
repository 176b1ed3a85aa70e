namespace Courtlark.Client;

public sealed partial class MainPlayer
{
    public uint qualifyingGoodNum;
    public uint firstRecharge_startStamp; // start time stamp of the first-recharge offer
    public bool isPopFirstRecharge; // whether the first-recharge popup was shown; the intake resets it
    public LuaTable? MonthCardInfo;
    public LuaTable? RoleRankInfo;
    public uint RebackComerscore; // returning-player task score
    public uint RebackComerAwardFlag; // returning-player award flags
    public int RoleRankScore; // role ranking score after a ranked match
    public uint RoleRankSeasonTimes; // role ranking season count
    public LuaTable? TrialStoreTable { get; set; }
    public List<uint>? returnSectionList; // score-award flags of the returning-player tasks
    public LuaTable? BattlePassTable { get; set; } // battle-pass state
    public uint ChampionPointCoin { get; set => Set(ref field, value, DataType.BATTLE_PASS_POINT); } // battle-pass points
    public uint ChampionScore { get; set => Set(ref field, value, DataType.BATTLE_PASS_SCORE); } // battle-pass score
    public LuaTable? MinmunDrawInfo { get; set; } // minimum-draw state
    public LuaTable? RoleOperation { get; set; } // role operation progress
    public uint RoleReportCount; // count of the match-report record
    public WatchMatchInfo? watchMatchInfo; // spectating state
    public List<BottomBoxInfo>? BottomBoxInfo; // guaranteed-box state
    public PiggyBankActivityInfo? piggyBankActivityInfo;
    public FashionCollectionsAwardsInfo? fashionCollectionsAwardsInfo; // outfit-collection awards
    public List<FashionCollectionInfo> fashionCollectionInfo = []; // outfit collections
    public PartnerInfo? PartnerInfo;
    public CustomActivityInfo? CustomActivityInfo;
    public List<KeyValueData> PrivacySettings = []; // privacy switches: key id to value; readers take the first entry with a key
    public UpdateWalkThroughLikeAwardInfo? walkThroughAwardInfo; // walkthrough-like awards

    public List<uint>? ReturnSectionList { get => returnSectionList; set => returnSectionList = value; }
}
