namespace Courtlark.Client;

/// <summary>One player and a ball, without clocks.</summary>
public sealed class GameMatch_FreePractice(GameMatch.Config config) : GameMatch(config)
{
    public Player? mainRole;

    public override void OnGameBegin(Core.GameBeginResp resp)
    {
        base.OnGameBegin(resp);
        var ball = mCurScene.CreateBall(false);
        mainRole = m_homeTeam.m_members[0];
        mainRole.operMode = Player.OperMode.Input;
        mainRole.m_team.m_role = MatchRole.eOffense;
        mainRole.position = GetPlace(Points.BeginPos.offenses_transform, 0).position;
        mainRole.partnerPosition = GetPlace(Points.PartnerPos.offenses_transform, 0).position;
        mainRole.GrabBall(ball, false);
        m_stateMachine.SetState(MatchState.State.eBegin);
    }

    public override void ResetPlayerPos()
    {
        mainRole?.position = Points.FreeThrowCenter.transform.position - IM.Vector3.forward * Number.half;
        mainRole?.FaceTo(mCurScene.mBasket.m_vShootTarget);
    }

    public override bool HasMatchClock => false;
    public override bool HasAttackClock => false;
    public override bool TimmingOnStarting() => false;
    public override bool EnableGoalState() => false;
    public override bool EnableSwitchRole() => false;
}
