namespace Courtlark.Match;

/// <summary>Waits in a party mode until the computer may play.</summary>
public abstract class AI_PartyInit(AISystem owner, AIState.Type type, AIState.Type next) : AIState(owner, type)
{
    public override void OnEnter(AIState? lastState) => m_player.m_dir = -1;

    public override void Update(Number fDeltaTime)
    {
        if (m_system.m_enable)
            Propose(next);
    }
}

/// <summary>Shoots whatever the defence does.</summary>
public abstract class AI_PartyShoot(AISystem owner, AIState.Type type, AIState.Type next) : AIState(owner, type)
{
    public override void OnEnter(AIState? lastState)
    {
        // Right under the rim there is no layup.
        var command = ChooseCommand();
        if (Cast(command) == null && command != Command.Shoot)
            Cast(Command.Shoot);
        m_player.m_bForceShoot = true;
    }

    protected virtual Command ChooseCommand() => Command.Shoot;

    public override void Update(Number fDeltaTime)
    {
        if (!IsShooting)
            Propose(next);
    }

    public override void OnExit() => m_player.m_toSkillInstance = null;
}
