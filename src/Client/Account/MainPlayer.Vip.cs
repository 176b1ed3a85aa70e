namespace Courtlark.Client;

public sealed partial class MainPlayer
{
    public uint _prev_hp; // stamina before the last stamina change
    public uint _hp; // stamina
    public uint _medal;
    public uint diamond_lucky; // diamond luck value
    public uint coupons_lucky; // coupon luck value
    public bool isSendFightPower;
    public Dictionary<uint, Number> RoleFightPower = []; // fighting capacity per role id
    public Number SquadFightPower; // fighting capacity of the squad
    public uint LogoutTime; // time of the last logout
    public uint again_new_flag; // again-new flag of the simple-info record
    public uint LegendCount; // stamp count of the ranked season record
    public string? _icon; // head icon
    public uint _captainID; // role id of the captain
    public uint curHallRoleId; // role shown in the hall
    public uint _vipExp; // VIP experience
    public VipInfo? _vipInfo;
    public FirstBoxWinInfo? firstBoxWinInfo;
    public uint CreditScore;
    public uint CreditTick; // next credit tick time
    public ActivityInfo? activityInfo;
    public List<uint> VipRechargeList = [];
    public Dictionary<uint, uint> VipExpGoodsBuyInfo = []; // goods id to bought count in the VIP-experience store
    public List<RoleInfo> CaptainInfos = [];

    public uint prev_hp { get => _prev_hp; set => _prev_hp = value; }
    public uint medal { get => _medal; set => Set(ref _medal, value, DataType.MEDAL); }
    public string? Icon { get => _icon; set => Set(ref _icon, value, DataType.ICON); }
    public uint CaptainID { get => _captainID; set => Set(ref _captainID, value, DataType.CAPTAIN); }
    public uint VipExp { get => _vipExp; set => Set(ref _vipExp, value, DataType.VIP); }
}
