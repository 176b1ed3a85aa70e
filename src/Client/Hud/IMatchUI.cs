namespace Courtlark.Client;

/// <summary>The display of a running match.</summary>
public interface IMatchUI
{
    UIMatchMessageBlob? m_msgHomeBlobs { get; }
    UIMatchMessageBlob? m_msgAwayBlobs { get; }

    void ShowCurrentTalent(uint curTalentID, Player sendRole);
    void UpdateMVPScore(Number curMVPScore, Player sender);
}

/// <summary>The speech bubbles of one team.</summary>
public sealed class UIMatchMessageBlob : Component
{
    public void RemoveCurrnetBlob(Player player) { }
}
