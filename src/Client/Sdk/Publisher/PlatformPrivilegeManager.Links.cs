/*
 * Decides which platform links are shown and whether they have a red dot. CheckLinkFlagByIndex
 * joins a switch for the link with the platform kept by the rest of the class. Dots have two
 * sources. For the local one, SetRedDotInfoByKey stores when the player looked, and
 * CheckRedDotInfoByKey compares that with the game's clock. For the other, RequestDataMore asks a
 * web service in a coroutine and leaves the answer in DataMore.
 */
using System.Globalization;
using System.Text.Json;

namespace Courtlark.Client;

// The platform's links, and the red dots on them.
public static partial class PlatformPrivilegeManager
{
    const uint DATA_MORE_LINK = 8;

    /// <summary>A red dot comes back at this hour, in UTC+8.</summary>
    const int RED_DOT_HOUR = 4;

    public static bool LinkOneFlag = true, LinkTwoFlag = true, LinkThreeFlag = true, LinkFourFlag = true;
    public static bool DataMoreFlag = true, LinkEnterFlag = true, TandryFlag = true;

    /// <summary>The data service's last answer: whether its link has a red dot.</summary>
    public static bool DataMore;

    /// <summary>
    /// One needs PIM_PLATFORM too, by way of CheckVipPrivilegeFlag. A number outside the enum, such
    /// as 0, shows nothing.
    /// </summary>
    public static bool CheckLinkFlagByIndex(int index) => (PlatIconIndexDefine)index switch
    {
        PlatIconIndexDefine.One => LinkOneFlag && CheckVipPrivilegeFlag(),
        PlatIconIndexDefine.Two => LinkTwoFlag && Platform == PIM_PLATFORM,
        PlatIconIndexDefine.Three => LinkThreeFlag && Platform == TOLO_PLATFORM,
        PlatIconIndexDefine.Four => LinkFourFlag,
        PlatIconIndexDefine.Tandry => TandryFlag,
        PlatIconIndexDefine.DataMore => DataMoreFlag,
        PlatIconIndexDefine.LinkEnter => LinkEnterFlag,
        _ => false,
    };

    /// <summary>Notes that the player has seen it now.</summary>
    public static void SetRedDotInfoByKey(string key)
    {
        // Written in the invariant culture because CheckRedDotInfoByKey parses it in that culture.
        Prefs.Set(OfAccount(key), GameSystem.mTime.ToString(CultureInfo.InvariantCulture));
        Prefs.Save();
    }

    /// <summary>
    /// Gives an empty text for a key that was never stored; that fails to parse, so the dot is
    /// shown.
    /// </summary>
    public static string GetRedDotInfoByKey(string key) => Prefs.Get(OfAccount(key), "");

    /// <summary>Whether to show the dot.</summary>
    public static bool CheckRedDotInfoByKey(string key) =>
        !long.TryParse(GetRedDotInfoByKey(key), CultureInfo.InvariantCulture, out var seen) || IsRedDotDue(seen, GameSystem.mTime);

    /// <summary>Both are seconds since 1970.</summary>
    internal static bool IsRedDotDue(long seenTime, long nowTime)
    {
        // Starting at 08:00 instead of midnight makes the sums below come out in UTC+8, whatever
        // the device's time zone.
        var epoch = new DateTime(1970, 1, 1, 8, 0, 0);
        var (seen, now) = (epoch.AddSeconds(seenTime), epoch.AddSeconds(nowTime));
        // Counts calendar dates, not spans of 24 hours. Seen at 05:00, the dot stays away for the
        // rest of that day and is due the next day from 04:00; seen at 03:00, it is due at 04:00
        // the same day. A clock set back to an earlier date gives a negative count, which shows
        // the dot.
        return (now.Date - seen.Date).Days switch
        {
            0 when seen.Hour >= RED_DOT_HOUR => false,
            0 or 1 => now.Hour >= RED_DOT_HOUR,
            _ => true,
        };
    }

    /// <summary>Calls back with <see cref="DataMore"/>, unless the link table lacks the service.</summary>
    public static void RequestDataMore(Action<bool>? callback)
    {
        // Cleared first, so that a failed request or an unreadable reply reports no dot instead of
        // the previous answer.
        DataMore = false;
        EngineFramework.Instance.Run(StartRequest(callback));
    }

    static IEnumerator<Wait> StartRequest(Action<bool>? callback)
    {
        var area = SDKStaticManager.GetAreaId();
        if (GameSystem.Instance.PlatformPrivilegeConfig.GetPlatformLinkDataByID(DATA_MORE_LINK) is not { } service)
        {
            Log.Error(" PlatformLinkData NULL");
            yield break;
        }
        var url = $"{service.Link}?acctype={(area == PIM_PLATFORM ? "pim" : "tolo")}&auth_openid={Uri.EscapeDataString(SDKStaticManager.GetOpenID())}"
            + $"&access_token={Uri.EscapeDataString(SDKStaticManager.GetAccesskey())}&roleid={Uri.EscapeDataString(MainPlayer.Instance.AccountID ?? "")}"
            + $"&worldid={SDKStaticManager.GetZoneId()}&area={area}&platform={GlobalConst.PlatId}";
        // Logs just the part before the question mark, because the query holds the access token.
        Log.Info($"DataMore Red Dot : {url.Split('?')[0]}");
        var request = new HttpHelper().GetResponseAsync(url);
        // Hands control back to the game until the request has finished, and the reply is read
        // after that.
        yield return Wait.Until(() => request.IsCompleted);
        if (string.IsNullOrEmpty(request.Error))
            ReadDataMore(request.Content ?? "");
        callback?.Invoke(DataMore);
    }

    static void ReadDataMore(string text)
    {
        try
        {
            var reply = JsonElement.Parse(text);
            // DataMore changes only with the code 200; the data may then be "true" in any letter
            // case, and another value means no dot.
            if (reply.Text("code") == "200")
                DataMore = reply.Text("data").Equals("true", StringComparison.OrdinalIgnoreCase);
            else
                Log.Error(reply.Text("msg"));
        }
        catch (Exception error) when (JsonReply.IsMalformed(error))
        {
            Log.Error($"DataMore: the reply cannot be read: {error.Message}");
        }
    }

    /// <summary>
    /// The account in front keeps apart the dots of players who share a device.
    /// </summary>
    static string OfAccount(string key) => $"{MainPlayer.Instance.AccountID}_{key}";
}
