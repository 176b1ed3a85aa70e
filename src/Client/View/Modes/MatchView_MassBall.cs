namespace Courtlark.Client;

/// <summary>The view of ball rain: many balls, some of them special.</summary>
public sealed class MatchView_MassBall(GameMatch_MassBall match) : MatchView(match), Player.IListener
{
    public override bool EnablePlayerTips => false;
    public override bool EnableAssistTips => false;
    public override bool EnableScreenShotAnim => false;

    /// <summary>The word about a special ball is only there while the followed player has one.</summary>
    protected override void OnFollowed(Player followed)
    {
        tipView?.HideOpportunity();
        if (followed.m_ball is { m_special: true } && !followed.match.over)
            tipView?.ShowOpportunity();
    }

    void Player.IListener.OnGrabBall(UBasketball ball, bool bCatch)
    {
        if (IsOurSpecial(ball))
            Safely(() => tipView?.ShowOpportunity());
    }

    void Player.IListener.OnDropBall(UBasketball ball)
    {
        if (IsOurSpecial(ball))
            Safely(() => tipView?.HideOpportunity());
    }

    bool IsOurSpecial(UBasketball ball) => ball is { m_special: true, m_owner: { } owner } && owner == mainRole;
}
