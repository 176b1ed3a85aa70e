/*
 * Loads five tables of draws and answers lookups on them: lotteries by type and level, treasure
 * stores by group and type, and lucky draws with the prizes and prices of their pools. Most
 * dictionaries map a key to a list, because several rows may share a type, pool or id, and rows in
 * a list keep their file order. That order matters, since the getters mostly take the first row
 * that fits. LuckyLottery is registered as a file with its own public reader, which can be run
 * again on new text.
 */
using LotteryRecord = vesk.proto.config.LotteryConfig;

namespace Courtlark.Client;

/// <summary>A row of SnatchTreasureStoreConfig: a treasure store. Its times are seconds since 1970.</summary>
public sealed class SnatchTreasureData
{
    public uint id;
    public uint type;
    /// <summary>
    /// A store counts as open from start_time to end_time, both included, by the clock in
    /// GameSystem.mTime.
    /// </summary>
    public long start_time;
    public long end_time;
    /// <summary>
    /// Holds either exactly two numbers or nothing: "1,5" gives [1, 5], while a cell with one or
    /// three numbers leaves it empty.
    /// </summary>
    public List<uint> times_range = [];
    public uint awardpack;
    public uint consume_type;
    public uint consume_num_single;
    public uint discount_num_single;
    public uint multi_times;
    public uint consume_num_multi;
    public uint discount_num_multi;
    public long start_discount;
    public long end_discount;
    public List<uint> rare_item_id = [];
}

/// <summary>
/// A row of LuckyLotteryPoolAward, a prize of a lucky draw's pool; or of LuckyLotteryPoolConsume, the pool's prices, with nothing but
/// <see cref="consume"/>.
/// </summary>
public sealed class MinmunDrawData
{
    /// <summary>
    /// Set only for prizes. In a row of prices it stays 0, and the pool is known only by the key in
    /// addMinmumDrawConsumeDic.
    /// </summary>
    public uint poolId;
    public uint id;
    public uint num;
    public uint isRare;
    public uint goodsID;

    /// <summary>By the number of the price, from 1: a goods id and its count.</summary>
    public Dictionary<uint, Dictionary<uint, uint>> consume = [];
}

/// <summary>A row of LuckyLottery: a lucky draw, its times and its pictures.</summary>
public sealed class LuckLotteryData
{
    public uint id;
    public string? title;
    public string? icon;
    /// <summary>
    /// Two separate spans: showStart to showEnd, and activityStart to activityEnd. This class
    /// stores them but does not compare them with the clock.
    /// </summary>
    public long showStart;
    public long showEnd;
    public long activityStart;
    public long activityEnd;
    public string? bgIcon;
    public string? titleIcon;
    public string? activityDec;
    public uint limitLv;
    public uint isloop;
}

/// <summary>The draws: goods lotteries by level, time-limited treasure stores, and lucky draws with their pools and prices.</summary>
public sealed class LotteryConfig : ConfigBase
{
    /// <summary>
    /// Names the file both when it is registered and when its text is parsed, so the two must stay
    /// the same.
    /// </summary>
    const string LUCKY_FILE = "LuckyLottery";

    /// <summary>
    /// By type; each list holds the level bands of that type.
    /// </summary>
    public OrderedDictionary<uint, List<LotteryRecord>> configs = [];

    /// <summary>By group, then by type.</summary>
    public OrderedDictionary<uint, OrderedDictionary<uint, List<SnatchTreasureData>>> SnatchConfig = [];
    /// <summary>
    /// By pool id. The position in a list is the index that GetMinmunDrawByID expects, so sorting
    /// or removing rows changes which prize an index means.
    /// </summary>
    public OrderedDictionary<uint, List<MinmunDrawData>> addMinmumDrawDic = [];
    public OrderedDictionary<uint, List<MinmunDrawData>> addMinmumDrawConsumeDic = [];
    public OrderedDictionary<uint, List<LuckLotteryData>> addLuckLotteryDic = [];

    public LotteryConfig()
    {
        RegisterTable("Lottery", ReadLottery, TableOptions.NoSurplusCells);
        RegisterTable("SnatchTreasureStoreConfig", ReadSnatch, TableOptions.NoSurplusCells);
        RegisterTable("LuckyLotteryPoolAward", ReadPrize, TableOptions.MayBeEmpty);
        RegisterTable("LuckyLotteryPoolConsume", ReadPrices, TableOptions.MayBeEmpty);
        RegisterFile(LUCKY_FILE, ReadLuckLotteryConfig);
    }

    void ReadLottery(TableRow row) => configs.AddToList(row.UInt("type"), new()
    {
        type = row.UInt("type"),
        level_min = row.UInt("level_min"),
        level_max = row.UInt("level_max"),
        goods_id = row.UInt("goods_id"),
        consume_id = row.UInt("consume_id"),
        consume_num_single = row.UInt("consume_num_single"),
        consume_num_multi = row.UInt("consume_num_multi"),
        normal_award_pack = row.UInt("normal_award_pack"),
        special_award_pack = row.UInt("special_award_pack"),
    });

    /// <summary>
    /// Files a row under its group id first and then under its type, creating each level when it
    /// first appears. Rows with the same id and type stay together in one list.
    /// </summary>
    void ReadSnatch(TableRow row) => SnatchConfig.GetOrAdd(row.UInt("id")).AddToList(row.UInt("type"), new()
    {
        id = row.UInt("id"),
        type = row.UInt("type"),
        start_time = EventClock.ToSeconds(row.Date("start_time")),
        end_time = EventClock.ToSeconds(row.Date("end_time")),
        times_range = row.UInts("times_range", ',') is [_, _] range ? range : [],
        awardpack = row.UInt("awardpack"),
        consume_type = row.UInt("consume_type"),
        consume_num_single = row.UInt("consume_num_single"),
        discount_num_single = row.UInt("discount_num_single"),
        multi_times = row.UInt("multi_times"),
        consume_num_multi = row.UInt("consume_num_multi"),
        discount_num_multi = row.UInt("discount_num_multi"),
        start_discount = EventClock.ToSeconds(row.Date("start_discount")),
        end_discount = EventClock.ToSeconds(row.Date("end_discount")),
        rare_item_id = row.UInts("rare_item_id", ',', parsedOnly: true),
    });

    void ReadPrize(TableRow row) => addMinmumDrawDic.AddToList(row.UInt("pool_id"), new()
    {
        poolId = row.UInt("pool_id"),
        id = row.UInt("id"),
        num = row.UInt("num"),
        isRare = row.UInt("is_rare"),
        goodsID = row.UInt("goods_id"),
    });

    void ReadPrices(TableRow row)
    {
        // One row becomes one object that holds all prices of the cell.
        var prices = new MinmunDrawData();
        foreach (var entry in row.List("pool_consume", '&'))
        {
            var (goods, count) = TableCells.Halves(entry);
            // Count is read before the Add, so the first entry gets number 1 and the second number
            // 2. Each number leads to a dictionary with a single pair, the goods id and how many
            // are needed.
            prices.consume.Add((uint)prices.consume.Count + 1, new() { [row.ToUInt(goods)] = row.ToUInt(count) });
        }
        addMinmumDrawConsumeDic.AddToList(row.UInt("pool_id"), prices);
    }

    public void ReadLuckLotteryConfig(string text)
    {
        // Rows are appended to lists, so without this a second reading would double each lucky
        // draw.
        addLuckLotteryDic.Clear();
        TableText.Read(LUCKY_FILE, text, ReadLucky, TableOptions.MayBeEmpty);
    }

    void ReadLucky(TableRow row) => addLuckLotteryDic.AddToList(row.UInt("id"), new()
    {
        id = row.UInt("id"),
        title = row.TextOrNull("title"),
        icon = row.TextOrNull("icon"),
        showStart = row.Time("show_start"),
        showEnd = row.Time("show_end"),
        activityStart = row.Time("activity_start"),
        activityEnd = row.Time("activity_end"),
        bgIcon = row.TextOrNull("background_icon"),
        titleIcon = row.TextOrNull("title_icon"),
        activityDec = row.TextOrNull("activity_desc"),
        limitLv = row.UInt("limit_level"),
        isloop = row.UInt("is_loop"),
    });

    /// <summary>
    /// Both bounds count. With bands 1 to 10 and 11 to 20, level 11 gives the second; where bands
    /// overlap, the earlier row wins. An unknown type or a level outside the bands gives null.
    /// </summary>
    public LotteryRecord? GetLottery(uint type, uint level) => Checked(configs).Find(type)?.Find(band => band.level_min <= level && level <= band.level_max);

    /// <summary>The rows of the first group that is open now; its first row decides that.</summary>
    public List<SnatchTreasureData>? GetSnatchTreasureByType(uint type) => SnatchConfig.Values
        .Select(group => group.Find(type))
        .FirstOrDefault(rows => rows is [var first, ..] && first.start_time <= GameSystem.mTime && GameSystem.mTime <= first.end_time);

    /// <summary>
    /// Returns a new list in the order of the prizes, with repeated goods kept. An unknown pool
    /// gives null, not an empty list.
    /// </summary>
    public List<uint>? GetGoodsByPoolID(uint poolId) => addMinmumDrawDic.Find(poolId)?.ConvertAll(prize => prize.goodsID);

    /// <summary>Positions count from 0.</summary>
    public MinmunDrawData? GetMinmunDrawByID(uint poolId, int index) => Checked(addMinmumDrawDic).Find(poolId)?.ElementAtOrDefault(index);

    /// <summary>
    /// Only the pool's first row of prices counts here; its consume holds the numbered prices.
    /// </summary>
    public MinmunDrawData? GetDrawConsumeByID(uint poolId) => Checked(addMinmumDrawConsumeDic).Find(poolId)?.FirstOrDefault();

    /// <summary>
    /// Returns the first row with the id; further rows stay reachable only through
    /// addLuckLotteryDic.
    /// </summary>
    public LuckLotteryData? GetLuckLotteryByID(uint id) => Checked(addLuckLotteryDic).Find(id)?.FirstOrDefault();

    /// <summary>
    /// Assigns the callback instead of adding it, so the last one registered is the one that runs.
    /// A popup without the effect is silently passed over.
    /// </summary>
    public void RegistEffectCallBack(Action<int> callback, SceneObject popup) => popup.Get<GoodsLotteryPopupEffect>()?.OnFlyOver = callback;

    /// <summary>Skips the rest of the popup's fly-in.</summary>
    public void TriggerOnClick(SceneObject popup) => popup.Get<GoodsLotteryPopupEffect>()?.OnClickCallBack(popup);
}
