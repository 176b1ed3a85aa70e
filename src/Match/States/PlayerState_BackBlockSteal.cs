namespace Courtlark.Match;

/// <summary>An unused state: no command leads to it.</summary>
public class PlayerState_BackBlockSteal : PlayerState_Skill
{
    public PlayerState_BackBlockSteal(PlayerStateMachine stateMachine, GameMatch match)
        : base(stateMachine, match) => m_eState = State.eBackBlockSteal;
}
