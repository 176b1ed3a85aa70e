namespace Courtlark.Match;

/// <summary>
/// What the three dunks share: a jump stretched until the key frame finds the hand over the rim, the ball's
/// way from there, and the easing down of the model afterwards.
/// </summary>
public abstract class PlayerState_DunkAction : PlayerState_Skill, IStateDunk
{
    /// <summary>How fast a ball that misses leaves the rim upward.</summary>
    readonly Number missedUpwardSpeed;

    public Number eventDunkTime;
    public PrecNumber m_dunkRate;

    /// <summary>When the model may begin to come down.</summary>
    public Number downTime;
    public Number countDownTime;
    public bool readyDownTime;
    public Number easeingTime;

    /// <summary>Frames.</summary>
    public Number easeingOffFrame = new(1000);
    public float costEasingTime;

    protected PlayerState_DunkAction(PlayerStateMachine stateMachine, GameMatch match, Number missedUpwardSpeed)
        : base(stateMachine, match) => this.missedUpwardSpeed = missedUpwardSpeed;

    public bool m_readyDownTime => readyDownTime;

    public float m_costEasingTime
    {
        get => costEasingTime;
        set => costEasingTime = value;
    }

    public Number m_easingTime => easeingTime;

    protected void ResetEasing()
    {
        readyDownTime = false;
        costEasingTime = 0;
        countDownTime = Number.zero;
        easeingTime = Number.zero;
    }

    protected void AdvanceEasing(Number deltaTime, Number delay)
    {
        countDownTime += deltaTime;
        if (countDownTime > downTime + delay)
            readyDownTime = true;
    }

    /// <summary>Reads the times of the chosen clip and stretches its jump toward the rim.</summary>
    /// <returns>False when the tables don't know the clip: it can still be played, but doesn't lead to a dunk.</returns>
    protected bool PrepareDunk()
    {
        if (m_player.m_animAttributes.GetAnimAttrById(m_eState, m_curAction) is not { } attributes)
        {
            Debug.LogErrorFormat("Current action: {0} in dunk id: {1}", m_curAction, m_curExecSkill?.skill.id);
            return false;
        }
        frameRate = m_player.animMgr.GetFrameRate(m_curAction);
        m_player.m_blockable.Init(attributes, frameRate);
        eventDunkTime = GetKeyFrameTime("OnDunk");
        easeingOffFrame = attributes.dunkOffSet;
        easeingTime = easeingOffFrame / frameRate;
        downTime = eventDunkTime - easeingTime;

        var rootMotion = m_player.animMgr.GetRootMotion(m_curAction);
        rootMotion.Reset();
        rootMotion.dirMove = m_player.dirToBasket;
        rootMotion.scale = m_player.FitJump(m_curAction, m_basket.m_vShootTarget, eventDunkTime, attributes);
        return true;
    }

    /// <summary>The jump has reached the rim.</summary>
    protected void EndStretch()
    {
        m_player.animMgr.GetRootMotion(m_curAction).scale = Vector3.one;
        m_turningSpeed = Number.zero;
    }

    /// <summary>How the ball leaves the rim: down through it, or up and back onto the court.</summary>
    protected Vector3 CalcBallVelocity(bool made)
    {
        if (made)
        {
            var forward = m_player.forward;
            return new(forward.x * Number.half, -Number.half, forward.z * Number.half);
        }
        var speed = m_match.m_random.Range(Number.one, Number.two);
        var angle = m_match.m_random.Range((Number)(-90), (Number)90);
        var velocity = Quaternion.AngleAxis(angle, Vector3.up) * Vector3.back * speed;
        velocity.y = missedUpwardSpeed;
        return velocity;
    }

    protected void LetGo(UBasketball ball, SkillInstance skill, bool made, Vector3 velocity)
    {
        m_player.DropBall(Vector3.zero);
        ball.position = m_basket.m_vShootTarget;
        m_player.mStatistics.SkillUsageSuccess(skill.skill.id, made);
        ball.OnDunk(made, velocity, m_basket.m_vShootTarget, m_player);
    }

    /// <summary>The draw of the put-back and the alley-oop, which take their rate as it stood on entry.</summary>
    protected bool DunkAtOnce(UBasketball ball, SkillInstance skill)
    {
        ball.OnBeginDunk(m_player);
        var made = m_match.m_random.value < m_dunkRate;
        LetGo(ball, skill, made, CalcBallVelocity(made));
        return made;
    }

    protected void CountAttempt(Area area)
    {
        var data = m_player.mStatistics.data;
        var defended = m_player.IsDefended() ? 1u : 0;
        switch (area)
        {
            case Area.eMiddle:
                data.dunk_mid_shoot++;
                data.dunk_mid_open_shoot += defended;
                break;
            case Area.eNear or Area.eSpecial:
                data.dunk_near_shoot++;
                data.dunk_near_open_shoot += defended;
                break;
        }
    }

    protected void EndTalents(Area area, bool made)
    {
        if (area == Area.eMiddle)
            m_player.EndTalents(TalentCondition.MiddleDunk, TalentCondition.MiddleDunkGoal, made);
        else if (area is Area.eNear or Area.eSpecial)
            m_player.EndTalents(TalentCondition.NearDunk, TalentCondition.NearDunkGoal, made);
    }

    protected void IsolateCollision(bool isolated) => m_match.playerMgr.IsolateCollision(m_player, isolated);
}
