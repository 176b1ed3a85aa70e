/*
 * Loads two tables, the boxes for a number of wins and the effect levels for amounts of goods, and
 * hands matching rows to Lua. The constructor registers one row reader for each table, and each
 * reader appends to its own list, so rows keep their file order and repeated ids stay side by
 * side. The static getters search those lists through GameSystem.Instance, so the game system must
 * already hold this config when they are called.
 */
namespace Courtlark.Client;

/// <summary>A row of FirstBoxWin: a box for the first wins, and how many open it.</summary>
public sealed class FirstWinBoxData
{
    public uint id;
    public uint win_count;
    public uint award_pack_id;
    public uint preview_goods_id;
    public string? preview_text;
    public uint is_full;
}

/// <summary>A row of EffectLevel: how grand the effect is for an amount of goods; both bounds count.</summary>
public sealed class FirstWinEffectLevelInfo
{
    public uint id;
    public uint level;
    public uint min;
    public uint max;
}

/// <summary>The boxes for the first wins.</summary>
public sealed class FirstBoxWinConfig : ConfigBase
{
    public List<FirstWinBoxData> FirstBoxWinDataConfig = [];
    public List<FirstWinEffectLevelInfo> FirstWinEffectLevelConfig = [];

    public FirstBoxWinConfig()
    {
        RegisterTable("FirstBoxWin", ReadBox, TableOptions.None, () => Log.Info(" FirstBoxWin 配置读取完成"));
        RegisterTable("EffectLevel", ReadEffect, TableOptions.None, () => Log.Info(" FirstWinEffectLevel 配置读取完成"));
    }

    void ReadBox(TableRow row) => FirstBoxWinDataConfig.Add(new()
    {
        id = row.UInt("id"),
        win_count = row.UInt("win_count"),
        award_pack_id = row.UInt("award_pack_id"),
        preview_goods_id = row.UInt("preview_goods_id"),
        preview_text = row.NonEmptyText("preview_text"),
        is_full = row.UInt("is_full"),
    });

    void ReadEffect(TableRow row)
    {
        // One cell holds both bounds: "10&50" gives min 10 and max 50. A missing part becomes 0,
        // so "10" alone gives min 10 and max 0, a range that no amount fits.
        var bounds = row.UInts("countrange", '&');
        FirstWinEffectLevelConfig.Add(new()
        {
            id = row.UInt("goodsid"),
            level = row.UInt("effectLevel"),
            min = bounds.ElementAtOrDefault(0),
            max = bounds.ElementAtOrDefault(1),
        });
    }

    /// <summary>
    /// Matches the exact number of wins, not "at least"; without a match, an empty list is
    /// converted.
    /// </summary>
    public static LuaTable GetFirstBoxWinDataConfig(uint winCount) =>
        LuaTool.toLuaToTable(GameSystem.Instance.FirstBoxWinConfig.FirstBoxWinDataConfig.FindAll(box => box.win_count == winCount));

    public static LuaTable? GetFirstWinEffectConfig(uint goodsId, uint amount)
    {
        // Where ranges of the same goods overlap, the row that comes first in the file wins.
        var found = GameSystem.Instance.FirstBoxWinConfig.FirstWinEffectLevelConfig.Find(effect => effect.id == goodsId && effect.min <= amount && amount <= effect.max);
        if (found == null)
            Log.Error("no config info with this id!!");
        return LuaTool.GetLuaTable(found);
    }
}
