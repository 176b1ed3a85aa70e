using AnimEvent = Courtlark.Match.PlayerActionEventHandler.AnimEvent;
using BName = Courtlark.Match.SkillBuff.BName;

namespace Courtlark.Match;

/// <summary>Tips a missed shot up again instead of catching it, or on to a team-mate.</summary>
public class PlayerState_ReboundingBall : PlayerState_Skill
{
    /// <summary>A tipped ball comes down faster than a shot.</summary>
    static readonly Number TIP_GRAVITY = Number.Raw(1100);

    /// <summary>How far above the hand the ball starts.</summary>
    static readonly Number BALL_ABOVE_HAND = Number.Raw(100);

    readonly List<string> clips = [];
    Number m_reboundingTime;
    bool m_eventHanled;
    public bool m_success;
    Vector3 m_initPos;

    public PlayerState_ReboundingBall(PlayerStateMachine stateMachine, GameMatch match)
        : base(stateMachine, match)
    {
        m_eState = State.eReboundingBall;
        m_mapAnimType[AnimType.N_TYPE_0] = "unrebtouch";
    }

    /// <summary>Centres have a clip of their own.</summary>
    public string ParseAction(SkillInstance skillInst)
    {
        clips.Clear();
        SkillSystem.ParseActionByConfig(skillInst.skill.actions[0].action_id, clips);
        return clips switch
        {
            [] => "",
            [_, var others, ..] when m_player.m_position != PositionType.PT_C => others,
            [var first, ..] => first,
        };
    }

    protected override void OnEnterSkill(SkillInstance skill, PlayerState? lastState)
    {
        m_curAction = ParseAction(skill);
        m_reboundingTime = GetKeyFrameTime("OnRebound");
        var statistics = m_player.mStatistics;
        m_success = m_ball != null
            && ReboundHelper.InReboundRange(m_player, skill, State.eReboundingBall)
            && statistics.RebouningBallTimes < skill.Spec(SkillSpecParam.eReboundingBall_maxTimes);
        m_eventHanled = false;
        statistics.SkillUsageSuccess(skill.skill.id, m_success);
        if (m_success)
        {
            statistics.RebouningBallTimes++;
            statistics.RebouningBall = true;
            JumpTo(m_ball!);
        }
        else
        {
            statistics.RebouningBallTimes = 0;
            m_curAction = m_mapAnimType[AnimType.N_TYPE_0];
            m_player.animMgr.GetRootMotion(m_curAction).Reset();
        }
        m_player.animMgr.Play(m_curAction, true);
    }

    public override void Update(Number fDeltaTime)
    {
        base.Update(fDeltaTime);
        if (m_curExecSkill == null || !m_success || m_eventHanled || m_time <= m_reboundingTime)
            return;
        m_eventHanled = true;
        if (m_ball is { } ball)
            _ReboundingBall(m_curExecSkill, ball);
    }

    void JumpTo(UBasketball ball)
    {
        m_player.isReboundingBall = true;
        m_match.m_ReboundingBallPlayer = m_player;
        ball.m_picker = m_player;
        ball.GetPositionInAir(ball.m_fTime + m_reboundingTime, out var target);
        m_player.FaceTo(target);
        m_player.NodeAt(SampleNode.Ball, m_curAction, m_reboundingTime, out var hand);
        var rootMotion = m_player.animMgr.GetRootMotion(m_curAction);
        rootMotion.Reset();
        rootMotion.scale = m_player.FitJump(m_curAction, target, m_reboundingTime,
            m_player.m_animAttributes.GetAnimAttrById(State.eReboundingBall, m_curAction));
        m_initPos = new(target.x, hand.y + BALL_ABOVE_HAND, target.z);
    }

    void _ReboundingBall(SkillInstance skill, UBasketball ball)
    {
        m_match.m_gameTime.m_count24TimeStop = true;
        m_player.animMgr.GetRootMotion(m_curAction).scale = Vector3.one;
        ball.ReboundingBall(m_initPos, CalcTip(skill), null);

        if (m_player.Buff<TalentBuff_ReboundingPassAndBoxout>() is not { } talent
            || m_player.m_team.GetMemberCount() <= 1)
            return;
        var rate = m_player.ApplyBuff(BName.ReboundingPassAndBoxout, SkillSpecParam.eReboundingBallPassRate, talent.GetReboundingBallRate());
        if (m_match.m_random.value < rate)
            PassOn(ball);
    }

    /// <summary>The ball rises by a drawn height and comes back to its start a drawn distance further on, away from the basket.</summary>
    Vector3 CalcTip(SkillInstance skill)
    {
        var random = m_match.m_random;
        ShootSimulation.Instance.gFixed = TIP_GRAVITY;
        var gravity = Math.Abs(Vector3.gravity.y * TIP_GRAVITY);
        var minHeight = skill.Spec(SkillSpecParam.eReboundingBall_minHeight);
        var maxHeight = skill.Spec(SkillSpecParam.eReboundingBall_maxHeight);
        var height = random.Range(minHeight, maxHeight);
        var distance = random.Range(Number.zero, skill.Spec(SkillSpecParam.eReboundingball_maxRadius));
        Debug.LogFormat("分球 min:{0}, max:{1}", minHeight, maxHeight);

        var upward = Math.Sqrt(gravity * 2 * height);
        var forward = distance * gravity / (2 * upward);
        var baseLine = m_basket.m_vShootTarget.z;
        var toLeft = MatchUtils.HorizonalNormalized(new(-1, 0, baseLine), m_initPos);
        var toRight = MatchUtils.HorizonalNormalized(new(1, 0, baseLine), m_initPos);
        var angle = random.Range(Vector3.FromToAngle(Vector3.right, toRight) - 360, Vector3.FromToAngle(Vector3.right, toLeft));
        return Quaternion.AngleAxis(angle, Vector3.up) * new Vector3(forward, upward, Number.zero);
    }

    void PassOn(UBasketball ball)
    {
        m_player.m_toSkillInstance = m_player.m_skillSystem.GetSkillList(Command.Pass).Find(GameConst.REBOUNDING_PASS);
        var shooter = ball.m_actor;
        m_player.TakeBall(ball, caught: false);
        m_player.m_passTarget = PassHelper.ChoosePassTarget(m_player);
        m_player.m_isReboundingPass = true;
        m_player.Raise(AnimEvent.eRebound, shooter);
        m_stateMachine.SetState(State.ePass, true);
    }
}
