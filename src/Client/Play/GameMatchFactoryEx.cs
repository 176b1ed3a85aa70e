namespace Courtlark.Client;

/// <summary>Makes the client's matches and their views.</summary>
public sealed class GameMatchFactoryEx : GameMatchFactory
{
    public static new GameMatchFactoryEx? Instance => GameMatchFactory.Instance as GameMatchFactoryEx;

    public MatchView? CreateMatchView(GameMatch match) => match switch
    {
        GameMatch_ReboundStorm storm => new MatchView_ReboundStorm(storm),
        GameMatch_BlockStorm storm => new MatchView_BlockStorm(storm),
        GameMatch_MassBall balls => new MatchView_MassBall(balls),
        GameMatch_GrabZone zones => new MatchView_GrabZone(zones),
        GameMatch_GrabPoint points => new MatchView_GrabPoint(points),
        GameMatch_BullFight duel => new MatchView_BullFight(duel),
        _ when match.matchType == Core.MatchType.MT_FREEPRACTICE => new MatchView_FreePractise(match),
        _ => new(match),
    };
}
