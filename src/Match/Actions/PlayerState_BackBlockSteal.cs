namespace Courtlark.Match;

/// <summary>Belongs to no command; the state only exists.</summary>
public class PlayerState_BackBlockSteal : PlayerState_Skill
{
    public PlayerState_BackBlockSteal(PlayerStateMachine stateMachine, GameMatch match)
        : base(stateMachine, match) => m_eState = State.eBackBlockSteal;
}
