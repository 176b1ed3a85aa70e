namespace Courtlark.Match;

/// <summary>A row of PromotedMatch: a contest that is played with given roles.</summary>
public sealed class PromotionMatch
{
    public uint id;
    public string? show_time;
    public string? show_start_time;
    public string? show_end_time;
    public string? start_time;
    public string? end_time;
    public string? match_day;
    public string image = "";
    public string? enter_icon;
    public uint match_type;
    public uint race_times;
    public string? consume;
    public uint limit_time;
    public string? join_way;
    public uint role_limit;
    public List<uint> position_limit = [];
    public uint win_times;
    public uint lose_times;
    public List<KeyValuePair<uint, uint>> win_awards = [];
    public uint mail_id;
}

/// <summary>A row of PromotedRoleLib: roles to choose from.</summary>
public sealed class PromotionRoleLib
{
    public uint role_lib;
    public List<uint> roles = [];
}

/// <summary>A row of PromotedRoleInfo: a role whose outfit, skills and badges are the same for everybody.</summary>
public sealed class PromotionRoleInfo
{
    public uint role_id;
    public List<uint> fashion = [];
    public uint skill_grid;
    public List<uint> skill = [];
    public List<uint> skill_lib = [];
    /// <summary>Attribute id and value.</summary>
    public List<KeyValuePair<uint, uint>> badge_attr = [];
}

/// <summary>A row of PromotedSkill: skills to choose from.</summary>
public sealed class PromotionSkillLib
{
    public uint skill_lib;
    public List<uint> skill_info = [];
}

/// <summary>The contests in which everybody plays with given roles, and those roles.</summary>
public sealed class PromotionConfig : ConfigBase
{
    public readonly OrderedDictionary<uint, PromotionMatch> promotionMatchDic = [];
    public readonly OrderedDictionary<uint, PromotionRoleLib> promotionLibDic = [];
    public readonly OrderedDictionary<uint, PromotionRoleInfo> promotionRolesDic = [];
    public readonly OrderedDictionary<uint, PromotionSkillLib> promotionSkillLibDic = [];

    public PromotionConfig()
    {
        const TableOptions Options = TableOptions.EmptyLines | TableOptions.MayBeEmpty;
        RegisterTable("PromotedMatch", ReadMatch, Options);
        RegisterTable("PromotedRoleLib", row => promotionLibDic[row.UInt("role_lib")] = new()
        {
            role_lib = row.UInt("role_lib"),
            roles = row.UInts("roles", '&', parsedOnly: true),
        }, Options | TableOptions.CommentedKeptUnlessFirst);
        RegisterTable("PromotedRoleInfo", row => promotionRolesDic[row.UInt("role_id")] = new()
        {
            role_id = row.UInt("role_id"),
            fashion = row.UInts("fashion", '&', parsedOnly: true),
            skill_grid = row.UInt("skill_grid"),
            skill = row.UInts("skill", '&', parsedOnly: true),
            skill_lib = row.UInts("skill_lib", '&', parsedOnly: true),
            badge_attr = [.. row.List("badge_attr", '&').Select(item => TableCells.UIntPair(item))],
        }, Options | TableOptions.CommentedKeptUnlessFirst);
        RegisterTable("PromotedSkill", row => promotionSkillLibDic[row.UInt("skill_lib")] = new()
        {
            skill_lib = row.UInt("skill_lib"),
            skill_info = row.UInts("skill_info", '&', parsedOnly: true),
        }, Options | TableOptions.CommentedKeptUnlessFirst);
    }

    public OrderedDictionary<uint, PromotionMatch> GetPromotionMatchDic() => promotionMatchDic;

    public PromotionMatch? GetPromotionMatch(uint id) => Find(promotionMatchDic, id, "PromotionMatch config not have config by id : {0}");

    public PromotionRoleLib? GetPromotionRoleLib(uint id) => Find(promotionLibDic, id, "PromotionRoleLib config not have config by id : {0}");

    public PromotionRoleInfo? GetPromotionRoleInfo(uint id) => Find(promotionRolesDic, id, "PromotionRoleInfo config not have config by id : {0}");

    public PromotionSkillLib? GetPromotionSkillLib(uint id) => Find(promotionSkillLibDic, id, "PromotionSkillLib config not have config by id : {0}");

    void ReadMatch(TableRow row)
    {
        var match = new PromotionMatch
        {
            id = row.UInt("id"),
            show_time = row.TextOrNull("show_time"),
            show_start_time = row.TextOrNull("show_start_time"),
            show_end_time = row.TextOrNull("show_end_time"),
            start_time = row.TextOrNull("start_time"),
            end_time = row.TextOrNull("end_time"),
            match_day = row.TextOrNull("match_day"),
            image = row.Text("image"),
            enter_icon = row.TextOrNull("enter_icon"),
            match_type = row.UInt("match_type"),
            race_times = row.UInt("race_times"),
            consume = row.TextOrNull("consume"),
            limit_time = row.UInt("limit_time"),
            join_way = row.TextOrNull("join_way"),
            role_limit = row.UInt("role_limit"),
            position_limit = row.UInts("position_limit", '&', parsedOnly: true),
            win_times = row.UInt("win_times"),
            lose_times = row.UInt("lose_times"),
            mail_id = row.UInt("mail_id"),
        };
        if (row.Text("win_awards") is not "" and var awards)
            foreach (var item in awards.Split('&'))
                if (item.Contains(','))
                    match.win_awards.Add(TableCells.UIntPair(item, ','));
                else
                    Debug.LogError("Error Animation Sequence : " + item);
        promotionMatchDic[match.id] = match;
    }

    static TRow? Find<TRow>(OrderedDictionary<uint, TRow> rows, uint id, string missing) where TRow : class
    {
        if (rows.TryGetValue(id, out var row))
            return row;
        Debug.LogWarningFormat(missing, id);
        return null;
    }
}
