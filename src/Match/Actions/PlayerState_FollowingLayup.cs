namespace Courtlark.Match;

public partial class PlayerState_FollowingLayup : PlayerState_Skill
{
    public PrecNumber m_layupRate;
    public bool m_scuess = true;
    public Vector3 vBallPosOnCatch;

    public string _MatchAction() => "";

    public PlayerState_FollowingLayup(PlayerStateMachine stateMachine, GameMatch match)
        : base(stateMachine, match)
    {
    }
}
