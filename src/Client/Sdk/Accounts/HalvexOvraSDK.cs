namespace Courtlark.Client;

/// <summary>Would tell an advertising network where players come from. Nothing is sent.</summary>
public static class HalvexOvraSDK
{
    public static void Init() => Log.Info("----HalvexOvraSDK Init");

    public static void SetUserUniqueId() => Log.Info("----HalvexOvraSDK SetUserUniqueId");
}
