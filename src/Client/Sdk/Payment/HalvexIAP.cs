namespace HalvexSDK;

// TODO
public sealed class HalvexIAP : MonoSingleton<HalvexIAP>
{
    public static event OnHalvexSDKRetEventHandler<HalvexIAPRet>? HalvexIAPRetEvent { add { } remove { } }
}
