/*
 * Stores what the platform server says about chat, mail, activities and the new day, and then
 * tells those who show it. Most handlers follow the same order: check the message, put its data
 * into the account or a configuration object, then notify through a delegate, a broadcast event or
 * a script. Chat lines are sorted by channel in Keep, which also picks the listeners to call. Red
 * dots go through TellRedDots, so a failing script doesn't undo what was stored. RegisterSocial
 * binds the handlers to their message ids.
 */
namespace Courtlark.Client;

/// <summary>Messages of the platform server: chat, mail, the change of the day, and what is going on in the hall.</summary>
public sealed partial class PlatMsgHandler
{
    const int MOST_WORLD_LINES = 100;
    /// <summary>
    /// Compared with the type of a chat line. WORLD has no case of its own in Keep: like a number
    /// that isn't listed here, it ends up in the world list.
    /// </summary>
    const uint WORLD = 1, LEAGUE = 3, TEAM = 4, ROOM = 5, FRIEND = 7, CORPS = 8, CALL_PLAYER = 10;

    void RegisterSocial()
    {
        RegisterHandler(MsgID.OnNewDayComeID, OnNewDayComeHandle);
        RegisterHandler<NewDayCome>(MsgID.NewDayComeID, NewDayComeMidNightHandler);
        RegisterHandler<MailInfoNotify>(MsgID.MailInfoNotifyID, MailInfoNotifyHandle);
        RegisterHandler<NewMailNotify>(MsgID.NewMailNotifyID, NewMailNotifyHandle);
        RegisterHandler<ChatBroadcast>(MsgID.ChatBroadcastID, ChatBroadCastHandler);
        RegisterHandler<ChatLatestInfoResp>(MsgID.ChatLatestInfoRespID, ChatLastestInfoRespHandler);
        RegisterHandler<AddOperatingActivity>(MsgID.AddOperatingActivityID, AddOperationActivity);
        RegisterHandler<DelteOperatingActivity>(MsgID.DelteOperatingActivityID, DeleteActivityById);
        RegisterHandler<NotifyOperatingActivity>(MsgID.NotifyOperatingActivityID, UpdateActiveInfo);
        RegisterHandler<NotifyOperatingRechargeRetGoods>(MsgID.NotifyOperatingRechargeRetGoodsID, UpdateRechargeInfo);
        RegisterHandler<NoticeToClient>(MsgID.NoticeToClientID, AnnounceMentHandler);
        RegisterHandler<NotifyOperatingActivityConfig>(MsgID.NotifyOperatingActivityConfigID, InitActiveInfo);
        RegisterHandler<NotifyFineOperatingActivityResult>(MsgID.NotifyFineOperatingActivityResultID, InitFineOperatingActivityConfig);
        RegisterHandler<NotifyEntertainmentConfig>(MsgID.NotifyEntertainmentConfigID, EntertainmentConfigInfo);
        RegisterHandler<NotifyCorpsActivity>(MsgID.NotifyCorpsActivityID, CorpsActiveConfigInfo);
        RegisterHandler<PushPiggyBankActivityConfig>(MsgID.PushPiggyBankActivityConfigID, UpdatePiggyBankConfig);
        RegisterHandler<FirstBoxWinInfo>(MsgID.FirstBoxWinInfoID, OnFirstBoxAwardMsg);
        RegisterHandler<NotifyLoginPushPop>(MsgID.NotifyLoginPushPopID, HandleLoginPushPopInfo);
        RegisterHandler<UpdateWalkThroughLikeAwardInfo>(MsgID.UpdateWalkThroughLikeAwardInfoID, UpdateWalkThroughLikeAwardInfo);
        RegisterHandler<MessageSyncAdScenceDeadlineStore>(MsgID.MessageSyncAdScenceDeadlineStoreID, OnSyncAdSceneDeadlineStore);
        RegisterHandler<MessageWheelActivityNewlyRefresh>(MsgID.MessageWheelActivityNewlyRefreshID, OnWheelActivityNewlyRefresh);
    }

    /// <summary>
    /// Call it after the data is stored, as the script may look at the account. The callers here
    /// ignore the result, because a missing red dot is no reason to stop.
    /// </summary>
    static bool MarkNew(string place) => TellRedDots("UpdateRedDotHandler.MessageHandler", place);

    /// <summary>False when the script fails. That is logged, and does not cost the rest of the message.</summary>
    internal static bool TellRedDots(string function, params object[] args)
    {
        try
        {
            // Without a script manager the call is skipped, and the result is still true.
            LuaScriptMgr.Instance?.CallLuaFunction(function, args);
            return true;
        }
        catch (Exception error)
        {
            Log.Exception(error);
            return false;
        }
    }

    static void ChatBroadCastHandler(ChatBroadcast line)
    {
        // A line without text is dropped before it can replace the last line of its channel.
        if (string.IsNullOrEmpty(line.info?.content))
            return;
        // Overwrites the time in the message with the client's own clock, in hundredths of the
        // clock's unit and cut to a whole number: 12.345 becomes 1234.
        line.time = (uint)(Clock.RealNow * 100);
        // The line is stored before the listeners run, so they can read it from the account. Keep
        // returns null when the channel has no listeners.
        Keep(line)?.Invoke();
        // Told of lines from all channels, after the channel's own listeners.
        Account.OnRecieveChatMsg(line);
    }

    /// <summary>Of most channels only the last line is kept. Returns the channel's listeners.</summary>
    static Action? Keep(ChatBroadcast line) => line.type switch
    {
        LEAGUE => Keep(line, ref Account.LeagueChatMessage, Account.OnLeagueChatMessage),
        TEAM => Keep(line, ref Account.TeamChatMessage, Account.OnTeamChatMessage),
        ROOM => Keep(line, ref Account.RoomChatMessage, Account.OnRoomChatMessage),
        FRIEND => Keep(line, ref Account.FriendChatMessage, Account.onFriendChatMessage),
        CORPS => Keep(line, ref Account.CorpsChatMessage, Account.OnCorpsChatMessage),
        CALL_PLAYER => Keep(line, ref Account.CallPlayerChatMessage, Account.OnCallPlayerMessage),
        _ => KeepForAll(line),
    };

    /// <summary>
    /// The field is passed by reference, so the assignment changes the account itself. The
    /// listeners are only handed back, and the caller invokes them.
    /// </summary>
    static Action? Keep(ChatBroadcast line, ref ChatBroadcast? last, Action? listeners)
    {
        last = line;
        return listeners;
    }

    static Action? KeepForAll(ChatBroadcast line)
    {
        Account.WorldChatList.Add(line);
        // One line comes in per call, so taking one out is enough: the 101st pushes out the
        // oldest, which is at index 0.
        if (Account.WorldChatList.Count > MOST_WORLD_LINES)
            Account.WorldChatList.RemoveAt(0);
        return Account.onNewChatMessage;
    }

    static void ChatLastestInfoRespHandler(ChatLatestInfoResp message)
    {
        // The message has only the contents, so each is wrapped as a world line. They are appended
        // in the order received, and no listener is called.
        foreach (var content in message.info)
            Account.WorldChatList.Add(new() { type = WORLD, info = content });
    }

    static void MailInfoNotifyHandle(MailInfoNotify message)
    {
        // After an error the account keeps the mail list it has, and no red dot is set.
        if (message.result != 0)
        {
            Log.Error($"MailInfoNotify returns error: {message.result}");
            return;
        }
        Account.InitMailInfo(message.mail_list);
        MarkNew("Mail");
    }

    /// <summary>Ignored until the mail list has arrived, which then contains it.</summary>
    static void NewMailNotifyHandle(NewMailNotify message)
    {
        // The list is tested first, so a mail that comes too early is passed over without an error
        // in the log. Once the list is there, a message without a mail is logged.
        if (Account.MailList == null || Expected(message.mail) is not { } mail)
            return;
        Account.AddNewMail(mail);
        MarkNew("Mail");
    }

    static void AddOperationActivity(AddOperatingActivity message)
    {
        if (Expected(message.info) is not { } activity)
            return;
        Log.Info($"添加的新任务：ID:{activity.activity_id}");
        // An id may be in the list only once, because lookup and removal go by it. A second
        // activity with the same id is logged, and the one already held stays.
        if (Account.GetConditionInfoById(activity.activity_id) != null)
            Log.Error($"存在相同的活动，活动id:{activity.activity_id}");
        else
            Account.activeList.Add(activity);
    }

    static void DeleteActivityById(DelteOperatingActivity message)
    {
        // An id that isn't in the list is ignored.
        if (Account.GetConditionInfoById(message.id) is { } activity)
            Account.activeList.Remove(activity);
    }

    static void UpdateActiveInfo(NotifyOperatingActivity message)
    {
        // Works on the activities in the stored sign-in answer, not on Account.activeList, which
        // the two handlers above change. The record is found by its activity_id.
        if (Expected(PlatNetwork.Instance.respInfo?.info?.op_activity) is { } activities && Expected(message.info) is { } activity)
            activities.info.Replace(activity, held => held.activity_id == activity.activity_id);
    }

    static void UpdateRechargeInfo(NotifyOperatingRechargeRetGoods message)
    {
        // The container for the returned goods may be missing from the sign-in answer and is then
        // created. Goods with the same id are replaced, others are added.
        if (Expected(PlatNetwork.Instance.respInfo?.info) is not { } info || Expected(message.ret_goods) is not { } goods)
            return;
        (info.recharge_ret_info ??= new()).ret_goods.ReplaceOrAdd(goods, held => held.id == goods.id);
    }

    static void InitActiveInfo(NotifyOperatingActivityConfig message)
    {
        GameSystem.Instance.ActiveConfig.InitActivesConfig(message.activity);
        GameSystem.Instance.ActiveConfig.InitActivesScriptConfig(message.script);
    }

    static void InitFineOperatingActivityConfig(NotifyFineOperatingActivityResult message) =>
        GameSystem.Instance.ActiveConfig.InitFinActivesConfig(message.activity_result);

    static void EntertainmentConfigInfo(NotifyEntertainmentConfig message)
    {
        // An empty list is logged but still passed on, so the configuration is set up from it all
        // the same.
        if (message.entertainment is [])
            Log.Error("Entertianment Config is Not exit ,Server Coder check it Please!");
        GameSystem.Instance.entertianmentConfig.InitConfig(message.entertainment);
    }

    static void CorpsActiveConfigInfo(NotifyCorpsActivity message)
    {
        // The activity may be missing; the championships are set up in either case.
        if (message.config is { } activity)
            GameSystem.Instance.CorpsDataConfig.InitCorpsActivityInfo(activity);
        else
            Log.Error("NotifyCorpsActivity Config is Not exit ,Server Coder check it Please!");
        GameSystem.Instance.CorpsDataConfig.InitChampionshipsInfo(message.champion_cfg);
    }

    static void UpdatePiggyBankConfig(PushPiggyBankActivityConfig message) => GameSystem.Instance.PiggyBankConfig.InitPushPiggyBankActivityConfig(message);

    static void OnFirstBoxAwardMsg(FirstBoxWinInfo message)
    {
        Log.Warning($"CS >>>>>>>>>>>>>>> win_Count{message.win_count}");
        // Nothing is kept in the account: the script gets the fields as a record and is the only
        // receiver.
        LuaScriptMgr.Instance?.CallLuaFunction("FirstBoxAwardManager.MessageHandler", Records.Record(MainPlayer.FirstWinFields(message)));
    }

    static void OnSyncAdSceneDeadlineStore(MessageSyncAdScenceDeadlineStore message)
    {
        // Set before the event is published, since the event carries no data and subscribers have
        // to read the account.
        Account.AdSceneDeadlineStore = message.adscence_deadline_store;
        BroadcastEventEngine.Publish(BroadcastEventID.RefreshAdSceneDeadlineStore);
    }

    static void OnWheelActivityNewlyRefresh(MessageWheelActivityNewlyRefresh message)
    {
        // The same order as above: first the data, then the event without data.
        Account.WheelActivityNewlyData = message.data;
        BroadcastEventEngine.Publish(BroadcastEventID.WheelActivityNewlyRefresh);
        Log.Info("--OnWheelActivityNewlyRefresh--");
    }

    /// <summary>
    /// Nothing is read from the pack, as its arrival is the whole news. The midnight message below
    /// does have content and passes it on.
    /// </summary>
    static void OnNewDayComeHandle(Pack pack) => Account.OnNewDayCome();

    static void NewDayComeMidNightHandler(NewDayCome message) => Account.OnNewDayComeMidNight(message);

    static void AnnounceMentHandler(NoticeToClient notice) => AnnouncementManager.Instance.AnnouncementHandler(notice);

    /// <summary>
    /// Changes the contents of the existing list, so references to it stay valid.
    /// </summary>
    static void HandleLoginPushPopInfo(NotifyLoginPushPop message) => Account.loginPushPopList.Refill(message.ui_id);

    static void UpdateWalkThroughLikeAwardInfo(UpdateWalkThroughLikeAwardInfo message) => Account.walkThroughAwardInfo = message;
}
