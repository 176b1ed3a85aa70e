namespace Courtlark.Match;

/// <summary>Works out the attributes of a role, with which it plays a match, from its tables and from all that its account adds.</summary>
public static partial class AttrHelper
{
    static AttrNameConfig AttrNames => Table<AttrNameConfig>();

    /// <summary>The role's attributes and fighting capacity; talents count in a match only.</summary>
    public static AttrData GetRoleAttrs(RoleInfoCore roleInfo, MatchPartnerCheerTeamInfo? cheerTeamInfo, BadgeBook? book,
        VocationList? drill, uint titleId, uint limitRoleId, bool isOnMatch)
    {
        var skillLevels = GetAttrSkillLevels(roleInfo);
        var attrData = new AttrData();
        var sums = new AttrSums();
        foreach (var data in AttrNames.AttrNameDatas)
        {
            var value = AddAttrThroughSkill(GetAttrValue(roleInfo, data.id), data, skillLevels);
            if (data.type == AttributeType.HEDGINGLEVEL)
                sums.hedgeLevelAttrs[data.id] = value;
            else if (data.type == AttributeType.HEDGINGMULT)
                sums.multHedgeAttrs[data.id] = value;
            else
                attrData.attrs[data.symbol] = value;
        }

        FashionPromoteAttr(roleInfo, sums);
        GetBadgeBookAttrByBookId(book, limitRoleId, sums);
        Debug.LogFormat("Hedging level, calc begin. Role ID: {0}", roleInfo.id);
        GetDrillVocationListAttr(drill, roleInfo.id, addAll: true, sums);
        GetTitleAttr(titleId, sums);
        GetRoleHallAttr(roleInfo, sums);
        GetPartnerAttr(cheerTeamInfo, sums);
        if (isOnMatch)
            GetTalentAddAttr(roleInfo, sums);
        GetSeasonPointAddAttr(roleInfo, sums);

        CalcPromoteAttr(attrData, sums);
        CalcFightingCapacity(roleInfo.id, attrData);
        SaveAddRoleAttrs(roleInfo, cheerTeamInfo, book, drill, titleId);
        return attrData;
    }

    /// <summary>The role's value of one attribute as its table has it.</summary>
    public static uint GetAttrValue(RoleInfoCore roleInfo, uint attrID)
    {
        uint value;
        Number talent;
        if (roleInfo.level > 1)
        {
            var improved = Table<RoleImproveConfig>();
            value = improved.GetAttrValue(roleInfo.id, roleInfo.level, attrID);
            talent = improved.GetTalent(roleInfo.id, roleInfo.level);
        }
        else
        {
            var basic = Table<BaseDataConfig>();
            value = basic.GetAttrValue(roleInfo.id, attrID);
            talent = basic.GetTalent(roleInfo.id);
        }
        return AttrNames.IsFactor(attrID) ? (uint)((Number)value * (Number.one + talent)).ceiling : value;
    }

    /// <summary>The value with what the skills add to the attribute.</summary>
    public static uint AddAttrThroughSkill(uint attrValue, AttrNameData data, List<SkillLevel> skillLevels)
    {
        foreach (var skill in skillLevels)
            if (skill.additional_attrs.TryGetValue(data.symbol, out var raise))
                attrValue += raise;
        return attrValue;
    }

    /// <summary>The role's hedge levels by attribute id, without talents and season points. A flag of 1 counts its skills.</summary>
    public static OrderedDictionary<uint, uint> GetHedgingsLevel(RoleInfoCore roleInfo, MatchPartnerCheerTeamInfo? cheerTeamInfo,
        BadgeBook? book, VocationList? drill, uint titleId, uint flag, vesk.proto.msg.core.RoleHall? roleHall = null)
    {
        var skillLevels = flag == 1 ? GetAttrSkillLevels(roleInfo) : [];
        var sums = new AttrSums();
        foreach (var data in AttrNames.AttrNameDatas)
            if (data.type == AttributeType.HEDGINGLEVEL)
                sums.hedgeLevelAttrs[data.id] = AddAttrThroughSkill(GetAttrValue(roleInfo, data.id), data, skillLevels);

        FashionPromoteAttr(roleInfo, sums);
        GetBadgeBookAttrByBookId(book, limitRoleId: 0, sums);
        GetDrillVocationListAttr(drill, roleInfo.id, addAll: true, sums);
        GetTitleAttr(titleId, sums);
        GetPartnerAttr(cheerTeamInfo, sums);
        GetRoleHallAttr(roleInfo, sums);
        Debug.LogFormat("Hedging level, calc begin. Role ID: {0}", roleInfo.id);
        return sums.hedgeLevelAttrs;
    }

    /// <summary>The skill that the season gives to the role's position, 0 for none.</summary>
    public static uint GetSeasonAddEnableSkill(RoleInfoCore roleInfo)
        => SeasonOf(roleInfo) is { skill_enable: 1 } season
            ? Table<SeasonAddPointsMatchCoreConfig>().GetCurEnableSkillID(season.career_id)
            : 0;

    /// <summary>The account calls it when its base information has changed; nothing depends on it yet.</summary>
    public static void SendFightPowerChange()
    {
    }

    /// <summary>
    /// Hedge levels scale what the role has by itself. Shares of other attributes are taken from the values before that,
    /// and added together with the outside sources afterwards.
    /// </summary>
    static void CalcPromoteAttr(AttrData attrData, AttrSums sums)
    {
        var hedging = Table<HedgingConfig>();
        var attrs = attrData.attrs;

        var shares = new List<(string Symbol, uint Value)>();
        foreach (var (id, multiplier) in sums.multHedgeAttrs)
            foreach (var record in hedging.GetMultHedgeDataById(id) ?? [])
            {
                var symbol = AttrNames.GetAttrSymbol(record.oppositeID);
                if (attrs.TryGetValue(symbol, out var value))
                    shares.Add((symbol, Rounded((PrecNumber)value * ((PrecNumber)multiplier * record.factor))));
            }

        foreach (var (id, level) in sums.hedgeLevelAttrs)
        {
            if (hedging.GetHedgeLevelFactor(id) is not { } record)
                continue;
            var symbol = AttrNames.GetAttrSymbol(record.oppositeID);
            if (!attrs.TryGetValue(symbol, out var value))
                continue;
            var scaled = Rounded((PrecNumber)value * (PrecNumber.one + (PrecNumber)level * record.factor));
            attrs[symbol] = scaled;
            if (level == 0)
                continue;
            Debug.LogFormat("Hedging level, before: {0} -> {1}", symbol, value);
            Debug.LogFormat("Hedging level, after: {0} -> {1}", symbol, scaled);
        }

        foreach (var (symbol, value) in shares)
            attrs[symbol] += value;

        foreach (var additions in (ReadOnlySpan<OrderedDictionary<uint, uint>>)
            [sums.skillAdditionalAttrs, sums.baseAttrs, sums.hedgeAttrs, sums.otherAttrs])
            foreach (var (id, value) in additions)
            {
                var symbol = AttrNames.GetAttrSymbol(id);
                if (attrs.ContainsKey(symbol))
                    attrs[symbol] += value;
            }
    }

    /// <summary>The levels of the role's skills that raise attributes.</summary>
    static List<SkillLevel> GetAttrSkillLevels(RoleInfoCore roleInfo)
    {
        var skillLevels = new List<SkillLevel>();
        foreach (var slot in roleInfo.skill_slot_info)
            if (slot.skill_id != 0
                && Table<SkillConfig>().GetSkill(slot.skill_id) is { type: SkillType.ADDATTR } skill
                && skill.GetSkillLevel(slot.skill_level) is { } level)
                skillLevels.Add(level);
        return skillLevels;
    }

    /// <summary>The season's record of the role's position.</summary>
    static CompetitionAttribute? SeasonOf(RoleInfoCore roleInfo)
    {
        var position = PositionOf(roleInfo.id);
        return roleInfo.competition_attrs?.Find(season => season.career_id == position);
    }

    static uint? PositionOf(uint roleId) => (uint?)Table<BaseDataConfig>().GetConfigData(roleId)?.position;

    static uint Rounded(PrecNumber value) => (uint)value.round;

    static T Table<T>() where T : ConfigBase => ConfigManager.Instance.GetConfig<T>();
}
