namespace Courtlark.Client;

public sealed partial class MainPlayer
{
    [OutlivesAccount] public bool CanGoCenter;
    [OutlivesAccount] public bool CanSwitchAccount = true;
    [OutlivesAccount] public bool CanLogout = true;
    [OutlivesAccount] public bool SDKLogin;
    public bool _tourist; // guest account flag
    public uint _buyItemId; // purchase being confirmed
    public uint _buyItemNum; // purchase being confirmed
    public uint _buyItemCost; // purchase being confirmed
    public string? _zqServerId;
    public uint _silentTime; // silence period length, from the platform entry response
    public uint _silentStart; // silence period start, from the platform entry response
    public List<PrePositionInfo>? _pre_role_postions; // preferred role positions
    public TopEventInfo? PeakMatchInfo; // top event
    public uint _tour_fail_times; // tour failures
    public GradeCupInfo? cupInfo; // grade cup
    public uint present_fashion_times; // outfit gifts sent
    public uint request_fashion_times; // outfit requests made
    public QualifyingNewerYearClosing? year_closing; // ranked year closing
    public string? invite_code; // own invitation code
    public uint return_level; // returning-player level
    public uint share_return_times; // returning-player shares
    public uint share_awards_times; // share awards taken
    public uint call_awards; // call-back awards
    public List<string>? call_openids; // players called back
    public List<TaskItem>? back_task_list; // returning-player tasks
    public uint return_login_days; // returning-player login days
    public uint ReturnTime;
    public uint success_return; // successful call-backs
    public uint back_confirmed; // return confirmed
    public uint violet_gold;
    public uint achievement_level;
    public uint achievement_exp;
    public List<string>? success_openids; // players successfully called back
    public uint return_match_times; // returning-player matches
    public uint retrieve_task_daily_tip; // daily task retrieval tip
    public TroopsInfo? troops; // team (troops) membership
    public string? last_version; // last-version text of the complex-info record
    public List<RoleHonor>? honorList; // role honours
    public List<uint>? call_player_position; // recruitment positions
    public uint call_player_grade; // recruitment grade
    public TroopsData? troopsdata; // team data
    public MasterMatchConfigInfo? mastermatchinfo; // master match configuration
    public List<GiftPackActivityInfo?>? gift_pack_info; // gift-pack activities
    public List<uint>? award_practice_ids; // practices whose award was taken
    public DrillInfo? drill_Info; // drill (vocation) record
    public uint drill_point;
    public RoleExchangeInfo? role_exchange; // role exchange progress
    public List<PromotedInfo>? promoted_info; // promotion series
    public uint promoted_join_times; // promotion series joined

    public bool Tourist { get => _tourist; set => _tourist = value; }
    public uint BuyItemId { get => _buyItemId; set => _buyItemId = value; }
    public uint BuyItemNum { get => _buyItemNum; set => _buyItemNum = value; }
    public uint BuyItemCost { get => _buyItemCost; set => _buyItemCost = value; }
    public string? ZQServerId { get => _zqServerId; set => _zqServerId = value; }
    public uint SilentTime { get => _silentTime; set => _silentTime = value; }
    public uint SilentStart { get => _silentStart; set => _silentStart = value; }
    public List<PrePositionInfo>? PreRolePostions { get => _pre_role_postions; set => _pre_role_postions = value; }
    public uint tourfailtimes => _tour_fail_times;
    public List<PrePositionInfo>? setPreRolePostion { set => PreRolePostions = value; }
    public List<uint>? AwardPracticeIDs { get => award_practice_ids; set => award_practice_ids = value; }
    public DrillInfo? GetDrillInfo => drill_Info;
    public uint DrillPoint { get => drill_point; set => drill_point = value; }
}
