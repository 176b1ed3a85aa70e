namespace HalvexSDK;

public static class KeychainPlugin
{
    /// <summary>The service finds a guest's account by it.</summary>
    public static string GetDeviceUniqueIdentifier() => Device.Id;
}
