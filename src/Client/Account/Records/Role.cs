namespace Courtlark.Client;

/// <summary>A role that the account owns.</summary>
public sealed class Role(RoleInfo roleInfo)
{
    const uint BEST_QUALITY = 15;

    public RoleInfo RoleInfo = roleInfo;

    public uint ID => RoleInfo.id;
    public uint RoleType() => RoleInfo.identity;
    public uint GetQuality() => RoleInfo.quality;
    public uint OwnLimitTime() => RoleInfo.free_time_limit;
    public uint Getproficiency() => RoleInfo.proficiency;
    public uint GetGrade() => RoleInfo.grade;

    public void SetQuality(uint new_quality) => RoleInfo.quality = Math.Min(new_quality, BEST_QUALITY);
}
