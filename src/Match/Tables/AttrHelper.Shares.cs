namespace Courtlark.Match;

/// <summary>Where the points of the role that was computed last come from, by attribute id, for the hall.</summary>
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
    }

    public static void PutRoleAttrs(RoleInfoCore roleInfo, BadgeBook? book, VocationList? drill, uint titleId)
    {
    }

    /// <summary>Turns hedge levels and multipliers into plain points on the attributes that they raise.</summary>
    public static OrderedDictionary<uint, uint> GetRoleShowOtherAttrInfo(OrderedDictionary<uint, uint> attr,
        OrderedDictionary<uint, uint> baseAttrs) => [];
}
