/*
 * Checks the configs for tasks, grades, skills, trials and other growth tables: how rows get their
 * keys, which of two clashing rows stays, and how lists inside a cell are split. Each test builds
 * its tables from text and looks rows up, and several read Errors for the mistakes that were
 * logged.
 */
namespace Courtlark.Client.Tests;

public sealed class GrowthTableTests : TableRowsTest
{
    [Fact]
    public void Tasks_are_found_by_id_count_and_level_and_lead_to_screens()
    {
        var table = Table<TaskDataConfig>(
            ("TaskMain", "id|type|precondition_id1|precondition_value1|link|task_count / 5|6|1|10|12:3|0 / 5|1|0|0|12|7 / 6|6|2|10|12|0"),
            ("TaskDaily", "id|link|open_appraisal / 9|abc|"),
            ("TaskLink", "ID|UIName / 12|UIHall"),
            ("AchievementLevel", "level|exp|switch / 3|100|# / 0|5"));
        Assert.Equal(("UIHall", 3u, 0u, ""), (table.GetTaskLinkUIName(5), table.GetTaskLinkSubID(5), table.GetTaskLinkSubID(6), table.GetTaskLinkUIName(9)));
        // By id the first row 5 wins, but the second one is still found by its task_count 7. An
        // empty open_appraisal counts as 1.
        Assert.Equal((6u, 1u, 1u), (table.GetTypeById(5), table.GetTaskMainCountInfoByID(7)!.type, table.GetTaskDailyInfoByID(9)!.open_appraisal));
        // The list for level 10 takes both tasks, whereas the precondition value of task 6 is 0,
        // because its precondition_id1 is 2 and not 1.
        Assert.Equal((2, 10u, 0u), (table.GetTaskLevelListByLevel(10).Count, table.GetTaskPreConditionValueById(5), table.GetTaskPreConditionValueById(6)));
        Assert.Equal(100u, Assert.Single(table.taskAchievementLevelConfig.Values).exp);
        Assert.Single(Errors);
    }

    [Fact]
    public void Role_grades_with_the_same_key_cost_only_the_later_row()
    {
        // The key joins the digits of id and grade: 12 with 3 and 1 with 23 both make 123, so the
        // second is refused, and 4 with 5 makes 45.
        var table = Table<RoleGradeConfig>(("RoleGrade", "id|grade / 12|3 / 1|23 / 4|5"));
        Assert.Equal((12u, 4u, 1), (table.GetConfig(123)!.id, table.GetConfig(45)!.id, Errors.Count));
    }

    /// <summary>
    /// Positions count from 1 in order of the level cell: 1 is the row of level 0, 2 the row of
    /// level 4, and 0 and 3 lie outside.
    /// </summary>
    [Theory]
    [InlineData(0, "null")]
    [InlineData(1, "[1001, 5]")]
    [InlineData(2, "[2, 7]")]
    [InlineData(3, "null")]
    public void Skill_steps_are_found_by_position(int level, string cost) =>
        Assert.Equal(cost, Words(Table<SkillUpConfig>(("SkillUp", "level|consume|id / 4|2:7|7 / 0|1001:5&1002")).GetSkillConsume(7, level)));

    [Theory]
    [InlineData(0, null, 1)]
    [InlineData(2, 13u, 1)]
    [InlineData(3, null, 1)]
    [InlineData(4, null, 2)]
    public void Trial_tasks_are_counted_within_their_type(int index, uint? id, int errors)
    {
        var table = Table<TrialConfig>(("Trial", "day|id|type|showProgress / 2|11|1|abc / 2|12|2|0 / 2|13|1|"));
        // The lookup runs before Errors.Count is read, so its own error is counted. Type 1 has
        // tasks 11 and 13, thus index 2 gives 13; index 3 finds nothing silently, while 4 exceeds
        // the day's three tasks and logs a second error.
        Assert.Equal((id, errors), (table.GetTrialDataByIndex(2, index, 1)?.id, Errors.Count));
        Assert.Equal("1 0 1", Words(table.trialConfig[2].Select(task => task.showProgress)));
    }

    [Fact]
    public void Lists_inside_cells()
    {
        var level = Table<TeamLevelConfig>(("TeamLevel", "Level|link|unlock_icon / 1|3:2&5|a&&b")).GetUnLockdata(1)!;
        // Empty parts stay, so a&&b gives three icons, and a link without a colon gets sub id 0.
        Assert.Equal(("3 5", "2 0", "a  b"), (Words(level.link), Words(level.subId), Words(level.unlock_icon)));
        Assert.Equal("1 1", Words(Table<RoleTagConfig>(("RoleTag", "TagID|RoleID / 1|5&7&5 / 2|7")).GetRoleTag(5)));
        Assert.Equal("[10, 1]", Words(Table<SpeedUpConfig>(("Buygift", "id|show / 4|10_1")).SkillBuyGiftDatas[0][0].Show));
        Assert.Equal("5 0", Words(Table<RoleExchangeConfig>(("RoleExchange", "role_id|deliver / 30|1001:5&1002")).GetRoleExchangeData(30)!.Deliver.Select(pair => pair.value)));
        Assert.Equal(120u, Table<StarAttrConfig>(("StarAttr", "<Data><Row><ID>1</ID><star>2</star><attrs>5:120:9</attrs></Row></Data>")).GetStarAttr(1, 2)!.GetAttrValue(5));
        var boards = Table<SceneDynamicADConfig>(("SceneDynamicAD", "sceneName|adInfos / Yard|a:x:0")).GetSceneDynamicADDataByScene("Yard")!;
        Assert.Equal([false], boards.ADs.Select(board => board.flag));
        // This has to come before the effects table, whose entry "bad" adds the one expected
        // error.
        Assert.Empty(Errors);
        Assert.Equal("(1, tree) (2, lamp)", Words(Table<MatchEffectConfig>(("MatchEffect", "SceneName|Effects / Yard|tree:1&lamp:2&bad")).GetMatchEffectDataByScene("Yard")!.Effects));
        Assert.Equal("Error: Error Scene Effect : Yard => bad", Assert.Single(Errors));
    }
}
