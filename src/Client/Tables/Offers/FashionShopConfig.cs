/*
 * Reads the outfit offers of two stores, the shop and outfit making, and files each offer object
 * into several lists at once. Read picks the store, ReadTerms fills the terms that both share,
 * ShelfOf derives the shelf from the goods record, and PlaceInShop or PlaceInMaking does the
 * filing. ListsOf ties a shelf to its three lists and serves filing, sorting and lookup alike.
 * Whether an outfit to be made has been looked at is kept in stored preferences, not in the
 * offers.
 */
using Offers = System.Collections.Generic.List<Courtlark.Client.FashionShopConfigItem>;

namespace Courtlark.Client;

/// <summary>The price lists of the outfit shop and of outfit making, sorted onto shelves. It is read after the goods.</summary>
public sealed class FashionShopConfig : ConfigBase
{
    public const string name = "FashionShop";

    const int SHOP_STORE = 3;
    const int MAKING_STORE = 14;

    /// <summary>The numbers are the categories that scripts ask for.</summary>
    enum Shelf { None, Head, Clothes, Trousers, Shoes, Back, Suit, Pendant, Hand, Face }

    // The shop: all offers, then men's and women's ("_w").
    public OrderedDictionary<uint, FashionShopConfigItem> configs = [];
    public Offers configsSort = [], configsSort_m = [], configsSort_w = [];
    public Offers cAllSort = [], cHeadSort = [], cClothesSort = [], cTrouserseSort = [], cShoesSort = [];
    public Offers cBackSort = [], cSuiteSort = [], cPendant = [], cHandSort = [], cFaceSort = [];
    public Offers cAllSort_w = [], cHeadSort_w = [], cClothesSort_w = [], cTrouserseSort_w = [], cShoesSort_w = [];
    public Offers cBackSort_w = [], cSuiteSort_w = [], cPendant_w = [], cHandSort_w = [], cFaceSort_w = [];

    // Outfit making.
    public OrderedDictionary<uint, FashionShopConfigItem> makeConfigs = [];
    public Offers kAllSort = [], kHeadSort = [], kClothesSort = [], kTrouserseSort = [], kShoesSort = [];
    public Offers kBackSort = [], kPendant = [], kSuiteSort = [], kHandSort = [], kFaceSort = [];

    public FashionShopConfig() => RegisterTable(name, Read, TableOptions.None, Sort);

    void Read(TableRow row)
    {
        // The review flag comes first, so that a hidden offer is dropped before its other cells
        // are read; a missing value counts as 1, which is visible.
        var offer = new FashionShopConfigItem { open_appraisal = row.UInt("open_appraisal", missing: 1) };
        if (offer.IsHiddenInReview)
            return;
        row = row.Required;
        // Rows of any other store are passed over without an error.
        switch (row.Int("store_id"))
        {
            case SHOP_STORE:
                // ReadTerms must run before ShelfOf, which looks the goods up by the _fashionID
                // set there. ShelfOf in turn is evaluated before PlaceInShop begins, so if it
                // throws, no list has received the offer.
                ReadTerms(row, offer);
                offer.jumpID = row.Strict.UInt("jump_id");
                offer.jumpStart = row.Strict.Time("jump_id_start");
                offer.jumpEnd = row.Strict.Time("jump_id_end");
                offer.version7CostNum = row.Text("version7_cost_num");
                offer.version30CostNum = row.Text("version30_cost_num");
                PlaceInShop(offer, ShelfOf(row, offer));
                break;
            case MAKING_STORE:
                ReadTerms(row, offer);
                PlaceInMaking(offer, ShelfOf(row, offer));
                break;
        }
    }

    static void ReadTerms(TableRow row, FashionShopConfigItem offer)
    {
        // Option lists are matched by position: with time_dur 1440&10080 and cost_num 100&600,
        // index 1 means seven days for 600.
        List<uint> Options(string title) => row.UInts(title, '&', parsedOnly: true);
        offer._fashionID = row.Strict.UInt("id");
        offer._timeDur = Options("time_dur");
        offer._costType = Options("cost_type");
        offer._costNum = Options("cost_num");
        offer._isDiscount = row.Strict.UInt("is_discount");
        offer._discountCost = Options("discount_cost");
        offer._isNew = row.Strict.UInt("is_new");
        offer._sortValue = row.Strict.Int("sort_value");
        offer._vip = row.Strict.UInt("vip");
        offer._limitTime = row.Strict.Time("limit_date");
        offer._startTime = row.Strict.Time("start_time");
        offer._startDiscount = row.Time("start_discount");
        offer._endDiscount = row.Time("end_discount");
        offer._errDes = row.Text("err_des");
        offer._renewTimeDur = Options("renew_time_dur");
        offer._renewCostType = Options("renew_cost_type");
        offer._renewCostNum = Options("renew_cost_num");
    }

    /// <summary>
    /// An empty list can only come from a missing goods record, because Split gives at least one
    /// part. Several parts make a suit, so 2&amp;3 goes to Suit; a single part without a case, such
    /// as 9, goes to None and so onto no shelf.
    /// </summary>
    static Shelf ShelfOf(TableRow row, FashionShopConfigItem offer) => offer.getFashionType() switch
    {
        [] => throw new FormatException($"the outfit {row.Text("id")} is not among the goods"),
        [_, _, ..] => Shelf.Suit,
        [1] => Shelf.Head,
        [2] => Shelf.Clothes,
        [3] => Shelf.Trousers,
        [4] => Shelf.Shoes,
        [5] => Shelf.Back,
        [6 or 7 or 8] => Shelf.Pendant,
        [10 or 11] => Shelf.Hand,
        [12] => Shelf.Face,
        _ => Shelf.None,
    };

    (Offers Men, Offers Women, Offers Making)? ListsOf(Shelf shelf) => shelf switch
    {
        Shelf.Head => (cHeadSort, cHeadSort_w, kHeadSort),
        Shelf.Clothes => (cClothesSort, cClothesSort_w, kClothesSort),
        Shelf.Trousers => (cTrouserseSort, cTrouserseSort_w, kTrouserseSort),
        Shelf.Shoes => (cShoesSort, cShoesSort_w, kShoesSort),
        Shelf.Back => (cBackSort, cBackSort_w, kBackSort),
        Shelf.Suit => (cSuiteSort, cSuiteSort_w, kSuiteSort),
        Shelf.Pendant => (cPendant, cPendant_w, kPendant),
        Shelf.Hand => (cHandSort, cHandSort_w, kHandSort),
        Shelf.Face => (cFaceSort, cFaceSort_w, kFaceSort),
        _ => null,
    };

    void PlaceInShop(FashionShopConfigItem offer, Shelf shelf)
    {
        // Add throws on a repeated id, and as the first step it does so before a list is touched.
        configs.Add(offer._fashionID, offer);
        configsSort.Add(offer);
        var gender = offer.getGender();
        // Gender 0 passes both tests, so the same object is filed for men and for women; a gender
        // above 2 stays in configs and configsSort alone.
        if (gender is 0 or 1)
        {
            configsSort_m.Add(offer);
            Shelve(offer, ListsOf(shelf)?.Men, cAllSort);
        }
        if (gender is 0 or 2)
        {
            configsSort_w.Add(offer);
            Shelve(offer, ListsOf(shelf)?.Women, cAllSort_w);
        }
    }

    void PlaceInMaking(FashionShopConfigItem offer, Shelf shelf)
    {
        makeConfigs.Add(offer._fashionID, offer);
        Shelve(offer, ListsOf(shelf)?.Making, kAllSort);
    }

    /// <summary>
    /// A null shelf comes from Shelf.None. The offer then stays out of the list of all shelves too,
    /// though it has already been registered by id.
    /// </summary>
    static void Shelve(FashionShopConfigItem offer, Offers? shelf, Offers allShelves)
    {
        if (shelf == null)
            return;
        shelf.Add(offer);
        allShelves.Add(offer);
    }

    /// <summary>Pendants, hands, faces and the shop's two lists of all shelves keep the order of the file.</summary>
    void Sort()
    {
        List<Offers> sorted = [configsSort, configsSort_m, configsSort_w, kAllSort];
        // The range relies on the order of the enum: Head to Suit covers six shelves, and a member
        // moved across Suit would gain or lose its sorting.
        for (var shelf = Shelf.Head; shelf <= Shelf.Suit; shelf++)
            if (ListsOf(shelf) is var (men, women, making))
                sorted.AddRange(men, women, making);
        // List.Sort may swap equal items, but ids are unique within a store, so the comparison
        // never ties and the order is the same at each load.
        foreach (var offers in sorted)
            offers.Sort(FashionComparison);
    }

    /// <summary>The higher sort value first, then the higher id; a missing offer last.</summary>
    public static int FashionComparison(FashionShopConfigItem? a, FashionShopConfigItem? b) =>
        a == null || b == null ? (a == null).CompareTo(b == null) : (b._sortValue, b._fashionID).CompareTo((a._sortValue, a._fashionID));

    public FashionShopConfigItem? GetConfig(uint id) => Find(configs, id) is { IsHiddenInReview: false } offer ? offer : null;

    public FashionShopConfigItem? GetMakeConfig(uint id) => Find(makeConfigs, id);

    FashionShopConfigItem? Find(OrderedDictionary<uint, FashionShopConfigItem> offers, uint id) => Checked(offers).FindOrLog(id, "配置中没有找到这个id：");

    /// <summary>Those of the offers that are still on sale and fit the body type.</summary>
    public Offers GetFashionSortBySomatotype(Offers offers, uint somatotype) =>
        offers.FindAll(offer => !offer.IsHiddenInReview && !offer.HasEnded && offer.getSomatotype() is var fits && (fits == 0 || fits == somatotype));

    /// <summary>
    /// Returns the shelf itself, not a copy, so a caller that changes the list changes what is on
    /// offer. A category without a shelf, such as 0 or 10, is logged and gives a new empty list.
    /// </summary>
    public Offers GetMakeFashionListByCategory(int category)
    {
        if (ListsOf((Shelf)category) is { } lists)
            return lists.Making;
        Log.Error($"category:{category} is invalid!");
        return [];
    }

    /// <summary>Whether something can be made now that the player hasn't looked at yet.</summary>
    public bool HasMakeFashionRedot(bool all, int category) =>
        (all ? kAllSort : GetMakeFashionListByCategory(category)).Exists(offer => offer._startTime < GameSystem.mTime && !offer.HasEnded && IsUnseen(offer));

    public void SetReadTagByCategory(int category)
    {
        foreach (var offer in GetMakeFashionListByCategory(category).Where(IsUnseen))
        {
            // The key is the bare outfit id and must match the one that IsUnseen reads, where 0
            // means not yet looked at.
            CommonFunction.PreferSetInt($"{offer._fashionID}", 1);
            CommonFunction.PreferSave();
        }
    }

    static bool IsUnseen(FashionShopConfigItem offer) => CommonFunction.PreferGetInt($"{offer._fashionID}") == 0;
}
