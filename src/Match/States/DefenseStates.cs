namespace Courtlark.Match;

/// <summary>The defensive slide: faces the man he guards while moving.</summary>
public sealed class PlayerState_Defense : PlayerState
{
    public Number m_fSpeedDefense = Number.one;

    public PlayerState_Defense(PlayerStateMachine owner, GameMatch match) : base(owner, match) => m_eState = State.eDefense;

    public AnimType _GetDefenseType() => default;
    public bool _IsDefended(Player target) => false;
}

/// <summary>Puts a hand up against a shot.</summary>
public sealed class PlayerState_Disturb : PlayerState
{
    public PlayerState_Disturb(PlayerStateMachine owner, GameMatch match) : base(owner, match) => m_eState = State.eDisturb;
}
