using System.Globalization;
using AnimEvent = Courtlark.Match.PlayerActionEventHandler.AnimEvent;
using State = Courtlark.Match.PlayerState.State;

namespace Courtlark.Match;

/// <summary>Always on: more speed, stamina and reach, and better threes for the captain. His rivals rebound worse.</summary>
[Kind(BName.CaptainTalentOverMatchTime, starts: BState.Active), Gives(To.Rivals)]
public sealed class TalentBuff_CaptainTalentOverMatchTime(Player player, uint talentId, Number factor)
    : AffectTalentBuff(player, talentId, factor);

[Kind(BName.FeedBack_CaptainTalentOverMatchTime, starts: BState.Active)]
public sealed class FeedBack_CaptainTalentOverMatchTime(Player player, uint talentId, Number factor)
    : FeedBackTalentBuff(player, talentId, factor);

[Kind(BName.CaptainTalentShootSkill, starts: BState.InActive)]
public sealed class TalentBuff_CaptainTalentShootSkill(Player player, uint talentId, Number factor) : ShotSkillTalent(player, talentId, factor);

/// <summary>After a crossover the holder is better for a while, and the defender he passed worse.</summary>
[Kind(BName.CaptainTalentOnCrossSuccess, starts: BState.None, timed: true)]
public sealed class TalentBuff_CaptainTalentOnCrossSuccess(Player player, uint talentId, Number factor)
    : TimedTalent<TalentBuff_CaptainTalentOnCrossSuccess>(player, talentId, factor)
{
    readonly uint feedback = new TalentRow(talentId).FeedBack;

    public void ActiveTalent(Player defender)
    {
        ActiveTalent();
        defender.m_buffSystem.AddFeedBackBuff(feedback, defender, Number.one);
        defender.Buff<FeedBack_CaptainTalentOnCrossSuccess>()?.SetState(BState.Active, ValidTime);
    }
}

[Kind(BName.FeedBack_CaptainTalentOnCrossSuccess, starts: BState.None, timed: true)]
public sealed class FeedBack_CaptainTalentOnCrossSuccess(Player player, uint talentId, Number factor)
    : FeedBackTalentBuff(player, talentId, factor);

/// <summary>After a crossover that failed, the next one is likelier to fell the defender, and the holder reaches further for blocks.</summary>
[Kind(BName.CaptainTalentOnCrossFail, starts: BState.None, timed: true)]
public sealed class TalentBuff_CaptainTalentOnCrossFail(Player player, uint talentId, Number factor)
    : TimedTalent<TalentBuff_CaptainTalentOnCrossFail>(player, talentId, factor);

/// <summary>Sprinting costs the holder less stamina.</summary>
[Kind(BName.CaptainTalentWithoutBall, starts: BState.None)]
public sealed class TalentBuff_CaptainTalentWithoutBall(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    public override void OnEnterState(PlayerState? last, PlayerState state)
    {
        if (state.m_eState == State.eRush)
            SetState(BState.Active);
    }

    public override void OnExitState(PlayerState state)
    {
        if (state.m_eState == State.eRush)
            SetState(BState.InActive);
    }
}

/// <summary>Marks the shooter whom the holder has blocked, until the holder scores.</summary>
[Kind(BName.CaptainTalentBlockSuccess, starts: BState.Active), Gives(To.Rivals)]
public sealed class TalentBuff_CaptainTalentBlockSuccess(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    /// <param name="player">Without one the mark is taken from every rival.</param>
    public void ActiveTalent(bool active, Player? player)
    {
        if (player != null)
            player.Buff<FeedBack_CaptainTalentBlockSuccess>()?.SetState(active ? BState.Active : BState.None);
        else
            Switch<FeedBack_CaptainTalentBlockSuccess>(m_player.rivalTeam, BState.None);
    }

    public override void OnEvent(AnimEvent animEvent, Player sender, object? context)
    {
        if (sender == m_player && Attempt.Scores(animEvent, context) == true)
            ActiveTalent(false, null);
    }
}

[Kind(BName.FeedBack_CaptainTalentBlockSuccess, starts: BState.None)]
public sealed class FeedBack_CaptainTalentBlockSuccess(Player player, uint talentId, Number factor)
    : FeedBackTalentBuff(player, talentId, factor);

/// <summary>A screen makes the holder faster and the team-mates near him better shooters.</summary>
[Kind(BName.CaptainTalentPickAndRoll, starts: BState.None, timed: true), Gives(To.Team)]
public sealed class TalentBuff_CaptainTalentPickAndRoll(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    public static readonly SharedParameter ValidTime = new(TalentConditionParamID.ValidTime);
    public static readonly SharedParameter workDistance = new(TalentConditionParamID.DistToPlayer, Number.max);

    public void ActiveTalent()
    {
        SetState(BState.Active, ValidTime);
        foreach (var member in m_player.m_team)
            if (m_player.GetDistToOther(member) < workDistance)
                member.Buff<FeedBack_CaptainTalentPickAndRoll>()?.SetState(BState.Active);
    }

    public override void GameUpdate(Number dt)
    {
        base.GameUpdate(dt);
        if (m_remaintime <= Number.zero)
            Switch<FeedBack_CaptainTalentPickAndRoll>(m_player.m_team, BState.None);
    }
}

[Kind(BName.FeedBack_CaptainTalentPickAndRoll, starts: BState.None)]
public sealed class FeedBack_CaptainTalentPickAndRoll(Player player, uint talentId, Number factor)
    : FeedBackTalentBuff(player, talentId, factor);

/// <summary>The more the rivals have scored since the holder's last goal, the better he shoots.</summary>
[Kind(BName.CaptainTalentOnGoal, starts: BState.Active), Gives(To.Rivals)]
public sealed class TalentBuff_CaptainTalentOnGoal(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    readonly int overlyCount = new TalentRow(talentId).OverlyingCount;
    SpecialParameters specials;

    public int SuccessCount { get; set; }

    public override void OnEvent(AnimEvent animEvent, Player sender, object? context)
    {
        if (sender == m_player && Attempt.Scores(animEvent, context) == true)
            SuccessCount = 0;
    }

    /// <summary>The row's number is multiplied by the count and applied once.</summary>
    public override PrecNumber ApplyTalent(SkillSpecParam param, uint talentId, PrecNumber value, int index)
    {
        if (!IsActive || specials.List((uint)m_name, 0) == null)
            return value;
        SuccessCount = Math.Min(SuccessCount, overlyCount);
        return Weighed(value, specials.Find(param, (uint)m_name, 0), SuccessCount) * m_fixed;
    }
}

/// <summary>Counts the goals of a rival for the captain.</summary>
[Kind(BName.FeedBack_CaptainTalentOnGoal, starts: BState.Active, timed: true)]
public sealed class FeedBack_CaptainTalentOnGoal(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor)
{
    public override void OnEvent(AnimEvent animEvent, Player sender, object? context)
    {
        if (sender != m_player || Attempt.Scores(animEvent, context) != true)
            return;
        foreach (var rival in m_player.rivalTeam)
        {
            if (rival.Buff<TalentBuff_CaptainTalentOnGoal>() is not { } captain)
                continue;
            captain.SuccessCount++;
            return;
        }
    }
}

/// <summary>Better blocks under the basket. The first block of a match counts wherever it happens.</summary>
[Kind(BName.CaptainTalentBlockNear, starts: BState.Active)]
public sealed class TalentBuff_CaptainTalentBlockNear(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    public override void OnEnterState(PlayerState? last, PlayerState state)
    {
        if (state.m_eState == State.eBlock && m_player.area == Area.eNear)
            SetState(BState.Active);
    }

    public override void OnExitState(PlayerState state)
    {
        if (state.m_eState == State.eBlock)
            SetState(BState.InActive);
    }
}

/// <summary>Replaces the chance of a crossover by one that depends on the holder's control.</summary>
[Kind(BName.CaptainTalentOnPGCrossOver, starts: BState.Active)]
public sealed class TalentBuff_CaptainTalentOnPGCrossOver(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor)
{
    /// <summary>The chance, by the least control that it needs.</summary>
    readonly OrderedDictionary<uint, Number> conditionParms = new TalentRow(talentId)
        .Map(TalentConditionParamID.MultCondition, text => uint.Parse(text, CultureInfo.InvariantCulture), TalentRow.ERROR_CN);

    public Player? CheckDefender() => FindNearest(m_player.rivalTeam);

    /// <summary>The last entry that the control reaches, not the highest.</summary>
    public Number GetControlRate()
    {
        var control = m_player.Attribute("control");
        var rate = Number.zero;
        foreach (var (threshold, chance) in conditionParms)
            if (threshold <= control)
                rate = chance;
        return rate;
    }
}

/// <summary>A crossover that beats the holder may only shake him.</summary>
[Kind(BName.CaptainTalentOnSFRigidityBack, starts: BState.Active)]
public sealed class TalentBuff_CaptainTalentOnSFRigidityBack(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);

/// <summary>A defender runs faster the nearer he is to the ball.</summary>
[Kind(BName.CaptainTalentDefenseSpeed, starts: BState.Active)]
public sealed class TalentBuff_CaptainTalentDefenseSpeed(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor)
{
    /// <summary>The factor, by the greatest distance at which it applies.</summary>
    readonly OrderedDictionary<Number, Number> speedParms = new TalentRow(talentId)
        .Map(TalentConditionParamID.MultCondition, Number.Parse, TalentRow.ERROR_CN);

    public override PrecNumber ApplyTalent(SkillSpecParam param, uint talentId, PrecNumber value, int index)
    {
        if (!IsActive || !Defends)
            return value;
        foreach (var rival in m_player.rivalTeam)
            if (rival.m_bWithBall)
                return value * Speed(m_player.GetDistToOther(rival));
        return value;
    }

    Number Speed(Number distance)
    {
        var nearest = Number.max;
        var speed = Number.one;
        foreach (var (threshold, factor) in speedParms)
        {
            if (threshold < distance || threshold >= nearest)
                continue;
            nearest = threshold;
            speed = factor;
        }
        return speed;
    }
}

/// <summary>A rival whom the holder boxes out jumps worse for the rebound.</summary>
[Kind(BName.CaptainTalentOnBoxout, starts: BState.Active), Gives(To.Rivals)]
public sealed class TalentBuff_CaptainTalentOnBoxout(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    public static readonly SharedParameter workDistance = new(TalentConditionParamID.DistToPlayer);
    public static readonly SharedParameter angleToOther = new(TalentConditionParamID.MinAngle);
    public static readonly SharedParameter angleToOtherMax = new(TalentConditionParamID.MaxAngle);

    public void CheckTalentActive(Player player)
    {
        foreach (var rival in player.rivalTeam)
        {
            var angle = Vector3.Angle(player.forward, player.GetDirToOther(rival));
            if (angle < angleToOther || angle > angleToOtherMax || player.GetDistToOther(rival) > workDistance
                || rival.Buff<FeedBack_CaptainTalentOnBoxout>() is not { } feedback)
                continue;
            feedback.SetState(BState.Active);
            return;
        }
    }

    public override void OnExitState(PlayerState state)
    {
        if (state.m_eState == State.eBoxout)
            Switch<FeedBack_CaptainTalentOnBoxout>(m_player.rivalTeam, BState.InActive);
    }
}

[Kind(BName.FeedBack_CaptainTalentOnBoxout, starts: BState.None)]
public sealed class FeedBack_CaptainTalentOnBoxout(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor);

/// <summary>Faster for a while after being crossed.</summary>
[Kind(BName.CaptainTalentOnRigidityRun, starts: BState.None, timed: true)]
public sealed class TalentBuff_CaptainTalentOnRigidityRun(Player player, uint talentId, Number factor)
    : TimedTalent<TalentBuff_CaptainTalentOnRigidityRun>(player, talentId, factor)
{
    public override void OnEnterState(PlayerState? last, PlayerState state)
    {
        if (state.m_eState == State.eCrossed)
            ActiveTalent();
    }

    public override PrecNumber ApplyTalent(SkillSpecParam param, uint talentId, PrecNumber value, int index)
    {
        var result = base.ApplyTalent(param, talentId, value, index);
        if (IsActive && Debug.IsRead)
            Debug.LogErrorFormat("---------天赋2125生效的前的速度：{0}，生效后的速度：{1}", value, result);
        return result;
    }
}

[Kind(BName.CaptainTalentReboundingBallHeigh, starts: BState.Active)]
public sealed class TalentBuff_CaptainTalentReboundingBallHeigh(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);

/// <summary>Multiplies the holder's strength in box-outs.</summary>
[Kind(BName.CaptainTalentReboundingPassAndBoxout, starts: BState.Active)]
public sealed class TalentBuff_CaptainTalentReboundingPassAndBoxout(Player player, uint talentId, Number factor)
    : AffectTalentBuff(player, talentId, factor)
{
    public readonly Number conditionParm =
        new TalentRow(talentId).Pieces(TalentConditionParamID.MultCondition, TalentRow.ERROR_CN) is [var first, ..] ? Number.Parse(first) : Number.one;

    public Number GetConditionParms() => conditionParm;
}

/// <summary>Wider screens and better blocks.</summary>
[Kind(BName.CaptainTalentReverseBlockade, starts: BState.Active)]
public sealed class TalentBuff_CaptainTalentReverseBlockade(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor);

/// <summary>No number of the match depends on it.</summary>
[Kind(BName.CaptainTalentBasketExpert, starts: BState.Active)]
public sealed class TalentBuff_CaptainTalentBasketExpert(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor);
