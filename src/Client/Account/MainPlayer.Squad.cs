/*
 * Holds the account's captain, squad, equipment, partners and fans, and answers what scripts and
 * screens ask about them. TakeSquad and TakeFans fill this state from messages; TakeSquad appends
 * to SquadInfo and EquipInfo, so Uninitialize has to empty both first. Later calls change the same
 * records in place, found by position and slot. A new captain goes through SwitchCaptain, which
 * strips the old one before CaptainID tells the listeners. GetRoleAttrData collects a role's
 * helpers through GetHelpOf and leaves the sums to AttrHelper.
 */
using vesk.proto.msg.core.conv;
using static Courtlark.Client.Records;

namespace Courtlark.Client;

/// <summary>The signed-in account: the captain and the squad who play for it, and the equipment, partners and fans that make them stronger.</summary>
public sealed partial class MainPlayer
{
    /// <summary>A change of the captain leaves the skill slots below this id as they are.</summary>
    const uint FIRST_SKILL_SLOT = 2000;

    public uint _captainID;
    public List<RoleInfo> CaptainInfos = [];
    public uint curHallRoleId;
    public List<FightRole> SquadInfo = [];
    public List<PrePositionInfo>? _pre_role_postions; // where the player would like to play
    public List<EquipInfo> EquipInfo = [];
    public PartnerInfo? PartnerInfo;
    public LuaTable? _fansTable;

    public Number SquadFightPower; // what the strength of the squad, and of each role, comes to
    public Dictionary<uint, Number> RoleFightPower = [];
    public bool isSendFightPower;

    /// <summary>
    /// Set announces even a value equal to the old one, but only once _isInitialized is true.
    /// </summary>
    public uint CaptainID { get => _captainID; set => Set(ref _captainID, value, DataType.CAPTAIN); }

    /// <summary>Setting it has no effect; set <see cref="CaptainID"/>.</summary>
    public Role? Captain { get => GetRole(CaptainID); set { } }

    public List<PrePositionInfo>? PreRolePostions { get => _pre_role_postions; set => _pre_role_postions = value; }
    public List<PrePositionInfo>? setPreRolePostion { set => PreRolePostions = value; }
    public LuaTable? FansTable { get => _fansTable; set => _fansTable = value; }

    public RoleInfo? GetCaptainInfo(uint captainID) => GetRoleInfo(captainID);

    /// <summary>The old captain gives back his skills, and all outfits are taken off.</summary>
    public void SwitchCaptain(uint captainID)
    {
        // Has to run while CaptainID still names the old captain; after the assignment below it
        // would empty the new one's slots.
        foreach (var slot in GetCaptainInfo(CaptainID)?.skill_slot_info ?? [])
        {
            if (slot.id < FIRST_SKILL_SLOT || !Utils.IsValidID(slot.skill_uuid))
                continue;
            // The uuid is the key to the goods, so the skill is unequipped before the slot forgets
            // it.
            GetGoods(GoodsCategory.GC_SKILL, slot.skill_uuid)?.Unequip();
            slot.skill_uuid = null!;
        }
        foreach (var outfit in FashionGoodsList.Values)
            outfit.Unequip();
        // Comes last, so that listeners find the old captain's skills and the outfits already
        // taken off.
        CaptainID = captainID;
    }

    /// <summary>Does nothing; scripts call it.</summary>
    public void CreateCaptainObj() { }

    /// <summary>
    /// Gives 0 for a position that no fighter holds.
    /// </summary>
    public uint GetFightRole(FightStatus position) => SquadInfo.Find(fighter => fighter.status == position)?.role_id ?? 0;

    public void SetFightRole(List<FightRole> squad)
    {
        // Entries are matched by status, not by index, and one whose status isn't held is passed
        // over, so the squad doesn't grow here. With 3 fighters held, only the first 3 entries
        // given are read.
        foreach (var fighter in squad.Take(SquadInfo.Count))
            SquadInfo.Find(held => held.status == fighter.status)?.role_id = fighter.role_id;
    }

    public bool IsInSquad(uint roleID) => SquadInfo.Exists(fighter => fighter.role_id == roleID);
    /// <summary>
    /// Hands out the held list itself, not a copy: SetEquipInfoBySlotID writes through it.
    /// </summary>
    public List<EquipmentSlot>? GetEquipInfoByPos(FightStatus position) => EquipInfo.Find(equipment => equipment.pos == position)?.slot_info;

    public string? GetEquipInfoBySlotID(FightStatus position, EquipmentSlotID id) =>
        EquipInfo.Where(equipment => equipment.pos == position).SelectMany(equipment => equipment.slot_info).FirstOrDefault(slot => slot.id == id)?.equipment_uuid;

    public void SetEquipInfoByPos(FightStatus position, List<EquipmentSlot> slots)
    {
        foreach (var slot in slots)
            SetEquipInfoBySlotID(position, slot.id, slot.equipment_uuid);
    }

    /// <summary>
    /// If the position or the slot is missing, nothing happens; no slot is created.
    /// </summary>
    public void SetEquipInfoBySlotID(FightStatus position, EquipmentSlotID id, string uuid) =>
        GetEquipInfoByPos(position)?.Find(slot => slot.id == id)?.equipment_uuid = uuid;

    /// <summary>A role's attribute totals, with its badges, its drill and the partners.</summary>
    public AttrData? GetRoleAttrData(uint roleID)
    {
        if (GetRoleInfo(roleID) is not { } role)
            return null;
        var (partners, book, drill) = GetHelpOf(role);
        return AttrHelper.GetRoleAttrs(GameUtils.ConvertRoleInfo(role)!, partners, book, drill, 0, 0, false);
    }

    /// <summary>What adds to a role's own attributes.</summary>
    internal (Core.MatchPartnerCheerTeamInfo Partners, Core.BadgeBook? Book, Core.VocationList? Drill) GetHelpOf(RoleInfo role)
    {
        var partners = new MatchPartnerCheerTeamInfo { cheer_team = PartnerInfo?.cheer_team };
        partners.pets.AddRange(PartnerInfo?.pets ?? []);
        var book = role.badge_book_id != 0 ? badgeSystemInfo.GetBadgeBookByBookId(role.badge_book_id) : null;
        // At counts from 1, so position 3 reads index 2. Position 0 wraps round to the largest
        // uint, fails the bounds check and gives null, as does a position past the end.
        var drill = RoleTable.GetConfigData(role.id) is { } row ? At(drill_Info?.vocation_list, (uint)row.position) : null;
        return (Converter.ToCore(partners), book != null ? Converter.ToCore(book) : null, drill != null ? Converter.ToCore(drill) : null);
    }

    void TakeSquad(PlayerInfo info, ExtraInfo extra, ExtraComplexInfo complex)
    {
        CaptainID = info.captain;
        CaptainInfos = extra.captains;
        PartnerInfo = complex.partner_info;
        SquadInfo.AddRange(extra.squad);
        foreach (var position in extra.equipments)
        {
            // A slot sent without equipment_id gets its id and level from the goods with its uuid,
            // so EquipmentGoodsList must be filled before this runs. Other slots stay as sent.
            foreach (var slot in position.slot_info)
                if (slot.equipment_id == 0 && EquipmentGoodsList.TryGetValue(slot.equipment_uuid, out var worn))
                    (slot.equipment_id, slot.equipment_level) = (worn.GetID(), worn.GetLevel());
            EquipInfo.Add(position);
        }
    }

    void TakeFans(List<FanItem>? fans)
    {
        if (fans is not { Count: > 0 })
        {
            Log.Info("------this.FansTable null----");
            FansTable = null;
            return;
        }
        fans.ForEach(_ => Log.Info($"------this.FansTable 0000000000000----:{fans.Count}"));
        // The member names become the field names in the table: scripts read partnerId and
        // playerId, so renaming a member here breaks them.
        FansTable = ListOf(fans, fan => new
        {
            partnerId = fan.id, fan.uuid, playerId = fan.equip_role_id, fan.level,
            attrs = ListOf(fan.attrs, attr => new { attr.id, attr.value }),
            potentials = ListOf(fan.potentials, potential => new { potential.id, potential.trigger_odd, potential.last_time, potential.affect_num }),
        });
    }
}
