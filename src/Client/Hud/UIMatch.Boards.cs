namespace Courtlark.Client;

/// <summary>What the followed player is worth.</summary>
public sealed partial class UIMatch
{
    public void InitFriendChatMsg() { }
    public void ShowCurrentTalent(uint curTalentID, Player sendRole) { }
    public void UpdateMVPScore(Number curMVPScore, Player sender) { }
}
