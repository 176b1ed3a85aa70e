namespace vesk.proto.msg.core;

/// <summary>A skill that a role brings into a match.</summary>
public class SkillSlotProto
{
    public uint id;
    public uint is_unlock;
    public string? skill_uuid;
    public uint skill_id;
    public uint skill_level;
    public uint strength_level;
}

/// <summary>A piece of the outfit that a role wears in a match.</summary>
public class FashionSlotProto
{
    public uint id;
    public string? fashion_uuid;
    public uint goods_id;
    public List<uint> improve_attr_ids = [];
    public uint change_id;
}

/// <summary>A goal show that a role brings into a match.</summary>
public class GoalShowSlotProto
{
    public uint id;
    public string? goal_show_uuid;
    public uint goal_show_id;
}

/// <summary>The free nodes on the season's board of a role's position.</summary>
public class CompetitionAttribute
{
    public uint career_id;
    public List<uint> free_nodes = [];
    public uint skill_enable;
}

/// <summary>The badges of an account in a match.</summary>
public class BadgeInfo
{
    public List<BadgeBook> badge_book = [];
}

/// <summary>A book of badges that a role of the match can carry.</summary>
public class BadgeBook
{
    public uint id;
    public string? name;
    public uint been_used;
    public List<BadgeSlot> slot_list = [];
    public uint level;
}

/// <summary>A place in a book of badges, and its badge.</summary>
public class BadgeSlot
{
    public uint id;
    public BadgeSlotStatus status;
    public uint badge_id;
}

/// <summary>How far an account in a match has trained each position.</summary>
public class DrillInfo
{
    public List<VocationList> vocation_list = [];
}

/// <summary>The training of one position.</summary>
public class VocationList
{
    public uint cur_class;
    public uint cur_use_point;
    public string? vocation_name;
    public List<ClassList> class_info = [];
}

/// <summary>The classes that the training of a position has reached.</summary>
public class VocationCurClass
{
    public List<uint> classs = [];
}

/// <summary>The trained properties of one class.</summary>
public class ClassList
{
    public List<uint> prop_value = [];
}

/// <summary>An item of an account in a match, such as a worn outfit, as the server tells it with the set-up.</summary>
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

/// <summary>How an outfit was improved.</summary>
public class FashionImprove
{
    public List<uint> improve_attr_ids = [];
    public uint attr_state;
    public uint improve_times;
}

/// <summary>Another look that an outfit has for some days.</summary>
public class FashionChange
{
    public uint change_id;
    public uint start_time;
    public uint days;
}

/// <summary>The team of pets that an account brings into a match.</summary>
public class MatchPartnerCheerTeamInfo
{
    public PartnerCheerTeamInfo? cheer_team;
    public List<PetInfo> pets = [];
}

/// <summary>The level and places of an account's team of pets.</summary>
public class PartnerCheerTeamInfo
{
    public uint level;
    public List<PartnerCheerTeamSlot> slots = [];
}

/// <summary>A place in the team of pets, and the pet there.</summary>
public class PartnerCheerTeamSlot
{
    public uint pet_id;
    public uint unlock;
}

/// <summary>A pet of the account, with its level and strength.</summary>
public class PetInfo
{
    public uint id;
    public uint level;
    public uint strength;
    public uint state;
    public uint strength_update_time;
    public uint max_strength;
}

/// <summary>The roles in an account's role hall, which strengthen those of a position.</summary>
public class RoleHall
{
    public uint position;
    public List<uint> id = [];
    public uint num;
    public uint fighter;
}

/// <summary>The places of an account's role hall that strengthen the roles of a position.</summary>
public class RaceRoleHall
{
    public uint position;
    public List<RoleHallData> role_halls = [];
}

/// <summary>A place in the role hall, with the role there and its grade.</summary>
public class RoleHallData
{
    public uint slot_id;
    public uint role_id;
    public uint role_grade;
}

/// <summary>A role's honours.</summary>
public class RoleHonor
{
    public uint id;
    public List<RoleHonorOne> slots = [];
}

/// <summary>An honour of a role, and how far a match has brought it.</summary>
public class RoleHonorOne
{
    public uint id;
    public uint tid;
    public uint value;
    public uint actived;
    public uint type;
}

/// <summary>A box of the account that opens again after a while, as the server tells it.</summary>
public class LimitTimeBoxInfo
{
    public uint goods_id;
    public uint next_open_time;
    public uint open_times;
}
