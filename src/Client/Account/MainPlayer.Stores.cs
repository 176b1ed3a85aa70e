/*
 * Keeps the stores, their purchase limits, the orders for goods, and the purchase being confirmed
 * or paid. TakeStores picks each store out of the server's list by its place there and takes the
 * limits from separate fields of the messages. The VIP experience store is not kept whole:
 * TakeVipPurchases reduces it to a count for each offer, which SetVipExpGoodsBuyTimes later
 * updates. Orders arrive as a full list through UpdateOrderInfo, and single ones are then replaced
 * by UpdateMaterialObjectGoodsInfo.
 */
namespace Courtlark.Client;

/// <summary>The signed-in account: stores, their limits, and purchases on their way.</summary>
public sealed partial class MainPlayer
{
    /// <summary>The store of each place in the server's list, as far as the account keeps it.</summary>
    const int BLACK = 0, VIP_EXP = 6, OUTLETS = 7, CORPS = 8, ACTIVITY = 9, EVENT_GOLD = 11, EVENT_SILVER = 12, BATTLE_PASS = 15, COUPON = 16,
        TOP_EVENT = 17, ADVERT = 18, DEADLINE = 20;

    public StoreInfo? BlackInfo; // what scripts call the black market
    public StoreInfo? SaleInfo;
    public StoreInfo? CorpsSaleInfo;
    public StoreInfo? ActiveSaleInfo;
    public StoreInfo? ConvertGoldSaleInfo; // exchange of event coins, as the next
    public StoreInfo? ConvertSilverSaleInfo;
    public StoreInfo? ChampionReturnInfo;
    public StoreInfo? CouponsPreferenceInfo;
    public StoreInfo? AdSenceShopInfo;
    public StoreInfo? DeadlineInfo;
    public StoreInfo? TimeLimitInfo; // flash sales
    public readonly TBindableProperty<StoreInfo> m_StreetShopInfo = new();
    public List<uint> StoreRefreshTimes = []; // by store type, from 1 on

    public OutletsStoreLimit? BlackInfoLimit;
    public OutletsStoreLimit? SaleLimit;
    public OutletsStoreLimit? CorpsLimit;
    public CorpsStoreLimit? CorpsSaleLimit;
    public OutletsStoreLimit? ActivityStoreLimit;
    public OutletsStoreLimit? ConvertLimit;
    public OutletsStoreLimit? CouponsLimitInfo;
    public OutletsStoreLimit? AdStoreLimitInfo;
    public OutletsStoreLimit? DeadlineStoreInfo;
    public OutletsStoreLimit? TimeLimitLimit;
    public readonly TBindableProperty<OutletsStoreLimit> m_StreetShopLimit = new();
    public List<StoreGoodsTimeLimit>? storeGoodsTimeLimit;
    public Dictionary<uint, uint> VipExpGoodsBuyInfo = []; // goods id to how many were bought
    public LuaTable? _trialStoreTable;

    public uint _buyItemId; // what the player is asked to confirm
    public uint _buyItemNum;
    public uint _buyItemCost;
    public uint buy_goods_id; // while it is being paid

    public readonly TBindableProperty<List<MaterialObjectGoodsInfo>> m_OrderInfo = new();
    public readonly TBindableProperty<AddressInfo> m_AddressInfo = new();

    public TBindableProperty<StoreInfo> StreetShopInfo => m_StreetShopInfo;
    public TBindableProperty<OutletsStoreLimit> StreetShopLimit => m_StreetShopLimit;
    public TBindableProperty<List<MaterialObjectGoodsInfo>> OrderInfo => m_OrderInfo;
    public TBindableProperty<AddressInfo> AddressInfo => m_AddressInfo;
    public LuaTable? TrialStoreTable { get => _trialStoreTable; set => _trialStoreTable = value; }

    public uint BuyItemId { set => _buyItemId = value; }
    public uint BuyItemNum { set => _buyItemNum = value; }
    public uint BuyItemCost { set => _buyItemCost = value; }

    public void Pay(uint goodsId)
    {
        // Set before the payment starts, so that whatever runs during it can already read which
        // goods are meant. Uninitialize sets it back to 0.
        buy_goods_id = goodsId;
        PaymentManager.Instance.Pay(goodsId, null);
    }

    /// <summary>
    /// Sends the three values last set through BuyItemId, BuyItemNum and BuyItemCost, so those must
    /// be set first.
    /// </summary>
    public void ConfirmBuy() => ThirdPartManager.ConfirmBuy(_buyItemId, _buyItemNum, _buyItemCost);

    /// <summary>
    /// Invariant formatting keeps the decimal point the same on every device: "ball", 2 and 1.5
    /// give "ball&amp;2&amp;1.5", even where the local format has a comma.
    /// </summary>
    public void ConfirmCommonBuy(string item, int count, double price) =>
        ThirdPartManager.SetStatistics(StatisticsType.CommonBuy, FormattableString.Invariant($"{item}&{count}&{price}"));

    public void SetVipExpGoodsBuyTimes(uint goods, uint times)
    {
        // Only offers that TakeVipPurchases has entered are updated; an unknown id is ignored, not
        // added.
        if (VipExpGoodsBuyInfo.ContainsKey(goods))
            VipExpGoodsBuyInfo[goods] = times;
    }

    public void UpdateOrderInfo(Pack pack) => m_OrderInfo.Value = pack.Deserialize<PushMaterialObjectGoodsInfo>().infos;

    public void UpdateMaterialObjectGoodsInfo(Pack pack)
    {
        var order = pack.Deserialize<UpdateMaterialObjectGoodsInfo>().info;
        var orders = m_OrderInfo.Value ?? [];
        // With no list yet, or no order of this id, the index is -1 and the update is dropped. The
        // order! below relies on a message without info having matched nothing.
        var index = orders.FindIndex(other => other.id == order?.id);
        if (index < 0)
            return;
        orders[index] = order!;
        // The list object stays the same and Value isn't assigned, so the change has to be marked
        // by hand.
        m_OrderInfo.SetDirty();
    }

    static void Renew(OutletsStoreLimit? limits)
    {
        // The entries stay and only their counts go back to 0; null limits are left alone.
        foreach (var limit in limits?.daily_info ?? [])
            limit.value = 0;
    }

    void TakeStores(PlayerInfo info, ExtraInfo extra, ExtraSimpleInfo simple, ExtraComplexInfo complex)
    {
        var stores = extra.store_info;
        // Takes an entry from every store sent, even from places that no constant names, so that
        // the index stays equal to the place. This holds only if Uninitialize has emptied the
        // list.
        StoreRefreshTimes.AddRange(stores.Select(store => store.refresh_request));
        TakeVipPurchases(At(VIP_EXP));
        // A place missing from the list keeps the store held so far. With 10 stores sent, places 0
        // to 9 exist, so EVENT_GOLD at 11 finds nothing and ConvertGoldSaleInfo stays as it was.
        SaleInfo = At(OUTLETS) ?? SaleInfo;
        CorpsSaleInfo = At(CORPS) ?? CorpsSaleInfo;
        ActiveSaleInfo = At(ACTIVITY) ?? ActiveSaleInfo;
        ConvertGoldSaleInfo = At(EVENT_GOLD) ?? ConvertGoldSaleInfo;
        ConvertSilverSaleInfo = At(EVENT_SILVER) ?? ConvertSilverSaleInfo;
        BlackInfo = At(BLACK) ?? BlackInfo;
        ChampionReturnInfo = At(BATTLE_PASS) ?? ChampionReturnInfo;
        CouponsPreferenceInfo = At(COUPON) ?? CouponsPreferenceInfo;
        if (At(TOP_EVENT) is { } street)
            StreetShopInfo.Value = street;
        AdSenceShopInfo = At(ADVERT) ?? AdSenceShopInfo;
        DeadlineInfo = At(DEADLINE) ?? DeadlineInfo;

        // Unlike the stores above, the limits are replaced even when the message has none, and
        // then become null.
        storeGoodsTimeLimit = complex.store_time_limit_goods;
        CouponsLimitInfo = complex.coupon_info;
        AdStoreLimitInfo = complex.ad_store_info;
        DeadlineStoreInfo = simple.deadline_store_info;
        CorpsSaleLimit = info.corps_info?.store_limit;
        SaleLimit = info.outlets_info;
        ActivityStoreLimit = info.activity_store;
        ConvertLimit = info.event_store_info;
        BlackInfoLimit = info.streetball_store_info;

        // Hides the class's own At inside this method: places count from 0 here, and one past the
        // end gives null.
        StoreInfo? At(int place) => stores.ElementAtOrDefault(place);
    }

    void TakeVipPurchases(StoreInfo? store)
    {
        // Offers without configuration are skipped before TryAdd is reached. If an id comes twice,
        // with 2 and then 4 sold, the 2 stays and an error is logged.
        foreach (var offer in store?.goods_list ?? [])
            if (GameSystem.Instance.StoreGoodsConfigData.GetStoreGoodsData((uint)StoreType.ST_EXP, offer.id) != null
                && !VipExpGoodsBuyInfo.TryAdd(offer.id, offer.sell_out))
                Log.Error($"SetBaseInfo VipExpGoodsBuyInfo already has key ={offer.id}");
    }
}
