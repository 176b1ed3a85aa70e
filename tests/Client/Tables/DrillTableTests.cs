/*
 * Checks how the configs for practice, guides, talents and the career turn rows of text into
 * objects. Table builds a config from named tables given as text, Words flattens the result for
 * comparison, and Errors holds what was logged on the way. A bad cell may shorten a list, cost the
 * row or leave a default, and the tests tell these outcomes apart.
 */
namespace Courtlark.Client.Tests;

public sealed class DrillTableTests : TableRowsTest
{
    static PractiseStep? Step(string titles, string cells) => Table<PractiseStepConfig>(("PracticeStep", $"ID|{titles} / 1|{cells}")).GetFirstStep();

    /// <summary>
    /// Each line of the cell is one condition, and reading stops at the first bad one: after eNear,
    /// the unknown near logs one error and Goal is lost. Goal ignores its arguments, and the bare
    /// number 99 passes as a kind without a name.
    /// </summary>
    [Theory]
    [InlineData("Wait:2\nGrabBall:0", "Wait(2) GrabBall(0)", 0)]
    [InlineData("Goal:any:thing\n99", "Goal(null) 99(null)", 0)]
    [InlineData("InDist:0,true,1,2,false", "InDist(0 True 1 2 False)", 0)]
    [InlineData("EnterArea:0,eNear\nEnterArea:0,near\nGoal", "EnterArea(0 eNear)", 1)]
    [InlineData("EnterState:1\nGoal", "", 1)]
    [InlineData("", "", 0)]
    public void Conditions_count_up_to_the_first_mistake(string cell, string conditions, int errors)
    {
        Assert.Equal(conditions, Words(Step("end_cond", cell)!.endCondition!.Select(condition => $"{condition.Kind}({Words(condition.Arguments)})")));
        Assert.Equal(errors, Errors.Count(line => line.Contains("PractiseStep, ID:1, Illegal format: end_cond. ")));
    }

    [Fact]
    public void A_step_sets_up_the_court()
    {
        // Move goes to canMove and not to the action list, and a minus sends Pass to the disabled
        // actions. In the hint, the part after the comma is an angle for Move and the tip text for
        // Shoot.
        var step = Step("action|hint|oppo|visible|position|behaviour|must_goal|ball_owner|time_scale|can_pick",
            "Move&Shoot&-Pass|Move,90&Shoot,Hold it|0-1\n3|0:false\n-1:TRUE|1:4,0,3\n2:4,3|0:Run2WayPoint(3)\n1:Shoot\n2:(\n3:|false|||")!;
        Assert.Equal((true, "Shoot", "Pass"), (step.canMove, Words(step.action), Words(step.disabledAction)));
        Assert.Equal((true, 90f, "Hold it", "Shoot"), (step.hintMove, step.hintMoveAngle, step.tip, Words(step.hintAction)));
        Assert.Equal(("[0, 1] [3, -1]", "[0, False] [-1, True]"), (Words(step.oppo), Words(step.visible)));
        // Position 2 has two numbers where three are needed, so it logs the one error and keeps a
        // default vector under its key.
        Assert.Equal((Number.Parse("3"), default(IM.Vector3)), (step.position![1].z, step.position[2]));
        Assert.Equal("Run2WayPoint:3 Shoot:null None:null", Words(step.behaviour!.Values.Select(task => $"{task.type}:{Words(task.parameters)}")));
        // A must_goal of false also sets cantGoal; the empty cells give owner -2, scale 1 and no
        // pick setting.
        Assert.Equal((false, true, -2, 1f, "null"), (step.mustGoal, step.cantGoal, step.ballOwner, step.timeScale, Words(step.canPick)));
        Assert.EndsWith("Illegal format: position", Assert.Single(Errors));
    }

    [Theory]
    [InlineData("action", "Fly")]
    [InlineData("oppo", "0-1\n0-2")]
    [InlineData("objective", "E,x")]
    [InlineData("scene_hint", "Rim")]
    public void A_step_that_cannot_be_read_is_named_and_left_out(string title, string cell)
    {
        Assert.Null(Step(title, cell));
        Assert.Contains($"PracticeStep, line 2, column \"{title}\"", Errors[^1]);
    }

    [Fact]
    public void Each_script_has_its_own_steps_and_the_first_of_an_id_stays()
    {
        var table = Table<PractiseStepConfig>(("PracticeStep", "ID|name / 7|a / 7|b"), ("PracticeRuleStep", "ID|name / 8|c"));
        Assert.Equal(("a", "c", null), (table.GetStep(7)!.name, table.GetRuleFirstStep()!.name, table.GetRuleStep(7)));
        Assert.Equal("Error: Step key duplicated:7", Errors[0]);
    }

    [Fact]
    public void A_practice_needs_its_award_columns_and_distinct_keys()
    {
        const string awards = "award_id1|award_value1|award_id2|award_value2|award_id3|award_value3";
        // An award needs both id and value, so the 30 without an id is skipped. The balls of row 1
        // add up to 2 + 4 = 6, as 7 has no count; key 1 twice in row 2 is the one error.
        var table = Table<PractiseConfig>(("Practice", $"id|ball_create|{awards} / 1|1:2&3:4&7|1001|20||30|| / 2|1:2&1:4|||||| / 3||1001|30"));
        Assert.Equal("[1001, 20] [1001, 30]", Words(table.configs.Values.SelectMany(practice => practice.awards)));
        Assert.Equal((6u, 1), (table.GetConfig(1)!.ball_create_count, Errors.Count));
        Assert.Empty(Table<PractiseConfig>(("Practice", "id|award_id1 / 1|")).configs);
    }

    [Fact]
    public void Guides_are_found_by_id_and_by_screen()
    {
        var table = Table<GuideConfig>(
            ("GuideModule", "id|ui_name|type|param|link_id / 100|UIHall|1&2|| / 100|UIHall|1|3|Shop,2"),
            ("GuideStep", "id|highlight_control|highlight_button|effect_position|instructor_pos / 1|a&b|c|10.5,20&30,40|5 / 2||||1,2"));
        // Both rows of id 100 are listed for the screen, but by id the later one is returned.
        Assert.Equal((2, "Shop", 2u), (table.GetModules("UIHall")!.Count, table.GetModule(100)!.linkID, table.GetModule(100)!.linkSubID));
        Assert.Equal("a b c", Words(table.GetStep(1)!.highlightCtrls));
        Assert.Equal([new(10.5f, 20), new(30, 40), new(0, 0)], table.steps.Values.SelectMany(step => step.effectPos));
        Assert.Equal([0f, 2f], table.steps.Values.Select(step => step.instructorPos.Y));
        Assert.Null(table.GetStep(0));
        Assert.Empty(Errors);
    }

    /// <summary>
    /// An empty tip_position is a mistake only where the column exists; the last case has no such
    /// column, and its empty instructor_pos is allowed.
    /// </summary>
    [Theory]
    [InlineData("tip_position", "", 1)]
    [InlineData("tip_position", "3", 1)]
    [InlineData("tip_position", "3,4", 0)]
    [InlineData("instructor_pos", "", 0)]
    public void A_tip_has_two_coordinates_where_its_column_is(string title, string cell, int errors)
    {
        var table = Table<GuideConfig>(("GuideModule", "id|ui_name / 1|UIHall"), ("GuideStep", $"id|{title} / 5|{cell}"));
        Assert.Equal((1 - errors, errors), (table.steps.Count, Errors.Count));
    }

    [Theory]
    [InlineData("1:Bip001 Pelvis", 1, "Bip001 Pelvis")]
    [InlineData("", 0, "")]
    [InlineData("x")]
    [InlineData("2")]
    [InlineData("x:Pelvis")]
    [InlineData("1:a:b")]
    public void A_talent_hangs_on_a_number_and_a_name(string cell, int kind = -1, string name = "")
    {
        // A kind below zero marks cells that must be refused. Row 4 ends before the skeleton cell
        // and reads like an empty one, as 0 and no name.
        var table = Table<TalentEffectConfig>(("TalentEffect", $"effects_id|effects_skeleton|effects_aspect / 3|{cell}|0 / 4"));
        Assert.Equal(kind < 0 ? null : (kind, name), table.GetConfig(3)?.effect_skeleton);
        Assert.Equal((0, ""), table.GetConfig(4)?.effect_skeleton);
        Assert.NotNull(Table<TalentIndicatorsConfig>(("TalentIndicators", "id|player_condition_type / 4")).GetConfig(4));
    }

    [Fact]
    public void The_career_collects_numbered_columns_and_gives_packs_in_turn()
    {
        var table = Table<CareerConfig>(
            ("Section", "id|npc_id1|npc_id2|npc_id3|awards_id / 1|3001|0|3002|501&502"),
            ("CareerAwardLib", "id|award_pack1|award_pack2|award_pack3 / 1|11|0|12"),
            ("StarCondition", "condition_id|condition / 1|%s% of %s%"));
        foreach (var id in new uint[] { 11, 12 })
            table.awardPackConfig[id] = new() { awards = { new() { award_id = id } } };
        Assert.Equal(("3001 3002", "501 502"), (Words(table.GetSectionData(1)!.npc_id), Words(table.GetSectionAllGoodsList(1))));
        // The zero pack is skipped, so the turns run over 11 and 12: turn 1 gives 11, 2 gives 12,
        // 3 gives 11 again, and 0 gives nothing.
        Assert.Equal([null, 11u, 12u, 11u], Enumerable.Range(0, 4).Select(times => table.GetGoodsList(1, times)?[0].award_id));
        Assert.Equal("10 of 10", table.GetStarConditionString(1, 10));
    }
}
