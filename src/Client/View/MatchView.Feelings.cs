namespace Courtlark.Client;

/// <summary>What shows on the players' faces.</summary>
public partial class MatchView
{
    /// <summary>One team is glad of a basket or its victory, and the other one minds.</summary>
    public void ShowFeelings(Team glad)
    {
        foreach (var player in _match.playerMgr.m_Players)
            if (player.m_team == glad)
                ViewOf(player)?.Mood.Rejoice();
            else
                ViewOf(player)?.Mood.Mourn();
    }
}
