/*
 * Keeps the account's goods in one dictionary for each category, with GoodsOf choosing the
 * dictionary. TakeGoods loads a whole set and AddGoods takes single arrivals; both end in Store,
 * which also fills AllGoodsList for some categories. DelGoods undoes this. The three tabs are
 * filtered from AllGoodsList, but only when one is read after OnAllGoodsListChanged has marked it.
 * Lookups across categories go through Searched or Listed, which don't hold the same dictionaries.
 */
namespace Courtlark.Client;

/// <summary>The signed-in account: what it owns, by category. A thing is known by its uuid; several of them may have the same goods id.</summary>
public sealed partial class MainPlayer
{
    /// <summary>
    /// Not everything that is owned, despite the name: Store puts in only the categories that
    /// FeedsTabs accepts. It is the source of the three tabs, so whoever changes it must call
    /// OnAllGoodsListChanged.
    /// </summary>
    public Dictionary<string, Goods> AllGoodsList = [];
    public Dictionary<string, Goods> RoleGoodsList = [];
    public Dictionary<string, Goods> SkillGoodsList = [];
    /// <summary>
    /// In neither Searched nor Listed, so these goods are found only by naming their category, not
    /// with GC_TOTAL.
    /// </summary>
    public Dictionary<string, Goods> GoalShowGoodsList = [];
    public Dictionary<string, Goods> FavoriteGoodsList = [];
    public Dictionary<string, Goods> ConsumeGoodsList = [];
    public Dictionary<string, Goods> EquipmentGoodsList = [];
    public Dictionary<string, Goods> FashionGoodsList = [];
    public Dictionary<string, Goods> TrainingList = [];
    public Dictionary<string, Goods> MaterialList = [];
    public Dictionary<string, Goods> BadgeGoodsList = [];
    public Dictionary<string, Goods> IconFrameGoodsList = [];
    public Dictionary<string, Goods> IconChallengeGoodsList = [];
    public Dictionary<string, Goods> HeadIconGoodsList = [];
    public Dictionary<string, Goods> IconDecorateGoodsList = [];
    public Dictionary<string, Goods> AudioGoodsList = [];
    public Dictionary<string, Goods> BallGoodsList = [];
    public Dictionary<string, Goods> SKinFXBallGoodsList = [];
    public Dictionary<string, Goods> DiscountTicketList = [];

    public bool IsNewGoodsTabDataChanged; // the three tabs are filled when somebody looks at them
    public Dictionary<string, Goods> NewGoodsTabDataList = [];
    public bool IsNewGiftTabDataChanged;
    public Dictionary<string, Goods> NewGiftTabDataList = [];
    public bool IsNewBadgeTabDataChanged;
    public Dictionary<string, Goods> NewBadgeTabDataList = [];

    /// <summary>Searched in this order for goods whose category isn't known.</summary>
    Dictionary<string, Goods>[] Searched =>
    [
        RoleGoodsList, SkillGoodsList, FavoriteGoodsList, ConsumeGoodsList, EquipmentGoodsList, FashionGoodsList, DiscountTicketList, TrainingList,
        MaterialList, BadgeGoodsList, IconFrameGoodsList, HeadIconGoodsList, IconChallengeGoodsList, AudioGoodsList, IconDecorateGoodsList,
        BallGoodsList, SKinFXBallGoodsList,
    ];

    /// <summary>The same for listing and removing goods.</summary>
    Dictionary<string, Goods>[] Listed =>
    [
        RoleGoodsList, SkillGoodsList, FavoriteGoodsList, ConsumeGoodsList, EquipmentGoodsList, FashionGoodsList, TrainingList, MaterialList,
        BadgeGoodsList, DiscountTicketList, IconDecorateGoodsList,
    ];

    /// <summary>
    /// Favorites and equipment belong here whatever their subcategory. In the pattern, "and" binds
    /// tighter than "or", so consumables belong with subcategories 3 to 8, 10 and 11.
    /// </summary>
    public Dictionary<string, Goods> NewGoodsTabData => Refresh(ref IsNewGoodsTabDataChanged, NewGoodsTabDataList, goods =>
        goods.GetCategory() is GoodsCategory.GC_FAVORITE or GoodsCategory.GC_EQUIPMENT
        || goods.GetCategory() == GoodsCategory.GC_CONSUME && goods.GetSubCategory2Int() is >= 3 and <= 8 or 10 or 11);

    /// <summary>
    /// Subcategories 2 and 9 are those that the goods tab leaves out, so no consumable shows up in
    /// both tabs.
    /// </summary>
    public Dictionary<string, Goods> NewGiftTabData => Refresh(ref IsNewGiftTabDataChanged, NewGiftTabDataList, goods =>
        goods.GetCategory() == GoodsCategory.GC_CONSUME && goods.GetSubCategory2Int() is 2 or 9);

    public Dictionary<string, Goods> NewBadgeTabData => Refresh(ref IsNewBadgeTabDataChanged, NewBadgeTabDataList, goods =>
        goods.GetCategory() == GoodsCategory.GC_BADGE);

    /// <summary>
    /// Reads the property and not the list, so that a marked tab is rebuilt before it is counted.
    /// </summary>
    public int NewGiftCount => NewGiftTabData.Count;

    /// <summary>
    /// Refills the same dictionary, so whoever holds it sees the new contents, but must not be
    /// looping over it when the tab is read again. The flag comes by reference because each tab is
    /// rebuilt on its own. The tabs share their Goods objects with the category dictionaries, so a
    /// changed number shows without a rebuild.
    /// </summary>
    Dictionary<string, Goods> Refresh(ref bool changed, Dictionary<string, Goods> tab, Func<Goods, bool> belongs)
    {
        if (!changed)
            return tab;
        changed = false;
        tab.Clear();
        foreach (var (uuid, goods) in AllGoodsList)
            if (belongs(goods))
                tab.Add(uuid, goods);
        return tab;
    }

    /// <summary>
    /// Only marks the tabs. Many changes in a row, as in TakeGoods, thus cost at most one rebuild
    /// for each tab, at its next reading.
    /// </summary>
    public void OnAllGoodsListChanged()
    {
        IsNewGoodsTabDataChanged = true;
        IsNewGiftTabDataChanged = true;
        IsNewBadgeTabDataChanged = true;
    }

    /// <summary>None for what is only counted, not owned.</summary>
    Dictionary<string, Goods>? GoodsOf(GoodsCategory category) => category switch
    {
        GoodsCategory.GC_SKILL => SkillGoodsList,
        GoodsCategory.GC_FAVORITE => FavoriteGoodsList,
        GoodsCategory.GC_CONSUME => ConsumeGoodsList,
        GoodsCategory.GC_EQUIPMENT => EquipmentGoodsList,
        GoodsCategory.GC_FASHION => FashionGoodsList,
        GoodsCategory.GC_EXERCISE => TrainingList,
        GoodsCategory.GC_MATERIAL => MaterialList,
        GoodsCategory.GC_ROLE => RoleGoodsList,
        GoodsCategory.GC_BADGE => BadgeGoodsList,
        GoodsCategory.GC_ICONFRAME => IconFrameGoodsList,
        GoodsCategory.GC_GOAL_SHOW => GoalShowGoodsList,
        GoodsCategory.GC_TROPHY => IconChallengeGoodsList,
        GoodsCategory.GC_DISCOUNT => DiscountTicketList,
        GoodsCategory.GC_AUDIO_FRAME => IconDecorateGoodsList,
        GoodsCategory.GC_AUDIO => AudioGoodsList,
        GoodsCategory.GC_BASKETBALL => BallGoodsList,
        GoodsCategory.GC_HEADICON => HeadIconGoodsList,
        GoodsCategory.BALLSKIN => SKinFXBallGoodsList,
        _ => null,
    };

    /// <summary>
    /// Must cover every category that a tab filter asks for, since goods refused here never get
    /// into AllGoodsList. Discount tickets are let in too, though none of the three filters picks
    /// them.
    /// </summary>
    static bool FeedsTabs(GoodsCategory category) => category is GoodsCategory.GC_FAVORITE or GoodsCategory.GC_CONSUME
        or GoodsCategory.GC_EQUIPMENT or GoodsCategory.GC_BADGE or GoodsCategory.GC_DISCOUNT;

    /// <summary>Adds the goods to those owned and, if their category is shown there, to the tabs of new things.</summary>
    void Store(Dictionary<string, Goods>? owned, Goods goods)
    {
        // A uuid that is already there is replaced. Without a dictionary for the category this
        // step is skipped, and as FeedsTabs accepts no such category, the goods are then kept
        // nowhere.
        owned?[goods.GetUUID()] = goods;
        TellOfCard("ExperienceCardMgr.AddCard", goods);
        if (!FeedsTabs(goods.GetCategory()))
            return;
        AllGoodsList[goods.GetUUID()] = goods;
        OnAllGoodsListChanged();
    }

    /// <summary>Some consumables lend a role for a while; the scripts keep a list of those.</summary>
    static void TellOfCard(string function, Goods goods)
    {
        // Goods without card data lend no role and are passed over, as are all other categories.
        if (goods.GetCategory() == GoodsCategory.GC_CONSUME && LuaHelper.GetExperienceCardData(goods.GetID()) is { } card)
            LuaScriptMgr.Instance?.CallRequired(function, card);
    }

    /// <param name="uuid">Null for a cleared slot, in which there is nothing.</param>
    public Goods? GetGoods(GoodsCategory category, string? uuid) => (category, uuid) switch
    {
        (_, null) => null,
        (GoodsCategory.GC_TOTAL, _) => Searched.FirstOrDefault(owned => owned.ContainsKey(uuid))?[uuid],
        _ => GoodsOf(category)?.GetValueOrDefault(uuid),
    };

    /// <summary>Currencies have goods ids, too, but are only numbers of the account.</summary>
    public uint GetGoodsCount(uint goodsID)
    {
        // The first matching id decides, and the goods dictionaries aren't searched after it. Some
        // ids share a number: HONOR_ID and EVENT_GOLD both give GoldCoin, PRESTIGE_ID and
        // STREETBALL_ID both give Prestige.
        foreach (var (id, count) in (ReadOnlySpan<(uint, uint)>)
        [
            (GlobalConst.COUPONS_ID, DiamondBuy), (GlobalConst.GOLD_ID, Gold), (GlobalConst.DIAMOND_ID, DiamondFree),
            (GlobalConst.HONOR_ID, GoldCoin), (GlobalConst.PRESTIGE_ID, Prestige), (GlobalConst.HONOR2_ID, SilverCoin),
            (GlobalConst.CONTRIBUTION, Contribution), (GlobalConst.REPUTATION_ID, Reputation), (GlobalConst.STREETMEDAL, medal),
            (GlobalConst.EVENT_GOLD, GoldCoin), (GlobalConst.EVENT_SRLVER, SilverCoin), (GlobalConst.STREETBALL_ID, Prestige),
            (GlobalConst.DRILL_POINT, DrillPoint), (GlobalConst.VIOLET_GOLD, violet_gold), (GlobalConst.EVENT_COIN, event_coin),
            (GlobalConst.GREAT_MEDAL, MasterCoin), (GlobalConst.FRIENDS_COIN, IntimacyScore), (GlobalConst.CHOMPION_POINT, ChampionScore),
            (GlobalConst.NEW_COIN_1, NewCoin1), (GlobalConst.NEW_COIN_2, NewCoin2), (GlobalConst.NEW_COIN_3, NewCoin3),
            (GlobalConst.NEW_COIN_4, NewCoin4), (GlobalConst.NEW_COIN_5, NewCoin5), (GlobalConst.NEW_COIN_6, NewCoin6),
            (GlobalConst.NEW_COIN_7, NewCoin7), (GlobalConst.NEW_COIN_8, NewCoin8), (GlobalConst.NEW_COIN_9, NewCoin9),
            (GlobalConst.NEW_COIN_10, NewCoin10), (GlobalConst.NEW_COIN_11, NewCoin11),
        ])
            if (id == goodsID)
                return count;
        // Several things with different uuids may have the same goods id, so their numbers are
        // added: stacks of 3 and 5 give 8. An id that is found nowhere gives 0.
        var sum = 0u;
        foreach (var owned in Searched)
            foreach (var goods in owned.Values)
                if (goods.GetID() == goodsID)
                    sum += goods.GetNum();
        return sum;
    }

    /// <summary>The server says that something is new. What stacks with what is there only raises its number.</summary>
    public void AddGoods(Goods goods)
    {
        var category = goods.GetCategory();
        var owned = GoodsOf(category);
        // Goods without a configuration get 0 here, and with 0 the number of a thing already held
        // stays unchanged.
        var stack = GameSystem.Instance.GoodsConfigData.GetgoodsAttrConfig(goods.GetID())?.stack_num ?? 0;
        // Unlike TakeGoods, which hands even a missing dictionary to Store, this stops with an
        // error in the log.
        if (owned == null)
        {
            var problem = category == GoodsCategory.GC_RESOURCE ? "goodsItemList == null" : "Error goods category";
            Log.Error($"{problem}, ID: {goods.GetID()} GoodsCategory:{category}({(int)category}) [数据来源于服务器]");
            return;
        }
        // Stacking goes by uuid, not by goods id. With a limit of 99, 95 held and 10 arriving, the
        // sum of 105 is cut to 99. The held object stays the same, so the dictionaries and tabs
        // that refer to it need no update.
        if (owned.TryGetValue(goods.GetUUID(), out var held))
        {
            if (stack != 0)
                held.SetNum(Math.Min(stack, held.GetNum() + goods.GetNum()));
            return;
        }
        Store(owned, goods);
        // Comes after Store, so that whoever reacts to it finds the goods in place.
        Announce(DataType.GOODS);
    }

    public void DelGoods(GoodsCategory category, string uuid)
    {
        // GC_TOTAL takes the first dictionary in Listed that has the uuid. Goods outside Listed,
        // such as balls or head icons, are removed only if the caller names their category.
        var owned = category == GoodsCategory.GC_TOTAL ? Listed.FirstOrDefault(list => list.ContainsKey(uuid)) : GoodsOf(category);
        if (owned == null)
            return;
        // Has to come before the removal, while the goods can still be looked up for their card
        // data.
        if (owned.TryGetValue(uuid, out var goods))
            TellOfCard("ExperienceCardMgr.DelCard", goods);
        // The tabs are marked only if the goods were in AllGoodsList; removing a role or an
        // outfit, for example, causes no rebuild.
        if (owned.Remove(uuid) && AllGoodsList.Remove(uuid))
            OnAllGoodsListChanged();
        Announce(DataType.GOODS);
    }

    public List<Goods> GetGoodsList(GoodsCategory category, uint goodsID)
    {
        // Icons, trophies, sounds and balls have never been listed here; scripts ask for theirs in other ways.
        var lists = category switch
        {
            GoodsCategory.GC_TOTAL => Listed,
            GoodsCategory.GC_ICONFRAME or GoodsCategory.GC_TROPHY or GoodsCategory.GC_AUDIO or GoodsCategory.GC_BASKETBALL
                or GoodsCategory.GC_HEADICON => [],
            _ => GoodsOf(category) is { } owned ? [owned] : [],
        };
        // A new list, empty if nothing fits and never null. The caller may change the list freely,
        // but the goods in it are the owned ones.
        return [.. lists.SelectMany(list => list.Values).Where(goods => goods.GetID() == goodsID)];
    }

    /// <summary>The best first.</summary>
    public Dictionary<ulong, Goods> SortGoodsDesc(Dictionary<ulong, Goods> map) =>
        Sort(map, goods => (0, -(int)goods.GetQuality(), -goods.GetLevel()));

    /// <summary>What gives experience comes before everything else.</summary>
    public Dictionary<ulong, Goods> SortGoodsDescExpPriority(Dictionary<ulong, Goods> map) =>
        Sort(map, goods => (goods.IsInjectExp() ? 0 : 1, -(int)goods.GetQuality(), -goods.GetLevel()));

    /// <summary>
    /// Without the minus signs of SortGoodsDesc low quality comes first, and low level within the
    /// same quality. The leading 0 is the same for all and decides nothing.
    /// </summary>
    public Dictionary<ulong, Goods> SortGoodsAsc(Dictionary<ulong, Goods> map) =>
        Sort(map, goods => (0, (int)goods.GetQuality(), goods.GetLevel()));

    /// <summary>A refilled dictionary keeps the order of insertion. Equal entries are sorted by id.</summary>
    static Dictionary<ulong, Goods> Sort(Dictionary<ulong, Goods> map, Func<Goods, (int Group, int Quality, long Level)> rank)
    {
        // Ranks compare by group, then quality, then level: negated qualities 4 and 2 become -4
        // and -2, so 4 comes first. ToArray is needed because the query is lazy and would
        // otherwise run only after the map has been cleared.
        var sorted = map.OrderBy(entry => rank(entry.Value)).ThenBy(entry => entry.Value.GetID()).ToArray();
        map.Clear();
        foreach (var (key, goods) in sorted)
            map.Add(key, goods);
        // The caller's own map, now in order, and not a copy.
        return map;
    }

    /// <summary>
    /// Of several things with this goods id it gives the first in the dictionary's order, and null
    /// if there is none.
    /// </summary>
    static Goods? FirstOf(Dictionary<string, Goods> owned, uint id) => owned.Values.FirstOrDefault(goods => goods.GetID() == id);
    public Goods? GetFashionByID(uint id) => FirstOf(FashionGoodsList, id);
    public Goods? GetTrainingByID(uint id) => FirstOf(TrainingList, id);
    public Goods? GetConsumeByID(uint id) => FirstOf(ConsumeGoodsList, id);
    public Goods? GetMaterialByID(uint id) => FirstOf(MaterialList, id);
    public Goods? GetDecorateByID(uint id) => FirstOf(IconDecorateGoodsList, id);
    public Goods? GetBallGoodsByID(uint id) => FirstOf(BallGoodsList, id);
    public Goods? GetSkinFxBallGoodsByID(uint id) => FirstOf(SKinFXBallGoodsList, id);
    public Goods? GetBadgesGoodByID(uint id) => FirstOf(BadgeGoodsList, id);

    public LuaTable GetIconFrames() => LuaTool.CreateLuaTable(IconFrameGoodsList);
    public LuaTable GetHeadIcons() => LuaTool.CreateLuaTable(HeadIconGoodsList);
    public LuaTable GetIconChallenges() => LuaTool.CreateLuaTable(IconChallengeGoodsList);

    void TakeGoods(ExtraInfo extra)
    {
        // Must come before the loop, in which Store reports cards to the same script manager.
        LuaScriptMgr.Instance?.CallRequired("ExperienceCardMgr.Init");
        foreach (var proto in extra.goods.SelectMany(list => list.item))
        {
            var goods = new Goods(proto);
            // Goes past AddGoods, so numbers are taken as sent, without a stack limit, and no
            // announcement is made for each thing. The dictionaries aren't emptied first: a known
            // uuid is replaced, others stay.
            Store(GoodsOf(goods.GetCategory()), goods);
            if (goods.GetCategory() == GoodsCategory.GC_FASHION)
                Log.Info($"base:fid={goods.GetID()},eqed={goods.IsEquip()},lft={goods.getTimeLeft()},uuid={goods.GetUUID()}");
            else if (goods.GetCategory() == GoodsCategory.GC_MATERIAL)
                Log.Info($"get material good={goods.GetID()}");
            else if (goods.GetCategory() == GoodsCategory.GC_HEADICON)
                Log.Info($"------ GoodsCategory.GC_HEADICON{goods}");
        }
    }
}
