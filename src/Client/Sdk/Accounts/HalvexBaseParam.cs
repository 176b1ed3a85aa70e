namespace HalvexSDK;

/// <summary>What every request tells about the application and the device. Field names are the JSON member names.</summary>
public class HalvexBaseParam
{
    public string? appCode, deviceId, packageName, sdkVersion, deviceOaid, deviceIdfa, deviceIdfv, deviceBrand, deviceMode;
    public int osPlatform;
    public string? osVersion;

    /// <summary>0 without a network, 3 by telephone, 4 by cable or Wi-Fi.</summary>
    public int networkType;
    public string? deviceArea;

    /// <summary>A region that the request has set itself stays.</summary>
    internal void TakeCommon(HalvexBaseParam common)
    {
        (appCode, deviceId, packageName, sdkVersion) = (common.appCode, common.deviceId, common.packageName, common.sdkVersion);
        (deviceOaid, deviceIdfa, deviceIdfv) = (common.deviceOaid, common.deviceIdfa, common.deviceIdfv);
        (deviceBrand, deviceMode) = (common.deviceBrand, common.deviceMode);
        (osPlatform, osVersion, networkType) = (common.osPlatform, common.osVersion, common.networkType);
        deviceArea ??= common.deviceArea;
    }
}
