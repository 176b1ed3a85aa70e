namespace Courtlark.Match;

/// <summary>Hands one skill to the player, and goes on when the action it starts is over or never began.</summary>
public abstract class AI_Action(AISystem owner, AIState.Type type, Command command, PlayerState.State action, AIState.Type next, string? name = null)
    : AIState(owner, type)
{
    public override void OnEnter(AIState? lastState) => Cast(command, name);

    public override void Update(Number fDeltaTime)
    {
        if (m_player.CurState() != action)
            Propose(next);
    }

    public override void OnExit() => m_player.m_toSkillInstance = null;
}
