/*
 * Computes a role's attributes through AttrHelper and gives scripts the tables behind badges,
 * drill, improvements and honours. For a calculation, the role is first converted by GameUtils,
 * and HelpOf picks the partners, badges and drill that the type lets count. GetAttrShowInfo then
 * reads the shares that AttrHelper keeps in its static show_ dictionaries, so it must be called
 * after the calculation it is to explain and before another one. The other methods mainly project
 * config rows or the account's lists.
 */
using vesk.proto.msg.core.conv;
using static Courtlark.Client.Records;

namespace Courtlark.Client;

/// <summary>What the screens of a role ask: its attributes, badges, drill classes, improvements and honours.</summary>
public static partial class LuaHelper
{
    /// <param name="type">1: with the drill and without the badges; 2: with both; otherwise with the badges alone.</param>
    public static AttrData GetRoleAttrs(RoleInfo roleInfo, BadgeBook? book, uint type)
    {
        var (partners, badges, drill) = HelpOf(roleInfo, book, type);
        // The title is passed for every type here, whereas GetHedgingsLevel drops it for 0 and 1.
        return AttrHelper.GetRoleAttrs(GameUtils.ConvertRoleInfo(roleInfo)!, partners, badges, drill, Me.TitleId, 0, false);
    }

    /// <param name="type">As for <see cref="GetRoleAttrs"/>; 0 and 1 leave out the title and the skills that raise attributes.</param>
    public static OrderedDictionary<uint, uint> GetHedgingsLevel(RoleInfo roleInfo, BadgeBook? book, uint type)
    {
        var role = GameUtils.ConvertRoleInfo(roleInfo)!;
        var (partners, badges, drill) = HelpOf(roleInfo, book, type);
        // Title and flag go together, both 0 or both set. So type 0 counts the badges without a
        // title, and 3 counts the badges with one.
        var (titleId, flag) = type is 0 or 1 ? (0u, 0u) : (Me.TitleId, 1u);
        // The role's hall counts for type 2 alone; other types pass null even if the role has one.
        return AttrHelper.GetHedgingsLevel(role, partners, badges, drill, titleId, flag, type == 2 ? role.role_hall : null);
    }

    /// <summary>
    /// Partners count for every type. The middle item of GetHelpOf is discarded, as the badges come
    /// from the caller's book: a null book means no badges even for type 2. Type 1 gives the drill
    /// alone, 2 both, and 0 or 3 the badges alone.
    /// </summary>
    static (Core.MatchPartnerCheerTeamInfo, Core.BadgeBook?, Core.VocationList?) HelpOf(RoleInfo role, BadgeBook? book, uint type)
    {
        var (partners, _, drill) = Me.GetHelpOf(role);
        return (partners, type == 1 || book == null ? null : Converter.ToCore(book), type is 1 or 2 ? drill : null);
    }

    /// <summary>What each source added to an attribute in the last calculation.</summary>
    public static LuaTable GetAttrShowInfo(uint titleId) => Record(new
    {
        fashion = AttrHelper.show_fashinon.GetValueOrDefault(titleId),
        badge = AttrHelper.show_badge.GetValueOrDefault(titleId),
        drill = AttrHelper.show_drill.GetValueOrDefault(titleId),
        title = AttrHelper.show_titlel.GetValueOrDefault(titleId),
        roleHall = AttrHelper.show_roleHall.GetValueOrDefault(titleId),
        skill = AttrHelper.show_skill.GetValueOrDefault(titleId),
        partner = AttrHelper.show_partner.GetValueOrDefault(titleId),
        seasonAdd = AttrHelper.show_seasonAdd.GetValueOrDefault(titleId),
    });

    /// <summary>"1:10&amp;2:20" gives { [1] = 10, [2] = 20 }.</summary>
    public static LuaTable ParseAttrTable(string? text) => Keyed(Items(text, 2, '&', ':'), pair => uint.Parse(pair[0]), pair => uint.Parse(pair[1]));

    public static LuaTable? GetBadgeLevelConfig() => LuaConfigMgr.GenerateuintDict(Tables.BadgeAttrConfigData.levelConfig);
    public static LuaTable? GetBadgeGroup() => LuaConfigMgr.GenerateuintDict(Tables.BadgeAttrConfigData.groupConfig);

    public static LuaTable GetDrillAddClass(uint vocation) => CopyOf(Tables.drillConfig.GetDrillAddClass(vocation), row => Record(new
    {
        row.vocation, row.class_id, row.needpoint, row.addvalue, row.return_count, row.return_desc, row.scale, row.add_class_point,
        items = CopyOf(row.items), get_items = CopyOf(row.get_items),
    }));

    /// <summary>
    /// A vocation without an entry passes null rows to RecordsBy instead of failing on Values.
    /// </summary>
    public static LuaTable GetDrillClassMax(uint vocation) => RecordsBy(Tables.drillConfig.GetDrillClassMaxDic(vocation)?.Values, row => row.prop_id,
        row => new { row.vocation, row.prop_id, row.prop_enabled, prop_value = CopyOf(row.prop_value), row.attr_id });

    /// <summary>
    /// The table is made even if nothing is recommended. A null can't be held in a Lua table, so a
    /// script should test props and not the table itself.
    /// </summary>
    public static LuaTable GetDrillRecommend(int vocation, int class_id) =>
        Record(new { vocation, class_id, props = Tables.drillRecommentConfig.GetRecommendProps(vocation, class_id) is { } row ? ListOf(row.props) : null });

    /// <summary>
    /// Two keys differ from the fields they come from: goodAt goes out as goodsAt, and attrs as
    /// attr.
    /// </summary>
    public static LuaTable? GetRoleImproveInfoByID(uint id, uint level) => RecordOf(Tables.roleImproveConfig.GetRoleImproveInfoByID(id, level), row => new
    {
        row.id, row.level, row.need, row.name, row.need_icon, goodsAt = row.goodAt, row.special_attr, row.shape, attr = row.attrs, row.attrs_symbol, row.special_skill,
    });

    /// <summary>
    /// Gives one attribute of a level as a plain number, without building the record of
    /// GetRoleImproveInfoByID.
    /// </summary>
    public static uint GetRoleImproveAttrInfo(uint id, uint level, uint attrid) => Tables.roleImproveConfig.GetAttrValue(id, level, attrid);

    public static LuaTable? GetRoleHonor(uint id) => RecordOf(Tables.roleHonorConfig.GetRoleHonorById(id), row => new { row.id, slots = row.slot });

    public static LuaTable? GetRoleHonorDateType(uint id) =>
        RecordOf(Tables.roleHonorConfig.GetRoleHonorDateTypeById(id), row => new { row.roleId, row.name, row.icon, row.related_id, row.get_des });

    /// <summary>
    /// Honours and their slots are both keyed by id, so a script reaches a slot as
    /// honors[id].slots[slotId]. Nil means that the account has no honour list, not that the list
    /// is empty.
    /// </summary>
    public static LuaTable? GetRoleHonorFromeMainPlayer() => Me.honorList is not { } honors ? null : RecordsBy(honors, honor => honor.id, honor => new
    {
        honor.id, slots = RecordsBy(honor.slots, slot => slot.id, slot => new { slot.id, slot.tid, slot.value, slot.actived, slot.type }),
    });

    public static LuaTable? GetIntimacyScoreByID(uint id) => RecordOf(Tables.IntimacyScoreConfig.GetIntimacyScoreData(id), row =>
        new { id = row.ID, row.pitPath, first_awards = ListOf(row.first_awards), row.base_awards, row.bigAward, row.showAward, row.addLuck });

    public static LuaTable? GetIntimacyOpenID() => Me.intimacy_openID is { } ids ? ListOf(ids) : null;

    /// <summary>
    /// The keys keep the capitals of the fields, Role_id, Intimacy and Deliver, and Lua tells upper
    /// from lower case.
    /// </summary>
    public static LuaTable? GetRoleExchangeData(uint role_id) =>
        RecordOf(Tables.RoleExchangeConfig.GetRoleExchangeData(role_id), row => new { row.Role_id, row.Intimacy, Deliver = ListOf(row.Deliver) });

    public static LuaTable GetRoleExchangeList() => ListOf(Tables.RoleExchangeConfig.roleIdList);

    /// <summary>
    /// The outer table is keyed by ID, while decInfoTable is a numbered list that keeps the order
    /// of infoList.
    /// </summary>
    public static LuaTable GetRoleFameConfig() => RecordsBy(Tables.RoleFameConfig.GetRoleFameConfig().Values, row => row.ID, row => new
    {
        id = row.ID, roleid = row.role_id, row.title, start_time = row.startTime, end_time = row.endTime, row.recommend,
        decInfoTable = ListOf(row.infoList, info => new { info.dataType, info.dataDec, info.showType }),
    });
}
