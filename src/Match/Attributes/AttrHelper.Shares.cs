namespace Courtlark.Match;

/// <summary>
/// Where the points of the role that was computed last come from, by attribute id: the show_ records for the hall,
/// the others as the tables have them. Each refresh replaces whole records, so readers never see half of one.
/// </summary>
public static partial class AttrHelper
{
    public static OrderedDictionary<uint, uint> _fashinon { get; private set; } = [];
    public static OrderedDictionary<uint, uint> _badge { get; private set; } = [];
    public static OrderedDictionary<uint, uint> _drill { get; private set; } = [];
    public static OrderedDictionary<uint, uint> _titlel { get; private set; } = [];
    public static OrderedDictionary<uint, uint> _roleHall { get; private set; } = [];
    public static OrderedDictionary<uint, uint> _skill { get; private set; } = [];
    public static OrderedDictionary<uint, uint> show_fashinon { get; private set; } = [];
    public static OrderedDictionary<uint, uint> show_badge { get; private set; } = [];
    public static OrderedDictionary<uint, uint> show_drill { get; private set; } = [];
    public static OrderedDictionary<uint, uint> show_titlel { get; private set; } = [];
    public static OrderedDictionary<uint, uint> show_roleHall { get; private set; } = [];
    public static OrderedDictionary<uint, uint> show_skill { get; private set; } = [];
    public static OrderedDictionary<uint, uint> show_partner { get; private set; } = [];
    public static OrderedDictionary<uint, uint> show_seasonAdd { get; private set; } = [];

    public static void SaveAddRoleAttrs(RoleInfoCore roleInfo, MatchPartnerCheerTeamInfo? cheerTeamInfo, BadgeBook? book,
        VocationList? drill, uint titleId)
    {
        var baseAttrs = Table<BaseDataConfig>().GetConfigData(roleInfo.id)?.attrs ?? [];
        OrderedDictionary<uint, uint> Shown(OrderedDictionary<uint, uint> attrs) => GetRoleShowOtherAttrInfo(attrs, baseAttrs);

        var skillLevels = GetAttrSkillLevels(roleInfo);
        var skills = new OrderedDictionary<uint, uint>();
        foreach (var data in AttrNames.AttrNameDatas)
            skills[data.id] = AddAttrThroughSkill(0, data, skillLevels);

        show_fashinon = Sum(WornFashions(roleInfo).Select(worn =>
        {
            var attrs = Shown(worn.Fashion.attrs);
            AddImprovements(worn.Slot, attrs);
            return attrs;
        }));
        show_badge = SumKnown(Badges(book).Select(badge => Shown(badge.addAttr)));
        show_drill = Shown(SumKnown(DrillAttrs(drill, roleInfo.id, addAll: true)));
        show_titlel = SumKnown(TitleOf(titleId) is { } title ? [Shown(title.attrsAdd)] : []);
        show_roleHall = SumKnown(RoleHallAttrs(roleInfo));
        show_skill = SumKnown([Shown(skills)]);
        show_partner = Sum(PartnerAttrs(cheerTeamInfo).Select(Shown));
        show_seasonAdd = SumKnown([Shown(SeasonAttrs(roleInfo))]);
    }

    public static void PutRoleAttrs(RoleInfoCore roleInfo, BadgeBook? book, VocationList? drill, uint titleId)
    {
        var skillLevels = GetAttrSkillLevels(roleInfo);
        var skills = new OrderedDictionary<uint, uint>();
        foreach (var data in AttrNames.AttrNameDatas)
            if (data.type == AttributeType.SKILLADDITIONAL)
                skills[data.id] = AddAttrThroughSkill(GetAttrValue(roleInfo, data.id), data, skillLevels);

        _skill = skills;
        _fashinon = Sum(WornFashions(roleInfo).Select(worn => worn.Fashion.attrs));
        _badge = SumKnown(Badges(book).Select(badge => badge.addAttr));
        _drill = SumKnown(DrillAttrs(drill, roleInfo.id, addAll: false));
        _titlel = SumKnown(TitleOf(titleId) is { } title ? [title.attrsAdd] : []);
        _roleHall = SumKnown((roleInfo.role_hall?.id ?? [])
            .Where(id => id != 0)
            .Select(id => Table<CareerThoryConfig>().GetRoleHallById(id)?.GetAttrs(roleInfo.grade) ?? []));
    }

    /// <summary>Turns hedge levels and multipliers into plain points on the attributes that they raise.</summary>
    public static OrderedDictionary<uint, uint> GetRoleShowOtherAttrInfo(OrderedDictionary<uint, uint> attr,
        OrderedDictionary<uint, uint> baseAttrs)
    {
        var hedging = Table<HedgingConfig>();
        var shown = new OrderedDictionary<uint, uint>();
        foreach (var (id, value) in attr)
        {
            var multiplied = hedging.GetMultHedgeDataById(id);
            foreach (var record in multiplied ?? [])
                if (baseAttrs.TryGetValue(record.oppositeID, out var basic))
                    shown.AddTo(record.oppositeID, Rounded((PrecNumber)basic * ((PrecNumber)value * record.factor)));

            if (hedging.GetHedgeLevelFactor(id) is { } level)
            {
                var points = baseAttrs.GetValueOrDefault(level.oppositeID) + shown.GetValueOrDefault(level.oppositeID);
                shown.AddTo(level.oppositeID, Rounded((PrecNumber)points * ((PrecNumber)value * level.factor)));
            }
            else if (multiplied == null)
                shown.TryAdd(id, value);
        }
        return shown;
    }

    static OrderedDictionary<uint, uint> Sum(IEnumerable<IEnumerable<KeyValuePair<uint, uint>>> sources)
    {
        var total = new OrderedDictionary<uint, uint>();
        foreach (var source in sources)
            foreach (var (id, value) in source)
                total.AddTo(id, value);
        return total;
    }

    /// <summary>Leaves out attributes that have no row.</summary>
    static OrderedDictionary<uint, uint> SumKnown(IEnumerable<IEnumerable<KeyValuePair<uint, uint>>> sources)
        => Sum(sources.Select(source => source.Where(attr => AttrNames.GetAttrNameDataById(attr.Key) != null)));

    static OrderedDictionary<uint, uint> SumKnown(IEnumerable<(uint Id, uint Value)> attrs)
        => SumKnown([attrs.Select(attr => KeyValuePair.Create(attr.Id, attr.Value))]);
}
