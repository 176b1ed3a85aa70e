using System.Globalization;
using System.Security.Cryptography;
using System.Text.Json;
using HalvexSDK;
using SDKEncryptHelper = HalvexSDK.HalvexEncryptHelper;

namespace Courtlark.Client;

/// <summary>Redeems a gift code at the account service, with the keys of <see cref="OtherSDKConfig"/>. Every code gets exactly one result.</summary>
public static class RedeemCode
{
    public static HalvexSDKConfig Config { get; private set; } = new();

    /// <summary>Success, and the service's reason for a refusal. The reason is empty when there was no readable answer.</summary>
    public static event Action<bool, string>? OnUseRedeemCodeRetEvent;

    public static void Init() => Config = HalvexSDKConfig.Load() ?? Config;

    public static string GetPostUrl(string path) => Config.Url + path;

    public static void UseRedeemCode(string gameId, string channelId, string code, string openId, string areaId, string platId, string partition, string qaInfo)
    {
        var body = HalvexJson.Write(new RedeemCodeParams(gameId, channelId, code, LoginManager.Instance.open_id, openId, areaId, platId, partition, qaInfo));
        try
        {
            if (!OtherSDKConfig.IsDebug)
                body = SDKEncryptHelper.Scramble(OtherSDKConfig.AppId, OtherSDKConfig.PublicKey, OtherSDKConfig.Secret, body);
        }
        catch (Exception error) when (error is FormatException or CryptographicException)
        {
            Log.Error($"RedeemCode: nothing is sent, the setting PublicKey is no RSA key: {error.Message}");
            OnUseRedeemCodeRespond(null, succeeded: false);
            return;
        }
        var link = GetPostUrl(HalvexHttpInterfaceAddress.RedeemCode);
        new WWWHelper(link, OnUseRedeemCodeRespond).Post(body);
        Log.Info($"RedeemCode: link : {link}");
    }

    public static void OnUseRedeemCodeRespond(DownloadHandler? reply, bool succeeded)
    {
        var (ok, message) = (false, "");
        if (reply != null)
        {
            (ok, message) = Read(reply.text);
            Log.Error($"RedeemCode: content:{reply.text},succeed:{ok}");
        }
        OnUseRedeemCodeRetEvent?.Invoke(ok, message);
    }

    static (bool Ok, string Message) Read(string text)
    {
        try
        {
            var reply = JsonElement.Parse(text);
            if (int.Parse(reply.Text("code"), CultureInfo.InvariantCulture) == 0)
                return (true, "");
            return (false, (Member(Member(reply, "data"), "error_msg") ?? Member(reply, "msg"))?.ToString() ?? "");
        }
        catch (Exception error) when (JsonReply.IsMalformed(error))
        {
            return (false, "");
        }

        static JsonElement? Member(JsonElement? record, string name) =>
            record is { ValueKind: JsonValueKind.Object } members && members.TryGetProperty(name, out var member) ? member : null;
    }
}
