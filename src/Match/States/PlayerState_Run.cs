namespace Courtlark.Match;

public sealed class PlayerState_Run : PlayerState
{
    public enum Type
    {
        eFree = 0,
        eBackward = 1,
    }

    public Type m_type;
    public Number m_fRunSpeed;

    public PlayerState_Run(PlayerStateMachine owner, GameMatch match) : base(owner, match) => m_eState = State.eRun;

    public Type _GetRunAction() => default;
    public bool IsTurning() => false;
    public Number GetPlaySpeed() => default;
    public EDirection _CalcDir(Player me, Player other) => default;
    public EDirection _InverseDir(EDirection dir) => default;
}
