namespace Courtlark.Client.Tests;

/// <summary>The shipped tables as the hall's scripts see them.</summary>
public sealed class ScriptedTableTests : TableTest
{
    [Theory]
    [InlineData("partnerNewConfig:GetPartnerNewPowerConfig()[2].name", "Colours")]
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
        var scripts = new LuaScriptMgr();
        scripts.Start();
        Assert.Equal(answer, scripts.DoString($"import 'GameSystem' return tostring(GameSystem.Instance.{expression})").FirstOrDefault());
    }
}
