namespace Courtlark.Client;

/// <summary>Makes the client's matches and their views.</summary>
public sealed class GameMatchFactoryEx : GameMatchFactory
{
    public static new GameMatchFactoryEx? Instance => GameMatchFactory.Instance as GameMatchFactoryEx;

    public MatchView? CreateMatchView(GameMatch match) => new(match);
}
