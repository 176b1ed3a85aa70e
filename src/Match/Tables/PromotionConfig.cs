namespace Courtlark.Match;

public sealed class PromotionMatch
{
    public uint id;
    public string? show_time;
    public string? show_start_time;
    public string? show_end_time;
    public string? start_time;
    public string? end_time;
    public string? match_day;
    public string? image;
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
    public List<(uint, uint)> win_awards = [];
    public uint mail_id;
}

public sealed class PromotionRoleLib
{
    public uint role_lib;
    public List<uint> roles = [];
}

/// <summary>A role whose outfit, skills and badges are the same for everybody.</summary>
public sealed class PromotionRoleInfo
{
    public uint role_id;
    public List<uint> fashion = [];
    public uint skill_grid;
    public List<uint> skill = [];
    public List<uint> skill_lib = [];
    /// <summary>Attribute id and value.</summary>
    public List<(uint, uint)> badge_attr = [];
}

public sealed class PromotionSkillLib
{
    public uint skill_lib;
    public List<uint> skill_info = [];
}

/// <summary>Matches with fixed roles.</summary>
public sealed class PromotionConfig : ConfigBase
{
    public readonly OrderedDictionary<uint, PromotionMatch> promotionMatchDic = [];
    public readonly OrderedDictionary<uint, PromotionRoleLib> promotionLibDic = [];
    public readonly OrderedDictionary<uint, PromotionRoleInfo> promotionRolesDic = [];
    public readonly OrderedDictionary<uint, PromotionSkillLib> promotionSkillLibDic = [];

    public OrderedDictionary<uint, PromotionMatch> GetPromotionMatchDic() => promotionMatchDic;

    public PromotionMatch? GetPromotionMatch(uint id) => Find(promotionMatchDic, id, "PromotionMatch config not have config by id : {0}");

    public PromotionRoleLib? GetPromotionRoleLib(uint id) => Find(promotionLibDic, id, "PromotionRoleLib config not have config by id : {0}");

    public PromotionRoleInfo? GetPromotionRoleInfo(uint id) => Find(promotionRolesDic, id, "PromotionRoleInfo config not have config by id : {0}");

    public PromotionSkillLib? GetPromotionSkillLib(uint id) => Find(promotionSkillLibDic, id, "PromotionSkillLib config not have config by id : {0}");

    static TRow? Find<TRow>(OrderedDictionary<uint, TRow> rows, uint id, string missing) where TRow : class
    {
        if (rows.TryGetValue(id, out var row))
            return row;
        Debug.LogWarningFormat(missing, id);
        return null;
    }
}
