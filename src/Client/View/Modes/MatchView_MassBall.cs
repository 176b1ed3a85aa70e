namespace Courtlark.Client;

/// <summary>Many balls, some of them golden.</summary>
public sealed class MatchView_MassBall(GameMatch_MassBall match) : MatchView(match), Player.IListener
{
    public override bool EnablePlayerTips => false;
    public override bool EnableAssistTips => false;
    public override bool EnableScreenShotAnim => false;

    void Player.IListener.OnGrabBall(UBasketball ball, bool bCatch)
    {
        if (IsOurGolden(ball))
            Safely(() => tipView?.ShowOpportunity());
    }

    void Player.IListener.OnDropBall(UBasketball ball)
    {
        if (IsOurGolden(ball))
            Safely(() => tipView?.HideOpportunity());
    }

    bool IsOurGolden(UBasketball ball) => ball is { m_special: true, m_owner: { } owner } && owner == mainRole;
}
