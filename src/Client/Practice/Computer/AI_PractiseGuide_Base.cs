namespace Courtlark.Client;

/// <summary>The idle state reads what the step prescribes and hands over to the state that does it; that one hands back.</summary>
public abstract class AI_PractiseGuide_Base(AISystem_PractiseGuide system, AIState.Type type) : AIState(system, type)
{
    protected readonly PractiseBehaviourGuide? behaviour = (system.m_curMatch as GameMatch_Practise)?.practise_behaviour as PractiseBehaviourGuide;

    protected PractiseStepBehaviourType Prescribed => behaviour?.GetBehaviour(system.index).type ?? PractiseStepBehaviourType.None;
    protected Player? Mate => m_player.m_team.m_members.Find(member => member != m_player);

    protected void IdleIf(bool isOver)
    {
        if (isOver)
            Propose(Type.ePractiseGuide_Idle);
    }

    protected void ChooseBasic(Command command) => m_player.m_toSkillInstance = m_player.FirstBasicSkill(command);
    protected void ClearSkill() => m_player.m_toSkillInstance = null;
}
