namespace Courtlark.Client;

/// <summary>The rebound drill against a rival who jumps for every ball. The player may box him out and tip the ball.</summary>
public sealed class PractiseBehaviourReboundHard : PractiseBehaviourRebound
{
    protected override Number ContestedDistance => Number.one;

    protected override bool Offers(Command command) => command is Command.Rebound or Command.Boxout or Command.ReboundingBall;
    protected override void OnBallLost() => ScheduleReset();

    protected override void PrepareRival(Player rival)
    {
        var states = rival.m_StateMachine;
        states.ReplaceState(new PlayerState_Stand_Simple(states, match));
        states.ReplaceState(new PlayerState_Knocked_NoHold(states, match));
        states.SetState(PlayerState.State.eStand, true);
        rival.m_alwaysForbiddenPickup = true;
    }

    protected override void OnRivalGrab()
    {
        if (failed_on_rebound_over)
            return;
        ball_rebounding = false;
        if (!in_tutorial)
            FinishObjective(false);
        ScheduleReset();
    }
}
