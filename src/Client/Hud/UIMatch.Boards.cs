namespace Courtlark.Client;

/// <summary>The followed player's figures and what they are worth.</summary>
public sealed partial class UIMatch
{
    public UIMatchMessageBlob? m_msgHomeBlobs { get; private set; }
    public UIMatchMessageBlob? m_msgAwayBlobs { get; private set; }

    public void InitFriendChatMsg() { }
    void InitStatistics() { }
    void StepStatistics(float seconds) { }
    public void EnableStatisticsVisible(bool b) { }
    public void UpdateStatistics(uint score, uint rebound, uint assist, uint block, bool init) { }
    public void UpdateStatisticsAchieveMent(AchieveMent achieve) { }
    public void UpdateStatisticsGlory(Player player) { }
    public void ShowCurrentTalent(uint curTalentID, Player sendRole) { }
    public void UpdateMVPScore(Number curMVPScore, Player sender) { }
}
