namespace Courtlark.Client;

/// <summary>
/// The account that is signed in: all that the client knows of it. There is one for the whole run. Each topic has a file: its records,
/// how they are taken in, what the platform says of them later, and what scripts and screens ask.
/// </summary>
public sealed partial class MainPlayer : Singleton<MainPlayer>
{
    public delegate void DataChangedDelegate(DataType type);

    public bool _isInitialized; // false until the account has been taken in: no change is told before that
    public DataChangedDelegate? onDataChanged;
    [OutlivesAccount] public readonly Dictionary<string, DataChangedDelegate> cachedOnDataChanged = [];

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

    /// <summary>Called before an account is taken in, and at the end. Whatever isn't cleared here is kept while the account stays the same.</summary>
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

    /// <summary>Ends the account's subscriptions, chats and invitations. Its other data is cleared when the next account is taken in.</summary>
    public void OnLogout()
    {
        Log.Info("MainPlayer Logout");
        Level = 1;
        WorldChatList.Clear();
        ChatWordsNum.Clear();
        // Otherwise the title or the next hall would show them. The server repeats those that still hold.
        invitations.Clear();
        onNewChatMessage = onFriendChatMessage = OnTeamChatMessage = OnRoomChatMessage = null;
        TeamChatMessage = FriendChatMessage = RoomChatMessage = null;
        cachedOnDataChanged.Clear();
        onDataChanged = null;
    }

    /// <summary>Calls a script function at every change. Each screen has one, under its name.</summary>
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

    void Set<T>(ref T place, T value, DataType type)
    {
        place = value;
        Announce(type);
    }

    void Announce(DataType type)
    {
        if (_isInitialized)
            onDataChanged?.Invoke(type);
    }

    static void Tell(string function, object argument) => LuaScriptMgr.Instance?.CallLuaFunction(function, argument);

    /// <summary>Servers count from 1.</summary>
    static T? At<T>(List<T>? list, uint number) where T : class => list != null && number - 1 < list.Count ? list[(int)number - 1] : null;
}
