namespace Courtlark.Client;

/// <summary>The signed-in account: its name, level, privileges and penalties, what is bound to it, and how it stands with the platform.</summary>
public sealed partial class MainPlayer
{
    /// <summary>An account id has the account's number in its low bits and the zone above them.</summary>
    const int ACCOUNT_BITS = 39;
    const ulong ZONE_MASK = 0x1FFFF;

    const int FIELD_SHIFT = 56;
    const ulong FIELD_MASK = 63;

    public string? _accountID;
    public string? _accountName;
    public string? _name;
    public string? _icon;
    public string? _zqServerId;
    public bool _tourist;
    public uint CreateStep;
    public uint CreateTime;
    public uint LogoutTime;
    public string? last_version;
    public bool FirstIn = true; // no account was taken in yet since the start of the program

    public uint prev_level;
    public uint _level;
    public uint _exp;
    public uint active_open_level; // the level when the account was taken in
    public Dictionary<uint, uint> playerLevelAwardInfo = []; // award id to its state

    public uint loginPrivilege, platformVipPrivilege;
    public PlatformPrivilege? PlatformPrivilege; // as the platform sent it

    [OutlivesAccount] public bool CanGoCenter;
    [OutlivesAccount] public bool CanSwitchAccount = true;
    [OutlivesAccount] public bool CanLogout = true;
    [OutlivesAccount] public bool SDKLogin;

    public string phone_num = "";
    public uint bind_phone_awards_flag; // 0 until the award for binding a phone is taken
    public bool isShowPhoneBindTip;
    public int bindAccountDone;

    public uint CreditScore;
    public uint CreditTick;
    public int darkRoomTick; // a penalty: how long the player is kept out of matches
    public int darkRoomTotal;

    /// <summary>The account's id, a number of 64 bits, as text.</summary>
    public string? AccountID
    {
        get => _accountID;
        set
        {
            Log.Info($"Set my accountID:{value}");
            _accountID = value;
            HalvexOvraSDK.Instance.SetUserUniqueId();
        }
    }

    public string? AccountName { get => _accountName; set => _accountName = value; }
    public string? Name { get => _name; set => Set(ref _name, value == null ? null : CommonFunction.CutName(value), DataType.NAME); }
    public string? Icon { get => _icon; set => Set(ref _icon, value, DataType.ICON); }
    public string? ZQServerId { get => _zqServerId; set => _zqServerId = value; }
    public bool Tourist { get => _tourist; set => _tourist = value; }
    public uint Exp { get => _exp; set => Set(ref _exp, value, DataType.EXP); }

    public uint Level
    {
        get => _level;
        set
        {
            // The server list records the level from before this change.
            ServerManager.Instance.UpdateRoleLevelState();
            prev_level = _level;
            Set(ref _level, value, DataType.LEVEL);
            ThirdPartManager.SetStatistics(StatisticsType.LEVEL, $"{value}");
        }
    }

    public uint LoginPrivilege
    {
        get => loginPrivilege;
        set
        {
            if (value == loginPrivilege)
                return;
            PlatformPrivilegeManager.LoginPrivilege = value;
            Set(ref loginPrivilege, value, DataType.PIM_VIP);
        }
    }

    public uint PlatformVipPrivilege
    {
        get => platformVipPrivilege;
        set
        {
            if (value == platformVipPrivilege)
                return;
            PlatformPrivilegeManager.VipPrivilege = value;
            Set(ref platformVipPrivilege, value, DataType.PIM_VIP);
        }
    }

    /// <summary>The zone that stands in an account's id; 0 for a text that is none.</summary>
    public ulong GetZoneNameByAccID(string accid) => ulong.TryParse(accid, out var id) ? id >> ACCOUNT_BITS & ZONE_MASK : 0;

    public ulong GetZoneIDByAccID(string account) => ulong.Parse(account) >> FIELD_SHIFT & FIELD_MASK;

    void TakeOverId(PlayerInfo info)
    {
        if (AccountID == info.acc_id_str)
            return;
        Log.Info($"Error -- SetBaseInfo error occurs: {AccountID} -- {info.acc_id}");
        AccountID = info.acc_id_str;
    }

    void TakePrivileges(PlatformPrivilege? record)
    {
        PlatformPrivilege = record;
        if (record == null)
            return;
        var (login, vip) = (0u, 0u);
        PlatformPrivilegeManager.InitPrivilege(record.privileges, ref login, ref vip);
        LoginPrivilege = login;
        PlatformVipPrivilege = vip;
    }

    void TakeIdentity(PlayerInfo info, ExtraInfo extra, ExtraSimpleInfo simple)
    {
        Exp = info.exp;
        CreateTime = info.create_time;
        active_open_level = Level;
        foreach (var award in extra.level_award_state)
            playerLevelAwardInfo[award.id] = award.value;
        phone_num = extra.phone_num;
        bind_phone_awards_flag = extra.bind_phone_awards_flag;
        isShowPhoneBindTip |= bind_phone_awards_flag == 0;
        bindAccountDone = simple.bindaccount_done;
        (CreditScore, CreditTick) = (info.credit_info?.score ?? 0, info.credit_info?.next_tick ?? 0);
        (darkRoomTick, darkRoomTotal) = (simple.dark_room_tick, simple.dark_room_total);
    }
}
