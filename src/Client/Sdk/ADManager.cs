namespace Courtlark.Client;

public sealed class ADManager : Singleton<ADManager>
{
    /// <summary>Whether the present match offers a video.</summary>
    public void SetCurMatchIsCanViewAD(uint canView, string account) { }
}
