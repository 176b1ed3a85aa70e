/*
 * Holds what the publisher's services answer, filled from JSON by PublisherJson. Each ParseJson
 * accepts null and does not throw on a malformed text, but gives a record with its defaults. For
 * the types based on CallbackRet that means the flag eFlag_Error, so an unreadable answer looks to
 * the caller like a failed call. The classes without ParseJson are parts nested in those results.
 */
namespace Tovik;

/// <summary>What all results of the publisher's services have.</summary>
public class CallbackRet
{
    /// <summary>One of <see cref="eFlag"/>.</summary>
    public int flag = eFlag.eFlag_Error;
    public string desc = "";

    /// <summary>One of <see cref="ePlatform"/>.</summary>
    public int platform;

    public override string ToString() => $"flag : {flag};desc : {desc};platform : {platform};";
}

public sealed class WakeupRet : CallbackRet
{
    /// <summary>
    /// Read from "open_id" or "_open_Id". The attribute replaces the usual alias "_open_id", and
    /// letter case counts.
    /// </summary>
    [Underscored("_open_Id")] public string open_id = "";
    public string media_tag_name = "", messageExt = "", lang = "", country = "";
    public List<KVPair> extInfo = [];

    /// <summary>The launch pairs stay out of the log: they hold tokens.</summary>
    public static WakeupRet ParseJson(string? json)
    {
        var ret = PublisherJson.Read<WakeupRet>(json);
        Log.Info($"WakeupRet : {ret}open_id : {ret.open_id};");
        return ret;
    }
}

public sealed class ShareRet : CallbackRet
{
    public string extInfo = "";

    public static ShareRet ParseJson(string? json) => PublisherJson.Read<ShareRet>(json);
}

public sealed class CardRet : CallbackRet
{
    [Underscored("_open_Id")] public string open_id = "";
    public string tolo_card_list = "";
    public List<KVPair> extInfo = [];

    public static CardRet ParseJson(string? json) => PublisherJson.Read<CardRet>(json);
}

public sealed class RelationRet : CallbackRet
{
    /// <summary>
    /// Both the list and its entries can be null, so check both. PersonsInScript.Add takes a null
    /// entry and returns null for it.
    /// </summary>
    public List<PersonInfo?>? persons = [];

    public static RelationRet ParseJson(string? json) => PublisherJson.Read<RelationRet>(json);
}

public sealed class LocationRet : CallbackRet
{
    public double longitude, latitude;

    public static LocationRet ParseJson(string? json) => PublisherJson.Read<LocationRet>(json);

    public override string ToString() => $"{base.ToString()}; longitude: {longitude}; latitude: {latitude}";
}

public sealed class GroupRet : CallbackRet
{
    public int errorCode;
    /// <summary>
    /// Both groups start as empty records, so a result whose JSON names just one of them, or
    /// neither, can still be read without a null check.
    /// </summary>
    public PimGroupInfo mPimGroupInfo = new();
    public ToloGroupInfo mToloGroupInfo = new();

    public static GroupRet ParseJson(string? json) => PublisherJson.Read<GroupRet>(json);
}

public sealed class RealNameAuthRet : CallbackRet
{
    /// <summary>One of <see cref="RealNameAuthErrCode"/>.</summary>
    public int errorCode;

    public static RealNameAuthRet ParseJson(string? json) => PublisherJson.Read<RealNameAuthRet>(json);
}

/// <summary>
/// Has no flag, so an unreadable text can't be told from an answer with an empty tag and scene 0.
/// </summary>
public sealed class ADRet
{
    public string viewTag = "";
    public int scene;

    public static ADRet ParseJson(string? json) => PublisherJson.Read<ADRet>(json);
}

/// <summary>
/// The constructor without parameters is the one that the JSON reader uses; the other is for pairs
/// made in code.
/// </summary>
public sealed class KVPair()
{
    public string key = "", value = "";

    public KVPair(string key, string value) : this() => (this.key, this.value) = (key, value);
}

public sealed class PersonInfo
{
    public string nickName = "", openId = "", gender = "", pictureSmall = "", pictureMiddle = "", pictureLarge = "";
    /// <summary>
    /// The alias must keep this spelling: "_province" is not read.
    /// </summary>
    [Underscored("_provice")] public string province = "";
    public string city = "", gpsCity = "", lang = "", country = "";
    public int distance;
    public bool isFriend;
    public long timestamp;
}

public sealed class PimGroupInfo
{
    /// <summary>
    /// The two counts are texts. A JSON number in their place makes the reader fail, and the whole
    /// result then comes back with its defaults.
    /// </summary>
    public string groupName = "", fingerMemo = "", memberNum = "", maxNum = "", ownerOpenid = "", unionid = "";
    /// <summary>
    /// Read as "zoneid" alone, while the other fields here also take their name with an underscore
    /// in front.
    /// </summary>
    [Underscored(null)] public string zoneid = "";
    public string adminOpenids = "", groupOpenid = "", groupKey = "";
}

public sealed class ToloGroupInfo
{
    public string openIdList = "", memberNum = "", chatRoomURL = "";
}
