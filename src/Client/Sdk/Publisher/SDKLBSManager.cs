namespace SDKManager;

public enum LBSOperation
{
    None,
    NearbyPerson,
    CleanLocation,
}

// TODO
public sealed class SDKLBSManager : Singleton<SDKLBSManager>
{
    public LBSOperation CurrentOperation;
}
