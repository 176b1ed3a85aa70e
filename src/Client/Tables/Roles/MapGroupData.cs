namespace Courtlark.Client;

/// <summary>A group of squads, and the attribute bonus that it gives.</summary>
public sealed class MapGroupData
{
    public uint id;
    public string groupName = "";
    public List<uint> groupIDs = [];
    public string describe = "";
    public uint attrID;
    public uint attrNum;
}
