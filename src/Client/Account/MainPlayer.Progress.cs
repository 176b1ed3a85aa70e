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
    public LuaTable? _trialStoreTable;
    public List<uint>? returnSectionList; // score-award flags of the returning-player tasks
    public LuaTable? _battlePassTable; // battle-pass state
    public uint _championPointCoin; // battle-pass points
    public uint _championScore; // battle-pass score
    public LuaTable? _minmunDrawInfo; // minimum-draw state
    public LuaTable? _roleOperation; // role operation progress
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

    public LuaTable? TrialStoreTable { get => _trialStoreTable; set => _trialStoreTable = value; }
    public LuaTable? BattlePassTable { get => _battlePassTable; set => _battlePassTable = value; }
    public uint ChampionPointCoin { get => _championPointCoin; set => Set(ref _championPointCoin, value, DataType.BATTLE_PASS_POINT); }
    public uint ChampionScore { get => _championScore; set => Set(ref _championScore, value, DataType.BATTLE_PASS_SCORE); }
    public LuaTable? MinmunDrawInfo { get => _minmunDrawInfo; set => _minmunDrawInfo = value; }
    public LuaTable? RoleOperation { get => _roleOperation; set => _roleOperation = value; }
    public List<uint>? ReturnSectionList { get => returnSectionList; set => returnSectionList = value; }
}
