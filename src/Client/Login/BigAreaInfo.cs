namespace Courtlark.Client;

/// <summary>The zones behind one login server.</summary>
public sealed class BigAreaInfo
{
    public uint BigAreaID;

    /// <summary>"host:port".</summary>
    public string DnsAddress = "";
    public List<AreaInfo> AreaInfoList = [];
}
