/*
 * Carries the terms of one outfit offer and combines them with two outside sources: the goods
 * table for what the outfit is, and the player's goods for whether it is owned. The static getters
 * take any fashion id, and the instance ones pass them _fashionID, which must therefore be set
 * first. Ownership is asked for anew at each call through Owned, and decides between the terms of
 * purchase and of renewal.
 */
namespace Courtlark.Client;

/// <summary>
/// A row of FashionShop: the offer of one outfit. Its lists have an entry for each option; durations are minutes, times are seconds since 1970.
/// </summary>
public sealed class FashionShopConfigItem
{
    const uint FOREVER = int.MaxValue;
    const uint MINUTES_A_DAY = 24 * 60;

    public uint _fashionID;
    public List<uint> _timeDur = [];
    public List<uint> _costType = [];
    public List<uint> _costNum = [];
    public uint _isDiscount;
    public List<uint> _discountCost = [];
    public uint _isNew;
    public int _sortValue;
    public uint _vip;

    /// <summary>The end of the sale; 0 for none.</summary>
    public long _limitTime;
    public long _startTime;

    /// <summary>0 hides it in review mode.</summary>
    public uint open_appraisal = 1;
    public long _startDiscount;
    public long _endDiscount;
    public string _errDes = "";
    public uint jumpID;
    public long jumpStart;
    public long jumpEnd;
    public string version7CostNum = "";
    public string version30CostNum = "";
    public List<uint> _renewTimeDur = [];
    public List<uint> _renewCostType = [];
    public List<uint> _renewCostNum = [];

    internal bool IsHiddenInReview => CoreConst.IsAppraisalServer && open_appraisal == 0;
    /// <summary>
    /// The end moment itself counts as ended: with _limitTime 1000 the sale is on at 999 and over
    /// at 1000.
    /// </summary>
    internal bool HasEnded => _limitTime != 0 && GameSystem.mTime >= _limitTime;

    List<Goods> Owned => MainPlayer.Instance.GetGoodsList(GoodsCategory.GC_FASHION, _fashionID);

    public long getLimitTime() => _limitTime;
    public long getStartTime() => _startTime;
    public long getStartDiscount() => _startDiscount;
    public long getEndDiscount() => _endDiscount;

    public List<uint> getFashionType() => getFashionType(_fashionID);
    public uint getGender() => getGender(_fashionID);
    public uint getSomatotype() => getSomatotype(_fashionID);
    public uint getFashionCategory() => getFashionCategory(_fashionID);
    public string? getSpriteName() => Record(_fashionID)?.icon;
    public string? getName() => Record(_fashionID)?.name;

    /// <summary>The parts of the body that it covers; a suit has more than one.</summary>
    public static List<uint> getFashionType(uint fashionId) => [.. Record(fashionId)?.sub_category.Split('&').Select(uint.Parse) ?? []];

    /// <summary>0 fits both, 1 men, 2 women.</summary>
    public static uint getGender(uint fashionId) => Record(fashionId, "gender")?.gender ?? 0;

    /// <summary>
    /// An outfit without a goods record gives 0 after an error is logged, and
    /// GetFashionSortBySomatotype takes 0 to fit each body type.
    /// </summary>
    public static uint getSomatotype(uint fashionId) => Record(fashionId, "somatotype")?.somatotype ?? 0;

    public static uint getFashionCategory(uint fashionId) => Record(fashionId)?.category ?? 0;

    static GoodsAttrConfig? Record(uint fashionId) => GameSystem.Instance.GoodsConfigData.GetgoodsAttrConfig(fashionId);

    static GoodsAttrConfig? Record(uint fashionId, string wanted)
    {
        var record = Record(fashionId);
        if (record == null)
            Log.Error($"cannot find  the {wanted} by fashionId:{fashionId}");
        return record;
    }

    /// <summary>
    /// Only a single part other than 1, 2, 5 and 7 uses the atlas with the suffix: [3] does, while
    /// a suit such as [2, 3] or an outfit without a goods record does not.
    /// </summary>
    public string getAtlas() => getFashionType() is [not (1 or 2 or 5 or 7)] ? "Atlas/icon/iconFashion_1" : "Atlas/icon/iconFashion";

    public Goods? getGood() => Owned.FirstOrDefault();
    public bool isMine() => getGood() != null;
    public bool isForver() => getGood()?.getTimeLeft() == FOREVER;
    /// <summary>
    /// Also true for an outfit that never runs out, as FOREVER is above 0; false when none is
    /// owned, since a comparison with null fails.
    /// </summary>
    public bool isInDate() => getGood()?.getTimeLeft() > 0;
    public bool isUsed() => getGood()?.isUsed() == true;
    public bool isDressOn() => getGood()?.IsEquip() == true;

    public List<uint> getActualTimeDur() => isMine() ? _renewTimeDur : _timeDur;

    /// <summary>
    /// The division keeps whole days only: 2160 minutes give 1, and 720 give 0.
    /// </summary>
    public List<uint> getActualDayDur() => getActualTimeDur().ConvertAll(minutes => minutes / MINUTES_A_DAY);

    /// <summary>An outfit whose time has run out is renewed in the renewal's currency, but at the price of a purchase.</summary>
    public uint getActuallyCost(int index, out uint costType)
    {
        // An index beyond the currencies throws, while one beyond the amounts gives 0. For an
        // owned outfit that has run out, with _isDiscount 1, the currency comes from
        // _renewCostType and the amount from _discountCost.
        costType = (isMine() ? _renewCostType : _costType)[index];
        var amounts = isInDate() ? _renewCostNum : _isDiscount == 1 ? _discountCost : _costNum;
        return amounts.ElementAtOrDefault(index);
    }

    public string getTimeLeftStr()
    {
        var owned = Owned;
        if (owned.Count != 1)
            Log.Error("goods Count should be one!!");
        if (owned.Count == 0)
            return "0";
        // Tested before the split into days, which would show FOREVER as 24855 days.
        if (owned[0].getTimeLeft() == FOREVER)
            return CommonFunction.GetConstString("UI_FASHION_FOREVER");

        static string Text(string key, params object[] values) => string.Format(CommonFunction.GetConstString(key), values);
        // The arm for minutes must precede the one for hours, which would match it too. Smaller
        // units are dropped: 3599 seconds show 59 minutes, and 88200, a day and half an hour, show
        // 1 day.
        return TimeSpan.FromSeconds(owned[0].getTimeLeft()) switch
        {
            { Days: 0, Hours: 0 } left => Text("UI_FASHION_LEFT_TIME_MIN", left.Minutes),
            { Days: 0 } left => Text("UI_FASHION_LEFT_TIME_HOUR", left.Hours, left.Minutes),
            { Hours: 0 } left => Text("UI_FASHION_LEFT_DAY", left.Days),
            var left => Text("UI_FASHION_LEFT_TIME", left.Days, left.Hours),
        };
    }
}
