using AnimEvent = Courtlark.Match.PlayerActionEventHandler.AnimEvent;

namespace Courtlark.Client;

/// <summary>Drive past a defender. A layup or a dunk always scores and meets an objective; a jump shot always misses and fails one.</summary>
public sealed class PractiseBehaviourLayupDunk : Drill, PlayerActionEventHandler.IListener
{
    public enum Step { Tip0, Run, Tip1, Tip2, TipEnd }

    const float RESET_DELAY = 2, MARKER_HEIGHT = 0.01f;

    /// <summary>Degrees around the basket by which the defender leaves the lane in the tutorial.</summary>
    const int TUTORIAL_GAP = 60;

    public Step step;
    Player? defenser;
    SceneObject? layupArea;
    Routine? resetLater;

    bool HasFaked => MainRole.m_bMovedWithBall && MainRole.CurState() == PlayerState.State.eHold;

    /// <summary>Why it became a jump shot. From the middle distance a shot on the run is one as often as not.</summary>
    string Verdict => CommonFunction.GetConstString(
        MainRole.area is Core.Area.eFar or Core.Area.eMiddle ? "STR_LAYUP_FAR"
        : defenser != null && MainRole.m_AOD.GetStateByPlayer(defenser) != AOD.Zone.eInvalid ? "STR_LAYUP_GUARDED"
        : "STR_LAYUP_STOOD");

    public override AIState.Type GetInitialAIState() => AIState.Type.ePractiseLayupDunk_Defense;
    public override bool IsCommandValid(Command command) => command == Command.Shoot && MainRole.m_bWithBall && (!in_tutorial || step == Step.Tip1);

    public override IM.PrecNumber AdjustShootRate(Player shooter, IM.PrecNumber rate) =>
        shooter.CurState() is PlayerState.State.eLayup or PlayerState.State.eDunk ? IM.PrecNumber.one : IM.PrecNumber.zero;

    protected override void OnMatchSetted()
    {
        MainRole.eventHandler.AddListener(this);
        MainRole.m_alwaysForbiddenPickup = true;
        defenser = match.m_awayTeam.GetMember(0);
        defenser?.m_StateMachine.ReplaceState(new PlayerState_PractiseLayupDunk_Stand(defenser.m_StateMachine, match));
        defenser?.m_alwaysForbiddenPickup = true;
        Ball.onHitGround += OnHitGround;
    }

    public override bool ResetPlayerPos()
    {
        var start = Points.ThreePTCenter.transform.position + DrawDirection(match.m_random) * Number.two;
        var outwards = (start - BasketPoint).normalized;
        Place(MainRole, start, -outwards);

        // The tutorial's run ends where the defender would stand, and with a rival that near a layup becomes a forced shot.
        var guarded = in_tutorial ? IM.Quaternion.AngleAxis(TUTORIAL_GAP, IM.Vector3.up) * outwards : outwards;
        if (defenser != null)
            Place(defenser, BasketPoint + guarded * Number.two, guarded);
        return true;
    }

    protected override void OnStart()
    {
        base.OnStart();
        Reset();
        if (!in_tutorial)
            return;
        matchView.onTipClick = OnTipClick;
        step = Step.Tip0;
        ShowTip(0, arrow: true);
        FollowsInput = false;
    }

    void Reset()
    {
        resetLater?.Stop();
        BeginPlay();
    }

    void OnHitGround(UBasketball ball)
    {
        if (ball.m_bounceCnt == 1)
            ScheduleReset();
    }

    void ScheduleReset()
    {
        if (resetLater is not { Done: false } && phase != Phase.Ending)
            resetLater = Run(ResetLater());
    }

    IEnumerator<Wait> ResetLater()
    {
        yield return Wait.Seconds(RESET_DELAY);
        if (phase != Phase.Ending)
            Reset();
    }

    public override void GameUpdate(Number deltaTime)
    {
        base.GameUpdate(deltaTime);
        Highlight(Command.Shoot);

        // A ball that the defender has caught never reaches the ground, and after a fake the player cannot run any more.
        if (HasFaked && !in_tutorial && resetLater is not { Done: false })
            ShowTip(Verdict, arrow: false);
        if (defenser is { m_bWithBall: true } || HasFaked)
            ScheduleReset();
    }

    void OnTipClick(SceneObject go)
    {
        if (step == Step.Tip0)
            RunToBasket();
        else if (step == Step.Tip2)
        {
            step = Step.TipEnd;
            HideTip();
            FollowsInput = true;
            FinishObjective(true);
        }
    }

    void RunToBasket()
    {
        step = Step.Run;
        HideTip();
        MainRole.operMode = Player.OperMode.AI;
        var run = (AI_PractiseLayupDunk_Positioning)MainRole.m_aiMgr!.GetState(AIState.Type.ePractiseLayupDunk_Positioning)!;
        run.onEnterLayupArea = AskForLayup;
        MainRole.m_aiMgr.SetTransaction(run);
    }

    void AskForLayup()
    {
        step = Step.Tip1;
        ShowTip(1, arrow: false);
        MainRole.operMode = Player.OperMode.Input;
        layupArea = LoadTemplate("Prefab/Indicator/LayupArea").Copy();
        layupArea.Position = IM.Utils.Convert(BasketPoint) + new Vector3(0, MARKER_HEIGHT, 0);
        matchView.ShowTouchGuide((_, _) => layupArea?.Destroy(), true, 0);
    }

    void Praise()
    {
        step = Step.Tip2;
        ShowTip(2, arrow: true);
        FollowsInput = false;
        matchView.ShowIconTip(true);
        matchView.HideTouchGuide();
        layupArea?.Destroy();
    }

    public void OnEvent(AnimEvent animEvent, Player sender, object? context)
    {
        var finished = animEvent is AnimEvent.eLayup or AnimEvent.eDunk;
        if (finished && in_tutorial)
            Praise();
        else if (finished)
        {
            HideTip();
            FinishObjective(true);
        }
        else if (animEvent == AnimEvent.eShoot && !in_tutorial)
        {
            ShowTip(Verdict, arrow: false);
            FinishObjective(false);
        }
    }
}
