/*
 * Keeps the account's friend lists and turns the server's answers into list changes, tips and
 * notices. OnFriendOperationResp offers an answer to TakeList first, and passes it to TakePlayer
 * only if it concerns a single player. Both work on the lists at once but put off the notices to
 * the next frame, when ListChanged calls the observers with the query type of the list concerned.
 * ListOf maps that same type to a list for GetList and GetListCount.
 */
using static vesk.proto.msg.FriendOperationType;

namespace Courtlark.Client;

/// <summary>
/// What the client keeps of the account's friends, applications, blocked players and gifts. A screen that wants them calls
/// <see cref="Init"/> and passes the server's answers in. Each list goes by the type of the query for it.
/// </summary>
public sealed class FriendData : Singleton<FriendData>, IForgettable
{
    public delegate void OnListChanged(FriendOperationType list);

    /// <summary>The value of <see cref="FriendInfo.online"/> for a player who is offline.</summary>
    const uint OFFLINE = 5;

    /// <summary>
    /// Holds no observer twice. Neither Init nor Forget clears it, so observers stay registered
    /// across both until they are removed.
    /// </summary>
    readonly List<OnListChanged> _changedCallBackList = [];

    public List<FriendInfo> friend_list = [], apply_list = [], black_list = [], gift_list = [];

    /// <summary>Gifts sent and collected today.</summary>
    public uint present_times, get_gift_times;
    /// <summary>
    /// The limit for apply_list when a new application comes in. It is 0 until Init reads it from
    /// the common table, and Forget leaves it alone.
    /// </summary>
    public uint maxFriendsApply;

    public void Init()
    {
        Empty();
        maxFriendsApply = GameSystem.Instance.CommonConfig.GetUInt("gFriendsApplyMax");
    }

    void IForgettable.Forget() => Empty();

    /// <summary>
    /// Puts new lists in place instead of clearing the old ones, so code that still holds an
    /// earlier list, such as the one inside an answer, does not see it emptied.
    /// </summary>
    void Empty()
    {
        (friend_list, apply_list, black_list, gift_list) = ([], [], [], []);
        present_times = get_gift_times = 0;
    }

    public void OnFriendOperationResp(FriendOperationResp resp)
    {
        // A refused operation shows its error and changes nothing, not even the gift counts.
        if (resp.result != 0)
        {
            Log.Info($"好友操作 Type:{resp.type} Error:{resp.result} ");
            CommonFunction.ShowErrorMsg((int)resp.result);
            return;
        }
        (get_gift_times, present_times) = (resp.get_gift_times, resp.present_times);
        if (!TakeList(resp) && resp.op_friend is { } player)
            TakePlayer(resp.type, player);
    }

    /// <summary>False for an answer about a single player.</summary>
    bool TakeList(FriendOperationResp resp)
    {
        var players = resp.friend;
        switch (resp.type)
        {
            case FOT_QUERY:
            // The same type has two meanings. Without a player it only announces the friend list;
            // with one it falls to the default case, and TakePlayer then adds a gift.
            case FOT_PRESEND when resp.op_friend == null:
                Scheduler.Instance.AddFrame(1, false, ListQueryChanged);
                break;
            case FOT_GETAWARDS:
                // Takes out one gift for each entry in the answer. If a giver has two gifts here
                // and is named once, one gift remains.
                foreach (var giver in players)
                    if (gift_list.Find(held => held.acc_id == giver.acc_id) is { } gift)
                        gift_list.Remove(gift);
                // Counts the players in the answer, whether or not a gift of theirs was held here.
                // With gFriendGold at 50 and 3 players, the tip says 150.
                Tip("GET_FRIEND_GOLD", (long)GameSystem.Instance.CommonConfig.GetUInt("gFriendGold") * players.Count);
                Changed("你已查收领取礼物！", ListQueryGiftChanged);
                break;
            case FOT_QUERY_BLACK:
                // The answer's list is taken over, not copied, so later additions and removals
                // work on that same object. The application and gift lists are treated alike.
                black_list = players;
                Changed($"获取到{players.Count}位黑名单信息！", ListQueryBlackChanged);
                break;
            case FOT_QUERY_APPLY:
                apply_list = players;
                Changed($"获取到{players.Count}位好友申请信息！", ListQueryApplyChanged);
                players.ForEach(player => Log.Info($"好友申请信息{player.name}"));
                break;
            case FOT_QUERY_GIFT:
                gift_list = players;
                Changed($"获取到{players.Count}位礼物信息！", ListQueryGiftChanged);
                break;
            default:
                return false;
        }
        return true;
    }

    void TakePlayer(FriendOperationType type, FriendInfo player)
    {
        // Each of these types settles or renews an application, so the old entry goes first. For
        // FOT_APPLY this means that a player who applies again moves to the end instead of
        // appearing twice, and does not push out somebody else when the list is full.
        if (type is FOT_BLACK or FOT_AGREE_APPLY or FOT_APPLY or FOT_IGNORE_APPLY or FOT_APPLY_AGREE)
            RemoveByAccID(apply_list, player.acc_id);
        switch (type)
        {
            case FOT_PRESEND:
                gift_list.Add(player);
                Changed($"{player.name}送的礼物已收到！", ListQueryGiftChanged);
                break;
            case FOT_ADD:
                Changed($"{player.name}已加入好友列表！", ListQueryChanged, ListQueryApplyChanged);
                break;
            case FOT_DIRECT_ADD:
                Changed($"{player.name}已加入好友列表！", ListQueryChanged);
                break;
            case FOT_DEL_FRIEND:
                Changed($"{player.name}已从好友列表中移除！", ListQueryChanged);
                break;
            case FOT_BLACK:
                // Removing before adding keeps one entry per account, with the newest data.
                RemoveByAccID(black_list, player.acc_id);
                black_list.Add(player);
                Tip("STR_FRIENDS_TIPS_BLACK_ADD", player.name);
                Changed($"{player.name}已被加入黑名单！", ListQueryBlackChanged);
                break;
            case FOT_DEL_BLACK:
                RemoveByAccID(black_list, player.acc_id);
                Tip("STR_FRIENDS_TIPS_BLACK_DEL", player.name);
                Changed($"{player.name}已从黑名单中移除！", ListQueryBlackChanged);
                break;
            case FOT_APPLY:
                // At the limit the oldest application makes room: with a limit of 20 and 20
                // entries, the first is dropped and the count stays 20. The check for an empty
                // list matters when the limit is 0, as RemoveAt(0) would throw there.
                if (apply_list.Count > 0 && apply_list.Count >= maxFriendsApply)
                    apply_list.RemoveAt(0);
                apply_list.Add(player);
                Changed($"{player.name}申请加您为好友！", ListQueryApplyChanged);
                break;
            case FOT_AGREE_APPLY:
                Changed($"你同意{player.name}已加入好友列表！", ListQueryApplyChanged);
                break;
            case FOT_IGNORE_APPLY:
                Changed($"已忽略[{player.name}]好友申请信息！", ListQueryApplyChanged);
                break;
            case FOT_APPLY_AGREE:
                Changed($"{player.name}已同意你的好友申请！", ListQueryApplyChanged);
                break;
        }
    }

    /// <summary>Notifies the observers in the next frame.</summary>
    static void Changed(string line, params Action[] notices)
    {
        foreach (var notice in notices)
            Scheduler.Instance.AddFrame(1, false, notice);
        Log.Info(line);
    }

    /// <summary>
    /// The filter runs on the finished text, so a player's name put into it is filtered too.
    /// </summary>
    static void Tip(string key, object argument) =>
        CommonFunction.ShowTip(CommonFunction.FilterDirtyWordFilter(string.Format(CommonFunction.GetConstString(key), argument)));

    /// <summary>
    /// Each call makes a new delegate that equals no earlier one, even for the same Lua function. A
    /// caller must keep the returned delegate to be able to unregister it.
    /// </summary>
    public static OnListChanged FriendListChangedDelegate(LuaFunction function) => list => function.Call(list);

    public void RegisterOnListChanged(OnListChanged observer)
    {
        if (!_changedCallBackList.Contains(observer))
            _changedCallBackList.Add(observer);
    }

    public void UnRegisterOnListChanged(OnListChanged observer) => _changedCallBackList.Remove(observer);

    public void ListChanged(FriendOperationType t)
    {
        if (_changedCallBackList.Count == 0)
            return;
        // Loops over a copy, because an observer may register or unregister during its call, which
        // would break a loop over the list itself. An observer removed in mid-round is still
        // called in that round.
        foreach (var observer in _changedCallBackList.ToArray())
            observer(t);
        Log.Info($"ListChanged:{t}");
    }

    public void ListQueryChanged() => ListChanged(FOT_QUERY);
    public void ListQueryApplyChanged() => ListChanged(FOT_QUERY_APPLY);
    public void ListQueryGiftChanged() => ListChanged(FOT_QUERY_GIFT);
    public void ListQueryBlackChanged() => ListChanged(FOT_QUERY_BLACK);

    public LuaTable? GetList(FriendOperationType type)
    {
        // Sorts the stored list itself, only when it is asked for. SortFriendList compares tuples:
        // false comes before true, so online players lead, and shinwakan is swapped between the
        // sides to put high values first. An online friend with 3 comes before an offline one with
        // 9, but after an online one with 5; acc_id settles ties.
        if (type == FOT_QUERY)
            friend_list.Sort(SortFriendList);
        // Types without a list of their own give null here and 0 in GetListCount.
        return ListOf(type) is { } list ? LuaTool.CreateLuaTable(list) : null;
    }

    public int GetListCount(FriendOperationType type) => ListOf(type)?.Count ?? 0;

    List<FriendInfo>? ListOf(FriendOperationType type) => type switch
    {
        FOT_QUERY => friend_list,
        FOT_QUERY_BLACK => black_list,
        FOT_QUERY_APPLY => apply_list,
        FOT_QUERY_GIFT => gift_list,
        _ => null,
    };

    public bool IsFriend(string acc_id) => friend_list.Exists(friend => friend.acc_id == acc_id);

    /// <summary>
    /// Works on whichever list is passed in and notifies nobody; the caller has to announce the
    /// change.
    /// </summary>
    public bool RemoveByAccID(List<FriendInfo> list, string acc_id) => list.RemoveAll(player => player.acc_id == acc_id) > 0;

    /// <summary>Those who are online first, then the closest friends.</summary>
    public int SortFriendList(FriendInfo a, FriendInfo b) =>
        (a.online == OFFLINE, b.shinwakan, a.acc_id).CompareTo((b.online == OFFLINE, a.shinwakan, b.acc_id));

    /// <summary>These do nothing; screens call them.</summary>
    public void RequestAllListData() { }
    public void SendUpdateFriendList() { }
}
