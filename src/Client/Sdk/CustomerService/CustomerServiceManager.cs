using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using Code.Tools;
using HalvexSDK;

namespace Courtlark.Client;

/// <summary>Opens the operator's feedback centre, with a query that says who the player is. A secret that is fetched for each opening signs it.</summary>
public sealed class CustomerServiceManager : MonoSingleton<CustomerServiceManager>
{
    public const string LANGUAGE = "zh-CN";

    const string GetSecretPath = "/api/kerro/get-temp-sign-secret", PlayerPrefsOpenIdKey = "OpenId";

    SceneObject? _feedbackCenter;

    public void ContactCustomerService(string lang, string openId, string serverId, string roleId, string roleName) =>
        Run(OpenFeedbackCenterAsync(lang, openId, serverId, roleId, roleName));

    /// <summary>For a player without an account.</summary>
    public void OpenCustomerService()
    {
        var openId = GetOrCreateOpenId();
        ContactCustomerService(LANGUAGE, openId, "1", openId, $"Role_{openId}");
    }

    public static string GetOrCreateOpenId()
    {
        if (Prefs.Get(PlayerPrefsOpenIdKey, "") == "")
        {
            Prefs.Set(PlayerPrefsOpenIdKey, GenerateSimpleShortId());
            Prefs.Save();
        }
        return Prefs.Get(PlayerPrefsOpenIdKey, "");
    }

    public static string GenerateSimpleShortId() => InBase36(DateTime.Now.Ticks);
    public static string GetTimestamp() => $"{DateTimeOffset.UtcNow.ToUnixTimeMilliseconds()}";
    public static string CalculateSHA256(string input) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(input)));
    public static HttpRequestMessage CreatePostJsonRequest(string url, string jsonBody) => JsonRequest.CreatePost(url, jsonBody);

    /// <param name="timestamp">Null is now.</param>
    public static string BuildFinalUrl(string lang, string openId, string serverId, string roleId, string roleName, string secret, string? timestamp = null)
    {
        // In alphabetical order, as the service signs them.
        (string Key, string Value)[] pairs =
        [
            ("gameName", BuildParamGetter.ProductName), ("lang", lang), ("openid", openId), ("role_id", roleId), ("role_name", roleName),
            ("server_id", serverId), ("timestamp", timestamp ?? GetTimestamp()), ("version", BuildParamGetter.AppVersion),
        ];
        var query = string.Join('&', pairs.Where(pair => !string.IsNullOrEmpty(pair.Value)).Select(pair => $"{pair.Key}={Uri.EscapeDataString(pair.Value)}"));
        return $"{BuildParamGetter.CustomerServiceUrl}/player?{query}&sign={CalculateSHA256(query + secret)}";
    }

    internal static string InBase36(long number) => number < 1 ? "" : InBase36(number / 36) + "0123456789abcdefghijklmnopqrstuvwxyz"[(int)(number % 36)];

    IEnumerator<Wait> OpenFeedbackCenterAsync(string lang, string openId, string serverId, string roleId, string roleName)
    {
        TempSecretResponse? response = null;
        yield return Wait.Until(FetchSecret(new(openId, BuildParamGetter.ProductName, serverId, GetTimestamp()), answer => response = answer));
        if (response is not { success: true, data.secret: { Length: > 0 } secret })
        {
            Log.Error("Failed to obtain signing secret.");
            yield break;
        }
        var address = BuildFinalUrl(lang, openId, serverId, roleId, roleName, secret);
        Log.Info($"Opening feedback center: {address}");
        if (_feedbackCenter != null || ResourceLoadManager.Instance.LoadPrefab("Prefab/GUI/WebView", ResourceTag.etUIPrefab) is not { } template)
            yield break;
        _feedbackCenter = template.Copy(Object);
        Run(_feedbackCenter.Need<WebView>().OpenUrl(address, () => _feedbackCenter = null));
    }

    static IEnumerator<Wait> FetchSecret(TempSecretRequest request, Action<TempSecretResponse> callback)
    {
        var (url, body) = (BuildParamGetter.CustomerServiceUrl + GetSecretPath, HalvexJson.Write(request));
        var transfer = JsonRequest.Transfer(() => CreatePostJsonRequest(url, body));
        yield return Wait.Until(transfer);
        var (error, _, reply) = transfer.Result;
        if (error != null)
            Log.Error($"Request Error: {error} url: {url} jsonBody {body}");
        callback(error == null ? Read(reply!.text) : new());
    }

    static TempSecretResponse Read(string reply)
    {
        try
        {
            return HalvexJson.Read<TempSecretResponse>(reply);
        }
        catch (JsonException)
        {
            // The error may quote the reply, and with it the secret.
            return new();
        }
    }
}
