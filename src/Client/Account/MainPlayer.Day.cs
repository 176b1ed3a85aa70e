namespace Courtlark.Client;

public sealed partial class MainPlayer
{
    public OnNewDayComeNotify? NewDayComeNotify; // day-change subscribers
    public List<uint> addedRoleIdList = []; // roles added by invitation
    public bool IsNewGoodsTabDataChanged; // new-goods tab must be rebuilt
    public Dictionary<string, Goods> NewGoodsTabDataList = []; // new-goods tab contents
    public bool IsNewGiftTabDataChanged; // new-gift tab must be rebuilt
    public Dictionary<string, Goods> NewGiftTabDataList = []; // new-gift tab contents
    public bool IsNewBadgeTabDataChanged; // new-badge tab must be rebuilt
    public Dictionary<string, Goods> NewBadgeTabDataList = []; // new-badge tab contents
    public BadgeSystemInfo badgeSystemInfo = new(); // badge books
    public WeekMatchInfo? _weekMatchInfo, _tempMatchInfo, _monthMatchInfo; // weekly, temporary and monthly match records
    public LuaTable? _LWeekmatchInfo, _LTempmatchInfo, _LMonthmatchInfo; // their script views
    public List<LimitTimeBoxInfo>? boxInfo; // time-limited boxes
}
