namespace Courtlark.Client;

public class MatchView(GameMatch match) : ViewBase
{
    public readonly GameMatch match = match;
    public UController? m_uiController;
    public string? watchingAccountID;
    public Player? mainRole;

    public void StartLoading() { }
}
