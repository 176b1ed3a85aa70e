namespace Courtlark.Client;

/// <summary>Drives a player of a guided course: he does what the current step prescribes for him.</summary>
public sealed class AISystem_PractiseGuide(GameMatch match, Player player, AIState.Type initialState, uint aiID) : AISystem(match, player, initialState, aiID)
{
    /// <summary>The player's number in the step table.</summary>
    public int index;

    protected override void _BuildAIState() => Add(
        new AI_PractiseGuide_Idle(this), new AI_PractiseGuide_Face2Mate(this), new AI_PractiseGuide_TraceBall(this),
        new AI_PractiseGuide_Positioning(this), new AI_PractiseGuide_Pass(this), new AI_PractiseGuide_Block(this),
        new AI_PractiseGuide_Layup(this), new AI_PractiseGuide_Shoot(this), new AI_PractiseGuide_Defense(this),
        new AI_PractiseGuide_RequireBall(this), new AI_PractiseGuide_Dunk(this), new AI_PractiseGuide_Run2WayPoint(this),
        new AI_PractiseGuide_Rebound(this));
}
