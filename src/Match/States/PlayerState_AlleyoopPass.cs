namespace Courtlark.Match;

/// <summary>Lobs the ball to a team-mate near the basket, who dunks it out of the air.</summary>
public class PlayerState_AlleyoopPass : PlayerState_Skill
{
    static readonly string[] mixingAnimations = ["passAlleyOopF", "passAlleyOopB", "passAlleyOopL", "passAlleyOopR"];
    static readonly PerMatch<HedgingHelper> alleyoopHedging = new(() => new("Alleyoop"));

    /// <summary>Degrees to each side of the way to the basket within which a defender can disturb the receiver.</summary>
    static readonly PerMatch<Number> DISTURB_ANGLE =
        new(() => ConfigManager.Instance.GetConfig<CommonConfig>().GetNumber("AlleyoopDefenseAngle"));

    Number eventPassTime;
    bool eventPassHandled;
    public Player? passTarget;

    public PlayerState_AlleyoopPass(PlayerStateMachine stateMachine, GameMatch match)
        : base(stateMachine, match)
    {
        m_eState = State.eAlleyoopPass;
        m_mapAnimType[AnimType.N_TYPE_0] = mixingAnimations[0];
        m_mapAnimType[AnimType.N_TYPE_1] = mixingAnimations[1];
        m_mapAnimType[AnimType.N_TYPE_2] = mixingAnimations[2];
        m_mapAnimType[AnimType.N_TYPE_3] = mixingAnimations[3];
    }

    public override string[] GetMixingAnimationList() => mixingAnimations;

    protected override void OnEnterSkill(SkillInstance skill, PlayerState? lastState)
    {
        passTarget = m_player.m_alleyTarget;
        eventPassHandled = false;
        if (passTarget != null)
        {
            m_curAction = _MatchPassAction(skill, passTarget);
            m_player.FaceTo(passTarget.position);
        }
        eventPassTime = GetKeyFrameTime("OnPassBall");
        m_player.animMgr.CrossFadeOverlay(m_curAction, true);
    }

    public override void Update(Number fDeltaTime)
    {
        base.Update(fDeltaTime);
        if (m_curExecSkill is not { } skill || eventPassHandled || m_time < eventPassTime)
            return;
        eventPassHandled = true;
        if (passTarget is { } receiver && m_player.m_ball is { } ball)
            _OnPass(skill, receiver, ball);
    }

    public override void OnExit()
    {
        base.OnExit();
        m_player.m_passTarget = null;
        m_player.m_alleyTarget = null;
        passTarget = null;
    }

    /// <summary>The skill names a clip for the front, an unused one, and one for each side.</summary>
    string _MatchPassAction(SkillInstance skill, Player receiver)
    {
        List<string> clips = [];
        SkillSystem.ParseActionByConfig(skill.skill.actions[0].action_id, clips);
        if (clips.Count == 0)
            return m_curAction;
        var toReceiver = MatchUtils.HorizonalNormalized(receiver.position, m_player.position);
        var angle = Vector3.Angle(m_player.dirToBasket, toReceiver);
        var clip = angle <= 45 || angle >= 135 ? 0
            : Vector3.Cross(m_player.dirToBasket, toReceiver).y < Number.zero ? 2 : 3;
        return clips[clip < clips.Count ? clip : 0];
    }

    void _OnPass(SkillInstance skill, Player receiver, UBasketball ball)
    {
        // The ball must not leave for somebody who can't take it out of the air.
        if (receiver.m_StateMachine.GetState(State.aAlleyoopDunk) is not PlayerState_AlleyoopDunk dunk)
        {
            Debug.LogError("空传对象不存在空接扣篮状态机,存在逻辑错误");
            return;
        }
        if (receiver.m_skillSystem.GetSkillList(Command.AlleyoopDunk) is not [var dunkSkill, ..])
        {
            Debug.LogError("空接球员，没有空接扣篮技能");
            return;
        }

        m_player.DropBall(Vector3.zero);
        dunk.CatchBallSucess = _CalcSuccessRate(receiver);
        ball.OnPass(m_player, receiver, Vector3.zero, null, skill, BallState.eUseBall_Alleyoop, true);
        receiver.m_toSkillInstance = dunkSkill;
        receiver.m_skillSystem.AddSkillInstance(dunkSkill);
        receiver.m_StateMachine.SetState(dunk);
    }

    /// <summary>Whether the receiver will catch the ball: by talent, for want of a defender, or against him.</summary>
    bool _CalcSuccessRate(Player receiver)
    {
        var sure = m_player.ApplyBuff(SkillBuff.BName.LeaderTime, SkillSpecParam.eAlleyoopSuccessRate, PrecNumber.zero);
        if (m_match.m_random.value < sure || FindDefender(receiver) is not { } defender)
            return true;
        var rate = alleyoopHedging.Value.Calc(
            m_player.Attribute("pass", "addn_pass"), defender.Attribute("strength", "addn_strength"), null);
        return m_match.m_random.value < rate;
    }

    /// <summary>The rival nearest to the receiver among those who stand in his way and have not fallen behind.</summary>
    Player? FindDefender(Player receiver)
    {
        Player? defender = null;
        var nearest = Number.max;
        foreach (var rival in m_player.rivalTeam.m_members)
        {
            var distance = receiver.GetDistToOther(rival);
            if (distance >= nearest
                || Vector3.Angle(receiver.dirToBasket, receiver.GetDirToOther(rival)) >= DISTURB_ANGLE
                || distance > MatchUtils.HorizonalDistance(receiver.position, rival.position))
                continue;
            defender = rival;
            nearest = distance;
        }
        return defender;
    }
}
