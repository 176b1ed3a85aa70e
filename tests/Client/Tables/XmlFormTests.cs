namespace Courtlark.Client.Tests;

/// <summary>The tables with the text switch off. The switch is the whole process's, so these run among the client's tests, one at a time.</summary>
public sealed class XmlFormTests : TableRowsTest
{
    public XmlFormTests() => CoreConst.IS_READ_TXT_CONFIG = false;

    /// <summary>A row is written "element=text element=text".</summary>
    static string Xml(params string[] rows) =>
        $"<Data>{string.Concat(rows.Select(row => $"<Line>{string.Concat(row.Split(' ').Select(Element))}</Line>"))}</Data>";

    static string Element(string cell) => new System.Xml.Linq.XElement(cell.Split('=')[0], cell.Split('=')[1]).ToString();

    [Fact]
    public void Other_tables_stay_text_and_some_files_are_not_read()
    {
        Assert.Equal("Home", Table<RegionConfig>(("RegionConfig", "id|name / 1|Home")).GetNameById(1));
        Assert.Equal([1, 1, 5, 5], new ConfigBase[] { new ArticleStrengthConfig(), new BadgeAttrConfig(), new SkillConfig(), new FashionConfig() }.Select(table => table.fileCount));
    }

    [Theory]
    [InlineData("switch= body_id=2 type_id=a head_id=b complexion=1", 2, 0)]
    [InlineData("switch=# body_id=2", 1, 0)]
    [InlineData("body_id=2 type_id=a head_id=b complexion=1", 1, 1)]
    [InlineData("switch= body_id=2 type_id=a complexion=1", 1, 1)]
    [InlineData("switch= body_id=2 type_id=a head_id=b complexion=x", 1, 1)]
    [InlineData("switch= body_id=1 type_id=a head_id=b complexion=1", 1, 1)]
    public void A_strict_form_needs_every_element_and_distinct_keys(string row, int rows, int errors)
    {
        var table = Table<BodyInfoListConfig>(("BodyInfoList", Xml("switch= body_id=1 type_id=a head_id=b complexion=0", row)));
        Assert.Equal((rows, errors), (table.configs.Count, Errors.Count));
    }

    [Fact]
    public void Elements_that_differ_from_the_columns()
    {
        Assert.Equal("1 2", Words(Table<AttrNameConfig>(("AttrName", Xml("ID=1 symbol=ph recommend=1&2"))).AttrNameDatas[0].recommend));
        var npcs = Table<NPCDataConfig>(("NPC", Xml("NPC_ID=1 roleid=7")), ("NPCmodify", Xml("switch= level=1 block=3&1.5")));
        Assert.Equal((0u, 1.5f), (npcs.NPCDatas[1].roleid, Assert.Single(npcs.NPCmodify[1]).hedging));

        var skills = Table<SkillConfig>(
            ("SkillAction", Xml("id=x")),
            ("SkillAttr", Xml("id=1 gender=2 equip_cond_id1=4 equip_cond_value1=9")),
            ("SkillLevel", Xml("id=1 level=1 consume=2:10&3:20")),
            ("SkillSlot", Xml("id=1 consume_id1=2 consume_value1=5")));
        var skill = skills.GetSkill(1)!;
        Assert.Equal((0u, "[4, 9]", 3u), (skill.gender, Words(skill.equip_conditions), Assert.Single(skill.levels[1].consumables).consumable_id));
        Assert.Single(skills.GetSlot(1)!.consumables);

        var common = Table<CommonConfig>(("Common", Xml("description=a value=", "description=a value=2", "description=b")));
        Assert.Equal("", common.GetString("a"));
        Assert.Contains("Warning: a is exist", Lines);
        Assert.Empty(Errors);
        Assert.Equal(3u, Table<TalentConfig>(("Talent", Xml("ID=5 types=3"))).GetConfigData(5)!.types);
    }

    public override void Dispose()
    {
        CoreConst.IS_READ_TXT_CONFIG = true;
        base.Dispose();
    }
}
