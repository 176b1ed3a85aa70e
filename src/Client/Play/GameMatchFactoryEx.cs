namespace Courtlark.Client;

/// <summary>Makes the client's matches and their views.</summary>
public sealed class GameMatchFactoryEx : GameMatchFactory
{
    const int TUTORIAL_SECONDS = 30;

    public static new GameMatchFactoryEx? Instance => GameMatchFactory.Instance as GameMatchFactoryEx;

    public override GameMatch? CreateMatch(GameMatch.Config config) => config.matchType switch
    {
        Core.MatchType.MT_NEWPLAYER or Core.MatchType.MT_SPECALTRIN or Core.MatchType.MT_SKILLGUIDE => new GameMatch_Practise(config),
        Core.MatchType.MT_GAMEGUIDE1ON1 => new GameMatch_Guide1ON1(config) { enableGuide = true },
        Core.MatchType.MT_FREEPRACTICE => new GameMatch_FreePractice(config),
        _ => base.CreateMatch(config),
    };

    public MatchView? CreateMatchView(GameMatch match)
    {
        var view = match switch
        {
            GameMatch_Practise practice => new MatchView_Practise(practice),
            GameMatch_Guide1ON1 tutorial => CreateTutorialView(tutorial),
            GameMatch_FreePractice => new MatchView_FreePractise(match),
            GameMatch_ReboundStorm storm => new MatchView_ReboundStorm(storm),
            GameMatch_BlockStorm storm => new MatchView_BlockStorm(storm),
            GameMatch_MassBall balls => new MatchView_MassBall(balls),
            GameMatch_GrabZone zones => new MatchView_GrabZone(zones),
            GameMatch_GrabPoint points => new MatchView_GrabPoint(points),
            GameMatch_BullFight duel => new MatchView_BullFight(duel),
            GameMatch_Normal => new MatchView(match),
            _ => null,
        };
        if (view == null)
            Log.Error($"没有对应MatchType:{match.matchType}的MatchView类");
        return view;
    }

    static MatchView CreateTutorialView(GameMatch_Guide1ON1 match)
    {
        match.m_gameTime.remainingTime = match.m_gameTime.matchTime = TUTORIAL_SECONDS;
        return new MatchView_Guide1On1(match);
    }
}
