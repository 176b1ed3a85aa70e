namespace Courtlark.Client;

// A share that cannot be made is logged as an error and does not call back. The table's rows are only read: formatted texts never go back into them.
public static partial class SDKStaticManager
{
    static string PlatformName => OperatingSystem.IsIOS() ? "iphone" : "android";
    static ShareConfig Shares => GameSystem.Instance.ShareConfig;

    public static ShareRes? GetShareResRandom(uint shareId) => Shares.GetShareResRandom(shareId);
    public static uint GetShareType(uint shareId) => FindShare(shareId)?.type ?? 0;
    public static bool CanShare(string openId) => SDKFriendsManager.Instance.ShareToFriendAvalible(openId);

    /// <param name="info">Pieces between '|'. To a friend: open id, summary, ext. A structured share: description, addition to the ext.</param>
    public static void Share(uint shareId, string info, LuaFunction? callback)
    {
        if (FindShare(shareId) is not { } share)
            return;
        Log.Info($"ShareWithUrl {share},{info},{share.type}");
        if ((eShareType)share.type is not (eShareType.ShareToFriend or eShareType.StructedShare))
            return;
        UseAccountChannel();
        if (Shares.GetShareInfo(shareId, (int)eSharePlat.ToloScene_Session) is not { } post)
            Log.Error($"ShareInfo for id {shareId} does not exist!");
        else if ((eShareType)share.type == eShareType.ShareToFriend)
            ShareToFriend(post, info, callback);
        else
            ShareStructured(post, info.Split('|'), callback);
    }

    public static void ShareURL(uint shareId, int platform, string? titleInfo, string? descInfo, LuaFunction? callback)
    {
        if (FindShare(shareId) is not { } share)
            return;
        if ((eShareType)share.type != eShareType.StructedShare)
        {
            Log.Error($"error eShareType : {share.type}");
            return;
        }
        UseAccountChannel();
        if (Shares.GetShareInfo(shareId, platform) is not { } post)
        {
            Log.Error($"error ShareInfo : {shareId} = > {platform}");
            return;
        }
        var url = UrlOf(post);
        var title = string.IsNullOrEmpty(titleInfo) ? post.title ?? "" : Fill(post.title, titleInfo);
        var desc = string.IsNullOrEmpty(descInfo) ? post.desc ?? "" : Fill(post.desc, descInfo);
        var scene = (eSharePlat)platform;
        if (IsPim(scene))
            ShareManager.SendToPimWithUrl(scene, url, title, desc, post.icon ?? "", ShareAnswerTo(callback));
        else
            ShareManager.SendToToloWithUrl(scene, url, (ShareTag)post.tag, post.icon ?? "", title, desc, post.ext ?? "", ShareAnswerTo(callback));
    }

    public static void SharePhoto(uint shareId, int platform, string? path, LuaFunction? callback)
    {
        var scene = (eSharePlat)platform;
        if (Shares.GetShareBase(shareId) == null)
            Log.Error($"SharePhoto for ShareBase {shareId} does not exist!");
        else if (string.IsNullOrEmpty(path))
            Log.Error($"SharePhoto for path is invalid : {path}");
        else if (scene > eSharePlat.ToloScene_Timeline)
            Log.Error($"SharePhoto Error eSharePlat : {platform}");
        else if (Shares.GetShareInfo(shareId, platform) is not { } post)
            Log.Error($"SharePhoto for ShareInfo is invalid : {shareId} => {platform}");
        else if (IsPim(scene))
            ShareManager.SendToPimWithPhoto(scene, path, ShareAnswerTo(callback));
        else
            ShareManager.SendToToloWithPhoto(scene, (ShareTag)post.tag, path, post.ext ?? "", (ShareAction)post.action, ShareAnswerTo(callback));
    }

    /// <param name="callback">Never called: a share to a group has no answer.</param>
    public static void ShareAnnounceToGroup(string announcement, ulong unionId, uint shareId, LuaFunction? callback)
    {
        if (Shares.GetShareBase(shareId) == null)
        {
            Log.Error($"ShareAnnounceToGroup for ShareBase {shareId} does not exist!");
            return;
        }
        UseAccountChannel();
        if (Shares.GetShareInfo(shareId, (int)eSharePlat.ToloScene_Session) is not { } post)
            return;
        var (title, desc) = TextsOf(post, announcement);
        var union = unionId.ToString();
        ShareManager.SendToToloGroup((int)post.type, (int)post.flag, union, title, desc, (long)ShareTag.MSG_INVITE, UrlOf(post), union);
    }

    /// <summary>The list may count from 0 or from 1.</summary>
    public static void UpdateFriendsShareState(LuaTable? openIds)
    {
        foreach (var (i, entry) in (openIds?.Values ?? []).Index())
        {
            try
            {
                var openId = (string?)entry;
                Log.Warning($"openid at {i} is {openId} ,{openIds}");
                if (string.IsNullOrEmpty(openId))
                    Log.Warning($"Friends info error at {i}");
                else
                    SDKFriendsManager.Instance.InitFriendShareState(openId);
            }
            catch (Exception error)
            {
                Log.Error($"Friends Error at{i},{error}:");
            }
        }
    }

    static void ShareToFriend(ShareInfo post, string info, LuaFunction? callback)
    {
        Log.Info($"ShareToFriend:{post},{info}");
        var pieces = info.Split('|');
        var ext = pieces.ElementAtOrDefault(2);
        var url = Fill(post.url, PlatformName, SignIn.open_id, ext ?? "");
        Log.Info($"Share to friend url:{url}");
        var (title, summary) = TextsOf(post, pieces.ElementAtOrDefault(1) ?? "");
        Log.Info("share befor");
        var share = new ShareToFriendData(eSharePlat.ToloScene_Session, post.action, pieces[0], title, summary, url, post.icon ?? "", post.icon ?? "",
            post.preview ?? "", (ShareTag)post.tag, ext ?? post.ext ?? "");
        ShareManager.SendToFriendWithUrl(share, (ret, message) =>
        {
            Log.Info($"shareCallBack {ret},{message}");
            ShareAnswerTo(callback)(ret, message);
        });
    }

    static void ShareStructured(ShareInfo post, string[] pieces, LuaFunction? callback)
    {
        var ext = pieces is [_, var addition, ..] ? $"{post.ext}|{addition}" : post.ext ?? "";
        var (title, desc) = TextsOf(post, pieces[0]);
        ShareManager.SendToTolo((ShareTag)post.tag, SignIn.open_id, post.icon ?? "", title, desc, ext, ShareAnswerTo(callback));
    }

    static ShareBase? FindShare(uint shareId)
    {
        var share = Shares.GetShareBase(shareId);
        if (share == null)
            Log.Error($"sharebase for id {shareId} does not exist!");
        return share;
    }

    /// <summary>The title names the player.</summary>
    static (string Title, string Desc) TextsOf(ShareInfo post, string descInfo)
    {
        var (title, desc) = (Fill(post.title, PlayerName), Fill(post.desc, descInfo));
        Log.Info($"Share Desc:{desc}");
        Log.Info($"Share Title:{title}");
        return (title, desc);
    }

    static string UrlOf(ShareInfo post)
    {
        var url = Fill(post.url, PlatformName, SignIn.open_id);
        Log.Info($"Share url:{url}");
        return url;
    }

    static string Fill(string? format, params object[] values) => string.Format(format ?? "", values);
    static bool IsPim(eSharePlat scene) => scene is eSharePlat.PimScene_Session or eSharePlat.PimScene_Zone;
    static ShareCallBack ShareAnswerTo(LuaFunction? callback) => (ret, ext) => callback?.Call(ret, ext);
}
