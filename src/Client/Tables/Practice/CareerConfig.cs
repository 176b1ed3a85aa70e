using vesk.proto.config;

namespace Courtlark.Client;

/// <summary>Career games against the computer: chapters of sections (single matches), their plots, star conditions and awards.</summary>
public sealed class CareerConfig : ConfigBase
{
    public OrderedDictionary<uint, ChapterConfig> chapterConfig = [];
    public OrderedDictionary<uint, SectionConfig> sectionConfig = [];
    public OrderedDictionary<uint, CareerAwardLibConfig> careerAwardLibConfig = [];

    /// <summary>Filled by scripts only.</summary>
    public OrderedDictionary<uint, AwardPackConfig> awardPackConfig = [];
    public OrderedDictionary<uint, List<PlotConfig>> plotConfig = [];
    public OrderedDictionary<uint, string> dialogConfig = [];
    public OrderedDictionary<uint, string> starConditionConfig = [];

    /// <summary>Assistant ids by section.</summary>
    public OrderedDictionary<uint, List<uint>> assistConfig = [];

    /// <summary>The price of a reset of a section's daily tries, by the number of resets.</summary>
    public OrderedDictionary<uint, BuyGameTimesConfig> sectionResetConfig = [];
    public OrderedDictionary<uint, List<uint>> sectionAwardsConfig = [];

    public CareerConfig()
    {
        const TableOptions lineFeeds = TableOptions.LineFeeds | TableOptions.MayBeEmpty;
        RegisterTable("Chapter", ParseChapterConfigTxt, lineFeeds);
        RegisterTable("Section", ParseSectionConfigTxt, lineFeeds);
        RegisterTable("CareerAwardLib", ParseCareerAwardLibConfigTxt, lineFeeds);
        RegisterTable("Plot", ParsePlotConfigTxt, TableOptions.MayBeEmpty);
        RegisterTable("StarCondition", row => starConditionConfig[row.UInt("condition_id")] = row.Text("condition"), TableOptions.MayBeEmpty);
        RegisterTable("SectionResetTimes", row => sectionResetConfig.TryAdd(row.UInt("reset_times"), new()
        {
            consume_type = row.UInt("consume_type"),
            consume = row.UInt("consume"),
        }), TableOptions.MayBeEmpty);
    }

    public ChapterConfig? GetChapterData(uint chapterID) =>
        Find(chapterConfig, "Chapter", chapterID).OrError($"【配置问题】没有找到chapterID : {chapterID}对应的信息, 配置文件[Chapter]");

    public SectionConfig? GetSectionData(uint sectionID) =>
        Find(sectionConfig, "Section", sectionID).OrError($"【配置问题】没有找到sectionID ： {sectionID}对应的信息， 配置文件[Section]");

    public AwardPackConfig? GetAwardPackConfig(uint packID) => Find(awardPackConfig, "awardPackConfig", packID);

    /// <summary>A library's packs are given in turn; <paramref name="times"/> counts from 1.</summary>
    public List<AwardConfig>? GetGoodsList(uint libID, int times) =>
        PacksOf(libID) is [_, ..] packs && times >= 1 ? GetAwardPackConfig(packs[(times - 1) % packs.Count])?.awards : null;

    public List<AwardConfig>? GetAwardList(uint libID) =>
        PacksOf(libID) is [var first, ..] ? GameSystem.Instance.AwardPackConfigData.GetAwardPackByID(first)?.awards : null;

    public List<uint>? GetSectionAllGoodsList(uint section_id) =>
        Checked(sectionAwardsConfig).Find(section_id, "【配置问题】没有找到对应section_id的数据: {0}, 配置文件[Section]");

    public string? GetStarConditionString(uint id, uint value) =>
        Find(starConditionConfig, "StarCondition", id).OrError($"【配置问题】没有找到id: {id}对应的信息, 配置文件[StarCondition]")?.Replace("%s%", $"{value}");

    List<uint>? PacksOf(uint library) => Checked(careerAwardLibConfig).GetValueOrDefault(library)?.award_pack;

    T? Find<T>(OrderedDictionary<uint, T> rows, string table, uint id) where T : class
    {
        CheckState();
        if (!rows.TryGetValue(id, out var row))
            LoggerHandler.PrintConfigError(table, (int)id);
        return row;
    }

    void ParseChapterConfigTxt(TableRow row) => chapterConfig[row.UInt("id")] = new()
    {
        id = row.UInt("id"),
        name = row.Text("name"),
        next_chapter_id = row.Text("next_chapter_id"),
        first_section_id = row.UInt("first_section_id"),
        area = row.Text("area"),
        unlock_level = row.UInt("unlock_level"),
        bronze_value = row.UInt("bronze_value"),
        bronze_award = row.UInt("bronze_award"),
        silver_value = row.UInt("silver_value"),
        silver_award = row.UInt("silver_award"),
        gold_value = row.UInt("gold_value"),
        gold_award = row.UInt("gold_award"),
        difficulty = row.UInt("difficulty"),
    };

    void ParseSectionConfigTxt(TableRow row)
    {
        var section = new SectionConfig
        {
            id = row.UInt("id"),
            name = row.Text("name"),
            type = row.OptionalUInt("type"),
            role_gift = row.OptionalUInt("role_gift"),
            icon = row.Text("icon"),
            coord_x = row.UInt("coord_x"),
            coord_y = row.UInt("coord_y"),
            next_section_id = row.Text("next_section_id"),
            costing = row.UInt("costing"),
            sweep_card = row.UInt("sweep_card"),
            daily_times = row.UInt("daily_times"),
            buy_consume = row.UInt("buy_consume"),
            member_need = row.UInt("member_need"),
            space_need = row.UInt("space_need"),
            condition_id = row.UInt("condition_id"),
            condition_value = row.UInt("condition_value"),
            award_id = row.UInt("award_id"),
            one_star_id = row.UInt("one_star_id"),
            one_star_value = row.UInt("one_star_value"),
            two_star_id = row.UInt("two_star_id"),
            two_star_value = row.UInt("two_star_value"),
            three_star_id = row.UInt("three_star_id"),
            three_star_value = row.UInt("three_star_value"),
            plot_begin_id = row.UInt("plot_begin_id"),
            plot_end_id = row.UInt("plot_end_id"),
            plot_intro = row.Text("plot_intro"),
            scene = row.Text("scene"),
            music = row.Text("music"),
            time = row.UInt("time"),
            team_side = row.UInt("team_side"),
            home_score = row.UInt("home_score"),
            guest_score = row.UInt("guest_score"),
            game_mode_id = row.UInt("game_mode_id"),
            loading = row.Text("loading"),
            icon_level = row.Text("icon_level"),
            frame = row.Text("frame"),
            recommend = row.Text("recommend"),
        };
        foreach (var (title, cell) in row.Cells.Where(cell => cell.Text != ""))
            ReadNumberedColumn(section, row, title, cell);
        sectionConfig[section.id] = section;
    }

    /// <summary>The columns that may come several times: "npc_id1", "npc_id2" and so on.</summary>
    void ReadNumberedColumn(SectionConfig section, TableRow row, string title, string cell)
    {
        if (title.Contains("npc_id"))
        {
            if (row.ToUInt(cell) is not 0 and var npc)
                section.npc_id.Add(npc);
        }
        else if (title.Contains("assistant_id"))
        {
            section.assistant_id = cell;
            AddIds(assistConfig);
        }
        else if (title.Contains("assistant_level"))
        {
            if (row.ToUInt(cell) is not 0 and var level)
                section.assistant_level = level;
        }
        else if (title.Contains("awards_id"))
            AddIds(sectionAwardsConfig);

        void AddIds(OrderedDictionary<uint, List<uint>> lists)
        {
            foreach (var id in cell.Split('&'))
                lists.AddToList(section.id, StrictCell.UInt(id));
        }
    }

    void ParseCareerAwardLibConfigTxt(TableRow row)
    {
        var library = new CareerAwardLibConfig
        {
            id = row.UInt("id"),
            loop_times = row.UInt("loop_times"),
            multiple_type = (AwardMultipleType)row.UInt("multiple_type"),
            multiple_value = row.UInt("multiple_value"),
        };
        library.award_pack.AddRange(row.Cells.Where(cell => cell.Title.Contains("award_pack")).Select(cell => row.ToUInt(cell.Text)).Where(pack => pack != 0));
        careerAwardLibConfig[library.id] = library;
    }

    void ParsePlotConfigTxt(TableRow row)
    {
        var dialog = new PlotConfig
        {
            id = row.UInt("id"),
            dialog_id = row.UInt("dialog_id"),
            next_dialog_id = row.UInt("next_dialog_id"),
            icon = row.Text("icon"),
            content = row.Text("content"),
        };
        plotConfig.AddToList(dialog.id, dialog);
        dialogConfig[dialog.dialog_id] = dialog.content;
    }
}
