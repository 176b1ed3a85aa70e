/*
 * Keeps the player's profile and friends in a script table, and remembers for each friend whether
 * he may be invited now. The query methods only set the service channel and hang handlers on
 * OnQueryRelation; whoever invokes that delegate with a result drives the two Update methods. Two
 * flags tie the profile to its report: one says that the profile has come, the other that a report
 * is waiting for it. Once the report can be made, it also queues the handler for friends.
 */
using Tovik;

namespace SDKManager;

/// <summary>Gives the scripts the player's profile and friends on his messenger platform, and remembers whom he may invite.</summary>
public sealed partial class SDKFriendsManager : Singleton<SDKFriendsManager>
{
    public delegate void QueryRelationCallBack(RelationRet? ret);

    const string FRIENDS_DATA = "PlatGameFriendsData";

    static readonly TimeSpan inviteInterval = TimeSpan.FromDays(1);

    /// <summary>
    /// True means that the friend may be invited. InitFriendShareState adds the openid, and
    /// OnFriendShare ignores one that is not here.
    /// </summary>
    readonly Dictionary<string, bool> gameFriendsInviteStateList = [];

    /// <summary>The profile was not there when it had to be reported; it is reported when it comes.</summary>
    bool platInfoException;
    bool myInfoReceived;

    public QueryRelationCallBack? OnQueryRelation;

    public bool inited { get; private set; }

    static string OwnOpenId => LoginManager.Instance.open_id;

    public void Init() => inited = true;

    public void NotifyMySDKInfo()
    {
        if (!myInfoReceived)
        {
            platInfoException = true;
            return;
        }
        if (PersonsInScript.Find(FRIENDS_DATA) is not { } data)
            return;
        Guarded.Run(() =>
        {
            data.Call("NotifyMyInfoToServer");
            data.Call("SetPlatType", UseServiceChannel());
        });
        QueryMyGameFriends(null);
    }

    public int QueryMyInfo(QueryRelationCallBack? callback)
    {
        myInfoReceived = false;
        UseServiceChannel();
        // Assignment drops the handlers of earlier queries. The caller's callback runs first,
        // before UpdateMyPlatData has refilled the script table.
        OnQueryRelation = callback + UpdateMyPlatData;
        return 0;
    }

    public int QueryMyGameFriends(QueryRelationCallBack? callback)
    {
        UseServiceChannel();
        OnQueryRelation += callback + UpdatePlatGameFriendsData;
        return 0;
    }

    public void UpdateMyPlatData(RelationRet? ret)
    {
        // Set before NotifyMySDKInfo is called below, or that call would only put the report off
        // again.
        myInfoReceived = true;
        if (PersonsInScript.Find(FRIENDS_DATA) is not { } data)
            return;
        Guarded.Run(() => FillProfile(data.Table["myInfo"] as LuaTable ?? throw new InvalidDataException($"{FRIENDS_DATA} has no table myInfo"), ret));
        if (!platInfoException)
            return;
        NotifyMySDKInfo();
        platInfoException = false;
    }

    static void FillProfile(LuaTable myInfo, RelationRet? ret)
    {
        // Null entries are skipped, and of several persons the last one copied wins. A null or
        // empty list leads to a default profile under the player's own openid.
        if (ret?.persons is { Count: > 0 } persons)
        {
            foreach (var person in persons.OfType<PersonInfo>())
            {
                Log.Info($"My platform profile: {person.nickName} ({person.openId})");
                PersonsInScript.Copy(person, myInfo);
            }
            return;
        }
        Log.Warning($"Got None myInfo  and will Clear {FRIENDS_DATA}");
        PersonsInScript.Copy(new() { openId = OwnOpenId, gender = "男", pictureSmall = "default", timestamp = DateTime.Now.Second }, myInfo);
        myInfo["isFriend"] = "false";
        Log.Error("Query my Plat info fail!,no data was got!");
    }

    public void UpdatePlatGameFriendsData(RelationRet? ret) => Guarded.Run(() =>
    {
        if (PersonsInScript.Find(FRIENDS_DATA) is not { } data)
            return;
        // Old friends go first, so a result without a list leaves none and tells the server
        // nothing, while an empty list is still reported.
        data.Call("ClearFriends");
        if (ret?.persons is not { } persons)
        {
            Log.Warning($"Got None friends info and will Clear {FRIENDS_DATA}");
            return;
        }
        foreach (var person in persons)
            data.Add(person?.openId == OwnOpenId ? null : person);
        data.Call("NotifyPlatFriendsToServer");
    });

    public void OnPlatInfoExceptionOnBadNetwork() => platInfoException = true;

    public void OnFriendShare(string openid)
    {
        if (!gameFriendsInviteStateList.ContainsKey(openid))
            return;
        gameFriendsInviteStateList[openid] = false;
        CustomPlayerPrefs.SetString(MainPlayer.Instance.AccountID, openid, $"{DateTime.Now.Ticks}");
        CustomPlayerPrefs.Save(MainPlayer.Instance.AccountID);
    }

    /// <summary>
    /// For an openid already listed the stored ticks decide: a friend invited on Monday at 10:00
    /// stays blocked until just after 10:00 on Tuesday. A missing time reads as 0 and an unreadable
    /// one fails to parse; both give true.
    /// </summary>
    public void InitFriendShareState(string openid) => gameFriendsInviteStateList[openid] = !gameFriendsInviteStateList.ContainsKey(openid)
        || !long.TryParse(CustomPlayerPrefs.GetString(MainPlayer.Instance.AccountID, openid, "0"), out var invited)
        || (DateTime.Now - inviteInterval).Ticks > invited;

    public bool ShareToFriendAvalible(string openid) => gameFriendsInviteStateList.GetValueOrDefault(openid, true);

    static int UseServiceChannel() => LoginManager.Instance.channel_id = LoginManager.SERVICE_CHANNEL;
}
