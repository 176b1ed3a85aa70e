using AnimEvent = Courtlark.Match.PlayerActionEventHandler.AnimEvent;
using BName = Courtlark.Match.SkillBuff.BName;

namespace Courtlark.Match;

/// <summary>A layup: the player runs or glides to the take-off, jumps and lays the ball up. His chance is fixed once all players have moved.</summary>
public class PlayerState_Layup : PlayerState_LayupAction
{
    static readonly PerMatch<HedgingHelper> boxoutFallHedging = new(() => new("BoxoutFalldown"));

    public uint roundplayerlayupcount;
    public uint roundplayerlayuphitcount;
    public uint roundplayerlayupinterferehitcount;
    public uint roundplayerlayupblockhitcount;
    public bool underBlockState;
    public bool hasDisturb;

    /// <summary>The rate stays as it is.</summary>
    public bool m_bRateFixed;
    public bool m_bMoving;
    public Number m_movingTime;
    public Number m_movingTimeThreshold;

    /// <summary>Where the clip starts; the player glides there first.</summary>
    public Vector3 m_vMovePos;
    public Number eventLayupTime;
    public bool eventHandled;

    readonly LayupRate shotRate;

    /// <summary>The ball has left the hand.</summary>
    public bool m_bShootOut { get; set; }

    /// <summary>A pass that follows the layup.</summary>
    public SkillInstance? passSkillInstance { get; set; }

    /// <summary>Whether the shooter was open, and whether he scored.</summary>
    readonly bool[] outcome = new bool[2];

    readonly Action onJudged;

    public PlayerState_Layup(PlayerStateMachine owner, GameMatch match) : base(owner, match)
    {
        m_eState = State.eLayup;
        onJudged = OnLayupJudged;
        if (m_player.m_bodyType == BodyType.BT_NORMAL)
        {
            m_mapAnimType.Add(AnimType.N_TYPE_0, "layupdaan1");
            m_mapAnimType.Add(AnimType.N_TYPE_1, "layupdaan2");
        }
        shotRate = new(this, false);
    }

    public override bool IsInCombo(int comboId) => m_player.m_ball is { m_bBlockSuccess: false } && base.IsInCombo(comboId);

    /// <summary>Under the basket the hand away from it, elsewhere the hand on the outside of the court.</summary>
    protected override string _OnIntepretAction(string lHandActionId, string rHandActionId)
    {
        var right = m_player.area == Area.eSpecial
            ? Vector3.Dot(-m_player.dirToBasket, Vector3.right) < Number.zero
            : m_player.position.x < Number.zero;
        return right ? rHandActionId : lHandActionId;
    }

    protected override void OnEnterSkill(SkillInstance skill, PlayerState? lastState)
    {
        m_player.CheckOn4PointPos();
        passSkillInstance = null;
        m_skillArea = m_player.area;
        m_bMoving = false;
        m_bShootOut = false;
        m_movingTime = Number.zero;
        m_player.mStatistics.ReadyToCountShoot();
        m_player.m_isTossPassLayout = skill.skill.id == GameConst.TOSS_AND_PASS_LAYOUT;
        SwitchClip(skill);

        Debug.LogFormat("Layup:OnEnter,m_curAction:{0},m_curAction:{1}", m_curAction, skill.skill.id);
        var animations = m_player.animMgr;
        var playing = animations.CrossFade(m_curAction, true);
        var motion = animations.GetRootMotion(m_curAction);
        motion.Reset();
        var attributes = GetClipAttributes();
        if (attributes == null)
            Debug.LogErrorFormat("Current action: {0} in layup, skill id: {1}", m_curAction, skill.skill.id);
        frameRate = animations.GetFrameRate(m_curAction);
        m_player.m_blockable.Init(attributes, frameRate);
        m_bMoveForward = false;
        var distance = MatchUtils.HorizonalDistance(m_player.position, m_basket.m_vShootTarget);
        motion.dirMove = TryTurnByClip(attributes) ? m_player.forward : m_player.dirToBasket;
        var offset = PrepareGlide(attributes, distance);
        var glides = m_speed != Vector3.zero;
        var scale = glides ? Number.one : FitTravel(attributes, distance, offset);
        motion.scale = new Vector3(scale, scale, scale);

        m_bRateFixed = false;
        m_match.AddOnJudgedEvent(onJudged);
        if (glides)
        {
            m_bMoving = true;
            playing.enableRootMotion = false;
        }
        eventLayupTime = GetKeyFrameTime("OnLayupShot");
        eventHandled = false;
        m_match.playerMgr.IsolateCollision(m_player, true);
        RollIgnoreBlock(BName.SuperStar, BName.SuicideTime);
        CountAttempt();
    }

    /// <summary>One talent has a clip of its own, and a second clip for when somebody defends closely.</summary>
    void SwitchClip(SkillInstance skill)
    {
        if (skill.skill.subtype != SkillSubType.BASIC || m_skillArea != Area.eMiddle || !m_player.IsActive(BName.FinalAnswer))
            return;
        m_curAction = m_mapAnimType.GetValueOrDefault(AnimType.N_TYPE_1, m_curAction);
        if (m_player.m_defenseTarget is not { } target)
            return;
        foreach (var opponent in target.m_team.m_members)
        {
            if (m_player.m_AOD.GetStateByPlayer(opponent) != AOD.Zone.eBest)
                continue;
            m_curAction = m_mapAnimType.GetValueOrDefault(AnimType.N_TYPE_0, m_curAction);
            return;
        }
    }

    /// <summary>Sets the speed of the glide to the clip's start, if that lies ahead. Returns how far from the basket the clip starts.</summary>
    Number PrepareGlide(PlayerAnimAttribute.AnimAttr? attributes, Number distance)
    {
        m_speed = Vector3.zero;
        if (attributes?.GetKeyFrame("MoveToStartPos") is not PlayerAnimAttribute.KeyFrame_MoveToStartPos key)
            return Number.zero;
        var offset = key.toBasketOffset.x;
        var target = m_basket.m_vShootTarget;
        m_vMovePos = new Vector3(target.x, Number.zero, target.z) + -m_player.dirToBasket * offset;
        m_movingTimeThreshold = key.frame / frameRate;
        var way = m_vMovePos - m_player.position;
        if (distance >= way.magnitude && Vector3.Dot(way, m_player.dirToBasket) >= Number.zero && key.frame != 0)
            m_speed = way / m_movingTimeThreshold;
        return offset;
    }

    /// <summary>How much the clip's movement is stretched, so that the jump ends at the basket.</summary>
    Number FitTravel(PlayerAnimAttribute.AnimAttr? attributes, Number distance, Number offset)
    {
        if (attributes?.GetKeyFrame("OnLayupShot") is not { } layup || attributes.GetKeyFrame("OnLeaveGround") is not { } leave)
            return Number.one;
        m_player.GetNodePosition(SampleNode.Root, m_curAction, layup.frame / frameRate, out var atLayup);
        m_player.GetNodePosition(SampleNode.Root, m_curAction, leave.frame / frameRate, out var atLeave);
        if (atLayup == atLeave)
            Debug.LogError("PlayerState_Layup, vPosLayup equals vPosLeaveGround");
        var jump = (atLayup - atLeave).magnitude;
        if (jump == Number.zero)
            Debug.LogError("PlayerState_Layup, DeltaDistance is 0.");
        return Math.Max((distance - (offset - jump)) / jump, Number.zero);
    }

    public override void Update(Number fDeltaTime)
    {
        base.Update(fDeltaTime);
        m_player.m_blockable.m_fCurTime = m_time;
        if (!m_player.m_bWithBall)
            m_bRateFixed = true;
        if (m_bMoving)
            Glide(fDeltaTime);
        if (m_time > eventLayupTime && !eventHandled)
        {
            _OnLayup();
            eventHandled = true;
        }
    }

    /// <summary>A clip that fades out may land only now, which doesn't end the glide.</summary>
    public override void OnGround()
    {
        if (!m_bMoving)
            base.OnGround();
    }

    void Glide(Number fDeltaTime)
    {
        m_movingTime += fDeltaTime;
        if (m_movingTime <= m_movingTimeThreshold)
            return;
        m_bMoving = false;
        m_speed = Vector3.zero;
        m_player.position = m_vMovePos;
        m_player.animMgr.GetPlayInfo(m_curAction).enableRootMotion = true;
        m_player.animMgr.GetRootMotion(m_curAction).Reset();
    }

    void OnLayupJudged()
    {
        m_match.RemoveOnJudgedEvent(onJudged);
        if (m_curExecSkill is not { } skill)
            return;
        _CalcLayupHedging(skill);
        _CalcLayupRate(skill);
    }

    void _CalcLayupHedging(SkillInstance skill)
    {
        if (skill.skill.id != GameConst.PUSHING_FINISH || m_player.m_defenseTarget is not { } target)
            return;
        var nearest = target.m_team.GetSortedPlayersByDistance(m_player, true)[0];
        if (nearest.m_StateMachine.m_curState?.m_eState is not (State.eStand or State.eRun or State.eBackBlock)
            || BoxoutPush.IsProtected(m_player, nearest) || !BoxoutPush.IsCoolDown(nearest) || _CalcFallDown(nearest))
            return;
        BoxoutPush.Knock(nearest, BoxoutPush._InverseDir(BoxoutPush._CalcDir(nearest, m_player)), push: false,
            m_player.IsActive(BName.BoxoutPush));
    }

    bool _CalcFallDown(Player opponent)
    {
        var rate = boxoutFallHedging.Value.Calc(m_player.Attribute("strength"), opponent.Attribute("strength"), null);
        var value = m_match.m_random.value;
        Debug.LogFormat("boxoutFall rate:{0},randomValue:{1}", rate, value);
        if (value >= rate)
            return false;
        opponent.m_StateMachine.SetState(State.eBackDown);
        m_player.mStatistics.data.knock_down++;
        return true;
    }

    void _CalcLayupRate(SkillInstance skill)
    {
        if (m_bRateFixed)
            return;
        if (skill.skill.id == GameConst.REN_CAI_SHOOT_ID)
        {
            m_player.mStatistics.data.talent_shooting++;
            m_player.UpdatePlayerMVPScore(m_player);
        }
        if (!shotRate.TryCalc(skill, out var rate))
            return;
        m_layupRate = rate;
        underBlockState |= shotRate.UnderBlock;
        hasDisturb |= shotRate.Defended;
        m_bRateFixed = shotRate.Disturber != null || m_player.m_defenseTarget == null;
    }

    void _OnLayup()
    {
        m_player.eventHandler.NotifyPreEvent(AnimEvent.eLayup, m_player);
        m_turningSpeed = Number.zero;
        var open = false;
        var made = false;
        if (m_player.m_ball is { } ball && m_curExecSkill is { } skill)
        {
            Debug.LogWarningFormat("pre 盖帽天赋衰减命中:{0}", m_layupRate);
            m_layupRate = m_player.ApplyBuff(BName.FeedBack_BlockFail, SkillSpecParam.eLayup_rate, m_layupRate);
            Debug.LogWarningFormat("after 盖帽天赋衰减命中:{0}", m_layupRate);
            made = Release(ball, skill);
            m_bShootOut = true;
            open = CountOpenLayup();
            CountRound(made);
        }
        m_bRateFixed = true;
        (outcome[0], outcome[1]) = (open, made);
        m_player.Raise(AnimEvent.eLayup, outcome);
    }

    void CountRound(bool made)
    {
        roundplayerlayupcount++;
        if (!made)
            return;
        roundplayerlayuphitcount++;
        if (hasDisturb)
            roundplayerlayupinterferehitcount++;
        if (underBlockState)
            roundplayerlayupblockhitcount++;
    }

    public override void OnExit()
    {
        m_match.RemoveOnJudgedEvent(onJudged);
        base.OnExit();
        underBlockState = false;
        hasDisturb = false;
        m_player.m_IgnoreInterfere = false;
        m_player.m_IgnoreBlock = false;
        CountFrames();
        m_match.playerMgr.IsolateCollision(m_player, false);
    }
}
