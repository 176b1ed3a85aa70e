namespace HalvexSDK;

/// <summary>Deployment settings of the account SDK: the built-in asset of this name, with the run's <see cref="AccountServiceAccess"/> laid over it.</summary>
public sealed class HalvexSDKConfig
{
    public string AppId = "";
    public string AppCode = "";

    /// <summary>Without a slash at its end.</summary>
    public string Url = "";

    /// <summary>Bodies go unscrambled.</summary>
    public bool IsDebug;
    public LogLevel LogLevel;
    public string Secret = "";

    /// <summary>Base64 of a DER SubjectPublicKeyInfo.</summary>
    public string PublicKey = "";
    public string ToloAppId = "";
    public string PartnerId = "";
    public string RealNameAppId = "";
    public string RealNameSecret = "";
    public string OvraId = "";
    public string OvraKey = "";
    public string OvraIOSId = "";
    public string OvraIOSKey = "";

    /// <summary>The account name of the makers' mini program in the messenger.</summary>
    public string MiniProgramName = "";

    /// <summary>Answers a GET with the caller's public address, as plain text.</summary>
    public string AddressLookupUrl = "";
    public string GeolocationUrl = "";

    /// <summary>Null, with an error in the log, when the asset is missing.</summary>
    public static HalvexSDKConfig? Load()
    {
        var config = HalvexJson.ReadAsset<HalvexSDKConfig>();
        if (config != null && AccountServiceAccess.Current is { } access)
        {
            (config.Url, config.AppId, config.PublicKey, config.Secret) = (access.Url, access.AppId, access.PublicKey, access.Secret);
            (config.RealNameAppId, config.RealNameSecret) = (access.RealNameAppId, access.RealNameSecret);
        }
        return config;
    }
}

public sealed class HalvexSDKVersion
{
    public string Version = "";
}
