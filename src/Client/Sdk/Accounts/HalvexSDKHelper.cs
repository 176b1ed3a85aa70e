using System.Diagnostics.CodeAnalysis;
using System.Security.Cryptography;
using System.Text.Json;

namespace HalvexSDK;

/// <summary>Hears a result of the account SDK.</summary>
public delegate void OnHalvexSDKRetEventHandler<in T>(T ret);

/// <summary>The channel to the account service: one call is one request, never retried or queued.</summary>
public static class HalvexSDKHelper
{
    /// <summary>Empty until the SDK has started.</summary>
    public static HalvexSDKConfig Config { get; private set; } = new();

    /// <summary>True when a page of the SDK has opened, false when one has closed.</summary>
    public static event OnHalvexSDKRetEventHandler<bool>? HalvexSDKUIOptEvent;

    /// <summary>Loads the settings; false when they are missing.</summary>
    public static bool Init()
    {
        if (HalvexSDKConfig.Load() is not { } config)
            return false;
        Config = config;
        return true;
    }

    public static void OnHalvexSDKUIOpt(bool opened) => HalvexSDKUIOptEvent?.Invoke(opened);

    public static string GetPostUrl(string path) => Config.Url + path;

    public static void WriteCommonParam(HalvexBaseParam record) =>
        record.TakeCommon(HalvexSDKInit.BaseParam ?? throw new InvalidOperationException("The account SDK has not been started."));

    /// <summary>Adds the common members to a request record and posts it scrambled.</summary>
    public static void Post(HalvexBaseParam record, string path, RequestResult callback)
    {
        WriteCommonParam(record);
        Post(HalvexJson.Write(record), path, callback, isEncryption: true);
    }

    /// <summary>With a malformed public key nothing is sent and nobody is called back.</summary>
    public static void Post(string paramJson, string path, RequestResult callback, bool isEncryption)
    {
        var body = paramJson;
        try
        {
            if (isEncryption && !Config.IsDebug)
                body = HalvexEncryptHelper.Scramble(Config.AppId, Config.PublicKey, Config.Secret, paramJson);
        }
        catch (Exception error) when (error is FormatException or CryptographicException)
        {
            HalvexLog.LogError($"{path} is not sent, the setting PublicKey is no RSA key: {error.Message}");
            return;
        }
        var link = GetPostUrl(path);
        new HalvexWWW(link, callback).Post(body);
        HalvexLog.Log($"Post! link : {link}");
    }

    public static void Get(string path, RequestResult callback)
    {
        var link = GetPostUrl(path);
        new HalvexWWW(link, callback).Get();
        HalvexLog.Log($"Get! link : {link}");
    }

    /// <summary>The first step of every reply handler. A failed request and a reply that is no such record give false and a log line.</summary>
    public static bool TryRead<T>(string handler, DownloadHandler? reply, bool succeeded, [NotNullWhen(true)] out T? ret) where T : HalvexBaseRet
    {
        ret = null;
        try
        {
            if (succeeded && reply != null)
                ret = HalvexJson.Read<T>(reply.text);
            else
                HalvexLog.Log($"{handler} Fail");
        }
        catch (JsonException error)
        {
            HalvexLog.LogError($"{handler}: the reply is no {typeof(T).Name}: {error.Message}");
        }
        return ret != null;
    }

    /// <summary><see cref="TryRead"/>, and the usual log line for a reply that could be read.</summary>
    public static bool TryReadAndLog<T>(string handler, DownloadHandler? reply, bool succeeded, [NotNullWhen(true)] out T? ret) where T : HalvexBaseRet
    {
        if (!TryRead(handler, reply, succeeded, out ret))
            return false;
        HalvexLog.Log($"{handler} : retCode : {ret.code}, msg: {ret.msg}, content: {HalvexJson.WithoutSecrets(reply!.text)}");
        return true;
    }
}
