namespace SDKManager;

// TODO
public sealed class SDKTools : Singleton<SDKTools>
{
    public void init() { }
}
