namespace Courtlark.Client;

/// <summary>Teaches one dunk skill: drive into the ring in which it can be chosen, and press the shoot button there.</summary>
public sealed partial class PractiseBehaviourSkillGuide : Drill, PlayerStateMachine.IListener
{
    public enum Step { Intro, Tutor, Play, Retutor, Praise, Ending, FreePlay, Complete }

    /// <summary>What the server is told of the player's progress.</summary>
    enum Record : uint { Started = 1_000_000, TutorShown, SkillCast, Continued, LeftAfterPraise, ExitConfirmed, ExitedEarly = 1_000_008 }

    public const uint SKILL_ID = 3202;

    /// <summary>Outweighs every other dunk in the skill selection.</summary>
    const int FAVOURED_WEIGHT = 1_000_000;

    /// <summary>Runs when the skill has been cast, or when the player leaves before that.</summary>
    public Action? onOver;

    readonly Dictionary<string, string> tips = [];

    /// <summary>The skill table is shared with every later match: each raised level gets its weight back.</summary>
    readonly Dictionary<SkillLevel, Number> oldWeight = [];

    /// <summary>Whether the player has jumped in this attempt, and whether with the taught skill.</summary>
    bool jumped, jumpedInRightArea;

    /// <summary>The skill has been cast once.</summary>
    bool completed;

    /// <summary>Metres from the basket between which the skill can be chosen.</summary>
    Number innerDist, outerDist;

    public Step step { get; private set; }
    protected override bool HasExercise => false;

    public override bool IsCommandValid(Command command) => command == Command.Shoot && step is (Step.Play or Step.FreePlay);
    public override IM.PrecNumber AdjustShootRate(Player shooter, IM.PrecNumber rate) => SURE_SHOT;

    public override bool ResetPlayerPos()
    {
        var start = Points.BeginPos.offenses_transform[1].position;
        Place(MainRole, start, (BasketPoint - start).normalized);
        return true;
    }

    protected override void OnFirstStart()
    {
        base.OnFirstStart();
        matchView.HideSignal();
        matchView.HideTitle();
        matchView.onTipClick += OnTipClick;
        Ball.onShoot += _ => HideTip();
        Ball.onGrab += OnAttemptOver;
        Ball.onHitGround += OnAttemptOver;
        MainRole.m_StateMachine.AddListener(this, 0);
        foreach (var entry in practise.tips ?? [])
            if (entry.Split(':') is [var key, var text, ..])
                tips[key] = text;
        FavourSkill();
    }

    void FavourSkill()
    {
        MainRole.m_inputDispatcher!.DisableCommand(Command.Shoot);
        MainRole.m_inputDispatcher.DisableCommand(Command.Layup);
        foreach (var slot in MainRole.m_roleInfo.skill_slot_info)
        {
            if (MainPlayer.Instance.GetGoods(GoodsCategory.GC_SKILL, slot.skill_uuid) is not { } goods || goods.GetID() != SKILL_ID
                || ConfigManager.Instance.GetConfig<SkillConfig>().GetSkill(SKILL_ID)?.GetSkillLevel(goods.GetLevel()) is not { } level)
                continue;
            oldWeight.TryAdd(level, level.weight);
            level.weight = (Number)FAVOURED_WEIGHT;
            outerDist = level.parameters.GetValueOrDefault((uint)SkillSpecParam.eDunk_dist_max)?.value ?? outerDist;
            innerDist = level.parameters.GetValueOrDefault((uint)SkillSpecParam.eDunk_dist_min)?.value ?? innerDist;
        }
    }

    protected override void OnStart()
    {
        base.OnStart();
        CreateExitButton();
        CreateDirectionHints();
        Report(Record.Started);
        EnterTutor();
    }

    void EnterTutor()
    {
        match.m_stateMachine.SetState(MatchState.State.eBegin);
        MainRole.m_StateMachine.SetState(PlayerState.State.eStand);
        FollowsInput = false;
        match.ResetPlayerPos();
        MarkArea();
        HideTip();
        step = Step.Tutor;
        ShowTutorPicture();
    }

    void EnterPlay()
    {
        jumped = jumpedInRightArea = false;
        ReturnToStart();
        HideTip();
        guideDunk?.Destroy();
        FollowsInput = true;
        step = Step.Play;
    }

    void EnterRetutor()
    {
        step = Step.Retutor;
        ReturnToStart();
        ShowTip("Retutor");
        FollowsInput = false;
        PulseArea(speed: 3);
    }

    /// <summary>The player may be in the middle of a run or a jump, or have picked up his dribble.</summary>
    void ReturnToStart()
    {
        GiveBall(MainRole);
        MainRole.m_bMovedWithBall = false;
        MainRole.m_StateMachine.SetState(PlayerState.State.eStand, true);
        match.ResetPlayerPos();
    }

    public override void GameUpdate(Number deltaTime)
    {
        base.GameUpdate(deltaTime);
        if (!jumped && !MainRole.m_bOnGround)
        {
            jumped = true;
            jumpedInRightArea = MainRole.m_StateMachine.m_curState is PlayerState_Skill { m_curExecSkill.skill.id: SKILL_ID };
            completed |= jumpedInRightArea;
        }
        var distance = MatchUtils.HorizonalDistance(BasketPoint, MainRole.position);
        var isDunking = MainRole.CurState() == PlayerState.State.eDunk;
        var mayCast = innerDist <= distance && distance <= outerDist && !completed && MainRole.m_bWithBall && !isDunking;
        matchView.HighlightButton(Command.Shoot, mayCast, mayCast ? CommonFunction.GetConstString("STR_KEEP_MOVE_AND_SHOOT") : "");
        var hasStopped = MainRole.m_bMovedWithBall && MainRole.CurState() == PlayerState.State.eHold;
        if (step == Step.Play && !jumpedInRightArea && (hasStopped || distance < innerDist && !isDunking))
            EnterRetutor();
    }

    void OnAttemptOver(UBasketball ball)
    {
        if (step == Step.Play && !jumpedInRightArea)
            EnterRetutor();
    }

    public void OnExitState(PlayerState state)
    {
        if (state.m_eState != PlayerState.State.eDunk || step != Step.Play || !jumpedInRightArea)
            return;
        step = Step.Praise;
        FollowsInput = false;
        ShowPraise();
        PulseArea(speed: 1);
        MainPlayer.Instance.PassCourse(practise.ID, (uint)Record.SkillCast);
        onOver?.Invoke();
    }

    void EnterEnding()
    {
        ShowTip("Ending");
        step = Step.Ending;
        PointAtExitButton();
    }

    void OnTipClick(SceneObject panel)
    {
        if (step == Step.Retutor)
            EnterPlay();
        else if (step == Step.Ending)
        {
            HideTip();
            FollowsInput = true;
            step = Step.FreePlay;
        }
    }

    void ConfirmExit(SceneObject button)
    {
        if (!completed)
            Report(Record.ExitedEarly);
        Report(Record.ExitConfirmed);

        // Also in the middle of the first dunk: the praise, which would have told the guide, never comes.
        if (step < Step.Praise)
            onOver?.Invoke();
        ReturnToHall();
    }

    /// <summary>Resetting the client destroys the course, which restores what it changed.</summary>
    static void ReturnToHall()
    {
        try
        {
            GameSystem.Instance.mClient!.Reset();
            LuaScriptMgr.Instance?.CallLuaFunction("jumpToUI", "UIHall", null, null);
        }
        catch (Exception error)
        {
            Log.Exception(error);
        }
    }

    static void Report(Record record) => GuideSystem.SendProgress((uint)record);

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        foreach (var (level, weight) in oldWeight)
            level.weight = weight;
        RemoveHints();
    }
}
