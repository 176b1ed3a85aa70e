/*
 * Reads the outfit tables and answers lookups on them by id. The constructor hands RegisterTable
 * one reader per table; each reader builds an object from a row and stores it under an id from
 * that row. ReadItem and ReadCombination also fill two indexes, from combination to outfits and
 * from collection to combinations, so a change to how those rows are stored has to keep the
 * indexes in step. Lookups by id mostly go through Find, which calls CheckState before it touches
 * a dictionary. The getters that take no id return the dictionaries themselves.
 */
using System.Text.RegularExpressions;

namespace Courtlark.Match;

/// <summary>The outfits, their sets and what they add to a role.</summary>
public sealed partial class FashionConfig : ConfigBase
{
    /// <summary>
    /// Keyed by fashion_id. When an id comes twice, the first row stays.
    /// </summary>
    public readonly OrderedDictionary<uint, FashionItem> configs = [];
    public readonly OrderedDictionary<uint, HidePart> mapHideParts = [];
    /// <summary>
    /// Keyed by the attrs_id cell, not by the id of the player attribute that the row raises.
    /// </summary>
    public readonly OrderedDictionary<uint, FashionAttr> fashionAttrs = [];
    public readonly OrderedDictionary<uint, FashionData> fashionDatas = [];
    public readonly OrderedDictionary<uint, FashionForeverData> fashionForeverDatas = [];
    /// <summary>The outfits of each combination.</summary>
    public readonly OrderedDictionary<uint, List<uint>> fashionCombination = [];
    /// <summary>The combinations of each collection.</summary>
    public readonly OrderedDictionary<uint, List<uint>> fashionCombinationBeforeCollection = [];
    public readonly OrderedDictionary<uint, FashionCombinationData> fashionCombinationConfig = [];
    public readonly OrderedDictionary<uint, FashionCollectionData> FashionCollectionConfig = [];
    public readonly OrderedDictionary<uint, FashionImprovePlaneData> FashionImprovePlaneConfig = [];
    public readonly OrderedDictionary<uint, FashionImproveAttRangeData> FashionImproveAttRangeConfig = [];

    public FashionConfig()
    {
        const TableOptions Options = TableOptions.MayBeEmpty;
        RegisterTable("Fashion", ReadItem, Options);
        // TryAdd keeps the first row of an id and drops a later one without a message; the other
        // tables registered here store their rows the same way, and only ReadItem may report the
        // duplicate.
        RegisterTable("BoneMapping", row => mapHideParts.TryAdd(row.UInt("id"), new()
        {
            hide_id = row.UInt("id"),
            part_id = row.Text("part"),
        }), Options);
        RegisterTable("FashionAttr", row =>
        {
            // The attrs cell holds two numbers, first the player attribute and then its amount.
            // Both are set before the object is stored.
            var attr = new FashionAttr { attr_id = row.UInt("attrs_id") };
            (attr.player_attr_id, attr.player_attr_num) = TableCells.UIntPair(row.Text("attrs"));
            fashionAttrs.TryAdd(attr.attr_id, attr);
        }, Options);
        RegisterTable("FashionData", ReadData, Options);
        RegisterTable("FashionCombination", ReadCombination, Options);
        RegisterTable("FashionCollection", row => FashionCollectionConfig.TryAdd(row.UInt("id"), new()
        {
            ID = row.UInt("id"),
            name = row.TextOrNull("name"),
            iconPath = row.TextOrNull("icon"),
            awards = row.TextOrNull("awards"),
            awardsIcon = row.TextOrNull("awards_icon"),
            backdrop = row.TextOrNull("backdrop"),
        }), Options);
        RegisterTable("FashionForever", row => fashionForeverDatas.TryAdd(row.UInt("id"), new()
        {
            id = row.UInt("id"),
            goods1 = row.UInt("goods1"),
            num1 = row.UInt("num1"),
            goods2 = row.UInt("goods2"),
            num2 = row.UInt("num2"),
            goods3 = row.UInt("goods3"),
            num3 = row.UInt("num3"),
            goods4 = row.UInt("goods4"),
            num4 = row.UInt("num4"),
        }), Options);
        // The ten range cells go through FilledText, so an unused range is null and not an empty
        // string.
        RegisterTable("FashionImprovePlane", row => FashionImprovePlaneConfig.TryAdd(row.UInt("id"), new()
        {
            id = row.UInt("id"),
            plan_type = row.UInt("plan_type"),
            cost = row.TextOrNull("cost"),
            att_range = row.TextOrNull("att_range"),
            range1 = FilledText(row, "range1"),
            range2 = FilledText(row, "range2"),
            range3 = FilledText(row, "range3"),
            range4 = FilledText(row, "range4"),
            range5 = FilledText(row, "range5"),
            range6 = FilledText(row, "range6"),
            range7 = FilledText(row, "range7"),
            range8 = FilledText(row, "range8"),
            range9 = FilledText(row, "range9"),
            range10 = FilledText(row, "range10"),
        }), Options | TableOptions.LineFeeds);
        RegisterTable("FashionImproveAttRange", row => FashionImproveAttRangeConfig.TryAdd(row.UInt("id"), new()
        {
            id = row.UInt("id"),
            attid = row.UInt("attid"),
            num_range = row.UInt("num_range"),
            add_num = row.UInt("add_num"),
        }), Options | TableOptions.LineFeeds);
    }

    public FashionItem? GetConfig(uint fashion_id)
        => Find(configs, fashion_id, "【配置问题】[Fashion]配置文件错误, fashion_id : {0} 不存在");

    public FashionAttr? GetFashionAttr(uint attr_id)
        => Find(fashionAttrs, attr_id, "【配置问题】[FashionAttr]配置文件错误, attr_id  : {0} 不存在");

    public FashionData? GetFashionData(uint fashion_id)
        => Find(fashionDatas, fashion_id, "【配置问题】[FashionData]配置文件错误, fashion_id : {0} 不存在");

    /// <summary>The body part behind a hide id; head and hand, 50 and 51, are no parts of their own.</summary>
    public HidePart? MappingPart(uint hide_id)
    {
        // The ids 0, 50 and 51 are looked up without this message, so a missing row for them gives
        // a quiet result, while a missing row for, say, 7 is looked up with it.
        const string Missing = "【配置问题】[BoneMapping]配置文件错误, hide_id : {0} 不存在";
        if (hide_id is not (0 or 50 or 51))
            return Find(mapHideParts, hide_id, Missing);
        // This branch goes around the Find helper below, so it has to call CheckState itself.
        CheckState();
        return mapHideParts.Find(hide_id);
    }

    public FashionAttr GetRandomFashionAttr()
    {
        // The choice goes by position in table order and not by id, so gaps between the ids do not
        // matter. It draws from the shared system generator, which takes no seed, so the result
        // cannot be replayed.
        CheckState();
#pragma warning disable RS0030 // No step of a match asks for this.
        var last = System.Random.Shared.Next(1, fashionAttrs.Count);
#pragma warning restore RS0030
        return fashionAttrs.GetAt(last - 1).Value;
    }

    public bool IsBelongRole(uint fashion_id, uint role_id)
    {
        // Both sides are compared as long, so a role_id above the int range cannot match a
        // negative entry: 4294967295 is not equal to -1. An item with an empty role list gives
        // false for every role.
        if (GetConfig(fashion_id) is { } item)
            return item.belongRoles.Exists(role => role == (long)role_id);
        // Reached only when GetConfig found no item; an unknown outfit belongs to no role.
        Debug.LogWarningFormat("【配置问题】没有对应的 fashion, id -->{0}", fashion_id);
        return false;
    }

    /// <summary>
    /// Null for an unknown outfit. Otherwise this is the list of the item itself, so a caller that
    /// changes it changes what IsBelongRole answers.
    /// </summary>
    public List<int>? GetBelongRoles(uint fashion_id) => GetConfig(fashion_id)?.belongRoles;

    /// <summary>The name of a body type.</summary>
    public string GetShap(uint shap_id) => shap_id switch
    {
        3 => "Girlbody1",
        2 => "Manbody2",
        _ => "Manbody1",
    };

    public FashionForeverData? GetForeverData(uint fashion_id)
        => Find(fashionForeverDatas, fashion_id, "【配置问题】[FashionForeverData]配置文件错误, fashion_id : {0} 不存在");

    public FashionImprovePlaneData? GetFashionImprovePlaneData(uint id)
        => Find(FashionImprovePlaneConfig, id, "【配置问题】[FashionImprovePlane]配置文件错误, id : {0} 不存在");

    public FashionImproveAttRangeData? GetFashionImproveAttRangeData(uint id)
        => Find(FashionImproveAttRangeConfig, id, "【配置问题】[FashionImproveAttRange]配置文件错误, id : {0} 不存在");

    /// <summary>
    /// The live dictionary in table order, not a copy: adding or removing entries changes what the
    /// lookup by id finds. The same holds for the getters below.
    /// </summary>
    public OrderedDictionary<uint, FashionForeverData> GetForeverData() => fashionForeverDatas;

    public OrderedDictionary<uint, FashionCombinationData> GetFahionCombinationConfig() => fashionCombinationConfig;

    public OrderedDictionary<uint, FashionCollectionData> GetFahionCollectionConfig() => FashionCollectionConfig;

    /// <summary>
    /// From a collection id to the ids of its combinations, as filled by ReadCombination.
    /// </summary>
    public OrderedDictionary<uint, List<uint>> GetFahionCollectionList() => fashionCombinationBeforeCollection;

    /// <summary>
    /// From a combination id to the ids of its outfits, as filled by ReadItem.
    /// </summary>
    public OrderedDictionary<uint, List<uint>> GetFahionCombinationList() => fashionCombination;

    public OrderedDictionary<uint, FashionImproveAttRangeData> GetFashionImproveAttRangeConfig() => FashionImproveAttRangeConfig;

    /// <summary>
    /// Builds the whole item first and stores it last, so a cell that throws on the way leaves no
    /// half-read item in configs.
    /// </summary>
    void ReadItem(TableRow row)
    {
        var item = new FashionItem
        {
            fashion_id = row.UInt("id"),
            scream_point = row.UInt("scream"),
            combat_point = row.UInt("contribution"),
            wins_point = row.UInt("wins_points"),
            gold = row.UInt("gold"),
            combinationID = row.UInt("combination"),
            favoriteValue = row.UInt("favorite_value"),
            deformation = row.UInt("deformation"),
            forevercost = row.UInt("forever_cost"),
            belongRoles = row.Ints("belong_role", '&'),
        };
        // A lone 0 stands for no role and becomes an empty list; 0 next to other roles, as in
        // "0&3", is kept.
        if (item.belongRoles is [0])
            item.belongRoles.Clear();
        // An empty cell leaves awardPack and awardPercent at 0.
        if (row.Text("treasure") is not "" and var treasure)
        {
            // "12,30" gives pack 12 and percent 30.
            var (pack, percent) = TableCells.Halves(treasure, ',');
            (item.awardPack, item.awardPercent) = (TableCell.UInt(pack), TableCell.UInt(percent));
        }
        if (row.Text("complexion") is not "" and var complexion)
        {
            // "1,2&5" gives the points 1 and 2 and the type "5", which stays text. With an empty
            // cell both fields stay null.
            var (points, type) = TableCells.Halves(complexion, '&');
            item.complexionPoint = [.. points.Split(',').Select(TableCell.UInt)];
            item.complexionType = type;
        }
        // Slots are columns numbered 1 to 6. An empty shape skips only its own slot, so gaps are
        // allowed. ReadShape reads the body type through Required in any case; the choice made
        // here therefore matters for the bone_id cell.
        for (var slot = 1; slot <= 6; slot++)
            if (row.Text($"shape_id{slot}") is not "" and var shape)
                ReadShape(row.IsXml ? row.Required : row, slot, shape, item);
        ReadPoints(row, item);

        // A repeated id keeps the item that was stored first, and only rows from XML report it.
        if (!configs.TryAdd(item.fashion_id, item) && row.IsXml)
            Debug.LogErrorFormat("fashion id exists.{0}", item.fashion_id);
        // Combination 0 means that the outfit is in none, so it gets no index entry.
        if (item.combinationID != 0)
            fashionCombination.AddToList(item.combinationID, item.fashion_id);
    }

    static void ReadShape(TableRow row, int slot, string shape, FashionItem item)
    {
        // Two slots of one row may name the same body type. In XML that throws; in other rows the
        // later slot replaces the earlier one, so with "Manbody1" in slots 1 and 3, slot 3 counts.
        var body = row.Required.Text($"body_type{slot}");
        if (row.IsXml && item.fashion_matchs.ContainsKey(body))
            throw new FormatException($"the body type {body} is there twice");
        item.fashion_matchs[body] = new() { shape_id = shape, body_type = body, hide_id = row.UInts($"bone_id{slot}", '&', parsedOnly: true) };
    }

    /// <summary>
    /// The cell holds the number of a body type and what stands at each named point of that body: "1{hat&amp;bag}3{hat&amp;}".
    /// </summary>
    void ReadPoints(TableRow row, FashionItem item)
    {
        // Keyed by body name through GetShap, which maps every number except 2 and 3 to
        // "Manbody1". Add throws on a repeated key, so a cell with blocks for both 1 and 4 fails.
        var bodies = new OrderedDictionary<string, string[]>();
        foreach (var body in PointsOfBody().Matches(row.Text("point_fashion")).AsEnumerable())
            bodies.Add(GetShap(TableCell.UInt(body.Groups[1].Value)), body.Groups[2].Value.Split('&'));
        // Names and resources are matched by position. With the names "head&hand" and the cell
        // "1{hat&bag}3{hat&}", head gets hat for both bodies, and hand gets bag for Manbody1 only.
        // A block with fewer entries than there are names throws at the missing index; a point
        // that is empty for all bodies still gets an empty entry.
        foreach (var (i, point) in row.List("point_name", '&').Index())
        {
            var resources = new OrderedDictionary<string, string>();
            foreach (var (body, points) in bodies)
                if (points[i] != "")
                    resources.Add(body, points[i]);
            item.pointsFashion.Add(point, resources);
        }
    }

    /// <summary>
    /// One digit, then the shortest text up to the next closing brace, so neighbouring blocks do
    /// not run together. Only a single digit is captured: "12{a}" is read as body 2.
    /// </summary>
    [GeneratedRegex("([0-9]){(.*?)}")]
    private static partial Regex PointsOfBody();

    void ReadData(TableRow row)
    {
        var data = new FashionData
        {
            fashion_id = row.UInt("id"),
            add_attrs = row.Text("add_attrs"),
            extra_att = FilledText(row, "extra_att"),
            refresh_cost = FilledText(row, "refresh_cost"),
            improve_plan = row.Text("improve_plan", null),
            change_bechanged = row.Text("change_bechanged", null),
            change_time = row.Text("change_time", null),
            change_cost = row.Text("change_cost", null),
        };
        // Without a reset price both reset fields stay 0.
        if (row.Has("reset_price"))
            (data.reset_id, data.reset_num) = TableCells.UIntPair(row.Text("reset_price"));
        // SplitAttrs reads the add_attrs field, so it can run only after the initializer has set
        // it. When it is skipped, attrs stays an empty map.
        if (row.Has("add_attrs"))
            data.SplitAttrs();
        fashionDatas.TryAdd(data.fashion_id, data);
    }

    void ReadCombination(TableRow row)
    {
        var combination = new FashionCombinationData
        {
            ID = row.UInt("id"),
            name = row.TextOrNull("name"),
            iconPath = row.TextOrNull("icon"),
            collectionID = row.UInt("collection"),
            frame = row.UInt("frame"),
            bodyInfo = row.Strict.UInts("body", ',', parsedOnly: true),
            tipSwitch = row.Int("tip_switch"),
        };
        fashionCombinationConfig.TryAdd(combination.ID, combination);
        // Indexed for every row, including those with collection 0, unlike combination 0 in
        // ReadItem.
        fashionCombinationBeforeCollection.AddToList(combination.collectionID, combination.ID);
    }

    /// <summary>The text of a cell, or none when it is empty.</summary>
    static string? FilledText(TableRow row, string title) => row.Text(title) is not "" and var text ? text : null;

    /// <summary>
    /// The shared path of the lookups by id: state check first, then the search, with a message
    /// whose {0} is the place for the id. The result can be null, which callers must handle.
    /// </summary>
    TRow? Find<TRow>(OrderedDictionary<uint, TRow> rows, uint id, string missing) where TRow : class
    {
        CheckState();
        return rows.Find(id, missing);
    }
}
