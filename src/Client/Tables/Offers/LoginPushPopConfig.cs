/*
 * Keeps two separate sets of sign-in banners: recharges from the table, and LoginPushPopConfigs
 * from the platform server. RegisterRecPushPopConfig sends the request, and OnRecPushPopConfig
 * takes the reply, replaces the server set and has the pictures fetched for the ids in the
 * player's loginPushPopList. GetDataById and LoadTexture then read only the server set, while
 * GeLoginPushPopDataConfig exports only the rows of the table.
 */
using PopupRecord = vesk.proto.msg.LoginPushPopConfig;

namespace Courtlark.Client;

/// <summary>A row of LoginPushPop: a banner, its time and its link.</summary>
public sealed class LoginPushPopData
{
    public uint id;
    public string? start_time;
    public string? end_time;
    public string? picture;
    public uint linkType;
    public string? link;
    public string? condition_parameter;
    public string? channels;

    public LuaTable GetLuaTable() => LuaTool.GetLuaTable(this)!;

    public override string ToString() => $"Id: {id}, Picture: {picture}, LinkType: {linkType}, Link: {link}";
}

/// <summary>The banners that pop up after sign-in: those of the file, and those that the platform server sends on request.</summary>
public sealed class LoginPushPopConfig : ConfigBase
{
    public OrderedDictionary<uint, LoginPushPopData> recharges = [];
    public OrderedDictionary<uint, PopupRecord> LoginPushPopConfigs = [];

    public LoginPushPopConfig() => RegisterTable("LoginPushPop", Read, TableOptions.LineFeeds | TableOptions.MayBeEmpty);

    /// <summary>
    /// Needs a network manager; without one the access throws, since the "!" checks nothing at run
    /// time.
    /// </summary>
    static MsgHandler Handlers => GameSystem.Instance.mNetworkManager!.m_platMsgHandler;

    /// <summary>
    /// The first row with an id wins; TryAdd ignores later ones.
    /// </summary>
    void Read(TableRow row) => recharges.TryAdd(row.UInt("id"), new()
    {
        id = row.UInt("id"),
        start_time = row.TextOrNull("start_time"),
        end_time = row.TextOrNull("end_time"),
        picture = row.TextOrNull("picture"),
        linkType = row.UInt("link_type"),
        link = row.TextOrNull("link"),
        condition_parameter = row.TextOrNull("condition_parameter"),
        channels = row.NonEmptyText("channels"),
    });

    /// <summary>Asks the platform server for its banners.</summary>
    public void RegisterRecPushPopConfig()
    {
        // Registered before the request is sent, so that the reply finds its handler. Without a
        // platform connection nothing is sent.
        Handlers.RegisterHandler(MsgID.LoginPushPopConfigRespID, OnRecPushPopConfig);
        GameSystem.Instance.mNetworkManager!.m_platConn?.SendPack(0, new LoginPushPopConfigReq(), MsgID.LoginPushPopConfigReqID);
    }

    public void OnRecPushPopConfig(Pack pack)
    {
        // Taken off first, so that it happens even if parsing fails; each request registers the
        // handler again.
        Handlers.UnregisterHandler(MsgID.LoginPushPopConfigRespID, OnRecPushPopConfig);
        // Cleared before parsing, so a reply that cannot be read leaves no banners from an earlier
        // one.
        LoginPushPopConfigs.Clear();
        try
        {
            foreach (var popup in pack.Deserialize<LoginPushPopConfigResp>().config)
                LoginPushPopConfigs[popup.id] = popup;
        }
        catch (MessageException)
        {
            Log.Error("OnRecPushPopConfig Parse Error !!!");
            return;
        }
        FetchPictures(MainPlayer.Instance.loginPushPopList);
    }

    /// <summary>Afterwards the cache holds only the pictures of these banners.</summary>
    void FetchPictures(List<uint> ids)
    {
        // Returns before ClearCache, so with no ids the pictures already in the cache are left
        // alone.
        if (ids.Count == 0)
        {
            Log.Warning("LoginPushPopList Empty!!!");
            return;
        }
        // Ids without a record from the server are skipped, so the player's list may name banners
        // that the reply lacks.
        foreach (var id in ids)
            if (GetDataById(id) is { } popup)
                CDNPushPopFileManager.Instance.DownLoadFile(popup.picture);
        CDNPushPopFileManager.Instance.ClearCache();
    }

    public PopupRecord? GetDataById(uint id) => LoginPushPopConfigs.Find(id, "Had No Config : {0}");

    public void LoadTexture(uint id, Action<Texture?>? callback)
    {
        // An unknown id still gets an answer: the callback runs at once with null, so a waiting
        // caller is not left hanging.
        if (GetDataById(id) is { } popup)
        {
            Log.Info($"----LoadTexture --- data存在,{popup.picture}");
            CDNPushPopFileManager.Instance.LoadTexture(popup.picture, callback);
            return;
        }
        Log.Info("----LoadTexture --- data不存在");
        callback?.Invoke(null);
    }

    public LuaTable? GeLoginPushPopDataConfig() => TableExport.ToLuaArray(recharges.Values);
}
