using System.Collections;
using System.Security.Cryptography;
using Loader;

namespace Courtlark.Client;

/// <summary>Which tables the client has, when each is read, and where their files are.</summary>
public sealed partial class ClientConfigCustomizer : ConfigManager.ICustomizer
{
    /// <summary>The tables of an installation that comes in bundles; then there are no others.</summary>
    public static Bundle? configBundle;

    ConfigManager mMgr = null!;

    public void StartCoroutine(IEnumerator routine) => EngineFramework.Instance.Run(Step(routine));

    static IEnumerator<Wait> Step(IEnumerator routine)
    {
        while (routine.MoveNext())
            yield return routine.Current is IEnumerator inner ? Wait.Until(Step(inner)) : Wait.Frame;
    }

    public (string? Text, string? MD5) LoadText(string file) => LoadAsset(file) is { } asset ? (asset.Text, GetMD5(asset)) : default;

    public (byte[]? Bytes, string? MD5) LoadBytes(string file) => LoadAsset(file) is { } asset ? (asset.Bytes, GetMD5(asset)) : default;

    static TextAsset? LoadAsset(string file)
    {
        var asset = configBundle != null ? configBundle.Load<TextAsset>(file) : CLoaderHelper.Instance.GetConfigByName(file);
        if (asset == null)
            Log.Error($"file is not exist:{file}");
        return asset;
    }

    static string GetMD5(TextAsset asset) => Convert.ToHexStringLower(MD5.HashData(asset.Bytes));

    public void Clear()
    {
        CLoaderHelper.Instance.ClearConfigCache(false, false);
        configBundle?.Close(destroyLoaded: true);
        configBundle = null;
    }

    /// <summary>Copies what the table "Common" decides. A key that is missing there gives 0, not the value from before.</summary>
    public void OnComplete()
    {
        var common = mMgr.GetConfig<CommonConfig>();
        bool IsOn(string key) => common.GetUInt(key) == 1;

        GlobalConst.DIAMOND_ID = common.GetUInt("gDiamondGoodsID");
        GlobalConst.GOLD_ID = common.GetUInt("gGoldGoodsID");
        GlobalConst.HONOR_ID = common.GetUInt("gHonorGoodsID");
        GlobalConst.HP_ID = common.GetUInt("gHpGoodsID");
        GlobalConst.TEAM_EXP_ID = common.GetUInt("gTeamExpGoodsID");
        GlobalConst.ROLE_EXP_ID = common.GetUInt("gRoleExpGoodsID");
        GlobalConst.PRESTIGE_ID = common.GetUInt("gPrestigeGoodsID");
        GlobalConst.REPUTATION_ID = common.GetUInt("gReputationID");
        for (var i = 0; i < GlobalConst.QUALITY_COLOR.Length; i++)
            GlobalConst.QUALITY_COLOR[i] = ParseColor(common.GetString($"gQualityColor{i + 1}"));
        GlobalConst.IS_GUIDE = IsOn("gEnableGuide");
        GlobalConst.IS_DEBUG_START_GUIDE = IsOn("gEnableDebugStartGuide");
        GlobalConst.IS_FASHION_OPEN = common.GetUInt("gFashionOpen");
        GlobalConst.IS_ENABLE_TALKING_DATA = IsOn("gEnableTalkingData");
        var open = common.GetString("gChallengePVPOpenTime2").Split('&');
        GlobalConst.CHALLENGE_OPEN = TableCell.UInt(open[0]);
        GlobalConst.CHALLENGE_CLOSE = TableCell.UInt(open.ElementAtOrDefault(1) ?? "");
        GlobalConst.QUALIFYING_TIMES = common.GetUInt("gQualifyingTimes");
        GlobalConst.GShOOTSEQUENCE = common.GetString("gShootSequence");
        GlobalConst.GPRACRICECD = common.GetUInt("gPracticeCD");
        GlobalConst.MAX_QUALITY_NUM = common.GetUInt("gMaxQualityNum");
        GlobalConst.PVP_VALID_LATENCY = common.GetUInt("gPVPValidLatency");
        CoreConst.ALL_HEDGING_ID = common.GetUInt("gAllHedgingID");
        GlobalConst.SHOOTCARD_DIAMOND = common.GetString("gShootCardDiamond");
        CoreConst.MATCHED_KEY_BLOCK_RATE_ADJUST = common.GetNumber("gBlockRateAdjust_KeyMatched");

        QualityManager.SetSyncInfo();
        QualityManager.FPS();
        FashionSaveData.InitFashionCombination(mMgr.GetConfig<FashionConfig>().fashionCombinationConfig);
        SkinFXBallSaveData.InitLockSkinFXBallList();
    }

    static Color ParseColor(string cell)
    {
        var parts = cell.Split(',');
        float Part(int index) => TableCell.Float(parts.ElementAtOrDefault(index) ?? "");
        return new(Part(0), Part(1), Part(2));
    }

    public void RegisterConfigs(ConfigManager mgr)
    {
        mMgr = mgr;
        mgr.RegisterConfig<CommonConfig>(EnumConfigGroup.Pre);
        mgr.RegisterConfig<ConstStringConfig>(EnumConfigGroup.Pre);
        mgr.RegisterConfig<MsgCouplingConfig>(EnumConfigGroup.Pre);
        mgr.RegisterConfig<AnnouncementConfig>(EnumConfigGroup.Pre);
        mgr.RegisterConfig<PlatformPrivilegeConfig>(EnumConfigGroup.Pre);
        mgr.RegisterConfig<QualifyingNewerConfig>(EnumConfigGroup.Pre);
        mgr.RegisterConfig<LoadingConfig>(EnumConfigGroup.Pre);
        mgr.RegisterConfig<NewComerSignConfig>(EnumConfigGroup.Pre);
        // The loading screen, which reads the other groups, names the keys.
        mgr.RegisterConfig<KeySettingConfig>(EnumConfigGroup.Pre);

        mgr.RegisterConfig<FashionExclusiveConfig>(EnumConfigGroup.Common);
        mgr.RegisterConfig<FashionExMappingConfig>(EnumConfigGroup.Common);
        mgr.RegisterConfig<RoleShapeConfig>(EnumConfigGroup.Common);
        mgr.RegisterConfig<NPCDataConfig>(EnumConfigGroup.Common);
        mgr.RegisterConfig<AttrNameConfig>(EnumConfigGroup.Common);
        mgr.RegisterConfig<SkillConfig>(EnumConfigGroup.Common);
        mgr.RegisterConfig<PractiseConfig>(EnumConfigGroup.Common);
        mgr.RegisterConfig<FashionConfig>(EnumConfigGroup.Common);
        mgr.RegisterConfig<GameModeConfig>(EnumConfigGroup.Common);
        mgr.RegisterConfig<BaseDataConfig>(EnumConfigGroup.Common);
        mgr.RegisterConfig<CareerConfig>(EnumConfigGroup.Common);
        mgr.RegisterConfig<MaskWordConfig>(EnumConfigGroup.Common);
        mgr.RegisterConfig<AppStoreCmtConfig>(EnumConfigGroup.Common);
        mgr.RegisterConfig<RoleShopConfig>(EnumConfigGroup.Common);
        mgr.RegisterConfig<VoteActivityConfig>(EnumConfigGroup.Common);
        mgr.RegisterConfig<GradeCupConfig>(EnumConfigGroup.Common);
        mgr.RegisterConfig<DrillConfig>(EnumConfigGroup.Common);
        mgr.RegisterConfig<ReturnBackConfig>(EnumConfigGroup.Common);
        mgr.RegisterConfig<RoleExchangeConfig>(EnumConfigGroup.Common);
        mgr.RegisterConfig<PromotionConfig>(EnumConfigGroup.Common);
        mgr.RegisterConfig<FineOperatingConfig>(EnumConfigGroup.Common);
        mgr.RegisterConfig<ResouceTipsConfig>(EnumConfigGroup.Common);
        mgr.RegisterConfig<MatchCustomMsgConfig>(EnumConfigGroup.Common);
        mgr.RegisterConfig<RoleAudioMsgConfig>(EnumConfigGroup.Common);
        mgr.RegisterConfig<ChampionshipsMsgConfig>(EnumConfigGroup.Common);
        mgr.RegisterConfig<WheelSelectionConfig>(EnumConfigGroup.Common);
        mgr.RegisterConfig<CareerThoryConfig>(EnumConfigGroup.Common);
        mgr.RegisterConfig<TalkMatchConfig>(EnumConfigGroup.Common);
        mgr.RegisterConfig<GameRemindConfig>(EnumConfigGroup.Common);
        mgr.RegisterConfig<ScreenFixConfig>(EnumConfigGroup.Common);
        mgr.RegisterConfig<HonorConfig>(EnumConfigGroup.Common);
        mgr.RegisterConfig<RoleImproveConfig>(EnumConfigGroup.Common);
        mgr.RegisterConfig<DirectPurchaseConfig>(EnumConfigGroup.Common);
        mgr.RegisterConfig<TipsConfig>(EnumConfigGroup.Common);
        mgr.RegisterConfig<BirthdayActivityConfig>(EnumConfigGroup.Common);
        mgr.RegisterConfig<BirthdayActivityTipsConfig>(EnumConfigGroup.Common);
        mgr.RegisterConfig<RoleTagConfig>(EnumConfigGroup.Common);
        mgr.RegisterConfig<MaterialobjectConfig>(EnumConfigGroup.Common);
        mgr.RegisterConfig<ExpressionConfig>(EnumConfigGroup.Common);
        mgr.RegisterConfig<VoteEventsConfig>(EnumConfigGroup.Common);

        mgr.RegisterConfig<ActivityConfig>(EnumConfigGroup.Hall);
        mgr.RegisterConfig<SkillUpConfig>(EnumConfigGroup.Hall);
        mgr.RegisterConfig<PushConfig>(EnumConfigGroup.Hall);
        mgr.RegisterConfig<RoleLevelConfig>(EnumConfigGroup.Hall);
        mgr.RegisterConfig<TalentConfig>(EnumConfigGroup.Hall);
        mgr.RegisterConfig<VipPrivilegeConfig>(EnumConfigGroup.Hall);
        mgr.RegisterConfig<TeamLevelConfig>(EnumConfigGroup.Hall);
        mgr.RegisterConfig<TaskDataConfig>(EnumConfigGroup.Hall);
        mgr.RegisterConfig<StoreGoodsConfig>(EnumConfigGroup.Hall);
        mgr.RegisterConfig<LoginPushPopConfig>(EnumConfigGroup.Hall);
        mgr.RegisterConfig<RankConfig>(EnumConfigGroup.Hall);
        mgr.RegisterConfig<BadgeAttrConfig>(EnumConfigGroup.Hall);
        mgr.RegisterConfig<BadgeSlotConfig>(EnumConfigGroup.Hall);
        mgr.RegisterConfig<BadgeRecommendConfig>(EnumConfigGroup.Hall);
        mgr.RegisterConfig<GoodsConfig>(EnumConfigGroup.Hall);
        mgr.RegisterConfig<GoodsComposeNewConfig>(EnumConfigGroup.Hall);
        mgr.RegisterConfig<FashionShopConfig>(EnumConfigGroup.Hall);
        mgr.RegisterConfig<FashionMakerConfig>(EnumConfigGroup.Hall);
        mgr.RegisterConfig<GoalShowConfig>(EnumConfigGroup.Hall);
        mgr.RegisterConfig<SceneInfoConfig>(EnumConfigGroup.Hall);
        mgr.RegisterConfig<AwardPackDataConfig>(EnumConfigGroup.Hall);
        mgr.RegisterConfig<BaseDataBuyConfig>(EnumConfigGroup.Hall);
        mgr.RegisterConfig<FunctionConditionConfig>(EnumConfigGroup.Hall);
        mgr.RegisterConfig<GuideConfig>(EnumConfigGroup.Hall);
        mgr.RegisterConfig<LadderConfig>(EnumConfigGroup.Hall);
        mgr.RegisterConfig<LotteryConfig>(EnumConfigGroup.Hall);
        mgr.RegisterConfig<TrialConfig>(EnumConfigGroup.Hall);
        mgr.RegisterConfig<SignConfig>(EnumConfigGroup.Hall);
        mgr.RegisterConfig<QualifyingNewConfig>(EnumConfigGroup.Hall);
        mgr.RegisterConfig<PracticePveConfig>(EnumConfigGroup.Hall);
        mgr.RegisterConfig<BuffOutFightConfig>(EnumConfigGroup.Hall);
        mgr.RegisterConfig<BGMConfig>(EnumConfigGroup.Hall);
        mgr.RegisterConfig<EntertainmentCConfig>(EnumConfigGroup.Hall);
        mgr.RegisterConfig<CorpsIconInfoConfig>(EnumConfigGroup.Hall);
        mgr.RegisterConfig<CorpsDataConfig>(EnumConfigGroup.Hall);
        mgr.RegisterConfig<RoleTaskConfig>(EnumConfigGroup.Hall);
        mgr.RegisterConfig<RoleGradeConfig>(EnumConfigGroup.Hall);
        mgr.RegisterConfig<ExperienceRoleConfig>(EnumConfigGroup.Hall);
        mgr.RegisterConfig<FirstBoxWinConfig>(EnumConfigGroup.Hall);
        mgr.RegisterConfig<ShareActivityConfig>(EnumConfigGroup.Hall);
        mgr.RegisterConfig<HeadIconConfig>(EnumConfigGroup.Hall);
        mgr.RegisterConfig<FreeLimitTimeConfig>(EnumConfigGroup.Hall);
        mgr.RegisterConfig<CreditConfig>(EnumConfigGroup.Hall);
        mgr.RegisterConfig<MatchEffectConfig>(EnumConfigGroup.Hall);
        mgr.RegisterConfig<SpecialActivityConfig>(EnumConfigGroup.Hall);
        mgr.RegisterConfig<TitleItemConfig>(EnumConfigGroup.Hall);
        mgr.RegisterConfig<RanksConfig>(EnumConfigGroup.Hall);
        mgr.RegisterConfig<LimitTimeBoxConfig>(EnumConfigGroup.Hall);
        mgr.RegisterConfig<DirectGiftPackgeConfig>(EnumConfigGroup.Hall);
        mgr.RegisterConfig<SpeedUpConfig>(EnumConfigGroup.Hall);
        mgr.RegisterConfig<AdsenceConfig>(EnumConfigGroup.Hall);
        mgr.RegisterConfig<ActivityGoldenConfig>(EnumConfigGroup.Hall);
        mgr.RegisterConfig<TrialsTaskConfig>(EnumConfigGroup.Hall);
        mgr.RegisterConfig<ExaminationConfig>(EnumConfigGroup.Hall);
        mgr.RegisterConfig<PartnerNewConfig>(EnumConfigGroup.Hall);
        mgr.RegisterConfig<SeasonAddPointsConfig>(EnumConfigGroup.Hall);
        mgr.RegisterConfig<SeasonAddPointsMatchCoreConfig>(EnumConfigGroup.Hall);
        mgr.RegisterConfig<DiscountConfig>(EnumConfigGroup.Hall);
        mgr.RegisterConfig<MonthCardConfig>(EnumConfigGroup.Hall);
        mgr.RegisterConfig<IntimacyScoreConfig>(EnumConfigGroup.Hall);
        mgr.RegisterConfig<TrialStoreConfig>(EnumConfigGroup.Hall);
        mgr.RegisterConfig<BattlePassConfig>(EnumConfigGroup.Hall);
        mgr.RegisterConfig<MVPConfig>(EnumConfigGroup.Hall);
        mgr.RegisterConfig<SuperLeagueOffSeasonConfig>(EnumConfigGroup.Hall);
        mgr.RegisterConfig<SuperLeagueConfig>(EnumConfigGroup.Hall);
        mgr.RegisterConfig<RegionConfig>(EnumConfigGroup.Hall);
        mgr.RegisterConfig<NoticeTipsConfig>(EnumConfigGroup.Hall);
        mgr.RegisterConfig<RoleFameConfig>(EnumConfigGroup.Hall);
        mgr.RegisterConfig<BottomBoxConfig>(EnumConfigGroup.Hall);
        mgr.RegisterConfig<PiggyBankConfig>(EnumConfigGroup.Hall);
        mgr.RegisterConfig<KelpConfig>(EnumConfigGroup.Hall);
        mgr.RegisterConfig<FashionControlConfig>(EnumConfigGroup.Hall);
        mgr.RegisterConfig<JumpConfig>(EnumConfigGroup.Hall);
        mgr.RegisterConfig<PartnerConfig>(EnumConfigGroup.Hall);
        mgr.RegisterConfig<FashionDeformationConfig>(EnumConfigGroup.Hall);
        mgr.RegisterConfig<CustomActivityConfig>(EnumConfigGroup.Hall);
        mgr.RegisterConfig<AdDataConfig>(EnumConfigGroup.Hall);
        mgr.RegisterConfig<WalkThroughConfig>(EnumConfigGroup.Hall);
        mgr.RegisterConfig<DrillRecommendConfig>(EnumConfigGroup.Hall);
        mgr.RegisterConfig<EnergyChallengeRankConfig>(EnumConfigGroup.Hall);
        mgr.RegisterConfig<EnergyChallengeConfig>(EnumConfigGroup.Hall);
        mgr.RegisterConfig<EnergyChallengeRoleConfig>(EnumConfigGroup.Hall);
        mgr.RegisterConfig<EnergyChallengeSkillConfig>(EnumConfigGroup.Hall);
        mgr.RegisterConfig<SkinFXBallConfig>(EnumConfigGroup.Hall);
        mgr.RegisterConfig<TurntableActivityConfig>(EnumConfigGroup.Hall);

        mgr.RegisterConfig<SceneConfig>(EnumConfigGroup.Match);
        mgr.RegisterConfig<PhRegainConfig>(EnumConfigGroup.Match);
        mgr.RegisterConfig<AttrDataConfig>(EnumConfigGroup.Match);
        mgr.RegisterConfig<PractiseStepConfig>(EnumConfigGroup.Match);
        mgr.RegisterConfig<AIConfig>(EnumConfigGroup.Match);
        mgr.RegisterConfig<StealConfig>(EnumConfigGroup.Match);
        mgr.RegisterConfig<SpecialActionConfig>(EnumConfigGroup.Match);
        mgr.RegisterConfig<MatchSoundConfig>(EnumConfigGroup.Match);
        mgr.RegisterConfig<ArticleStrengthConfig>(EnumConfigGroup.Match);
        mgr.RegisterConfig<ReboundAttrConfig>(EnumConfigGroup.Match);
        mgr.RegisterConfig<BodyInfoListConfig>(EnumConfigGroup.Match);
        mgr.RegisterConfig<DebugConfig>(EnumConfigGroup.Match);
        mgr.RegisterConfig<FightingCapacityConfig>(EnumConfigGroup.Match);
        mgr.RegisterConfig<GameMatchConfig>(EnumConfigGroup.Match);
        mgr.RegisterConfig<HedgingConfig>(EnumConfigGroup.Match);
        mgr.RegisterConfig<MatchAchievementConfig>(EnumConfigGroup.Match);
        mgr.RegisterConfig<MatchPointsConfig>(EnumConfigGroup.Match);
        mgr.RegisterConfig<ShootSolutionManager>(EnumConfigGroup.Match);
        mgr.RegisterConfig<AnimationSampleManager>(EnumConfigGroup.Match);
        mgr.RegisterConfig<MassBallRefreshConfig>(EnumConfigGroup.Match);
        mgr.RegisterConfig<AnimationBlendConfig>(EnumConfigGroup.Match);
        mgr.RegisterConfig<SceneDynamicADConfig>(EnumConfigGroup.Match);
        mgr.RegisterConfig<TalentEffectConfig>(EnumConfigGroup.Match);
        mgr.RegisterConfig<TalentIndicatorsConfig>(EnumConfigGroup.Match);

        mgr.RegisterConfig<ShareConfig>(EnumConfigGroup.TOVIK);
    }
}
