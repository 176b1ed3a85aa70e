using static Courtlark.Client.Records;

namespace Courtlark.Client;

/// <summary>The signed-in account: the roles that it owns or has borrowed, and their skills.</summary>
public sealed partial class MainPlayer
{
    const uint LEGEND_SLOT = 4;
    internal const uint SKILL_STORE = 2, GOAL_SHOW_STORE = 11;

    public List<Role> RoleList = [];
    public List<uint> addedRoleIdList = []; // by invitations
    public List<LegendSkill>? legendSkills;
    public List<RoleHonor>? honorList;
    public RoleExchangeInfo? role_exchange;
    public LuaTable? _roleOperation;

    public List<uint> MapIDInfo = []; // of the role map
    public List<uint> NewMapIDList = [];
    public bool InitMap = true; // the role map was not opened yet

    public List<RoleHall>? roleHall;
    public int rh_left_times; // "rh" is the role hall
    public int rh_left_value;
    public int rh_swtich;

    public List<LegendSkill>? LegendSkills => legendSkills;
    public LuaTable? RoleOperation { get => _roleOperation; set => _roleOperation = value; }

    static BaseDataConfig RoleTable => GameSystem.Instance.RoleBaseConfigData2;

    public Role? GetRole(uint roleID) => RoleList.Find(role => role.ID == roleID);
    public RoleInfo? GetRoleInfo(uint roleID) => GetRole(roleID)?.RoleInfo;
    public bool HasRole(uint roleID) => GetRole(roleID) != null;
    public int RoleCountByType(uint type) => RoleList.Count(role => role.RoleType() == type);
    public bool RoleByType(uint roleID, uint type) => RoleList.Exists(role => role.ID == roleID && role.RoleType() == type);

    /// <summary>-1 for a role that isn't owned; so is the next.</summary>
    public int GetRoleMatchTimes(uint roleID) => GetRoleInfo(roleID) is { } role
        ? (int)((role.qualifying?.show_race_times ?? 0) + (role.regular?.show_race_times ?? 0)) : -1;

    public int GetRoleMatchProficiency(uint roleID) => GetRoleInfo(roleID) is { } role ? (int)role.proficiency : -1;

    public List<uint> GetRoleIDList() =>
        [.. from role in RoleList where RoleTable.GetConfigDataAppraisalServer(role.ID) != null select role.ID];

    public List<uint> GetRoleIDListByPostion(int[] positions) =>
        [.. from role in RoleList where RoleTable.GetConfigDataAppraisalServer(role.ID) is { } row && positions.Contains((int)row.position) select role.ID];

    public List<int> GetRolePositionList() =>
        [.. RoleList.Select(role => RoleTable.GetConfigData(role.ID)).OfType<RoleBaseData>().Select(row => (int)row.position).Distinct()];

    public bool RemoveRole(uint roleID) => GetRole(roleID) is { } role && RoleList.Remove(role);

    public void SetRoleFashionShow(uint roleID, uint flag)
    {
        foreach (var role in RoleList)
            if (role.ID == roleID)
                role.RoleInfo.is_show_fashion = flag;
    }

    public void ResetMatchInfo()
    {
        foreach (var role in RoleList)
            foreach (var counters in (GameData?[])[role.RoleInfo.qualifying, role.RoleInfo.clone_fight, role.RoleInfo.regular])
            {
                counters?.show_race_times = 0;
                counters?.show_win_times = 0;
            }
    }

    public void SetRoleInfo(RoleInfo info)
    {
        if (GetRole(info.id) is not { } role)
            return;
        info.acc_id = AccountID!;
        role.RoleInfo = info;
    }

    public void SetRoleInfoTime(RoleInfo info) => GetRoleInfo(info.id)?.free_time_limit = info.free_time_limit;
    public void SetRoleQuality(uint roleID, uint quality) => GetRoleInfo(roleID)?.quality = quality;

    public void SetRoleLvAndExp(uint roleID, uint level, uint exp)
    {
        if (GetRoleInfo(roleID) is { } role)
            (role.level, role.exp) = (level, exp);
        else
            Log.Error($"can not find role: {roleID}");
    }

    public void SetLegendSkill(uint skillId, uint level, uint strengthLevel)
    {
        foreach (var slot in RoleList.SelectMany(role => role.RoleInfo.skill_slot_info).Where(slot => slot.skill_id == skillId))
        {
            Log.Info($"----MainPlayer SetLegendSkill skillId {skillId}  level {level} strengthLevel {strengthLevel}");
            (slot.skill_level, slot.strength_level) = (level, strengthLevel);
        }
    }

    public void RemoveSlotInfo(uint roleID, string uuid)
    {
        foreach (var slot in GetRoleInfo(roleID)?.fashion_slot_info ?? [])
            if (slot.fashion_uuid == uuid)
                (slot.fashion_uuid, slot.goods_id) = (null!, 0);
    }

    /// <summary>Adds a role. If it is owned already, only the kind of ownership and its time limit change.</summary>
    public void AddInviteRoleInList(RoleInfo info)
    {
        addedRoleIdList.Add(info.id);
        if (GetRoleInfo(info.id) is { } held)
        {
            (held.identity, held.free_time_limit) = (info.identity, info.free_time_limit);
            return;
        }
        AddRole(info);
        if (RoleTable.GetConfigData(info.id) is { } row)
            SendGoodsLog("1", $"{info.id}", $"{row.name}", 1, "add Role");
    }

    void AddRole(RoleInfo info)
    {
        info.acc_id = AccountID!;
        RoleList.Add(new(info));
    }

    public List<SkillSlotProto>? GetRoleLegendSkillSlotProtos(uint roleID) => GetSkillSlots(roleID, legend: true);
    public List<SkillSlotProto>? GetRoleOrdinarySkillSlotProtos(uint roleID) => GetSkillSlots(roleID, legend: false);

    List<SkillSlotProto>? GetSkillSlots(uint roleID, bool legend)
    {
        var slots = ConfigManager.Instance.GetConfig<SkillConfig>().slots;
        return GetRoleInfo(roleID)?.skill_slot_info.FindAll(slot => slots.TryGetValue(slot.id, out var row) && row.type == LEGEND_SLOT == legend);
    }

    public bool CheckSkillInRole(uint roleID, string uuid) => GetRoleInfo(roleID)?.skill_slot_info.Exists(slot => slot.skill_uuid == uuid) == true;

    public bool CheckGShowInRole(uint roleID, string uuid) =>
        GetRoleInfo(roleID)?.goal_show_slot_info.Exists(slot => slot.goal_show_uuid == uuid) == true;

    /// <summary>Reports the state of a store's skill or goal show for a role. The callback is not called for one that the store lacks.</summary>
    /// <param name="callback">Gets: not for sale, owned, in the role's slots, level reached.</param>
    public void CheckGoodsStateInRole(GoodsCategory category, uint roleID, uint goodsID, Action<bool, bool, bool, bool>? callback)
    {
        var isSkill = category == GoodsCategory.GC_SKILL;
        if (GameSystem.Instance.StoreGoodsConfigData.GetStoreGoodsData(isSkill ? SKILL_STORE : GOAL_SHOW_STORE, goodsID) is not { } offer)
            return;
        var uuid = GetGoodsList(category, goodsID).FirstOrDefault()?.GetUUID();
        var isInRole = uuid != null && (isSkill ? CheckSkillInRole(roleID, uuid) : CheckGShowInRole(roleID, uuid));
        callback?.Invoke(offer.is_sell == 0, uuid != null, isInRole, Level >= offer.apply_min_level);
    }

    public LuaTable GetRoleExchange() => RecordsBy(role_exchange?.progress, entry => entry.id, entry => new { entry.id, entry.value, entry.value2 });

    public void HandleCorpsWeekAwardsUpdateID(Pack pack)
    {
        foreach (var role in pack.Deserialize<CorpsWeekAwardsUpdate>().roles)
            SetRoleInfoTime(role);
    }

    public void InitSkillActivatedInfo(SkillActivatedInfo record) =>
        LuaScriptMgr.Instance?.CallRequired("SGInfoCtrl.InitActivatedInfo", Codec.Encode(record));

    void TakeRoles(ExtraInfo extra, ExtraSimpleInfo simple)
    {
        extra.roles.ForEach(AddRole);
        legendSkills = simple.legend_skills;
        role_exchange = simple.role_exchange;
    }
}
