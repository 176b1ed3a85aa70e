namespace vesk.proto.msg.core;

public class GetDrillInfoReq
{
    public string? acc_id;
}

public class GetDrillInfoResp
{
    public DrillInfo? drill_info;
    public uint plus_drill_point;
}

public class AddPropLevelReq
{
    public uint vocation_index;
    public uint prop_index;
    public uint num;
}

public class AddPropLevelResp
{
    public uint result;
    public uint plus_drill_point;
    public uint prop_index;
    public uint prop_level;
    public uint vocation_index;
}

public class AddClassReq
{
    public uint vocation_index;
}

public class AddClassResp
{
    public uint result;
    public uint vocation_index;
    public uint cur_class;
    public uint plus_drill_point;
}

public class ResetDrillPointReq
{
    public uint vocation_index;
    public uint select_id;
}

public class ResetDrillPointResp
{
    public uint result;
    public uint return_point;
    public uint plus_drill_point;
    public uint vocation_index;
}
