/*
 * Answers which grade cup class a ranked grade plays in, and gives out the cup's schedule and
 * bets. The constructor registers a reader for each of the three tables. ReadGradeConfig_txt fills
 * two dictionaries at once: the classes by their id, and a reverse index from ranked grade to
 * class id. A caller takes a player's ranked grade to GetCradeCupFitGradeID and passes the id it
 * gets to GetGradeCupGrade.
 */
namespace Courtlark.Client;

/// <summary>A row of GradeCupMatch: the grade cup's schedule and look.</summary>
public sealed class GradeCupMatch
{
    public uint id;
    public string? match_day;
    public string? match_start;
    public string? match_end;
    public uint join_times;
    public string? icon;
    public string? outsideicon;
    public string? describe;
    public string? name;
}

/// <summary>A row of GradeCupGrade: a class of the grade cup.</summary>
public sealed class GradeCupGrade
{
    public uint id;
    public string? name;

    /// <summary>The ranked grades that play in it.</summary>
    public List<uint> fit_grade = [];
    public uint is_open;
    public uint player_count;
    public uint round_times;
    public string? desc;
    public string? cup_resource;
    public string? name_resource;
    public string? top_resource;
    public uint awardpack_id;
}

/// <summary>A row of GradeCupBet: a bet on a match of the grade cup.</summary>
public sealed class GradeCupBet
{
    public uint id;
    public uint win_way;
    public uint win_score_range;
    public double odds;
    public uint service_charge;
    public uint bet_max;
    public uint bet_money_type;
    public string? desc;
    public uint single_price;
}

/// <summary>The grade cup: when it is played, its classes, and the bets on its matches.</summary>
public sealed class GradeCupConfig : ConfigBase
{
    /// <summary>
    /// Keyed by the class's own id, not by ranked grade.
    /// </summary>
    readonly OrderedDictionary<uint, GradeCupGrade> gradeCupGradeDic = [];

    /// <summary>Cup grades by ranked grade.</summary>
    readonly Dictionary<uint, uint> gradeCupCradeFitGradeDic = [];
    readonly OrderedDictionary<uint, GradeCupBet> gradeCupBetDic = [];
    /// <summary>
    /// Null until a row is read. Once it is set, the ??= in ReadConfig_txt doesn't even evaluate
    /// the cells of later rows.
    /// </summary>
    GradeCupMatch? gradeCupMatch;

    public GradeCupConfig()
    {
        // The class and bet tables add EmptyLines to these options; the schedule table does not.
        const TableOptions options = TableOptions.NoSurplusCells | TableOptions.MayBeEmpty;
        RegisterTable("GradeCupMatch", ReadConfig_txt, options);
        RegisterTable("GradeCupGrade", ReadGradeConfig_txt, options | TableOptions.EmptyLines);
        RegisterTable("GradeCupBet", ReadBetConfig_txt, options | TableOptions.EmptyLines);
    }

    public GradeCupMatch? GetGradeCupMatch() => gradeCupMatch;
    /// <summary>
    /// A ranked grade that no class lists gives 0, the default of uint, so 0 can't be told apart
    /// from a class with the id 0.
    /// </summary>
    public uint GetCradeCupFitGradeID(uint grade) => gradeCupCradeFitGradeDic.GetValueOrDefault(grade);
    /// <summary>
    /// Expects a class id, despite the parameter's name; an unknown id gives null.
    /// </summary>
    public GradeCupGrade? GetGradeCupGrade(uint grade) => gradeCupGradeDic.GetValueOrDefault(grade);
    /// <summary>
    /// Hands out the dictionary itself, not a copy, so whatever a caller changes in it changes this
    /// table for everyone.
    /// </summary>
    public OrderedDictionary<uint, GradeCupGrade> GetGradeCupDic() => gradeCupGradeDic;
    /// <summary>
    /// This too is the live dictionary, in the order in which the bets were first added.
    /// </summary>
    public OrderedDictionary<uint, GradeCupBet> GetGradeCupBetDic() => gradeCupBetDic;

    /// <summary>The first row counts.</summary>
    void ReadConfig_txt(TableRow row) => gradeCupMatch ??= new()
    {
        id = row.UInt("id"),
        match_day = row.TextOrNull("match_day"),
        match_start = row.TextOrNull("match_start"),
        match_end = row.TextOrNull("match_end"),
        join_times = row.UInt("join_times"),
        icon = row.TextOrNull("icon"),
        outsideicon = row.TextOrNull("outsideicon"),
        describe = row.TextOrNull("describe"),
        name = row.TextOrNull("name"),
    };

    /// <summary>
    /// The column titles "cup_resouce" and "name_resouce" are spelled differently from the fields
    /// they fill. They are lookup keys, so changing them here alone would ask for other columns.
    /// </summary>
    void ReadGradeConfig_txt(TableRow row)
    {
        var grade = new GradeCupGrade
        {
            id = row.UInt("id"),
            name = row.TextOrNull("name"),
            fit_grade = row.UInts("fit_grade", ','),
            is_open = row.UInt("is_open"),
            player_count = row.UInt("player_count"),
            round_times = row.UInt("round_times"),
            desc = row.TextOrNull("desc"),
            cup_resource = row.TextOrNull("cup_resouce"),
            name_resource = row.TextOrNull("name_resouce"),
            top_resource = row.TextOrNull("top_resource"),
            awardpack_id = row.UInt("awardpack_id"),
        };
        // A class with the id 2 and the fit_grade "4,5" maps both 4 and 5 to 2. If a later class
        // lists 5 as well, it takes 5 over, while 4 stays with class 2.
        foreach (var ranked in grade.fit_grade)
            gradeCupCradeFitGradeDic[ranked] = grade.id;
        // The indexer replaces an earlier class with the same id instead of throwing as Add would.
        gradeCupGradeDic[grade.id] = grade;
    }

    /// <summary>
    /// A later row with the same id replaces the earlier bet but keeps its place in the order.
    /// </summary>
    void ReadBetConfig_txt(TableRow row) => gradeCupBetDic[row.UInt("id")] = new()
    {
        id = row.UInt("id"),
        win_way = row.UInt("win_way"),
        win_score_range = row.UInt("win_score_range"),
        odds = row.Double("odds"),
        service_charge = row.UInt("service_charge"),
        bet_max = row.UInt("bet_max"),
        bet_money_type = row.UInt("bet_money_type"),
        desc = row.TextOrNull("desc"),
        single_price = row.UInt("single_price"),
    };
}
