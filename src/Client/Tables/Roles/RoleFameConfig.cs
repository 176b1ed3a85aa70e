namespace Courtlark.Client;

/// <summary>A row of RoleFame: a role in the hall of fame.</summary>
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
    public List<RoleDataInfo> infoList = [];
}

/// <summary>The hall of fame: roles that are presented for a time, each with a title and some figures.</summary>
public sealed class RoleFameConfig : ConfigBase
{
    /// <summary>Keyed by row number; the first row after the titles is 1.</summary>
    readonly OrderedDictionary<int, RoleFameData> addRoleFameDic = [];

    public RoleFameConfig() => RegisterTable("RoleFame", Read, TableOptions.NoSwitch | TableOptions.AllColumns | TableOptions.MayBeEmpty);

    public OrderedDictionary<int, RoleFameData> GetRoleFameConfig() => Checked(addRoleFameDic);

    void Read(TableRow row)
    {
        var fame = new RoleFameData
        {
            ID = row.UInt("id"),
            role_id = row.UInt("roleID"),
            startTime = row.Time("start_time"),
            endTime = row.Time("end_time"),
            title = row.Text("title"),
            recommend = row.UInt("recommend"),
        };
        for (var n = 1; row.Titles.Contains($"datatype{n}"); n++)
            fame.infoList.Add(new() { dataType = row.Text($"datatype{n}"), dataDec = row.Text($"data{n}"), showType = row.UInt($"showType{n}") });
        addRoleFameDic.Add(row.Line - 1, fame);
    }
}
