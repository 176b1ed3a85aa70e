using HalvexSDK;

namespace Courtlark.Client;

/// <summary>Makes its button open the operator's feedback centre, for whoever is signed in or else for this device.</summary>
public sealed class CustomerServiceButton : Component
{
    protected override void OnCreated()
    {
        Object.Get<Button>()?.Clicked += OnClick;
        Object.Active = true;
    }

    static void OnClick()
    {
        var openId = Or(ZVKSDKManager.Instance.loginRet?.data.uid, KeychainPlugin.GetDeviceUniqueIdentifier());
        var player = MainPlayer.Instance;
        CustomerServiceManager.Instance.ContactCustomerService(
            CustomerServiceManager.LANGUAGE, openId, Or(LoginNetwork.Instance.ServerId, "0"), Or(player.AccountID, openId), Or(player.Name, "Guest"));
    }

    static string Or(string? value, string fallback) => string.IsNullOrEmpty(value) ? fallback : value;
}
