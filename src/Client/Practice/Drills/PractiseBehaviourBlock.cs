using AnimEvent = Courtlark.Match.PlayerActionEventHandler.AnimEvent;

namespace Courtlark.Client;

/// <summary>An attacker drives at the basket again and again. Each attack is an objective, won by a block.</summary>
public sealed class PractiseBehaviourBlock : Drill, PlayerActionEventHandler.IListener
{
    public enum Step { Tip0, Run, Tip1, Tip2, TipEnd }

    /// <summary>Metres from the basket at the start of an attack.</summary>
    static readonly Number ATTACKER_DISTANCE = new(7, 500), DEFENDER_DISTANCE = new(0, 400);

    public Step step;
    public Player attacker = null!;
    bool blocked;

    /// <summary>How often the player had tried to block before this attack.</summary>
    int earlierBlocks;

    bool IsBlockTiming => attacker.CurState() is PlayerState.State.eLayup or PlayerState.State.eDunk
        && attacker.m_AOD.GetStateByPlayer(MainRole) != AOD.Zone.eInvalid && attacker.m_blockable.blockable;

    PlayerState_Block OwnBlock => (PlayerState_Block)MainRole.m_StateMachine.GetState(PlayerState.State.eBlock)!;

    /// <summary>What to do better next time.</summary>
    string Verdict => CommonFunction.GetConstString(OwnBlock switch
    {
        var block when block.count == earlierBlocks => "STR_BLOCK_NONE",
        { m_failReason: PlayerState_Block.FailReason.InvalidDist or PlayerState_Block.FailReason.InvalidAngle } => "STR_BLOCK_FAR",
        { m_failReason: PlayerState_Block.FailReason.TooLate or PlayerState_Block.FailReason.InvalidBallShotState } => "STR_BLOCK_LATE",
        _ => "STR_BLOCK_EARLY",
    });

    public override AIState.Type GetInitialAIState() => AIState.Type.ePractiseBlock_Idle;
    public override bool IsCommandValid(Command command) => command == Command.Block && (!in_tutorial || step == Step.Tip1);
    public override IM.PrecNumber AdjustShootRate(Player shooter, IM.PrecNumber rate) => blocked ? rate : IM.PrecNumber.one;
    public override Number AdjustBlockRate(Player shooter, Player blocker, Number rate) => Number.one;
    public override bool EnableMustBlock() => in_tutorial;

    protected override void OnMatchSetted()
    {
        MainRole.eventHandler.AddListener(this);
        MainRole.m_alwaysForbiddenPickup = true;
        attacker = match.m_awayTeam.m_members[0];
        attacker.m_alwaysForbiddenPickup = true;
        Ball.onHitGround = _ => OnShootOver();
    }

    public override void OnCreateUIController(UController controller) => SkipEntrance(controller);

    public override bool ResetPlayerPos()
    {
        var outwards = DrawDirection(match.m_random);
        Place(attacker, BasketPoint + outwards * ATTACKER_DISTANCE, -outwards);
        Place(MainRole, BasketPoint + outwards * DEFENDER_DISTANCE, outwards);
        GiveBall(attacker);
        if (step == Step.Tip2)
            attacker.operMode = Player.OperMode.None;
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
        InputReader.Instance.enabled = false;
        attacker.operMode = Player.OperMode.None;
    }

    void Reset()
    {
        blocked = false;
        earlierBlocks = OwnBlock.count;
        BeginPlay(homeAttacks: false);
    }

    /// <summary>The tutorial's attack, or the exercise.</summary>
    void Attack(Step next)
    {
        step = next;
        HideTip();
        InputReader.Instance.enabled = next == Step.TipEnd;
        attacker.operMode = Player.OperMode.AI;
    }

    void OnTipClick(SceneObject go)
    {
        if (step == Step.Tip0)
            Attack(Step.Run);
        else if (step == Step.Tip2)
        {
            Attack(Step.TipEnd);
            FinishObjective(true);
        }
    }

    public override void GameUpdate(Number deltaTime)
    {
        base.GameUpdate(deltaTime);
        MainRole.m_enableMovement = !in_tutorial;
        if (step == Step.Run && IsBlockTiming)
        {
            step = Step.Tip1;
            ShowTip(1, arrow: false);
            FreezeFor(Command.Block);
        }
        if (Ball.m_owner is { } owner && owner != attacker && owner.CurState() is PlayerState.State.eStand or PlayerState.State.eHold)
            OnShootOver();
        Highlight(Command.Block);
    }

    public void OnEvent(AnimEvent animEvent, Player sender, object? context)
    {
        if (animEvent != AnimEvent.eBlock || blocked)
            return;
        blocked = true;
        if (!in_tutorial)
        {
            HideTip();
            FinishObjective(true);
            return;
        }
        step = Step.Tip2;
        ShowTip(2, arrow: true);
        InputReader.Instance.enabled = false;
    }

    /// <summary>A tutorial's block that missed is tried again.</summary>
    void OnShootOver()
    {
        if (!blocked && !in_tutorial)
        {
            ShowTip(Verdict, arrow: false);
            FinishObjective(false);
        }
        if (step == Step.Tip1)
            Attack(Step.Run);
        if (phase != Phase.Ending)
            Reset();
    }
}
