namespace Courtlark.Match;

/// <summary>The defender of layup and dunk practice: takes his stance when the attacker comes near.</summary>
public class PlayerState_PractiseLayupDunk_Stand : PlayerState
{
    protected bool m_encounterOffense;

    public PlayerState_PractiseLayupDunk_Stand(PlayerStateMachine owner, GameMatch match) : base(owner, match)
    {
        m_eState = State.eStand;
        Accept(Command.Block);
    }

    public bool IsEncounterOffense() => m_player.m_defenseTarget is { } target && m_player.GetDistToOther(target) < Number.one;

    protected virtual string DetermineAction() => m_encounterOffense ? "defense" : "stand";

    public override void OnEnter(PlayerState? lastState)
    {
        base.OnEnter(lastState);
        m_encounterOffense = IsEncounterOffense();
        m_curAction = DetermineAction();
        CrossFadeAction();
        m_player.m_bOnGround = true;
    }

    public override void Update(Number fDeltaTime)
    {
        if (Number.Approximately(m_player.position.y, Number.zero))
            PutOnGround();
        if (!Number.Approximately(m_player.moveDirection.magnitude, Number.zero) && m_player.m_toSkillInstance == null)
            m_stateMachine.SetState(State.eRun);
        FaceDefenseTarget();
        if (IsEncounterOffense() != m_encounterOffense)
            m_stateMachine.SetState(State.eStand, true);
        _UpdatePassiveStateTransaction(m_player.m_toSkillInstance);
    }
}
