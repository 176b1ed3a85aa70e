namespace Courtlark.Client;

// TODO
public sealed class AttributionSDKManager : MonoSingleton<AttributionSDKManager>
{
    public void InitAttributionSDK() { }
    public void LoginAccountID() { }
}
