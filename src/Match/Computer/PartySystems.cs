namespace Courtlark.Match;

public class AISystem_BlockStorm(GameMatch match, Player player, AIState.Type initialState, uint aiid) : AISystem(match, player, initialState, aiid)
{
    protected override void _BuildAIState() =>
        Add(new AI_BlockStorm_Idle(this), new AI_BlockStorm_Positioning(this), new AI_BlockStorm_Layup(this), new AI_BlockStorm_Dunk(this));
}

/// <summary>Ordinary play, and a walk to the players' places between two possessions.</summary>
public class AISystem_BullFight(GameMatch match, Player player, AIState.Type initialState, uint aiid) : AISystem(match, player, initialState, aiid)
{
    protected override void _BuildAIState()
    {
        base._BuildAIState();
        Add(new AI_BullFight_Positioning(this), new AI_BullFight_Idle(this));
    }
}

public class AISystem_GrabPoint(GameMatch match, Player player, AIState.Type initialState, uint aiid) : AISystem(match, player, initialState, aiid)
{
    protected override void _BuildAIState() =>
        Add(new AI_GrabPoint_Init(this), new AI_GrabPoint_TracePoint(this), new AI_GrabPoint_Positioning(this), new AI_GrabPoint_Shoot(this));
}

public class AISystem_GrabZone(GameMatch match, Player player, AIState.Type initialState, uint aiid) : AISystem(match, player, initialState, aiid)
{
    protected override void _BuildAIState() => Add(
        new AI_GrabZone_Init(this), new AI_GrabZone_TraceBall(this), new AI_GrabZone_Positioning(this),
        new AI_GrabZone_AvoidDefender(this), new AI_GrabZone_Shoot(this));
}

public class AISystem_MassBall(GameMatch match, Player player, AIState.Type initialState, uint aiid) : AISystem(match, player, initialState, aiid)
{
    protected override void _BuildAIState() =>
        Add(new AI_MassBall_Init(this), new AI_MassBall_TraceBall(this), new AI_MassBall_Positioing(this), new AI_MassBall_Shoot(this));
}

public class AISystem_ReboundStorm(GameMatch match, Player player, AIState.Type initialState, uint aiid) : AISystem(match, player, initialState, aiid)
{
    protected override void _BuildAIState() => Add(
        new AI_ReboundStorm_ShooterIdle(this), new AI_ReboundStorm_Shoot(this), new AI_ReboundStorm_Idle(this),
        new AI_ReboundStorm_Positioning(this), new AI_ReboundStorm_Rebound(this));
}
