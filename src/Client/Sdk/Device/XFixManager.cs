namespace Courtlark.Client;

// Telephones whose screens have cut-outs.

public sealed class XFixManager : Singleton<XFixManager>
{
    /// <summary>Only an iOS build would find one.</summary>
    public bool IsIphoneX => false;
}

public sealed class XFixOppoManager : Singleton<XFixOppoManager>
{
    public bool IsOppoFineX { get; } = ThirdPartManager.GetMobileSystemHardware().Contains("oppo FineX");
}
