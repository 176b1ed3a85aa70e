/*
 * Loads the ranking lists from one table and finds them by type and sub-type. The constructor
 * registers a reader that appends each row to a list in file order, and GetConfig searches that
 * list from the start.
 */
using RankingList = vesk.proto.config.RankConfig;

namespace Courtlark.Client;

/// <summary>The ranking lists: what each ranks, how long it is and when it is refreshed.</summary>
public sealed class RankConfig : ConfigBase
{
    public List<RankingList> configs = [];

    public RankConfig() => RegisterTable("Rank", row => configs.Add(new()
    {
        type = row.UInt("type"),
        sub_type = row.UInt("sub_type"),
        default_display = row.UInt("default_display"),
        points_name = row.Text("points_name"),
        des = row.Text("des"),
        limit_condition = row.Text("limit_condition"),
        count_range = row.UInt("count_range"),
        max_item = row.UInt("max_item"),
        max_enable_item = row.UInt("max_enable_item"),
        refresh_time = row.UInt("refresh_time"),
        click_refresh = row.UInt("click_refresh"),
        display_vip = row.UInt("display_vip"),
        display_win_times = row.UInt("display_win_times"),
    }));

    /// <summary>
    /// The enum values are compared as numbers with the table's columns, so they must stay in step
    /// with it. If two rows share both numbers, the first is returned; if none matches, the search
    /// result is null and goes to OrError.
    /// </summary>
    public RankingList? GetConfig(RankType rank_type, RankSubType rank_sub_type) =>
        configs.Find(list => list.type == (uint)rank_type && list.sub_type == (uint)rank_sub_type).OrError($"No Config : {rank_type} => {rank_sub_type}");
}
