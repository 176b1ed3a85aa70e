namespace Courtlark.Client;

/// <summary>The country of whoever wants to sign in, as a geolocation service replies.</summary>
public sealed class IpApiData
{
    public string country_name = "";

    public static IpApiData CreateFromJSON(string json) => HalvexSDK.HalvexJson.Read<IpApiData>(json);
}
