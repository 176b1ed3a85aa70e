namespace Courtlark.Client;

public sealed class ADManager : Singleton<ADManager>
{
    uint can_view_ad;

    public string? curAccid;
    public GameMatch? match;

    /// <summary>1: the last video was watched to its end.</summary>
    public uint hadVideoEnd;
    public NetworkConn? networkConn;

    /// <summary>Whether the present match offers a video.</summary>
    public void SetCurMatchIsCanViewAD(uint canView, string account) => (can_view_ad, curAccid) = (canView, account);

    public bool CheckCanViewADInCurMatch() => can_view_ad > 0;
}
