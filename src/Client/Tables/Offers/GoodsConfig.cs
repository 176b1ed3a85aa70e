/*
 * Holds the catalogue of goods and the lookups on it. GoodsUse is a text table whose rows say what
 * goods turn into, while GoodsAttr is a binary file that ReadGoodsAttrData walks record by record.
 * Each record goes into the main catalogue, and also into the suit, icon frame or head icon
 * dictionary when its suit id or category asks for it. These dictionaries are indexes over the
 * same load, so a change to the record layout or to the filing rules affects the getters of all of
 * them.
 */
using System.Text;
using vesk.proto.config;

namespace Courtlark.Client;

/// <summary>The bonuses of goods that are a piece of a suit: by group number, attribute ids and their values.</summary>
public sealed class SuitAddnAttrData
{
    public uint goodsID;
    public uint suitID;
    public List<uint> parts = [];
    /// <summary>
    /// The outer key is the group's position in the cell, counted from 1; the inner dictionary maps
    /// an attribute id to its value. ReadBonus builds both this and multi_attr.
    /// </summary>
    public Dictionary<uint, Dictionary<uint, uint>> addn_attr = [];
    public Dictionary<uint, Dictionary<uint, uint>> multi_attr = [];
}

/// <summary>The catalogue of goods, with what they open into and their suit bonuses.</summary>
public sealed class GoodsConfig : ConfigBase
{
    const string NO_ICON = "【配置问题】配置文件[GoodsAttr]错误或读取错误, GoodsID:{0}";

    public readonly OrderedDictionary<uint, GoodsAttrConfig> goodsAttrConfig = [];
    /// <summary>
    /// Holds the same objects as goodsAttrConfig, not copies, but only those of category
    /// GC_ICONFRAME.
    /// </summary>
    public readonly OrderedDictionary<uint, GoodsAttrConfig> iconFrameConfig = [];
    public readonly OrderedDictionary<uint, GoodsAttrConfig> HeadIconConfig = [];
    public readonly OrderedDictionary<uint, SuitAddnAttrData> suitAttrConfig = [];
    public readonly OrderedDictionary<uint, GoodsUseConfig> goodsUseConfig = [];

    /// <summary>No file fills it.</summary>
    public readonly OrderedDictionary<uint, GoodsCompositeConfig> goodsCompositeConfig = [];

    public GoodsConfig()
    {
        RegisterTable("GoodsUse", ReadGoodsUse, TableOptions.NoSurplusCells);
        RegisterFile("GoodsAttr", ReadGoodsAttrData);
    }

    /// <summary>Columns come in groups of five, each with a number of its own behind its name.</summary>
    void ReadGoodsUse(TableRow row)
    {
        var use = new GoodsUseConfig { id = row.UInt("id"), pack_num = row.UInt("pack_num") };
        // Collects the group being read. A "new_type" column replaces it with a fresh object, so
        // groups added earlier are not touched.
        var made = new GenerateNewGoodsArgConfig();
        foreach (var (title, text) in row.Cells)
        {
            // Titles are matched by the text they contain, because a number follows the name. The
            // order of columns matters: the type must open a group and num_max must close it,
            // since a value that comes after num_max misses the check below.
            if (title.Contains("new_type"))
                made = new() { type = row.ToUInt(text) };
            else if (title.Contains("new_id"))
                made.id = row.ToUInt(text);
            else if (title.Contains("odds"))
                made.odds = row.ToUInt(text);
            else if (title.Contains("num_min"))
                made.num_min = row.ToUInt(text);
            else if (title.Contains("num_max"))
            {
                made.num_max = row.ToUInt(text);
                // A group whose id is 0 is an unused slot of the row and is left out, so args may
                // hold fewer entries than the row has groups.
                if (made.id != 0)
                    use.args.Add(made);
            }
        }
        goodsUseConfig[use.id] = use;
    }

    void ReadGoodsAttrData(byte[] bytes)
    {
        // Emptied first, so that reading the file again does not meet its own earlier entries; the
        // Add to suitAttrConfig would throw on them.
        goodsAttrConfig.Clear();
        suitAttrConfig.Clear();
        using var reader = new BinaryReader(new MemoryStream(bytes), Encoding.UTF8);
        // The file starts with a 32-bit count of records; a count of zero or less reads nothing. A
        // count larger than the data ends in an EndOfStreamException.
        for (var left = reader.ReadInt32(); left > 0; left--)
        {
            var goods = ReadRecord(reader);
            // Suit id 0 means that the goods belong to no suit. The ids of suit pieces must be
            // unique, because Add throws on a repeat, while the TryAdd calls below keep the first
            // record.
            if (goods.suit_id != 0)
                suitAttrConfig.Add(goods.id, ReadSuit(goods));
            if (goods.category == (uint)GoodsCategory.GC_ICONFRAME)
                iconFrameConfig.TryAdd(goods.id, goods);
            if (goods.category == (uint)GoodsCategory.GC_HEADICON)
                HeadIconConfig.TryAdd(goods.id, goods);
            goodsAttrConfig.TryAdd(goods.id, goods);
        }
    }

    /// <summary>
    /// Initializers run in written order, and that order is the layout of the file. Moving, adding
    /// or dropping one line shifts each read after it, so this list may change only together with
    /// the file format.
    /// </summary>
    static GoodsAttrConfig ReadRecord(BinaryReader reader) => new()
    {
        id = reader.ReadUInt32(),
        name = reader.ReadString(),
        icon = reader.ReadString(),
        purpose = reader.ReadString(),
        intro = reader.ReadString(),
        category = reader.ReadUInt32(),
        sub_category = reader.ReadString(),
        gender = reader.ReadUInt32(),
        somatotype = reader.ReadUInt32(),
        suit_id = reader.ReadUInt32(),
        suit_addn_attr = reader.ReadString(),
        suit_multi_attr = reader.ReadString(),
        quality = reader.ReadUInt32(),
        stack_num = reader.ReadUInt32(),
        can_use = reader.ReadUInt32(),
        min_use_level = reader.ReadUInt32(),
        use_result_id = reader.ReadUInt32(),
        can_sell = reader.ReadUInt32(),
        sell_id = reader.ReadUInt32(),
        sell_price = reader.ReadUInt32(),
        access_way_type = reader.ReadUInt32(),
        access_way = reader.ReadString(),
        show_special_effect = reader.ReadString(),
        time_limit = reader.ReadUInt32(),
    };

    /// <summary>
    /// Runs only for goods with a suit id. Their sub_category must be a plain number, the part that
    /// the piece fills, or uint.Parse throws and the load stops.
    /// </summary>
    static SuitAddnAttrData ReadSuit(GoodsAttrConfig goods) => new()
    {
        goodsID = goods.id,
        suitID = goods.suit_id,
        parts = [uint.Parse(goods.sub_category)],
        addn_attr = ReadBonus(goods.suit_addn_attr),
        multi_attr = ReadBonus(goods.suit_multi_attr),
    };

    /// <summary>"attribute:value&amp;attribute:value|..."; the groups count from 1.</summary>
    static Dictionary<uint, Dictionary<uint, uint>> ReadBonus(string cell)
    {
        // Example: "1:10&2:20|3:5" gives group 1 with {1:10, 2:20} and group 2 with {3:5}. An
        // empty cell still gives group 1, with no attributes, because Split returns one empty
        // piece.
        Dictionary<uint, Dictionary<uint, uint>> groups = [];
        foreach (var group in cell.Split('|'))
        {
            Dictionary<uint, uint> attributes = [];
            // A piece without a colon is skipped, and a repeated attribute keeps its last value;
            // text that is not a number throws.
            foreach (var pair in group.Split('&'))
                if (pair.Split(':') is [var attribute, var value, ..])
                    attributes[uint.Parse(attribute)] = uint.Parse(value);
            groups.Add((uint)groups.Count + 1, attributes);
        }
        return groups;
    }

    public GoodsAttrConfig? GetgoodsAttrConfig(uint id) => Checked(goodsAttrConfig).FindOrWarn(id, "【配置问题】没有找到good_id : {0}对应的数据, 配置文件[GoodsAttr]");

    public GoodsUseConfig? GetGoodsUseConfig(uint id) => Checked(goodsUseConfig).FindOrWarn(id, "【配置问题】没有找到id : {0}对应的数据, from 配置文件[GoodsUse]");

    public SuitAddnAttrData? GetSuitAttrConfig(uint id) =>
        Checked(suitAttrConfig).FindOrWarn(id, "【配置问题】没有找到goods_id : {0}对应的数据, 配置文件[GoodsAttr]");

    /// <summary>
    /// Scans the whole catalogue on each call and returns a new dictionary of the shared records.
    /// Without a match it logs an error and returns an empty dictionary, not null.
    /// </summary>
    public OrderedDictionary<uint, GoodsAttrConfig> GetGoodsDicByCategory(uint category)
    {
        CheckState();
        OrderedDictionary<uint, GoodsAttrConfig> found = new(goodsAttrConfig.Where(entry => entry.Value.category == category));
        if (found.Count == 0)
            Log.Error("【配置问题】获取的cgGoods中没有元素, 配置文件[GoodsAttr]");
        return found;
    }

    /// <summary>
    /// Searches the goods of category GC_ICONFRAME; those of GC_HEADICON are found by
    /// GetIconHeadGoods.
    /// </summary>
    public GoodsAttrConfig? GetHeadIconGoods(uint id) => iconFrameConfig.FindOrWarn(id, NO_ICON);

    public GoodsAttrConfig? GetIconHeadGoods(uint id) => HeadIconConfig.FindOrWarn(id, NO_ICON);

    public bool CanComposite(uint id) => Checked(goodsCompositeConfig).ContainsKey(id);

    public GoodsCompositeConfig? GetComposite(uint id) =>
        Checked(goodsCompositeConfig).Find(id, "【配置问题】没有找到id : {0}对应的数据, 配置文件[GoodsComposite]");
}
