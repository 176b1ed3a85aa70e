/*
 * Loads four store tables into dictionaries and answers lookups on them. The constructor pairs
 * each table name with a reader method, and each reader turns one row into an object and files it
 * under its store id or its own id. Offers and refresh prices form a list per store, while price
 * bands and activities have one entry per id. The price bands stay as text, and an activity
 * carries a floating_id that is not resolved here.
 */
using RefreshPrice = vesk.proto.config.StoreRefreshConsumeConfig;

namespace Courtlark.Client;

/// <summary>A row of StoreGoods: an offer of a store.</summary>
public sealed class StoreGoodsData
{
    public int store_good_grid;
    public int store_good_id;
    public int store_good_num;
    public int store_good_consume_type;
    public int store_good_price;
    public int store_goods_weight;
    public int apply_min_level;
    public int apply_max_level;
    public uint is_sell;
    public long start_date;
    public long limit_date;
    public double discount;
    public uint daily_limit;
    public uint forever_limit;
    public string? output_description;
    public string? deduction_num;
    public SkillExType skill_ex_type;
    /// <summary>
    /// Null when Utils.IsValidID turns the cell's text down, so test for null before reading the
    /// ranks.
    /// </summary>
    public List<uint>? corps_last_rank;

    public LuaTable GetData() => LuaTool.GetLuaTable(this)!;
}

/// <summary>A row of FloatingPriceStoreGoods: prices that change with the number bought.</summary>
public sealed class StoreFloatingPriceData
{
    public uint id;

    /// <summary>Bands of "start,end,price", joined by "&amp;".</summary>
    public string? price_str;
}

/// <summary>A row of StoreActivity: goods whose price changes with the number bought.</summary>
public sealed class StoreActivityData
{
    public uint id;
    public uint Goods_id;
    public uint floating_id;
}

/// <summary>What the stores offer, what refreshing one costs, and prices that change with the number bought.</summary>
public sealed class StoreGoodsConfig : ConfigBase
{
    const TableOptions OPTIONS = TableOptions.LineFeeds | TableOptions.MayBeEmpty;

    public OrderedDictionary<uint, List<RefreshPrice>> StoreRefreshConsumeDatas = [];
    /// <summary>
    /// Store id to that store's offers. A store without rows has no key, so the lookup gives null
    /// and not an empty list.
    /// </summary>
    public OrderedDictionary<uint, List<StoreGoodsData>> StoreDatas = [];
    public OrderedDictionary<uint, StoreFloatingPriceData> StoreFloatingPriceDic = [];
    public OrderedDictionary<uint, StoreActivityData> StoreActivityDatas = [];

    public StoreGoodsConfig()
    {
        RegisterTable("StoreRefreshConsume", ReadRefreshPrice, OPTIONS);
        RegisterTable("StoreGoods", ReadOffer, OPTIONS);
        RegisterTable("FloatingPriceStoreGoods", ReadFloatingPrice, OPTIONS);
        RegisterTable("StoreActivity", ReadActivity, OPTIONS);
    }

    /// <summary>
    /// The row's place matters as well as its times: GetConsume falls back on the last entry of the
    /// store's list, so moving rows in the table can change a price.
    /// </summary>
    void ReadRefreshPrice(TableRow row) => StoreRefreshConsumeDatas.AddToList(row.UInt("store_id"),
        new() { times = row.UInt("times"), consume_type = row.UInt("consume_type"), consume = row.UInt("consume") });

    void ReadOffer(TableRow row)
    {
        var offer = new StoreGoodsData
        {
            store_good_id = row.Int("goods_id"),
            store_good_consume_type = row.Int("consume_type"),
            store_good_price = row.Int("price"),
            store_goods_weight = row.Int("weight"),
            apply_min_level = row.Int("apply_min_level"),
            apply_max_level = row.Int("apply_max_level"),
            is_sell = row.UInt("is_sell"),
            start_date = row.Time("start_date"),
            limit_date = row.Time("limit_date"),
            discount = row.Double("discount"),
            daily_limit = row.UInt("daily_limit"),
            forever_limit = row.UInt("forever_limit"),
            output_description = row.TextOrNull("Output_description"),
            deduction_num = row.NonEmptyText("deduction_num"),
            skill_ex_type = (SkillExType)row.Int("skill_type"),
            corps_last_rank = Utils.IsValidID(row.Text("corps_last_rank")) ? row.UInts("corps_last_rank", ',', parsedOnly: true) : null,
        };
        StoreDatas.AddToList(row.UInt("store_id"), offer);
    }

    /// <summary>
    /// TryAdd keeps the first row of a repeated id, whereas ReadActivity's indexer keeps the last.
    /// </summary>
    void ReadFloatingPrice(TableRow row) => StoreFloatingPriceDic.TryAdd(row.UInt("id"), new() { id = row.UInt("id"), price_str = row.TextOrNull("price") });

    void ReadActivity(TableRow row) => StoreActivityDatas[row.UInt("id")] = new()
    {
        id = row.UInt("id"),
        Goods_id = row.UInt("Goods_id"),
        floating_id = row.UInt("floating_id"),
    };

    /// <summary>The store's last row prices every refresh that has none of its own.</summary>
    public RefreshPrice? GetConsume(uint storeId, uint times)
    {
        CheckState();
        var prices = StoreRefreshConsumeDatas.Find(storeId);
        // With rows for times 1, 2 and 3, a call for 2 gets the second row and a call for 5 gets
        // the third. A store without rows gives null.
        return prices?.Find(price => price.times == times) ?? prices?.LastOrDefault();
    }

    /// <summary>
    /// Takes the first offer with that id in the store's list. The int and the uint are compared as
    /// long, so a negative store_good_id matches no goodsId.
    /// </summary>
    public StoreGoodsData? GetStoreGoodsData(uint storeId, uint goodsId) =>
        GetStoreGoodsDataList(storeId)?.Find(offer => offer.store_good_id == goodsId);

    public List<StoreGoodsData>? GetStoreGoodsDataList(uint storeId) => Checked(StoreDatas).Find(storeId);

    /// <summary>
    /// Hands out the dictionary itself, keyed by id, so a change made by the caller changes this
    /// config too.
    /// </summary>
    public OrderedDictionary<uint, StoreFloatingPriceData> GetFloatingPriceConfigByID() => StoreFloatingPriceDic;

    public LuaTable? GetStoreActivityConfig()
    {
        Log.Info($"GetStoreActivityConfig:{StoreActivityDatas.Count}");
        return TableExport.ToLuaArray(StoreActivityDatas.Values);
    }
}
