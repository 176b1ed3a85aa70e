namespace vesk.proto.msg.core;

public class SkillSlotProto
{
    public uint id;
    public uint is_unlock;
    public string? skill_uuid;
    public uint skill_id;
    public uint skill_level;
    public uint strength_level;
}

public class FashionSlotProto
{
    public uint id;
    public string? fashion_uuid;
    public uint goods_id;
    public List<uint> improve_attr_ids = [];
    public uint change_id;
}

public class GoalShowSlotProto
{
    public uint id;
    public string? goal_show_uuid;
    public uint goal_show_id;
}

public class CompetitionAttribute
{
    public uint career_id;
    public List<uint> free_nodes = [];
    public uint skill_enable;
}

public class BadgeInfo
{
    public List<BadgeBook> badge_book = [];
}

public class BadgeBook
{
    public uint id;
    public string? name;
    public uint been_used;
    public List<BadgeSlot> slot_list = [];
    public uint level;
}

public class BadgeSlot
{
    public uint id;
    public BadgeSlotStatus status;
    public uint badge_id;
}

public class DrillInfo
{
    public List<VocationList> vocation_list = [];
}

public class VocationList
{
    public uint cur_class;
    public uint cur_use_point;
    public string? vocation_name;
    public List<ClassList> class_info = [];
}

public class VocationCurClass
{
    public List<uint> classs = [];
}

public class ClassList
{
    public List<uint> prop_value = [];
}

/// <summary>An item that the account owns.</summary>
public class GoodsProto
{
    public string? uuid;
    public uint id;
    public GoodsCategory category;
    public uint num;
    public uint level;
    public GoodsQuality quality;
    public uint is_equip;
    public uint time_left;
    public uint is_used;
    public uint exp;
    public List<uint> fashion_attr_id = [];
    public uint time_start;
    public uint time;
    public FashionImprove? fashion_improve_data;
    public FashionChange? fashion_change_data;
    public uint expire_time;
}

public class FashionImprove
{
    public List<uint> improve_attr_ids = [];
    public uint attr_state;
    public uint improve_times;
}

/// <summary>A change of an outfit for some days.</summary>
public class FashionChange
{
    public uint change_id;
    public uint start_time;
    public uint days;
}

/// <summary>The cheer team that an account brings along.</summary>
public class MatchPartnerCheerTeamInfo
{
    public PartnerCheerTeamInfo? cheer_team;
    public List<PetInfo> pets = [];
}

public class PartnerCheerTeamInfo
{
    public uint level;
    public List<PartnerCheerTeamSlot> slots = [];
}

public class PartnerCheerTeamSlot
{
    public uint pet_id;
    public uint unlock;
}

public class PetInfo
{
    public uint id;
    public uint level;
    public uint strength;
    public uint state;
    public uint strength_update_time;
    public uint max_strength;
}

public class RoleHall
{
    public uint position;
    public List<uint> id = [];
    public uint num;
    public uint fighter;
}

public class RaceRoleHall
{
    public uint position;
    public List<RoleHallData> role_halls = [];
}

public class RoleHallData
{
    public uint slot_id;
    public uint role_id;
    public uint role_grade;
}

public class RoleHonor
{
    public uint id;
    public List<RoleHonorOne> slots = [];
}

public class RoleHonorOne
{
    public uint id;
    public uint tid;
    public uint value;
    public uint actived;
    public uint type;
}

/// <summary>A box that opens again after a while.</summary>
public class LimitTimeBoxInfo
{
    public uint goods_id;
    public uint next_open_time;
    public uint open_times;
}
