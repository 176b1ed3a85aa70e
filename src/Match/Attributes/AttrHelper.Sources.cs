namespace Courtlark.Match;

/// <summary>Works out the attributes of a role: what comes from outside, such as outfits, badges and titles.</summary>
public static partial class AttrHelper
{
    /// <summary>From this grade on an entry of the role hall lifts the hall's talent.</summary>
    const uint TALENT_GRADE = 6;

    public static void FashionPromoteAttr(RoleInfoCore? roleInfo, AttrSums sums)
    {
        if (roleInfo == null)
        {
            Debug.LogError("roleInfo is null!");
            return;
        }
        foreach (var (slot, fashion) in WornFashions(roleInfo))
        {
            var attrs = new OrderedDictionary<uint, uint>(fashion.attrs);
            AddImprovements(slot, attrs);
            sums.Add(attrs);
        }
    }

    /// <summary>A role of a promotion match has the badges of its table instead of the book's.</summary>
    public static void GetBadgeBookAttrByBookId(BadgeBook? book, uint limitRoleId, AttrSums sums)
    {
        if (limitRoleId != 0 && Table<PromotionConfig>().GetPromotionRoleInfo(limitRoleId) is { } promoted)
        {
            foreach (var (id, value) in promoted.badge_attr)
                sums.Add(id, value);
            return;
        }
        foreach (var badge in Badges(book))
            sums.Add(badge.addAttr);
    }

    /// <summary>The current training class, and with <paramref name="addAll"/> the earlier ones as well.</summary>
    public static void GetDrillVocationListAttr(VocationList? drill, uint roleId, bool addAll, AttrSums sums)
    {
        foreach (var (id, value) in DrillAttrs(drill, roleId, addAll))
            sums.Add(id, value);
    }

    public static void GetTitleAttr(uint titleId, AttrSums sums)
    {
        if (TitleOf(titleId) is { } title)
            sums.Add(title.attrsAdd);
    }

    public static void GetRoleHallAttr(RoleInfoCore roleInfoCore, AttrSums sums)
    {
        foreach (var attrs in RoleHallAttrs(roleInfoCore))
            sums.Add(attrs);
    }

    public static void GetPartnerAttr(MatchPartnerCheerTeamInfo? cheerTeamInfo, AttrSums sums)
    {
        foreach (var attrs in PartnerAttrs(cheerTeamInfo))
            sums.Add(attrs);
    }

    public static void GetTalentAddAttr(RoleInfoCore roleInfoCore, AttrSums sums)
    {
        if (roleInfoCore.new_role_hall is not { } hall)
            return;
        foreach (var addition in Table<TalentConfig>().GetTalentAddAttrs(GetRoleHallTalents(roleInfoCore.id, hall)))
        {
            if (AttrNames.GetAttrNameDataById(addition.attrID) is not { } data)
                continue;
            Debug.LogErrorFormat("球员id:{0}，当前职业殿堂所挂载的天赋增加的属性：id:{1},配置加成值:{2},类型：{3},名字：{4}",
                roleInfoCore.id, addition.attrID, addition.value, data.type, data.symbol);
            if (sums[data.type] is not { } attrs)
                continue;
            if (addition.paramOp == SkillSpecParamOp.eMulti && attrs.TryGetValue(data.id, out var value))
                attrs[data.id] = (uint)((Number)value * addition.value).floor;
            else
                attrs.AddTo(data.id, (uint)addition.value.floor);
        }
    }

    public static void GetSeasonPointAddAttr(RoleInfoCore roleInfoCore, AttrSums sums) => sums.Add(SeasonAttrs(roleInfoCore));

    /// <summary>The role's outfits that have a row. One that fills several slots counts once.</summary>
    static IEnumerable<(FashionSlotProto Slot, FashionData Fashion)> WornFashions(RoleInfoCore roleInfo)
    {
        var seen = new HashSet<uint>();
        foreach (var slot in roleInfo.fashion_slot_info)
            if (slot.goods_id != 0 && seen.Add(slot.goods_id) && Table<FashionConfig>().GetFashionData(slot.goods_id) is { } fashion)
                yield return (slot, fashion);
    }

    static void AddImprovements(FashionSlotProto slot, OrderedDictionary<uint, uint> attrs)
    {
        foreach (var id in slot.improve_attr_ids)
            if (Table<FashionConfig>().GetFashionImproveAttRangeData(id) is { } improvement)
                attrs.AddTo(improvement.attid, improvement.add_num);
    }

    static IEnumerable<BadgeAttrBaseConfig> Badges(BadgeBook? book)
    {
        foreach (var slot in book?.slot_list ?? [])
            if (slot.badge_id != 0 && Table<BadgeAttrConfig>().GetBaseConfig(slot.badge_id) is { } badge)
                yield return badge;
    }

    static IEnumerable<(uint Id, uint Value)> DrillAttrs(VocationList? drill, uint roleId, bool addAll)
    {
        if (drill == null || !addAll && drill.cur_class > drill.class_info.Count)
            return [];
        var current = (int)System.Math.Min(drill.cur_class, (uint)drill.class_info.Count);
        if (current < 1)
            return [];
        var values = drill.class_info[current - 1].prop_value.ToArray();
        if (addAll)
            foreach (var earlier in drill.class_info.Take(current - 1).Where(earlier => earlier.prop_value.Count == values.Length))
                for (var i = 0; i < values.Length; i++)
                    values[i] += earlier.prop_value[i];
        return MapDrillValues(values, roleId);
    }

    /// <summary>The n-th value of a training class belongs to the n-th property of the role's position.</summary>
    static IEnumerable<(uint Id, uint Value)> MapDrillValues(IReadOnlyList<uint> values, uint roleId)
    {
        if (PositionOf(roleId) is not { } position || Table<DrillConfig>().GetDrillClassMaxDic(position) is not { } properties)
            yield break;
        for (var i = 0; i < values.Count; i++)
            if (values[i] != 0 && properties.Find((uint)i + 1) is { } property)
                yield return (property.attr_id, values[i]);
    }

    static TitleItem? TitleOf(uint titleId) => titleId == 0 ? null : Table<TitleItemConfig>().GetTitleItemByID(titleId);

    static IEnumerable<OrderedDictionary<uint, uint>> RoleHallAttrs(RoleInfoCore roleInfo)
    {
        if (roleInfo.new_role_hall is not { } hall || hall.position != PositionOf(roleInfo.id))
            yield break;
        foreach (var entry in hall.role_halls)
            if (entry.role_id != 0 && Table<CareerThoryConfig>().GetRoleHallById(entry.role_id) is { } row)
                yield return row.GetAttrs(entry.role_grade);
    }

    /// <summary>The talents that the first role in the hall grants: one at once, and one by how many entries are of a high grade.</summary>
    internal static List<uint> GetRoleHallTalents(uint roleId, RaceRoleHall hall)
    {
        if (hall.position != PositionOf(roleId) || !hall.role_halls.Exists(entry => entry.role_id != 0)
            || Table<CareerThoryConfig>().GetRoleHallById(hall.role_halls[0].role_id) is not { } row)
            return [];
        var talents = new List<uint>();
        foreach (var place in (int[])[0, hall.role_halls.Count(entry => entry.role_grade >= TALENT_GRADE)])
            if (row.GetTalent(place) is not 0 and var talent && !talents.Contains(talent))
                talents.Add(talent);
        return talents;
    }

    /// <summary>The attributes from pets that are still strong enough to cheer.</summary>
    static IEnumerable<OrderedDictionary<uint, uint>> PartnerAttrs(MatchPartnerCheerTeamInfo? cheerTeamInfo)
    {
        if (cheerTeamInfo?.cheer_team is not { level: not 0 } cheerTeam)
            yield break;
        var partners = Table<PartnerConfig>();
        _ = uint.TryParse(partners.PartnerConfigDataByString("per_match_cast_strength")?.values, out var needed);
        foreach (var slot in cheerTeam.slots)
        {
            if (slot.pet_id == 0)
                continue;
            var pet = cheerTeamInfo.pets.Find(pet => pet.id == slot.pet_id);
            if ((pet?.strength ?? 0) >= needed)
                yield return partners.GetPetsAttrs(slot.pet_id, pet?.level ?? 0);
        }
    }

    static OrderedDictionary<uint, uint> SeasonAttrs(RoleInfoCore roleInfo)
        => SeasonOf(roleInfo) is { } season
            ? Table<SeasonAddPointsMatchCoreConfig>().GetAddValueByFreeNodes(season.career_id, season.free_nodes, roleInfo.competition_attrs)
            : [];
}
