namespace Courtlark.Client;

/// <summary>The reply of the geolocation service.</summary>
public sealed class IpApiData
{
    public string country_name = "";

    public static IpApiData CreateFromJSON(string json) => HalvexSDK.HalvexJson.Read<IpApiData>(json);
}
