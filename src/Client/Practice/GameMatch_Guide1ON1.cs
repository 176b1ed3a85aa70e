namespace Courtlark.Client;

/// <summary>The lesson in which a new player meets one opponent.</summary>
public class GameMatch_Guide1ON1(GameMatch.Config config) : GameMatch(config)
{
    public bool enableGuide;
}
