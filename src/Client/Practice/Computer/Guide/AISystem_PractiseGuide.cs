namespace Courtlark.Client;

public sealed class AISystem_PractiseGuide(GameMatch match, Player player, AIState.Type initialState, uint aiID) : AISystem(match, player, initialState, aiID)
{
    /// <summary>The player's place in the match's order; the course's steps name him by it.</summary>
    public int index;

    protected override void _BuildAIState() { } // TODO
}
