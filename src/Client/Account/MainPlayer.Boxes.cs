/*
 * Holds the account's records of boxes, the lottery and the piggy bank, and offers the first-win
 * record to scripts as a Lua table. TakeBoxes fills the fields from three records, but leaves
 * boxInfo and MinmunDrawInfo alone.
 */
using static Courtlark.Client.Records;

namespace Courtlark.Client;

/// <summary>The signed-in account: boxes, the lottery, the piggy bank, and what else a win, a draw or patience opens.</summary>
public sealed partial class MainPlayer
{
    public FirstBoxWinInfo? firstBoxWinInfo;
    /// <summary>
    /// Made when luaFirstBoxWinInfo is first read with a record present. A script that keeps the
    /// table sees new values only after the property is read again.
    /// </summary>
    public LuaTable? _luaFirstBoxWinInfo;
    public uint first_win_time; // today
    public uint assist_first_win_times;
    public List<LimitTimeBoxInfo>? boxInfo;
    public List<BottomBoxInfo>? BottomBoxInfo;
    public LotteryInfo? LotteryInfo;
    public LuaTable? _minmunDrawInfo;
    public PiggyBankActivityInfo? piggyBankActivityInfo;

    /// <summary>Always the same table, filled anew.</summary>
    public LuaTable? luaFirstBoxWinInfo =>
        firstBoxWinInfo is { } record ? LuaTool.CopyMembers(FirstWinFields(record), _luaFirstBoxWinInfo ??= LuaTool.CreateLuaTable()) : null;

    internal static object FirstWinFields(FirstBoxWinInfo record) =>
        new { record.last_time, record.win_count, award_win_count = ListOf(record.award_win_count), awards = ListOf(record.awards) };

    public LuaTable? MinmunDrawInfo { get => _minmunDrawInfo; set => _minmunDrawInfo = value; }

    void TakeBoxes(PlayerInfo info, ExtraInfo extra, ExtraComplexInfo complex)
    {
        // Taken without a null check: a missing record clears the held one, and luaFirstBoxWinInfo
        // then gives null.
        firstBoxWinInfo = extra.first_box_win;
        first_win_time = info.first_win_time;
        assist_first_win_times = info.assist_first_win_times;
        BottomBoxInfo = complex.bottom_box_info;
        LotteryInfo = extra.lottery;
        piggyBankActivityInfo = complex.piggy_ank_info;
    }
}
