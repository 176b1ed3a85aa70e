/*
 * Assembles the state sets for the computer players of the block, layup and dunk, pass, rebound
 * and shooting drills. Each system only registers its states and hands itself to them as owner;
 * the decisions are made in the states, which propose one another by AIState.Type. A type that a
 * state proposes therefore needs a state in the same list.
 */
namespace Courtlark.Client;

public sealed class AISystem_PractiseBlock(GameMatch match, Player player, AIState.Type initialState, uint aiID) : AISystem(match, player, initialState, aiID)
{
    protected override void _BuildAIState() => Add(
        new AI_PractiseBlock_Idle(this), new AI_PractiseBlock_Positioning(this), new AI_PractiseBlock_Layup(this), new AI_PractiseBlock_Dunk(this),
        new AI_PractiseBlock_Shoot(this));
}

public sealed class AISystem_PractiseLayupDunk(GameMatch match, Player player, AIState.Type initialState, uint aiID) : AISystem(match, player, initialState, aiID)
{
    /// <summary>
    /// Defense and Block propose each other, but neither proposes Positioning; that walk has to be
    /// started from outside.
    /// </summary>
    protected override void _BuildAIState() =>
        Add(new AI_PractiseLayupDunk_Defense(this), new AI_PractiseLayupDunk_Block(this), new AI_PractiseLayupDunk_Positioning(this));
}

public sealed class AISystem_PractisePass(GameMatch match, Player player, AIState.Type initialState, uint aiID) : AISystem(match, player, initialState, aiID)
{
    protected override void _BuildAIState() => Add(
        new AI_PractisePass_Idle(this), new AI_PractisePass_Positioning(this), new AI_PractisePass_RequireBall(this), new AI_PractisePass_TraceBall(this),
        new AI_PractisePass_Pass(this));
}

public sealed class AISystem_PractiseRebound(GameMatch match, Player player, AIState.Type initialState, uint aiID) : AISystem(match, player, initialState, aiID)
{
    protected override void _BuildAIState() =>
        Add(new AI_PractiseRebound_Idle(this), new AI_PractiseRebound_Positioning(this), new AI_PractiseRebound_Shoot(this));
}

public sealed class AISystem_PractiseReboundHard(GameMatch match, Player player, AIState.Type initialState, uint aiID) : AISystem(match, player, initialState, aiID)
{
    /// <summary>
    /// Idle_Hard and Positioning_Hard carry the same types as their plain counterparts, so the
    /// shared Shoot state, which returns to ePractiseRebound_Idle, reaches the hard version here.
    /// </summary>
    protected override void _BuildAIState() => Add(
        new AI_PractiseRebound_Idle_Hard(this), new AI_PractiseRebound_Positioning_Hard(this), new AI_PractiseRebound_Shoot(this),
        new AI_PractiseRebound_Rebound_Hard(this), new AI_PractiseRebound_ShootPositioning_Hard(this));
}

public sealed class AISystem_PractiseShoot(GameMatch match, Player player, AIState.Type initialState, uint aiID) : AISystem(match, player, initialState, aiID)
{
    protected override void _BuildAIState() => Add(new AI_PractiseShoot_Idle(this), new AI_PractiseShoot_TraceBall(this), new AI_PractiseShoot_Pass(this));
}
