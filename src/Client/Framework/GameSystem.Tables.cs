namespace Courtlark.Client;

/// <summary>The tables.</summary>
public sealed partial class GameSystem
{
    public BadgeAttrConfig BadgeAttrConfigData => ConfigManager.Instance.GetConfig<BadgeAttrConfig>();
    public ConstStringConfig ConstStringConfigData => ConfigManager.Instance.GetConfig<ConstStringConfig>();
    public CommonConfig CommonConfig => ConfigManager.Instance.GetConfig<CommonConfig>();
    public AttrNameConfig AttrNameConfigData => ConfigManager.Instance.GetConfig<AttrNameConfig>();
    public BaseDataConfig RoleBaseConfigData2 => ConfigManager.Instance.GetConfig<BaseDataConfig>();
    public AttrDataConfig AttrDataConfigData => ConfigManager.Instance.GetConfig<AttrDataConfig>();
    public ReboundAttrConfig ReboundAttrConfigData => ConfigManager.Instance.GetConfig<ReboundAttrConfig>();
    public NPCDataConfig NPCConfigData => ConfigManager.Instance.GetConfig<NPCDataConfig>();
    public SkillConfig SkillConfig => ConfigManager.Instance.GetConfig<SkillConfig>();
    public GoodsConfig GoodsConfigData => ConfigManager.Instance.GetConfig<GoodsConfig>();
    public ArticleStrengthConfig ArticleStrengthConfig => ConfigManager.Instance.GetConfig<ArticleStrengthConfig>();
    public PhRegainConfig PhRegainConfig => ConfigManager.Instance.GetConfig<PhRegainConfig>();
    public PractiseConfig PractiseConfig => ConfigManager.Instance.GetConfig<PractiseConfig>();
    public PracticePveConfig PracticePveConfig => ConfigManager.Instance.GetConfig<PracticePveConfig>();
    public GameModeConfig GameModeConfig => ConfigManager.Instance.GetConfig<GameModeConfig>();
    public SceneConfig SceneConfig => ConfigManager.Instance.GetConfig<SceneConfig>();
    public BodyInfoListConfig BodyInfoListConfig => ConfigManager.Instance.GetConfig<BodyInfoListConfig>();
    public RoleShapeConfig RoleShapeConfig => ConfigManager.Instance.GetConfig<RoleShapeConfig>();
    public FashionConfig FashionConfig => ConfigManager.Instance.GetConfig<FashionConfig>();
    public SpecialActionConfig SpecialActionConfig => ConfigManager.Instance.GetConfig<SpecialActionConfig>();
    public StealConfig StealConfig => ConfigManager.Instance.GetConfig<StealConfig>();
    public AIConfig AIConfig => ConfigManager.Instance.GetConfig<AIConfig>();
    public QualifyingConfig qualifyingConfig => ConfigManager.Instance.GetConfig<QualifyingConfig>();
    public HedgingConfig HedgingConfig => ConfigManager.Instance.GetConfig<HedgingConfig>();
    public FightingCapacityConfig FightingCapacityConfig => ConfigManager.Instance.GetConfig<FightingCapacityConfig>();
    public GameMatchConfig gameMatchConfig => ConfigManager.Instance.GetConfig<GameMatchConfig>();
    public TalentConfig talentConfig => ConfigManager.Instance.GetConfig<TalentConfig>();
    public MatchSoundConfig matchSoundConfig => ConfigManager.Instance.GetConfig<MatchSoundConfig>();
    public MatchPointsConfig MatchPointsConfig => ConfigManager.Instance.GetConfig<MatchPointsConfig>();
    public ShootSolutionManager shootSolutionManager => ConfigManager.Instance.GetConfig<ShootSolutionManager>();
    public AnimationBlendConfig AnimationBlendConfig => ConfigManager.Instance.GetConfig<AnimationBlendConfig>();
    public MsgCouplingConfig MsgCouplingConfig => ConfigManager.Instance.GetConfig<MsgCouplingConfig>();
    public RoleShopConfig RoleShopConfig => ConfigManager.Instance.GetConfig<RoleShopConfig>();
    public GoalShowConfig goalShowConfig => ConfigManager.Instance.GetConfig<GoalShowConfig>();
    public DrillConfig drillConfig => ConfigManager.Instance.GetConfig<DrillConfig>();
    public TitleItemConfig TitleItemConfig => ConfigManager.Instance.GetConfig<TitleItemConfig>();
    public PromotionConfig promotionConfig => ConfigManager.Instance.GetConfig<PromotionConfig>();
    public CareerThoryConfig careerThoryConfig => ConfigManager.Instance.GetConfig<CareerThoryConfig>();
    public TalkMatchConfig talkMatchConfig => ConfigManager.Instance.GetConfig<TalkMatchConfig>();
    public DiscountConfig discountConfig => ConfigManager.Instance.GetConfig<DiscountConfig>();
    public MonthCardConfig MonthCardConfig => ConfigManager.Instance.GetConfig<MonthCardConfig>();
    public IntimacyScoreConfig IntimacyScoreConfig => ConfigManager.Instance.GetConfig<IntimacyScoreConfig>();
    public TrialStoreConfig trialStoreConfig => ConfigManager.Instance.GetConfig<TrialStoreConfig>();
    public BattlePassConfig BattlePassConfig => ConfigManager.Instance.GetConfig<BattlePassConfig>();
    public LoadingConfig loadingConfig => ConfigManager.Instance.GetConfig<LoadingConfig>();
    public MVPConfig MVPConfig => ConfigManager.Instance.GetConfig<MVPConfig>();
    public FashionControlConfig FashionControlConfig => ConfigManager.Instance.GetConfig<FashionControlConfig>();
    public PartnerConfig PartnerConfig => ConfigManager.Instance.GetConfig<PartnerConfig>();
    public FashionDeformationConfig FashionDeformationConfig => ConfigManager.Instance.GetConfig<FashionDeformationConfig>();
    public HonorConfig roleHonorConfig => ConfigManager.Instance.GetConfig<HonorConfig>();
    public RoleImproveConfig roleImproveConfig => ConfigManager.Instance.GetConfig<RoleImproveConfig>();
}
