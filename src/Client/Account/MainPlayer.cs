namespace Courtlark.Client;

/// <summary>The account that is signed in: all that the client knows of it. There is one for the whole run.</summary>
public sealed partial class MainPlayer : Singleton<MainPlayer>
{
    public delegate void DataChangedDelegate(DataType type);
    public delegate void OnNewDayComeNotify();

    /// <summary>An account id has the account's number in its low bits and the zone above them.</summary>
    const int ACCOUNT_BITS = 39;
    const ulong ZONE_MASK = 0x1FFFF;

    static readonly RedHotPos[] dotsToReport = [.. Enumerable.Range(1, 7).Select(place => (RedHotPos)place), RedHotPos.RHP_ALL];

    public bool _isInitialized; // false until the account has been taken in: no change is told before that
    [OutlivesAccount] public bool calyxIsReady; // the publisher's panel may be shown
    public bool videoLoad;
    public bool isCanGetAward; // the publisher's panel has a lottery open
    public int calyxStatus;
    public Dictionary<string, Dictionary<string, string>> activityRedPoint = [];
    public Dictionary<string, Dictionary<string, string>> activitySaveWord = [];
    public Dictionary<uint, uint> taskAward = [];
    public DataChangedDelegate? onDataChanged;
    [OutlivesAccount] readonly Dictionary<string, DataChangedDelegate> cachedOnDataChanged = [];
    public LuaTable? _luaFirstBoxWinInfo; // what the scripts see of firstBoxWinInfo
    public uint _QualifyingNewerScoreAfterScream; // ranked score after the last match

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

    public uint Hp
    {
        get => _hp;
        set
        {
            prev_hp = _hp;
            Set(ref _hp, value, DataType.HP);
            ThirdPartManager.SetHpPush();
        }
    }

    public VipInfo? VipInfo
    {
        get => _vipInfo;
        set
        {
            if (value != null)
                Set(ref _vipInfo, value, DataType.VIP);
        }
    }

    public uint QualifyingNewerScoreAfterScream
    {
        get => _QualifyingNewerScoreAfterScream;
        set
        {
            OnQualifyNewerScoreChanged?.Invoke(_QualifyingNewerScoreAfterScream, value);
            _QualifyingNewerScoreAfterScream = value;
        }
    }

    /// <summary>Setting it has no effect; set <see cref="CaptainID"/>.</summary>
    public Role? Captain { get => GetRole(CaptainID); set { } }
    public uint TitleId => Convert.ToUInt32(LuaScriptMgr.Instance?.CallRequired("TitleInfoCtrl.GetCurTitleId")?.FirstOrDefault() ?? 0);
    public int newSkinBallidsCount => newSkinBallIds.Count;

    public uint PvpRunTimes
    {
        get => RaceInfo?.run_times ?? 0;
        set => RaceInfo?.run_times = value;
    }

    public uint PvpPointBuyTimes
    {
        get => RaceInfo?.reset_times ?? 0;
        set => RaceInfo?.reset_times = value;
    }

    public int BullFightHard { get => GetHard("BullFightHard"); set => SetHard("BullFightHard", value); }
    public int MassBallHard { get => GetHard("MassBallHard"); set => SetHard("MassBallHard", value); }
    public int GrabZoneHard { get => GetHard("GrabZoneHard"); set => SetHard("GrabZoneHard", value); }
    public int GrabPointHard { get => GetHard("GrabPointHard"); set => SetHard("GrabPointHard", value); }

    int GetHard(string key) => CustomPlayerPrefs.GetInt(AccountID, key, 1);
    void SetHard(string key, int value) => CustomPlayerPrefs.SetInt(AccountID, key, value);

    /// <summary>Starts the one-second countdown of time-limited outfits and ball skins.</summary>
    public void Initialize() => Scheduler.Instance.AddUnscaleTimer(1, true, UpdateEverySecond);

    public void UpdateEverySecond()
    {
        foreach (var outfit in FashionGoodsList.Values)
            if (outfit.isUsed())
                outfit.decreaseTimeLeft();
        foreach (var skin in SKinFXBallGoodsList.Values)
            skin.decreaseExpireTimeLeft();
    }

    /// <summary>Before an account is taken in, and at the end. What isn't emptied here stays for as long as the account is the same.</summary>
    public void Uninitialize()
    {
        AllGoodsList.Clear();
        BadgeGoodsList.Clear();
        OnAllGoodsListChanged();
        RoleGoodsList.Clear();
        SkillGoodsList.Clear();
        FavoriteGoodsList.Clear();
        DiscountTicketList.Clear();
        ConsumeGoodsList.Clear();
        EquipmentGoodsList.Clear();
        FashionGoodsList.Clear();
        TrainingList.Clear();
        IconFrameGoodsList.Clear();
        HeadIconGoodsList.Clear();
        IconChallengeGoodsList.Clear();
        IconDecorateGoodsList.Clear();
        MaterialList.Clear();

        ChapterList.Clear();
        RoleList.Clear();
        CaptainInfos.Clear();
        PractiseInfo.Clear();
        GuideInfo.Clear();
        SquadInfo.Clear();
        EquipInfo.Clear();
        VipGifts.Clear();
        VipExpGoodsBuyInfo.Clear();
        StoreRefreshTimes.Clear();

        GoalShowGoodsList.Clear();
        AudioGoodsList.Clear();
        BallGoodsList.Clear();
        SKinFXBallGoodsList.Clear();

        _isInitialized = false;
        _luaFirstBoxWinInfo = null;
        troopsdata = null;
        buy_goods_id = 0;
        LuaScriptMgr.Instance?.CallRequired("ExperienceCardMgr.Clear");
    }

    /// <summary>Has a function of the scripts called at every change, under its screen's name.</summary>
    public void AddDataChangedDelegate(LuaFunction func, string uiName)
    {
        if (cachedOnDataChanged.ContainsKey(uiName))
            RemoveDataChangedDelegate(uiName);
        DataChangedDelegate told = type => func.Call(type);
        cachedOnDataChanged[uiName] = told;
        onDataChanged += told;
    }

    public void RemoveDataChangedDelegate(string uiName)
    {
        if (cachedOnDataChanged.Remove(uiName, out var told))
            onDataChanged -= told;
        else
            Log.Warning($"Remove delegate faile with name {uiName}");
    }

    public void OnAllGoodsListChanged()
    {
        IsNewGoodsTabDataChanged = true;
        IsNewGiftTabDataChanged = true;
        IsNewBadgeTabDataChanged = true;
    }

    /// <summary>The zone that stands in an account's id; 0 for a text that is none.</summary>
    public ulong GetZoneNameByAccID(string accid) => ulong.TryParse(accid, out var id) ? id >> ACCOUNT_BITS & ZONE_MASK : 0;

    public bool GetRedDot(uint bits) => (RedDotInfo & bits) != 0;

    public void AddRedDot(uint bits) => _redDotInfo |= bits;

    /// <summary>Also tells the server, a message for each of the first seven places and for the one that stands for all.</summary>
    public void DisRedDot(uint bits)
    {
        if (!GetRedDot(bits))
            return;
        foreach (var place in dotsToReport)
            if ((bits & 1u << (int)place - 1) != 0)
                GameSystem.Instance.mNetworkManager?.m_platConn?.SendPack(0, new RedHotDisappear { pos = place }, MsgID.RedHotDisappearID);
        _redDotInfo &= ~bits;
    }

    public void SetFirstRechargeState(uint state) => VipInfo?.first_recharge = state;

    public void AddFirstRechargeIndex(uint index) => VipInfo?.buy_first_recharge.Add(index);

    public void SetFirstRechargeTime(uint time) => VipInfo?.first_recharge_time = time;

    public void SetCupInfo(GradeCupInfo info) => cupInfo = info;

    public void SetAwardPracticeIDS(List<uint> ids) => award_practice_ids = ids;

    void Set<T>(ref T place, T value, DataType type)
    {
        place = value;
        Announce(type);
    }
}
