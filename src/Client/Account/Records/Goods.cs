/*
 * Joins the server's message about one owned item with the table row for its kind. The public Init
 * copies the message, then looks up the row by id and passes it to the private Init, which reads
 * the sub-category according to the category just copied. After that the setters and the two
 * countdowns change single values until the next message.
 */
namespace Courtlark.Client;

/// <summary>An item that the account owns: what the server says of this one, and what the table says of its kind.</summary>
public sealed class Goods
{
    /// <summary>The time of an item that never runs out.</summary>
    const uint FOR_EVER = int.MaxValue;

    string uuid = "";
    uint id;
    uint suit_id;
    string name = "";
    string purpose = "";
    string subName = "";
    string icon = "";
    uint start_time;
    uint time_left;
    GoodsCategory category;
    GoodsSubCategory subCategory;
    BadgeCG badgeCategory;
    /// <summary>
    /// Filled for fashion only, as one outfit can cover several parts; the other categories use a
    /// single value.
    /// </summary>
    readonly List<uint> _fashionSubCategory = [];
    uint num;
    uint level;
    GoodsQuality quality;
    bool is_equip;
    /// <summary>
    /// The running countdown, fed by the same message field as time_left. A message with 0 sets
    /// time_left to 0 but leaves this one running on.
    /// </summary>
    uint _timeLeft;
    uint _expireTime;
    bool _isUsed;
    uint _exp;
    bool canUse;
    uint useType;
    uint useLimit;
    bool canSell;
    List<uint> fashionAttrList = [];
    GoodsProto? proto;
    uint fashion_time;
    FashionImprove? fashionImproveData;
    FashionChange? fashionChangeData;

    public Goods() { }

    public Goods(GoodsProto data) => Init(data);

    /// <summary>Fills or refreshes the record. A number that the message leaves out stays as it was.</summary>
    public void Init(GoodsProto data)
    {
        proto = data;
        uuid = data.uuid;
        id = data.id;
        start_time = data.time_start;
        time_left = data.time_left;
        category = data.category;
        // Update takes 0 for a missing value. With num at 5, a message with 0 leaves 5, so a count
        // can only drop to 0 through SetNum.
        Update(ref num, data.num);
        Update(ref level, data.level);
        Update(ref quality, data.quality);
        Update(ref _timeLeft, data.time_left);
        Update(ref _expireTime, data.expire_time);
        Update(ref _exp, data.exp);
        // From here on values are taken as they come: a flag that is not 1 turns false, even if it
        // was true before.
        is_equip = data.is_equip == 1;
        _isUsed = data.is_used == 1;
        fashionAttrList = data.fashion_attr_id;
        fashionImproveData = data.fashion_improve_data;
        fashionChangeData = data.fashion_change_data;
        fashion_time = data.time;
        // When the table lacks the id, the fields from the table keep their earlier values, which
        // on a new object are empty names and false flags.
        if (GameSystem.Instance.GoodsConfigData.GetgoodsAttrConfig(id) is { } row)
            Init(row);
    }

    void Init(GoodsAttrConfig row)
    {
        suit_id = row.suit_id;
        icon = row.icon;
        useType = row.can_use;
        useLimit = row.min_use_level;
        // A can_use of 1 is not enough: useType then reads 1 while canUse stays false. From 2 on,
        // canUse is true.
        canUse = row.can_use > 1;
        canSell = row.can_sell == 1;
        var part = InitSubCategory(row.sub_category);
        name = row.name;
        purpose = row.purpose;
        // Only parts of a suit get this name. An outfit with sub_category "2&5" yields part 5, and
        // so the key STR_SUIT_PART5.
        subName = suit_id != 0 ? CommonFunction.GetConstString($"STR_SUIT_PART{part}") : "";
    }

    /// <summary>What it is within its category; of an outfit that covers several parts, the last.</summary>
    uint InitSubCategory(string text)
    {
        // Depends on category being set already. Only the field that belongs to the category is
        // written, and the number is also returned for the suit name.
        switch (category)
        {
            case GoodsCategory.GC_CONSUME or GoodsCategory.GC_EQUIPMENT:
                subCategory = (GoodsSubCategory)TableCell.UInt(text);
                return (uint)subCategory;
            case GoodsCategory.GC_BADGE:
                badgeCategory = (BadgeCG)TableCell.UInt(text);
                return (uint)badgeCategory;
            case GoodsCategory.GC_FASHION:
                // Init can run again on the same object, and without clearing, the parts would
                // pile up. "1&3" gives the list 1, 3 and returns 3. Split yields at least one
                // piece, so there is always a last element.
                _fashionSubCategory.Clear();
                _fashionSubCategory.AddRange(text.Split('&').Select(TableCell.UInt));
                return _fashionSubCategory[^1];
            default:
                return 0;
        }
    }

    static void Update<T>(ref T field, T value) where T : struct
    {
        if (!value.Equals(default(T)))
            field = value;
    }

    /// <summary>The icons of outfits fill two atlases.</summary>
    public string GetFashionAtlas(uint fashionid) =>
        GameSystem.Instance.GoodsConfigData.GetgoodsAttrConfig(fashionid)?.sub_category.Split('&') is not [var part]
        || TableCell.UInt(part) is 1 or 2 or 5 ? "Atlas/icon/iconFashion" : "Atlas/icon/iconFashion_1";

    /// <summary>Called once a second.</summary>
    public void decreaseTimeLeft() => Lower(ref _timeLeft);
    public void decreaseExpireTimeLeft() => Lower(ref _expireTime);

    /// <summary>
    /// Stops at 0, because an unsigned 0 less one would wrap round to 4294967295, and leaves
    /// FOR_EVER alone so that a permanent item never starts to run out.
    /// </summary>
    static void Lower(ref uint seconds)
    {
        if (seconds is not (0 or FOR_EVER))
            seconds--;
    }

    /// <summary>
    /// The setters store any value, 0 included, unlike Init.
    /// </summary>
    public void SetNum(uint value) => num = value;
    public void SetLevel(uint value) => level = value;
    public void SetQuality(GoodsQuality value) => quality = value;
    public void SetExp(uint value) => _exp = value;
    public void Equip() => is_equip = true;
    public void Unequip() => is_equip = false;

    public string GetUUID() => uuid;
    public uint GetID() => id;
    public string GetName() => name;
    public string GetPurpose() => purpose;
    public string GetSubName() => subName;
    public string GetIcon() => icon;
    public uint GetStartTime() => start_time;

    /// <summary>Seconds, when the server last told them.</summary>
    public uint GetTimeLeft() => time_left;

    /// <summary>Seconds left by now.</summary>
    public uint getTimeLeft() => _timeLeft;
    public uint getExpireTimeLeft() => _expireTime;
    public bool isUsed() => _isUsed;
    public GoodsCategory GetCategory() => category;
    public GoodsSubCategory GetSubCategory() => subCategory;
    public int GetSubCategory2Int() => (int)subCategory;
    public BadgeCG GetBadgeCategory() => badgeCategory;
    /// <summary>
    /// Hands out the item's own list, which the next Init clears and refills in place.
    /// </summary>
    public List<uint> GetFashionSubCategory() => _fashionSubCategory;
    public uint GetNum() => num;
    public uint GetLevel() => level;
    public GoodsQuality GetQuality() => quality;
    public uint GetExp() => _exp;
    public bool IsEquip() => is_equip;
    public bool CanUser() => canUse;
    public uint GetUseType() => useType;
    public uint GetUseLimit() => useLimit;
    public bool CanSell() => canSell;
    public uint GetSuitID() => suit_id;
    public bool IsSuit() => suit_id != 0;
    /// <summary>
    /// Both checks are needed, because equipment keeps its number in the same subCategory field.
    /// </summary>
    public bool IsInjectExp() => category == GoodsCategory.GC_CONSUME && subCategory == GoodsSubCategory.GSC_3;
    public List<uint> GetFashionAttrIDList() => fashionAttrList;
    public GoodsProto? GetProto() => proto;
    public uint GetFshionTime() => fashion_time;
    public FashionImprove? GetFashionImproveData() => fashionImproveData;
    public FashionChange? GetFashionChangeData() => fashionChangeData;
}
