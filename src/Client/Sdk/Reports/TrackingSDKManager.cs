namespace Courtlark.Client;

/// <summary>The hooks for a second tracking service, which in this client only log.</summary>
public sealed class TrackingSDKManager : MonoSingleton<TrackingSDKManager>
{
    /// <summary>Seconds of play.</summary>
    public float durationTime;

    public static string appKey => BuildParamGetter.TrackingAppKey;

    public void Init(bool enable) => Log.Error($"TrackingSDKManager Init enable:{enable}");

    public void PayCallbeck(string orderid, string order_type, string currery_code, float price) =>
        Log.Error($"TrackingSDKManager PayCallbeck orderid:{orderid},currery_code:{currery_code}");

    public void TrackAppDuration() => Log.Error($"TrackingSDKManager TrackAppDuration time:{durationTime}");

    public void PreInit() { }
    public void ASAEnable(bool enable) { }
    public void Register(string account) { }
    public void Login(string account) { }
    public void TrackEvent(string name, Dictionary<string, object?> properties) { }
}
