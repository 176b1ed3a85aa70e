/*
 * Takes in chat, mail, the change of the day, running activities and the news of the hall, and
 * stores them in Account or in the answer kept from signing in. A chat line passes from
 * ChatBroadCastHandler to Keep, which stores it by channel and returns the listeners to call.
 * Other handlers store their value and then set a red dot, call a script or publish an event, in
 * that order, so that listeners find the new value. MarkNew and Replace also serve the handlers of
 * roles and tasks.
 */
using static Courtlark.Client.LuaTool;

namespace Courtlark.Client;

/// <summary>Chat, mail, the change of the day, and what is going on in the hall.</summary>
public sealed partial class PlatMsgHandler
{
    const int MOST_WORLD_LINES = 100;
    /// <summary>
    /// Channel numbers of a chat line. Keep has no case for WORLD, which falls under its default
    /// with any number not listed there.
    /// </summary>
    const uint WORLD = 1, LEAGUE = 3, TEAM = 4, ROOM = 5, FRIEND = 7, CORPS = 8, CALL_PLAYER = 10;

    void RegisterSocial()
    {
        // Nothing is read from this message, while the one for midnight is unpacked and passed on.
        RegisterHandler(MsgID.OnNewDayComeID, _ => Account.OnNewDayCome());
        RegisterHandler(MsgID.NewDayComeID, pack => Account.OnNewDayComeMidNight(pack.Deserialize<NewDayCome>()));
        RegisterHandler(MsgID.MailInfoNotifyID, MailInfoNotifyHandle);
        RegisterHandler(MsgID.NewMailNotifyID, NewMailNotifyHandle);
        RegisterHandler(MsgID.ChatBroadcastID, ChatBroadCastHandler);
        RegisterHandler(MsgID.ChatLatestInfoRespID, ChatLastestInfoRespHandler);
        RegisterHandler(MsgID.AddOperatingActivityID, AddOperationActivity);
        RegisterHandler(MsgID.DelteOperatingActivityID, DeleteActivityById);
        RegisterHandler(MsgID.NotifyOperatingActivityID, UpdateActiveInfo);
        RegisterHandler(MsgID.NotifyOperatingRechargeRetGoodsID, UpdateRechargeInfo);
        RegisterHandler(MsgID.FirstBoxWinInfoID, OnFirstBoxAwardMsg);
        RegisterHandler(MsgID.NotifyLoginPushPopID, pack => Account.loginPushPopList = pack.Deserialize<NotifyLoginPushPop>().ui_id);
        RegisterHandler(MsgID.UpdateWalkThroughLikeAwardInfoID,
            pack => Account.walkThroughAwardInfo = pack.Deserialize<UpdateWalkThroughLikeAwardInfo>());
        RegisterHandler(MsgID.MessageSyncAdScenceDeadlineStoreID, OnSyncAdSceneDeadlineStore);
        RegisterHandler(MsgID.MessageWheelActivityNewlyRefreshID, OnWheelActivityNewlyRefresh);
    }

    /// <summary>
    /// An error in the script is logged and goes no further. Callers rely on that:
    /// UpdateRoleMapInfoHandler still has to record the map after its two calls.
    /// </summary>
    static void MarkNew(string place)
    {
        try
        {
            LuaScriptMgr.Instance?.CallLuaFunction("UpdateRedDotHandler.MessageHandler", place);
        }
        catch (Exception error)
        {
            Log.Exception(error);
        }
    }

    static void ChatBroadCastHandler(Pack pack)
    {
        var line = pack.Deserialize<ChatBroadcast>();
        // A line without text is dropped before it is stored, so no listener sees it.
        if (string.IsNullOrEmpty(line.info?.content))
            return;
        // Replaces whatever time was sent with the client's own clock, times 100 and without the
        // fraction: 12.345 becomes 1234.
        line.time = (uint)(Clock.RealNow * 100);
        // Stored first and told second, so listeners of the channel can read the line from
        // Account. The general OnRecieveChatMsg follows for all channels.
        var told = Keep(line);
        told?.Invoke();
        Account.OnRecieveChatMsg(line);
    }

    /// <summary>Of most channels only the last line is kept. Returns who hears of it.</summary>
    static Action? Keep(ChatBroadcast line)
    {
        // What is returned is null when nobody listens to the channel, which the caller allows
        // for.
        switch (line.type)
        {
            case LEAGUE:
                Account.LeagueChatMessage = line;
                return Account.OnLeagueChatMessage;
            case TEAM:
                Account.TeamChatMessage = line;
                return Account.OnTeamChatMessage;
            case ROOM:
                Account.RoomChatMessage = line;
                return Account.OnRoomChatMessage;
            case FRIEND:
                Account.FriendChatMessage = line;
                return Account.onFriendChatMessage;
            case CORPS:
                Account.CorpsChatMessage = line;
                return Account.OnCorpsChatMessage;
            case CALL_PLAYER:
                Account.CallPlayerChatMessage = line;
                return Account.OnCallPlayerMessage;
            default:
                // World lines collect in a list, oldest first. The line that makes it 101 pushes
                // out the one at the front.
                Account.WorldChatList.Add(line);
                if (Account.WorldChatList.Count > MOST_WORLD_LINES)
                    Account.WorldChatList.RemoveAt(0);
                return Account.onNewChatMessage;
        }
    }

    static void ChatLastestInfoRespHandler(Pack pack)
    {
        // Earlier lines are added at the end as world chat. They get no time, and no listener is
        // called for them.
        foreach (var content in pack.Deserialize<ChatLatestInfoResp>().info)
            Account.WorldChatList.Add(new() { type = WORLD, info = content });
    }

    static void MailInfoNotifyHandle(Pack pack)
    {
        var message = pack.Deserialize<MailInfoNotify>();
        // After an error the mail box stays as it was and no red dot is set.
        if (message.result != 0)
        {
            Log.Error($"MailInfoNotify returns error: {message.result}");
            return;
        }
        Account.InitMailInfo(message.mail_list);
        MarkNew("Mail");
    }

    /// <summary>Before the mail box is here, it comes with it.</summary>
    static void NewMailNotifyHandle(Pack pack)
    {
        if (Account.MailList == null || pack.Deserialize<NewMailNotify>().mail is not { } mail)
            return;
        Account.AddNewMail(mail);
        MarkNew("Mail");
    }

    static void AddOperationActivity(Pack pack)
    {
        if (pack.Deserialize<AddOperatingActivity>().info is not { } activity)
            return;
        Log.Info($"添加的新任务：ID:{activity.activity_id}");
        // The activity already held wins. A second one with the same id is logged as an error and
        // not added.
        if (Account.GetConditionInfoById(activity.activity_id) != null)
            Log.Error($"存在相同的活动，活动id:{activity.activity_id}");
        else
            Account.activeList.Add(activity);
    }

    static void DeleteActivityById(Pack pack)
    {
        // An id that isn't known removes nothing.
        if (Account.GetConditionInfoById(pack.Deserialize<DelteOperatingActivity>().id) is { } activity)
            Account.activeList.Remove(activity);
    }

    static void UpdateActiveInfo(Pack pack)
    {
        // Changes the activities in the answer kept from signing in, not Account.activeList. One
        // that isn't there is not added, and if any step on the way to the list is null, nothing
        // happens.
        var activities = PlatNetwork.Instance.respInfo?.info?.op_activity?.info;
        if (pack.Deserialize<NotifyOperatingActivity>().info is { } activity)
            Replace(activities, activity, held => held.activity_id == activity.activity_id);
    }

    static void UpdateRechargeInfo(Pack pack)
    {
        if (PlatNetwork.Instance.respInfo?.info is not { } info || pack.Deserialize<NotifyOperatingRechargeRetGoods>().ret_goods is not { } goods)
            return;
        // The recharge info is created when the first goods arrive. Unlike activities, goods that
        // aren't listed yet are added.
        var list = (info.recharge_ret_info ??= new()).ret_goods;
        if (!Replace(list, goods, held => held.id == goods.id))
            list.Add(goods);
    }

    /// <summary>False when there is none to replace.</summary>
    static bool Replace<T>(List<T>? list, T value, Predicate<T> which)
    {
        // A missing list counts as no match. Otherwise the first match is swapped for the new
        // object at the same place, so a reference taken to the old one no longer follows changes.
        var index = list?.FindIndex(which) ?? -1;
        if (index >= 0)
            list![index] = value;
        return index >= 0;
    }

    static void OnFirstBoxAwardMsg(Pack pack)
    {
        var message = pack.Deserialize<FirstBoxWinInfo>();
        var table = Pick(message, "last_time win_count");
        // The two lists are turned into Lua tables and set one at a time, beside the plain values
        // that Pick is asked for by name.
        table.Set("award_win_count", ToTable(message.award_win_count));
        table.Set("awards", CreateLuaTable((System.Collections.IList)message.awards));
        Log.Warning($"CS >>>>>>>>>>>>>>> win_Count{message.win_count}");
        LuaScriptMgr.Instance?.CallLuaFunction("FirstBoxAwardManager.MessageHandler", table);
    }

    static void OnSyncAdSceneDeadlineStore(Pack pack)
    {
        Account.AdSceneDeadlineStore = pack.Deserialize<MessageSyncAdScenceDeadlineStore>().adscence_deadline_store;
        // The event carries no data, so the store has to be in Account before it goes out.
        BroadcastEventEngine.Publish(BroadcastEventID.RefreshAdSceneDeadlineStore);
    }

    static void OnWheelActivityNewlyRefresh(Pack pack)
    {
        Account.WheelActivityNewlyData = pack.Deserialize<MessageWheelActivityNewlyRefresh>().data;
        BroadcastEventEngine.Publish(BroadcastEventID.WheelActivityNewlyRefresh);
        Log.Info("--OnWheelActivityNewlyRefresh--");
    }
}
