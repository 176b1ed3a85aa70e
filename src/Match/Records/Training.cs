namespace vesk.proto.msg.core;

/// <summary>Asks the server how far an account has trained.</summary>
public class GetDrillInfoReq
{
    public string? acc_id;
}

/// <summary>How far an account has trained, and the points that it has left.</summary>
public class GetDrillInfoResp
{
    public DrillInfo? drill_info;
    public uint plus_drill_point;
}

/// <summary>Asks the server to train a property.</summary>
public class AddPropLevelReq
{
    public uint vocation_index;
    public uint prop_index;
    public uint num;
}

/// <summary>The property after the training that was asked for.</summary>
public class AddPropLevelResp
{
    public uint result;
    public uint plus_drill_point;
    public uint prop_index;
    public uint prop_level;
    public uint vocation_index;
}

/// <summary>Asks the server for the next class of a position.</summary>
public class AddClassReq
{
    public uint vocation_index;
}

/// <summary>The class after the step that was asked for.</summary>
public class AddClassResp
{
    public uint result;
    public uint vocation_index;
    public uint cur_class;
    public uint plus_drill_point;
}

/// <summary>Asks the server to take back a position's training.</summary>
public class ResetDrillPointReq
{
    public uint vocation_index;
    public uint select_id;
}

/// <summary>The points that a position's training gives back.</summary>
public class ResetDrillPointResp
{
    public uint result;
    public uint return_point;
    public uint plus_drill_point;
    public uint vocation_index;
}
