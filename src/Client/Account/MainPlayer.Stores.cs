namespace Courtlark.Client;

public sealed partial class MainPlayer
{
    public StoreInfo? SaleInfo; // outlets store
    public StoreInfo? ActiveSaleInfo; // activity store
    public StoreInfo? ConvertGoldSaleInfo; // gold-coin exchange store
    public StoreInfo? ConvertSilverSaleInfo; // silver-coin exchange store
    public StoreInfo? BlackInfo; // black-market store
    public StoreInfo? DeadlineInfo; // deadline store
    public StoreInfo? TimeLimitInfo; // flash-sale store
    public StoreInfo? ChampionReturnInfo; // battle-pass store
    public StoreInfo? CouponsPreferenceInfo; // coupon store
    public StoreInfo? AdSenceShopInfo; // advert store
    public OutletsStoreLimit? SaleLimit; // outlets purchase limits
    public OutletsStoreLimit? ActivityStoreLimit;
    public OutletsStoreLimit? CorpsLimit;
    public OutletsStoreLimit? ConvertLimit; // exchange store limits
    public OutletsStoreLimit? BlackInfoLimit; // street-ball store limits
    public OutletsStoreLimit? TimeLimitLimit; // flash-sale limits
    public List<StoreGoodsTimeLimit>? storeGoodsTimeLimit; // time-limited store goods
    public OutletsStoreLimit? CouponsLimitInfo; // coupon store limits
    public OutletsStoreLimit? AdStoreLimitInfo; // advert store limits
    public List<LegendSkill>? legendSkills;
    public uint _redDotInfo; // red-dot bit mask
    public uint skinBallId; // ball skin in use
    public int darkRoomTick; // dark-room (penalty) time
    public int darkRoomTotal;
    public int bindAccountDone; // account binding done
    public uint _customizeRoomTime; // end time of the custom-room right
    public StoreInfo? CorpsSaleInfo; // club store
    public CorpsStoreLimit? CorpsSaleLimit; // club store limits
    public OutletsStoreLimit? DeadlineStoreInfo; // deadline store limits

    public uint RedDotInfo => _redDotInfo;
    public uint CustomizeRoomTime { get => _customizeRoomTime; set => _customizeRoomTime = value; }
    public List<LegendSkill>? LegendSkills => legendSkills;
}
