using AnimEvent = Courtlark.Match.PlayerActionEventHandler.AnimEvent;
using BName = Courtlark.Match.SkillBuff.BName;

namespace Courtlark.Match;

/// <summary>Dives for a loose ball. Whether the dive gets it is decided on entry; it may pass the ball on at once.</summary>
public class PlayerState_BodyThrowCatch : PlayerState_Skill
{
    public enum CatchResult
    {
        Success = 0,
        AlreadyTaken = 1,
        OutOfRange = 2,
        ProbalityFail = 3,
    }

    /// <summary>Which clip of the skill's text is played.</summary>
    const int PASS_LEFT = 0, PASS_RIGHT = 1, NO_PASS = 2;

    static readonly PerMatch<PrecNumber> throwCatchFixed =
        new(() => ConfigManager.Instance.GetConfig<HedgingConfig>().GetAttrFixedRatio("ThrowCatchFixed"));

    Number m_catchEventTime;
    bool m_processed;
    public CatchResult m_result;
    bool m_toPass;

    public PlayerState_BodyThrowCatch(PlayerStateMachine stateMachine, GameMatch match)
        : base(stateMachine, match) => m_eState = State.eBodyThrowCatch;

    /// <summary>These count over the whole match.</summary>
    public int count { get; set; }
    public Number maxDist2BallOnSucc { get; set; }
    public Number maxBallHeightOnSucc { get; set; }

    static bool IsTaken(UBasketball ball) => ball.m_picker != null || ball.m_owner != null || ball.IsBodyThrowCatchPass;

    /// <summary>How far a dive with that skill reaches.</summary>
    public static Number GetMaxDistance(Player player, SkillInstance? skill)
    {
        var reach = skill.Spec(SkillSpecParam.eBodyThrowCatch_dist);
        if (player.Attribute("bodythrowcatch_distance") is not 0 and var distance)
        {
            var bonus = (Number)(throwCatchFixed.Value * distance);
            Debug.LogFormat("========扑球距离加成:{0}", bonus);
            reach += bonus;
        }
        return player.ApplyBuff(BName.AddBodyThrowCatchDist, SkillSpecParam.eBodyThrowCatch_dist, reach);
    }

    protected override void OnEnterSkill(SkillInstance skill, PlayerState? lastState)
    {
        count++;
        m_toPass = false;
        m_result = DetermineCatchResult(skill, out var distance);
        m_catchEventTime = m_player.GetAnimKeyFrameTime(State.eCatch, m_curAction, "OnCatch");
        if (m_result == CatchResult.Success)
        {
            m_ball!.m_picker = m_player;
            HandlePassLogic(skill, m_ball);
        }
        CrossFadeAction(true);
        frameRate = m_player.animMgr.GetFrameRate(m_curAction);
        UpdateStatistics(skill, distance);
        m_processed = false;
    }

    public override void Update(Number fDeltaTime)
    {
        base.Update(fDeltaTime);
        if (m_curExecSkill == null || m_processed || m_time <= m_catchEventTime)
            return;
        m_processed = true;
        if (m_result == CatchResult.Success && m_ball is { m_owner: null } ball)
            _OnCatch(ball);
    }

    public override void OnExit()
    {
        base.OnExit();
        CountFrames();
        if (m_ball is { } ball)
            ball.IsBodyThrowCatchPass = false;
    }

    CatchResult DetermineCatchResult(SkillInstance skill, out Number distance)
    {
        distance = Number.zero;
        if (m_ball is not { } ball)
            return CatchResult.OutOfRange;
        m_player.FaceTo(ball.position);
        distance = MatchUtils.HorizonalDistance(ball.position, m_player.position);
        if (IsTaken(ball))
            return CatchResult.AlreadyTaken;
        if (m_player.m_finalAttrs == null)
            Debug.LogErrorFormat("Can not build player: {0}, id: {1}", m_player.m_name, m_player.m_id);
        if (distance > GetMaxDistance(m_player, skill) || ball.position.y > Number.two)
            return CatchResult.OutOfRange;
        return m_match.m_random.value > skill.Spec(SkillSpecParam.eBodyThrowCatch_rate) ? CatchResult.ProbalityFail : CatchResult.Success;
    }

    /// <summary>Looks for somebody to pass to, when the skill can, and takes the clip for it.</summary>
    void HandlePassLogic(SkillInstance skill, UBasketball ball)
    {
        if (Player.GetSkillSpecialAttribute(SkillSpecParam.eBodyThrowCatchPassDist, skill) is not { } distance
            || Player.GetSkillSpecialAttribute(SkillSpecParam.eBodyThrowCatchPassAngle, skill) is not { } angle)
            return;
        var type = NO_PASS;
        if (ChoosePassTarget(ball, angle.value, distance.value) is { } target)
        {
            ball.IsBodyThrowCatchPass = true;
            m_player.m_passTarget = target;
            m_toPass = true;
            type = Vector3.Cross(m_player.forward, m_player.GetDirToOther(target)).y >= Number.zero ? PASS_LEFT : PASS_RIGHT;
        }
        m_curAction = GetActionFromConfig(skill.curAction?.action_id ?? "", type);
    }

    /// <summary>The text names the clips with a pass, one for each side, and after the "/" the one without.</summary>
    static string GetActionFromConfig(string text, int type)
    {
        var parts = text.Split('/');
        if (type == NO_PASS)
            return parts.Length > 1 ? parts[1] : parts[0];
        var clip = parts[0];
        var prefix = type == PASS_LEFT ? "L:" : "R:";
        foreach (var part in parts[0].Split('&'))
        {
            if (part.StartsWith(prefix, StringComparison.Ordinal))
                clip = part[prefix.Length..];
        }
        return clip;
    }

    /// <summary>The nearest team-mate toward the ball; an open one ends the search.</summary>
    Player? ChoosePassTarget(UBasketball ball, Number maxAngle, Number maxDistance)
    {
        var toBall = MatchUtils.HorizonalNormalized(ball.position, m_player.position);
        Player? nearest = null;
        var best = Number.max;
        foreach (var member in m_player.m_team.m_members)
        {
            if (member == m_player
                || member.CurState() is State.eFallGround or State.eRebound or State.eBlock
                || Vector3.Angle(toBall, m_player.GetDirToOther(member)) > maxAngle)
                continue;
            var distance = MatchUtils.HorizonalDistance(m_player.position, member.position);
            if (distance > maxDistance || distance >= best)
                continue;
            nearest = member;
            best = distance;
            if (member.IsOpen())
                break;
        }
        return nearest;
    }

    void UpdateStatistics(SkillInstance skill, Number distance)
    {
        var success = m_result == CatchResult.Success;
        var statistics = m_player.mStatistics;
        statistics.SkillUsageSuccess(skill.skill.id, success);
        statistics.data.body_throw_catch_times++;
        if (!success)
            return;
        statistics.data.valid_body_throw_catch_times++;
        statistics.data.success_body_throw_catch_times++;
        m_player.UpdatePlayerMVPScore(m_player);
        m_player.m_buffSystem.ApplyTalentBuffCout(BName.AddBackToBackNew);
        maxDist2BallOnSucc = Math.Max(maxDist2BallOnSucc, distance);
        maxBallHeightOnSucc = Math.Max(maxBallHeightOnSucc, m_ball!.position.y);
    }

    void _OnCatch(UBasketball ball)
    {
        m_player.GrabBall(ball, true);
        ChangeRole();
        m_player.Raise(AnimEvent.ePickupBall);
        ball.OnCatch();
        if (!m_toPass || m_player.m_passTarget is not { } target)
            return;
        var pass = m_player.FirstBasicSkill(Command.Pass);
        m_player.DropBall(Vector3.zero);
        ball.OnPass(m_player, target, Vector3.zero, null, pass, BallState.eUseBall_Pass, true);
        m_player.Raise(AnimEvent.ePass);
    }

    /// <summary>A defender who dives beyond the arc and passes inside has brought the ball out already.</summary>
    void ChangeRole()
    {
        if (m_player.m_team.m_role == GameMatch.MatchRole.eDefense && m_player.area == Area.eFar
            && m_player.m_passTarget is { } target && target.area != Area.eFar && m_match.EnableSwitchRole())
            m_match.m_ruler.SwitchRole();
    }
}
