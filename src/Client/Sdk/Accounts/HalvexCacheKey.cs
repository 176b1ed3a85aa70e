namespace HalvexSDK;

/// <summary>The account SDK's keys in the preferences.</summary>
public static class HalvexCacheKey
{
    public const string UserId = "UserId";

    /// <summary>Kept apart from the others, in <see cref="ProtectedPrefs"/>.</summary>
    public const string AccountToken = "AccountToken";

    /// <summary>The account's name, whatever its kind.</summary>
    public const string PhoneNum = "PhoneNum";
    public const string LoginType = "HalvexLoginType";
    public const string AgreementTag = "AgreementTag";
    public const string CountrySDK = "CountrySDKInit";
    public const string CountrySDKLogin = "CountrySDKLogin";
    public const string iOSRegionName = "iOSRegionName";
    public const string AppleUserId = "AppleUserId";
    public const string MetricsToken = "MetricsToken";
    public const string MetricsUrl = "MetricsUrl";
}
