using static Courtlark.Client.Records;

namespace Courtlark.Client;

/// <summary>What the screens of votes, draws and boxes ask.</summary>
public static partial class LuaHelper
{
    public static LuaTable? GetVoteActivityDic() =>
        Tables.voteActivityConfig.GetVoteActivityDic() is { Count: > 0 } rows ? Keyed(rows.Values, row => row.id, Record) : null;

    public static LuaTable? GetVoteContent(uint id) => LuaTool.GetLuaTable(Tables.voteActivityConfig.GetVoteContent(id));

    public static LuaTable? GetVoteLotteryDic() =>
        Tables.voteActivityConfig.GetVoteLotteryDic() is { Count: > 0 } rows ? Keyed(rows.Values, row => row.id, Record) : null;

    public static LuaTable? GetVoteLottery(uint id) => LuaTool.GetLuaTable(Tables.voteActivityConfig.GetVoteLottery(id));
    public static LuaTable? GetVoteExtend(uint channel, uint opid) => LuaTool.GetLuaTable(Tables.voteActivityConfig.GetVoteExtend(channel, opid));

    public static LuaTable GetSnatchTreasureByType(uint type) => ListOf(Tables.LotteryConfig.GetSnatchTreasureByType(type)?.Select(row =>
        RecordWith(row, new { times_range = ListOf(row.times_range), rare_item_id = ListOf(row.rare_item_id) })));

    public static LuaTable GetDrawGoodsID(uint poolid) => ListOf(Tables.LotteryConfig.GetGoodsByPoolID(poolid));

    /// <param name="id">The position in the pool, from 1.</param>
    public static LuaTable? GetDrawConfigByID(uint poolid, int id) =>
        RecordOf(Tables.LotteryConfig.GetMinmunDrawByID(poolid, id - 1), row => new { poolID = row.poolId, row.id, row.num, row.isRare, row.goodsID });

    public static LuaTable? GetDrawConsumeByID(uint poolid) =>
        Tables.LotteryConfig.GetDrawConsumeByID(poolid) is { } row ? CopyOf(row.consume, goods => CopyOf(goods)) : null;

    public static LuaTable? GetLuckLotteryByID(uint id) => LuaTool.GetLuaTable(Tables.LotteryConfig.GetLuckLotteryByID(id));

    /// <summary>All 0 for a box that was never opened.</summary>
    public static LuaTable GetLimitBoxInfo(int id)
    {
        var box = Me.boxInfo?.Find(box => box.goods_id == id) ?? new();
        return Record(new { box.goods_id, box.next_open_time, box.open_times });
    }

    public static void SetLimitBoxInfo(int id, uint time, uint count)
    {
        var box = (Me.boxInfo ??= []).FirstOrAdded(box => box.goods_id == id, () => new() { goods_id = (uint)id });
        (box.next_open_time, box.open_times) = (time, count);
    }

    public static LuaTable GetLimitBoxConfigInfo() => Keyed(Tables.LimitTimeBoxConfig.boxInfo.Values, row => row.id, Record);

    public static LuaTable GetBottomBoxConfig() => ListOf(Tables.BottomBoxConfig.GetBottomBoxConfig().Values, row =>
        new { id = row.ID, awardPackID = row.AwardPackID, row.Count, mustCount = row.MustCount });

    public static LuaTable GetBottomBoxInfo() => ListOf(Me.BottomBoxInfo, box => new { goodsID = box.goods_id, openTimes = box.open_times });
}
