namespace Courtlark.Match.Tests;

/// <summary>What makes a role strong, computed by hand from small tables.</summary>
[Collection(OwnTables.Alone)]
public class AttrHelperTests : IClassFixture<AttrHelperTests.Small>
{
    const uint SHOOT_FAR = 1, STEAL = 2, CONTROL = 3, STEAL_LEVEL = 4, ALL = 5;

    public sealed class Small : OwnTables
    {
        static readonly Dictionary<string, string> files = new()
        {
            ["AttrName"] = """
                ID|type|symbol|is_factor
                1|1|shoot_far|0
                2|2|steal|0
                3|2|control|1
                4|3|steal_level|1
                5|4|all|1
                6|5|bonus|1
                7|10|withballdent|0
                """,
            ["RoleBase"] = """
                ID|position|talent|attrs
                1|4|1:0.1|1:200&2:300&3:101&7:102
                """,
            ["RoleImprove"] = """
                id|level|attrs
                1|2|1:210&2:300&3:101&7:0
                """,
            ["SkillAttr"] = """
                id|type|maxlevel
                50|2|2
                51|1|1
                """,
            ["SkillLevel"] = """
                id|level|addn_attr
                50|1|1:1
                50|2|1:16&2:4
                51|1|1:99
                """,
            ["FashionData"] = """
                id|reset_price|add_attrs
                21|0:0|1:10&4:2
                """,
            ["FashionImproveAttRange"] = "id\tattid\tadd_num\n1\t2\t7",
            ["BadgeAttr"] = """
                id|groupid|addn_attr
                31|0|5:4
                """,
            ["PromotedRoleInfo"] = """
                role_id|badge_attr
                9|3:50
                """,
            ["TitleSystem"] = """
                id|add_battle_attr|is_show
                8|3:4|1
                """,
            ["DrillClassMax"] = """
                vocation|prop_id|prop_value|attr_id
                4|1|1|1
                4|3|1|3
                """,
            ["RoleHall"] = """
                id|add_attr|add_talent
                70|1:1;1:2&2:3|901;902;903
                """,
            ["Talent"] = """
                ID|is_add_player_attr|special_parameter
                901|1|1:5
                903|1|1:3%&2:2.5
                """,
            ["Partner"] = """
                key|value
                per_match_cast_strength|10
                """,
            ["Pet"] = """
                id|level1|unlock1|model1|condition1|consume1
                1|1|1,2,6|1||
                """,
            ["SeasonAddAttribute"] = """
                id|career_id|attr|skill_id
                1|4|1_3|77
                """,
            ["CapacityFactor"] = """
                <Data><Line><position>4</position><shoot_far>0.5</shoot_far><shoot_near>0</shoot_near><shoot_middle>0</shoot_middle>
                <layup_near>0</layup_near><layup_middle>0</layup_middle><dunk_near>0</dunk_near><dunk_middle>0</dunk_middle>
                <speed>0</speed><ph>0</ph></Line></Data>
                """,
            ["Hedging"] = """
                <Hedging factorMin="0.5" factorMax="2">
                  <HedgeLevelFactor><steal id="4" factor="0,125" oppositeID="2"/></HedgeLevelFactor>
                  <multHedgeAttrFactor><all id="5" factor="0,03125" oppositeID="1,2"/></multHedgeAttrFactor>
                </Hedging>
                """,
        };

        protected override string? Text(string filename)
            => files.TryGetValue(filename, out var text)
                ? text.StartsWith('<') ? text : text.Replace('|', '\t').ReplaceLineEndings("\r\n")
                : null;
    }

    static RoleInfoCore Role() => new()
    {
        id = 1,
        skill_slot_info = [new() { skill_id = 50, skill_level = 2 }, new() { skill_id = 51, skill_level = 1 }, new()],
        fashion_slot_info = [new() { goods_id = 21, improve_attr_ids = [1] }, new() { goods_id = 21 }, new()],
    };

    static readonly BadgeBook badges = new() { slot_list = [new() { badge_id = 31 }, new()] };

    [Fact]
    public void Totals()
    {
        using var log = new LogCapture();
        var data = AttrHelper.GetRoleAttrs(Role(), null, badges, null, titleId: 8, limitRoleId: 0, isOnMatch: true);

        // 200 + 16 by the skill = 216; 4 x 1/32 of that by the badge; 10 by the shirt.
        Assert.Equal(216u + 27 + 10, data.attrs["shoot_far"]);
        // 300 + 4 by the skill = 304; 2 levels of 1/8 by the shirt; 4 x 1/32 of 304 by the badge; 7 by the shirt's improvement.
        Assert.Equal(380u + 38 + 7, data.attrs["steal"]);
        // 101 x 1.1 rounded up; 4 by the title.
        Assert.Equal(112u + 4, data.attrs["control"]);
        Assert.Equal(["shoot_far", "steal", "control", "bonus", "withballdent"], data.attrs.Keys);
        // 253 x 0.5 + (425 + 116) / 10
        Assert.Equal(new Number(180, 600).raw, data.fightingCapacity.raw, 1.0);
        Assert.Empty(log.Errors);

        Assert.Equal("1:10 2:82", Text(AttrHelper.show_fashinon));
        Assert.Equal("1:25 2:38", Text(AttrHelper.show_badge));
        Assert.Equal("3:4", Text(AttrHelper.show_titlel));
        Assert.Equal("1:16 2:4", Text(AttrHelper.show_skill));
        Assert.Equal(2u, AttrHelper.GetHedgingsLevel(Role(), null, badges, null, 8, flag: 1)[STEAL_LEVEL]);

        AttrHelper.GetRoleAttrs(new() { id = 1 }, null, null, null, 0, 0, false);
        Assert.Empty(AttrHelper.show_fashinon);
    }

    /// <summary>Ids and values without the zeros.</summary>
    static string Text(IEnumerable<KeyValuePair<uint, uint>> attrs)
        => string.Join(" ", attrs.Where(attr => attr.Value != 0).Select(attr => $"{attr.Key}:{attr.Value}"));

    /// <summary>An attribute that a multiplier has credited doesn't get its plain points; a level counts them in.</summary>
    [Fact]
    public void Levels_and_multipliers_as_points()
    {
        OrderedDictionary<uint, uint> basic = new([new(SHOOT_FAR, 200), new(STEAL, 300)]);
        Assert.Equal("1:25 2:123 3:7", Text(AttrHelper.GetRoleShowOtherAttrInfo(new([new(ALL, 4), new(STEAL_LEVEL, 2), new(SHOOT_FAR, 9), new(CONTROL, 7)]), basic)));
        Assert.Equal("1:9 2:75", Text(AttrHelper.GetRoleShowOtherAttrInfo(new([new(SHOOT_FAR, 9), new(STEAL_LEVEL, 2)]), basic)));
    }

    [Fact]
    public void Improved_roles_have_their_own_row()
    {
        var role = Role();
        role.level = 2;
        Assert.Equal((210u, 101u), (AttrHelper.GetAttrValue(role, SHOOT_FAR), AttrHelper.GetAttrValue(role, CONTROL)));
        // 200 x 0.5 + (300 + 111) / 10, the factor attribute rounded down.
        Assert.Equal(141, AttrHelper.CalcBaseFighting(1, 1).floor);
        Assert.Equal(Number.zero, AttrHelper.CalcBaseFighting(1, 3));
    }

    [Fact]
    public void Cells_of_a_role()
    {
        using var log = new LogCapture();
        var roles = Tables.Read<BaseDataConfig>(("RoleBase", """
            ID|display|start_time|training_skill|recruit_consume|open_shoot_rate|goal_pose|display_action|open_appraisal|sound|sound
            1|1|1970-01-03 00:00:00|101:1&102:0|@ask|1:0.5&5:0.9&:3|dance|hall&wave&nod:odd|0|hey|yo
            2|1|soon||2:100&3||||
            2|1|0||||||
            3|1|1|x|||||
            """.Replace('|', '\t')));

        var role = roles.GetConfigData(1)!;
        Assert.Equal(86400, role.startTime);
        Assert.Equal([101u, 102u], role.training_skill_all);
        Assert.Equal([101u], role.training_skill_show);
        Assert.Equal("ask", role.recruit_consume_string);
        Assert.Equal([0, 512, 0, 0, 0], role.open_shoot_rate.Select(rate => rate.raw));
        Assert.Equal(["wave", "nod"], Assert.Single(role.displayAnimation).Value);
        Assert.Equal(["hey", "yo"], role.player_sound);
        Assert.Equal(["posGoal", "UIidle"], roles.GetConfigData(2)!.goal_pose);
        Assert.Equal("2:100", Text(roles.GetConfigData(2)!.recruit_consume));
        Assert.Equal([2u], roles.GetRoleIdList(-1));
        Assert.Null(roles.GetConfigData(3));
        Assert.Equal(4, log.Errors.Count);

        Assert.Equal(0u, roles.GetAttrValue(1, CoreConst.ALL_HEDGING_ID));
        Assert.Equal(4, log.Errors.Count);
        Assert.Equal(0u, roles.GetAttrValue(1, STEAL));
        Assert.Equal("No attr: 2 role ID: 1", log.Errors[^1]);
    }

    static string Sums(Action<AttrSums> source)
    {
        var sums = new AttrSums();
        source(sums);
        return string.Join(" | ", new[] { sums.baseAttrs, sums.hedgeAttrs, sums.hedgeLevelAttrs, sums.multHedgeAttrs }.Select(Text)).TrimEnd(' ', '|');
    }

    [Fact]
    public void Training()
    {
        string Train(uint current, bool addAll) => Sums(sums => AttrHelper.GetDrillVocationListAttr(new()
        {
            cur_class = current,
            class_info = [new() { prop_value = [10, 1, 0] }, new() { prop_value = [7] }, new() { prop_value = [20, 1, 5] }],
        }, 1, addAll, sums));

        Assert.Equal("1:30 | 3:5", Train(4, addAll: true));
        Assert.Equal("", Train(4, addAll: false));
        Assert.Equal("1:20 | 3:5", Train(3, addAll: false));
        Assert.Equal("", Train(0, addAll: true));
    }

    [Fact]
    public void A_promoted_role_has_its_own_badges()
    {
        Assert.Equal("| 3:50", Sums(sums => AttrHelper.GetBadgeBookAttrByBookId(badges, 9, sums)).Trim());
        Assert.Equal("|  |  | 5:4", Sums(sums => AttrHelper.GetBadgeBookAttrByBookId(badges, 10, sums)).Trim());
    }

    [Fact]
    public void Role_hall()
    {
        var role = Role();
        role.new_role_hall = new() { position = 4, role_halls = [new() { role_id = 70, role_grade = 1 }] };
        Assert.Equal("1:2 | 2:3", Sums(sums => AttrHelper.GetRoleHallAttr(role, sums)));
        Assert.Equal("1:5", Sums(sums => AttrHelper.GetTalentAddAttr(role, sums)));

        // Two entries above grade 5 lift the hall to its third talent: 5 x 3, and 2.5 rounded down.
        role.new_role_hall.role_halls.AddRange([new() { role_grade = 6 }, new() { role_grade = 7 }]);
        Assert.Equal("1:15 | 2:2", Sums(sums => AttrHelper.GetTalentAddAttr(role, sums)));

        role.new_role_hall.position = 5;
        Assert.Equal("", Sums(sums => AttrHelper.GetRoleHallAttr(role, sums)));
        Assert.Equal("", Sums(sums => AttrHelper.GetTalentAddAttr(role, sums)));
    }

    [Theory]
    [InlineData(10, 1, "| 2:6")]
    [InlineData(9, 1, "")]
    [InlineData(10, 0, "")]
    public void Pets_cheer_while_they_are_strong_enough(uint strength, uint teamLevel, string expected)
        => Assert.Equal(expected, Sums(sums => AttrHelper.GetPartnerAttr(new()
        {
            cheer_team = new() { level = teamLevel, slots = [new(), new() { pet_id = 1 }] },
            pets = [new() { id = 1, level = 1, strength = strength }],
        }, sums)).Trim());

    [Fact]
    public void Season()
    {
        var role = Role();
        role.competition_attrs = [new() { career_id = 3, skill_enable = 1 }, new() { career_id = 4, free_nodes = [1], skill_enable = 1 }];
        Assert.Equal("1:3", Sums(sums => AttrHelper.GetSeasonPointAddAttr(role, sums)));
        Assert.Equal(77u, AttrHelper.GetSeasonAddEnableSkill(role));
        role.competition_attrs.Insert(0, new() { career_id = 4 });
        Assert.Equal(0u, AttrHelper.GetSeasonAddEnableSkill(role));
    }
}
