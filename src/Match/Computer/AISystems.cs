namespace Courtlark.Match;

/// <summary>Ordinary play: runs the basic states and steps aside when two players share a sector.</summary>
public class AISystem_Basic : AISystem
{
    public bool m_enableColliding = true;

    public AISystem_Basic(GameMatch match, Player player, AIState.Type initialState, uint aiid) : base(match, player, initialState, aiid) { }

    public void OnPlayerStateChanged(PlayerState? lastState, PlayerState newState) { }
}

public class AISystem_BlockStorm(GameMatch match, Player player, AIState.Type initialState, uint aiid) : AISystem(match, player, initialState, aiid);

public class AISystem_BullFight(GameMatch match, Player player, AIState.Type initialState, uint aiid) : AISystem(match, player, initialState, aiid);

public class AISystem_GrabPoint(GameMatch match, Player player, AIState.Type initialState, uint aiid) : AISystem(match, player, initialState, aiid);

public class AISystem_GrabZone(GameMatch match, Player player, AIState.Type initialState, uint aiid) : AISystem(match, player, initialState, aiid);

public class AISystem_MassBall(GameMatch match, Player player, AIState.Type initialState, uint aiid) : AISystem(match, player, initialState, aiid);

public class AISystem_ReboundStorm(GameMatch match, Player player, AIState.Type initialState, uint aiid) : AISystem(match, player, initialState, aiid);

/// <summary>Takes a human's player over for a moment, on the commands to defend and to chase the ball.</summary>
public class AISystem_Assist(GameMatch match, Player player) : AISystem(match, player, AIState.Type.eAssistInit, 0)
{
    public Command curCommand { get; set; } = Command.None;
    public SkillInstance? toSkillInstance { get; private set; }
    public AI_Assist_Init? stateInit => null;

    public void Enable(AIState.Type state) { }
    public void Disable() { }
}
