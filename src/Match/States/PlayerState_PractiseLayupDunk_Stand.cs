namespace Courtlark.Match;

/// <summary>The defender of layup and dunk practice: takes his stance when the attacker comes near.</summary>
public class PlayerState_PractiseLayupDunk_Stand : PlayerState
{
    protected bool m_encounterOffense;

    public PlayerState_PractiseLayupDunk_Stand(PlayerStateMachine owner, GameMatch match) : base(owner, match) => m_eState = State.eStand;

    public bool IsEncounterOffense() => false;
    protected virtual string DetermineAction() => "";
}
