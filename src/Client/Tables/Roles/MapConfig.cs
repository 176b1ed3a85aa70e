namespace Courtlark.Client;

/// <summary>A row of Map: a group of squads, and the attribute bonus that it gives.</summary>
public sealed class MapGroupData
{
    public uint id;
    public string groupName = "";
    public List<uint> groupIDs = [];
    public string describe = "";
    public uint attrID;
    public uint attrNum;
}

/// <summary>The groups of squads. Not registered: no screen shows them.</summary>
public sealed class MapConfig : ConfigBase
{
    public OrderedDictionary<uint, MapGroupData> mapConfig = [];
    public List<uint> mapConfigList = [];

    public MapConfig() => RegisterTable("Map", ReadData, TableOptions.Xml);

    public MapGroupData? GetMapGroupDataByID(uint index)
    {
        CheckState();
        return mapConfig.GetValueOrDefault(index);
    }

    /// <summary>For a grid of two rows that is filled column by column: every whole block a, b, c, d becomes a, c, b, d.</summary>
    public void SortMapList(List<uint> ids)
    {
        CheckState();
        for (var i = 1; i < ids.Count - 2; i += 4)
            (ids[i], ids[i + 1]) = (ids[i + 1], ids[i]);
    }

    void ReadData(TableRow row)
    {
        var group = new MapGroupData
        {
            id = row.UInt("id"),
            groupName = row.Text("squad_name"),
            groupIDs = row.OptionalUInts("squad_ids", '&'),
            describe = row.Text("describe"),
            attrID = row.UInt("attr_id"),
            attrNum = row.UInt("attr_num"),
        };
        mapConfig.Add(group.id, group);
        mapConfigList.Add(group.id);
    }
}
