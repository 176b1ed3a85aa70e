/*
 * Mirrors the drill state that the server keeps and turns it into nested lists for scripts.
 * HandleGetDrillInfoRespID replaces the whole state, while the other three handlers change one
 * vocation in place, and only if the result is 0. Points are never calculated here: each
 * successful answer brings the new balance. Scripts are told last, and of failures as well.
 */
using static Courtlark.Client.Records;

namespace Courtlark.Client;

/// <summary>The signed-in account: its drill grounds, whose points raise the attributes of everybody who plays in a position.</summary>
public sealed partial class MainPlayer
{
    public DrillInfo? drill_Info; // a vocation, as the platform calls it, for each position
    public uint drill_point;

    public DrillInfo? GetDrillInfo => drill_Info;
    public uint DrillPoint { get => drill_point; set => drill_point = value; }

    public LuaTable? DrillInfo => drill_Info is not { } drill ? null : ListOf(drill.vocation_list, vocation => new
    {
        vocation.cur_class, vocation.cur_use_point, vocation.vocation_name, class_info = ListOf(vocation.class_info.Select(level => ListOf(level.prop_value))),
    });

    public void HandleGetDrillInfoRespID(Pack pack)
    {
        var answer = pack.Deserialize<GetDrillInfoResp>();
        drill_Info = answer.drill_info;
        drill_point = answer.plus_drill_point;
        Tell("Drill.GetDrillInfoResp", 0);
    }

    public void HandleAddPropLevelRespID(Pack pack)
    {
        var answer = pack.Deserialize<AddPropLevelResp>();
        if (answer.result == 0)
        {
            // The level goes to the class that the vocation is in now. prop_index counts from 1,
            // so 3 writes levels[2]; an unknown vocation, class or too high an index leaves the
            // levels alone, but the points are still updated.
            if (GetVocation(answer.vocation_index) is { } vocation && At(vocation.class_info, vocation.cur_class)?.prop_value is { } levels
                && answer.prop_index - 1 < levels.Count)
                levels[(int)answer.prop_index - 1] = answer.prop_level;
            drill_point = answer.plus_drill_point;
        }
        Tell("Drill.AddPropLevelResp", answer.result);
    }

    public void HandleAddClassRespID(Pack pack)
    {
        var answer = pack.Deserialize<AddClassResp>();
        if (answer.result == 0)
        {
            GetVocation(answer.vocation_index)?.cur_class = answer.cur_class;
            drill_point = answer.plus_drill_point;
        }
        Tell("Drill.AddClassResp", answer.result);
    }

    public void HandleResetDrillPointRespID(Pack pack)
    {
        var answer = pack.Deserialize<ResetDrillPointResp>();
        if (answer.result == 0)
        {
            if (GetVocation(answer.vocation_index) is { } vocation)
            {
                // Levels are set to 0 in every class and not removed, because
                // HandleAddPropLevelRespID writes only to places that exist.
                vocation.cur_class = 1;
                foreach (var level in vocation.class_info)
                    for (var i = 0; i < level.prop_value.Count; i++)
                        level.prop_value[i] = 0;
            }
            drill_point = answer.plus_drill_point;
        }
        Tell("Drill.ResetDrillPointResp", answer.result);
    }

    VocationList? GetVocation(uint number) => At(drill_Info?.vocation_list, number);
}
