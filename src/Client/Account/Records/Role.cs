namespace Courtlark.Client;

/// <summary>A role that the account owns, as the client keeps it.</summary>
public sealed class Role(RoleInfo roleInfo)
{
    const uint BEST_QUALITY = 15;

    /// <summary>The server lists the skill slots in any order; here they come by their ids.</summary>
    public RoleInfo RoleInfo
    {
        get;
        set => field = Ordered(value);
    } = Ordered(roleInfo);

    public uint ID => RoleInfo.id;
    public uint RoleType() => RoleInfo.identity;
    public uint GetQuality() => RoleInfo.quality;
    public uint OwnLimitTime() => RoleInfo.free_time_limit;
    public uint Getproficiency() => RoleInfo.proficiency;
    public uint GetGrade() => RoleInfo.grade;

    public void SetQuality(uint new_quality) => RoleInfo.quality = Math.Min(new_quality, BEST_QUALITY);

    static RoleInfo Ordered(RoleInfo info)
    {
        info.skill_slot_info.Sort((a, b) => a.id.CompareTo(b.id));
        return info;
    }
}
