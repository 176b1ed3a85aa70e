namespace Courtlark.Client;

// TODO
public sealed class AnalyticsSDKManager : MonoSingleton<AnalyticsSDKManager>
{
    public void InitAnalyticsSDK() { }
    public void SetPublicEvent() { } // TODO
}
