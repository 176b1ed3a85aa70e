namespace Courtlark.Client;

public sealed partial class MainPlayer
{
    public uint prev_hp { get; set; } // stamina before the last stamina change
    public uint medal { get; set => Set(ref field, value, DataType.MEDAL); }
    public uint diamond_lucky; // diamond luck value
    public uint coupons_lucky; // coupon luck value
    public bool isSendFightPower;
    public Dictionary<uint, Number> RoleFightPower = []; // fighting capacity per role id
    public Number SquadFightPower; // fighting capacity of the squad
    public uint LogoutTime; // time of the last logout
    public uint again_new_flag; // again-new flag of the simple-info record
    public uint LegendCount; // stamp count of the ranked season record
    public string? Icon { get; set => Set(ref field, value, DataType.ICON); } // head icon
    public uint CaptainID { get; set => Set(ref field, value, DataType.CAPTAIN); } // role id of the captain
    public uint curHallRoleId; // role shown in the hall
    public uint VipExp { get; set => Set(ref field, value, DataType.VIP); } // VIP experience
    public FirstBoxWinInfo? firstBoxWinInfo;
    public uint CreditScore;
    public uint CreditTick; // next credit tick time
    public ActivityInfo? activityInfo;
    public List<uint> VipRechargeList = [];
    public Dictionary<uint, uint> VipExpGoodsBuyInfo = []; // goods id to bought count in the VIP-experience store
    public List<RoleInfo> CaptainInfos = [];
}
