namespace Courtlark.Match;

public class PlayerState_AlleyoopDunk : PlayerState_DunkAction
{
    public bool CatchBallSucess;
    public Number PassTimeFromPasser;
    public Number eventCatchTime;
    public Number m_delayTime;

    public string MatchDunkAction() => "";

    public PlayerState_AlleyoopDunk(PlayerStateMachine stateMachine, GameMatch match)
        : base(stateMachine, match)
    {
    }
}
