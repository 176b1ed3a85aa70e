using AnimEvent = Courtlark.Match.PlayerActionEventHandler.AnimEvent;

namespace Courtlark.Client;

/// <summary>Jump shots, with a feeder who fetches the ball. Each shot is an objective.</summary>
public sealed class PractiseBehaviourShoot : ShootingDrill, PlayerActionEventHandler.IListener
{
    /// <summary>Greeting, first shot, after a miss, after a goal. A step's number is that of its tip.</summary>
    public enum Step { Tip0, Tip1, Tip2, Tip3, TipEnd }

    public Step step;
    Routine? waitForBall;

    Player npc => match.m_homeTeam.m_members[1];
    bool AsksForShot => step is Step.Tip1 or Step.Tip2;

    public override bool IsCommandValid(Command command) => command == Command.Shoot && (!in_tutorial || AsksForShot);

    protected override void OnMatchSetted()
    {
        base.OnMatchSetted();
        MainRole.eventHandler.AddListener(this);
    }

    public override bool ResetPlayerPos()
    {
        Place(MainRole, Points.ThreePTCenter.transform.position, IM.Vector3.forward);
        Place(npc, BasketPoint - IM.Vector3.forward * Number.half, -IM.Vector3.forward);
        return true;
    }

    protected override void OnStart()
    {
        base.OnStart();
        Reset();
        if (!in_tutorial)
            return;
        matchView.onTipClick = OnTipClick;
        ShowFeeder(false);
        Enter(Step.Tip0);
        GiveBall(MainRole);
    }

    void Enter(Step next)
    {
        step = next;
        ShowTip((int)next, arrow: !AsksForShot);
        FollowsInput = AsksForShot;
    }

    void OnTipClick(SceneObject go)
    {
        if (step == Step.Tip0)
            Enter(Step.Tip1);
        else if (step == Step.Tip3)
        {
            step = Step.TipEnd;
            FollowsInput = true;
            HideTip();
            FinishObjective(true);
            ShowFeeder(true);
        }
    }

    public void OnEvent(AnimEvent animEvent, Player sender, object? context)
    {
        if (animEvent == AnimEvent.eShoot)
            OnRelease();
    }

    protected override void OnShootOver(UBasketball ball, bool scored)
    {
        waitForBall?.Stop();
        if (!in_tutorial)
            FinishObjective(scored);
        else if (scored)
        {
            onTutorialOver?.Invoke();
            Enter(Step.Tip3);
        }
        else if (AsksForShot)
        {
            Enter(Step.Tip2);
            matchView.ShowIconTip(false);
            waitForBall = Run(ResetOnHitGround(ball));
        }
    }

    IEnumerator<Wait> ResetOnHitGround(UBasketball ball)
    {
        do
            yield return Wait.Frame;
        while (ball is not { m_ballState: BallState.eLoseBall, m_bounceCnt: > 0 });
        Reset();
        ShowFeeder(true);
    }

    void ShowFeeder(bool shown)
    {
        npc.m_aiMgr?.m_enable = shown;
        npc.m_alwaysForbiddenPickup = !shown;
        npc.m_moveCollider.enabled = shown;
        if (!shown && npc.m_bWithBall)
            npc.DropBall(IM.Vector3.zero);
        if (shown)
            matchView.GetPlayerView(npc.index)?.Show();
        else
            matchView.GetPlayerView(npc.index)?.Hide();
    }
}
