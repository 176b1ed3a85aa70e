/*
 * Holds one hall of fame entry, which RoleFameConfig files by row number and not by ID.
 */
namespace Courtlark.Client;

public sealed class RoleFameData
{
    public sealed class RoleDataInfo
    {
        public string dataType = "";
        public string dataDec = "";
        public uint showType;
    }

    public uint ID;
    public uint role_id;

    /// <summary>Unix seconds.</summary>
    public long startTime, endTime;
    public string title = "";
    public uint recommend;
    /// <summary>
    /// One entry for each numbered column group, from datatype1 up to the first number without a
    /// title.
    /// </summary>
    public List<RoleDataInfo> infoList = [];
}
