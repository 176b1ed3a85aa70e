namespace Courtlark.Match;

public abstract class PlayerState_DunkAction : PlayerState_Skill, IStateDunk
{
    public Number eventDunkTime;
    public Number frameRate;
    public PrecNumber m_dunkRate;
    public Number downTime;
    public Number countDownTime;
    public bool readyDownTime;
    public Number easeingTime;
    public Number easeingOffFrame = new(1000);
    public float costEasingTime;

    public bool m_readyDownTime => readyDownTime;
    public float m_costEasingTime { get => costEasingTime; set => costEasingTime = value; }
    public Number m_easingTime => easeingTime;

    protected PlayerState_DunkAction(PlayerStateMachine stateMachine, GameMatch match)
        : base(stateMachine, match)
    {
    }
}
