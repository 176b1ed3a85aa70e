namespace Courtlark.Client.Tests;

/// <summary>The list of what scripts can import.</summary>
public sealed class ScriptImportsTests : ClientTest
{
    // TODO: these classes are not written yet. Take a name out when its class is there.
    const string AWAITED = """
        ActiveConfig ActivityConfig ActivityData ActivityGoldenBoxData ActivityGoldenConfig ActivityGoldenPackData ActivityGoldenRewardData
        AdConfigData AdDataConfig AdSenceBlindBoxData AdSenceRookieData AdsenceConfig AdviceMultiBoxData AnnouncementConfig AnnouncementItem AsyncItem
        AwardPackDataConfig BadgeRecommendBaseConfig BadgeRecommendConfig BadgeSlotBaseConfig BadgeSlotConfig BadgeTuijianConfig BaseDataBuyConfig
        Bezier BezierAnimator BuffOutFightConfig BuyData ChampionshipsMsg ChampionshipsMsgConfig ConditionValidator CorpsActivityInfo CorpsDataConfig
        CorpsIconInfo CorpsIconInfoConfig CorpsRankAwardsInfo CorpsSignInfo CustomActivityConfig CustomActivityData CustomActivityLotteryData
        CustomActivityLotteryRandomData CustomActivityVoteContentData CustomActivityVoteData DaySignData DirectGiftPackgeConfig DirectGiftPackgeInfo
        EnergyChallengeConfig EnergyChallengeData EnergyChallengeRankConfig EnergyChallengeRankData EnergyChallengeRoleConfig
        EnergyChallengeSkillConfig EntertainmentCConfig ExaminationConfig ExaminationData ExaminationRewardata FashionMakerConfig FashionShopConfig
        FashionShopConfigItem FreeLimitTimeConfig FreeLimitTimeData FuncCondition FunctionConditionConfig GameObjectPlaceholder
        GoodsComposeBaseNewConfig GoodsComposeNewConfig HeadIconConfig InvitePlayerData JumpConfig JumpItem LadderConfig LadderLevel LadderReward
        LadderSeason LboxInfo LevelUpData LoginPushPopConfig LoginPushPopData LotteryConfig LuckLotteryData MapConfig MapGroupData MediaPlayer
        MinmunDrawData ModelsShow MonthSignData NewComerSignConfig NewComerSignData NewComerTimeData NewComerTotalData NewRoleManager
        ParabolaAnimation PlatformLinkData PlatformPrivilegeConfig PlatformPrivilegeData PreGameBuffConfigData QualityAttrCorConfig RankConfig
        Recharge RegionConfig ReturnBackConfig RoleGiftConfig RoleLevelConfig RoleTagConfig RoleTagData SceneData SceneInfoConfig
        ScrollViewAsyncLoadItem ScrollViewIncLoad SeasonAddPointsConfig ShareRes SignConfig SkillBuyGiftData SkillUpConfig SpeedUpConfig StarAttr
        StarAttrConfig StoreGoodsConfig StoreGoodsData SuperLeagueData TaskDataConfig TeamLevelConfig TeamLevelData TrialConfig TrialData
        TrialsTaskConfig TrialsTaskData TrialsTaskPointAwardData TrialsTaskTimeData UICloseOnClick Util VideoDownloadManager VideoDownloader VipData
        VipPrivilegeConfig VipState VoteEventsConfig VoteEventsData WeekSignData WidgetPlaceholder Singleton_ConditionValidator
        Singleton_NewRoleManager BadgeSlotBaseConfigDictionary BadgeSlotBaseConfigKeyValuePair BoxInfoDic CorpsIconInfoList
        FashionShopConfigItemDictionary FashionShopConfigItemList NewComerSignDataDictionary NewComerSignDataKeyValuePair NewComerTotalDataDictionary
        NewComerTotalDataKeyValuePair RechargeDictionary RechargeKeyValuePair SceneDataList StoreGoodsDataList StoreGoodsDataListDictionary
        StoreGoodsDataListKeyValuePair TrialDataList
        """;

    [Fact]
    public void Every_listed_name_binds()
    {
        var binds = (LuaFunction)new LuaScriptMgr().DoString("return function(name) return (pcall(import, name)) end")[0]!;
        var unbound = ScriptImports.Names.Where(name => binds.Call(name) is not [true]).ToList();
        var awaited = AWAITED.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
        Assert.False(unbound.Except(awaited).Any(), $"These do not bind: {string.Join(' ', unbound.Except(awaited))}");
    }

    [Theory]
    [InlineData("GoodsDictionary", typeof(Dictionary<string, Goods>))]
    [InlineData("UintDictionaryKeyValuePair", typeof(KeyValuePair<uint, Dictionary<uint, uint>>))]
    [InlineData("RoleInfoList", typeof(List<vesk.proto.msg.RoleInfo>))]
    [InlineData("vesk.proto.config.RankConfig", typeof(vesk.proto.config.RankConfig))]
    [InlineData("vesk_proto_msg_ConditionInfo", typeof(vesk.proto.msg.TaskData.ConditionInfo))]
    [InlineData("Section", typeof(Section))]
    [InlineData("RoleInfo", null)]
    [InlineData("SocketTCP", null)]
    [InlineData("GameMatch", null)]
    public void A_name_gives_its_own_class_and_nothing_is_guessed(string name, Type? type) => Assert.Equal(type, ScriptImports.Find(name));

    [Fact]
    public void A_table_is_never_the_message_that_is_named_like_it() =>
        Assert.DoesNotContain(ScriptImports.Names, name => !name.Contains('.') && ScriptImports.Find(name) is { } type && type.IsSubclassOf(typeof(Message)));
}
