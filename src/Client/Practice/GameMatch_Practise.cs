namespace Courtlark.Client;

/// <summary>An exercise.</summary>
public class GameMatch_Practise(GameMatch.Config config) : GameMatch(config)
{
    public PractiseBehaviour? practise_behaviour;
}
