namespace vesk.proto.msg.core;

/// <summary>A match's decisions, sent when its copies disagree.</summary>
public class MatchTraceData
{
    public MatchDetailData? detail_data;
    public List<MatchTracePlayerInfo> players = [];
    public List<MatchTraceEntry> trace_data = [];
    public string? version;
    public List<RoleAttrs> attr_data = [];
    public ExitGameReqInfo? exit_game_req;
    public ExitGameRespInfo? exit_game_resp;
    public List<MatchTraceSkillInfo> skill_infos = [];
    public List<FileMD5> config_md5 = [];
}

/// <summary>One decision in a trace: a draw, a phase, a state or a rate.</summary>
public class MatchTraceEntry
{
    /// <summary>The step in the upper half, the kind of entry in the lower.</summary>
    public int frame_and_type;

    public List<int> values = [];
}

/// <summary>A player of a traced match.</summary>
public class MatchTracePlayerInfo
{
    public int index;
    public int side;
    public int id;
    public string? name;
}

/// <summary>The skills that a player chose in a traced match, one after the other.</summary>
public class MatchTraceSkillInfo
{
    public int index;
    public List<MatchTraceSkillInfoEntry> entries = [];
}

/// <summary>A skill that a player chose in a traced match, and the input for it.</summary>
public class MatchTraceSkillInfoEntry
{
    public int dir;
    public int cmd;
    public uint ID;
}

/// <summary>The attributes with which a role played a traced match.</summary>
public class RoleAttrs
{
    public uint index;
    public List<Attr> attrs = [];
}

/// <summary>An attribute of a role in a traced match.</summary>
public class Attr
{
    public string? name;
    public uint value;
}

/// <summary>The hash of a table by which a traced match was played.</summary>
public class FileMD5
{
    public string? file;

    /// <summary>Hexadecimal.</summary>
    public string? md5;
}
