namespace Courtlark.Match;

public class PlayerState_FakeShootAndLayup : PlayerState_Skill
{
    public Number m_readyForLayupTime;
    public Number m_frameRate;

    public PlayerState_FakeShootAndLayup(PlayerStateMachine owner, GameMatch match) : base(owner, match)
    {
        m_eState = State.eFakeShootAndLayup;
        AddValidStateTrasition(Command.Layup);
    }

    public override void OnEnter(PlayerState? lastState) { }

    public override void Update(Number fDeltaTime) { }
}
