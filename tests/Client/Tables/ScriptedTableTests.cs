namespace Courtlark.Client.Tests;

/// <summary>The shipped tables as the hall's scripts see them.</summary>
public sealed class ScriptedTableTests : TableTest
{
    public ScriptedTableTests()
    {
        LuaScriptMgr scripts = new();
        scripts.Start();
        scripts.DoString("import 'GameSystem'");
    }

    [Theory]
    [InlineData("partnerNewConfig:GetPartnerNewPowerConfig()[2].name", "Colors")]
    [InlineData("TaskConfigData:GetAchievementLevel()[2].exp", "250")]
    [InlineData("trialConfig:GetTrialDataByIndex(1, 2, 1, 0).id", "3002")]
    [InlineData("BuffOutFightConfig:GetType(2)", "2")]
    [InlineData("qualifyingNewerConfig:GetGradeBetweenScores(100, 0).First.Value.title", "Silver III")]
    [InlineData("CorpsDataConfig:GetRankAwardsByRanking(10)[1].value > 0", "true")]
    [InlineData("AttrNameConfigData:GetAttrName(nil)", "nil")]
    [InlineData("RoleBaseConfigData2:GetConfigData(1001).SharePic", "nil")]
    [InlineData("seasonAddPointsConfig:GetSeasonAddAttributeDataConfig()[1].id > 0", "true")]
    public void Scripts_get_rows(string expression, string answer)
    {
        LoadShipped();
        Assert.Equal(answer, Ask($"tostring(GameSystem.Instance.{expression})"));
    }

    [Fact]
    public void Scripts_replace_the_maps_of_tables()
    {
        LoadShipped();
        (string Table, string Maps)[] tables =
        [
            ("CareerConfigData", "chapterConfig sectionConfig careerAwardLibConfig awardPackConfig plotConfig dialogConfig starConditionConfig assistConfig sectionResetConfig sectionAwardsConfig"),
            ("skillUpConfig", "skillUpSmallDic"),
            ("speedUpConfig", "LevelUpDatas SkillBuyGiftDatasList SkillBuyGiftDatas"),
            ("BadgeSlotsConfig", "configs tuijianConfigs"),
            ("badgeRecommendConfig", "configs"),
            ("qualifyingNewerConfig", "seasons maxStarNum"),
            ("qualifyingNewConfig", "seasons maxStarNum"),
            ("ladderConfig", "levels seasons rewards"),
            ("NewComerSignConfig", "configData totalConfigData timeConfigData"),
            ("FashionShopConfig", "configs makeConfigs"),
            ("GoodsComposeNewConfigData", "allConfig"),
            ("AwardPackConfigData", "awardPackConfig"),
            ("VipPrivilegeConfig", "Vipdatas recharges vipExclusives"),
        ];
        Assert.All(tables, one => Assert.All(one.Maps.Split(' '), map =>
            Assert.Equal(0.0, Ask($"(function(rows) rows.{map} = {{}} return rows.{map}.Count end)(GameSystem.Instance.{one.Table})"))));
    }
}
