namespace Courtlark.Match;

public class PlayerState_Pass : PlayerState_Skill
{
    public Number passFactor { get; set; }
    public Vector3 m_interceptedPos;
    public Player? m_interceptor;
    public Player? passTarget;
    public Number eventPassTime;
    public bool eventHandled;

    public static bool IsFarThrow(uint skillId) => false;

    public void TriggerPostPassBuffs()
    {
    }

    public PlayerState_Pass(PlayerStateMachine stateMachine, GameMatch match)
        : base(stateMachine, match)
    {
    }
}
