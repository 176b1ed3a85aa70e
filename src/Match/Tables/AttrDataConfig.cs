namespace Courtlark.Match;

/// <summary>A ready-made computer player for a range of account levels, a winning streak and a position.</summary>
public sealed class RobotAttrData
{
    public uint min_level;
    public uint max_level;
    public uint winning_streak;
    public PositionType position;
    public AttrData? attrData;
}

public sealed class AttrDataConfig : ConfigBase
{
    public readonly List<RobotAttrData> robotAttrDatas = [];
}
