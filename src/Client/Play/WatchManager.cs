namespace Courtlark.Client;

public sealed class WatchManager : Singleton<WatchManager>
{
    public string WatchAccId = "";

    public void Reset() { }
}
