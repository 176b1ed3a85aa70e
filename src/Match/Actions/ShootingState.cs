using BName = Courtlark.Match.SkillBuff.BName;

namespace Courtlark.Match;

/// <summary>What jump shots and layups have in common around the release of the ball.</summary>
public abstract class ShootingState(PlayerStateMachine owner, GameMatch match) : PlayerState_Skill(owner, match)
{
    const uint ClosingRole = 1040;

    /// <summary>From when on the match is closing, seconds left.</summary>
    static readonly Number ClosingTime = 35;

    public Number frameRate;

    /// <summary>The shortest use of this state in the match, in frames of its clip.</summary>
    public int minFrameCount { get; set; } = int.MaxValue;

    protected PlayerAnimAttribute.AnimAttr? GetClipAttributes() => m_player.m_animAttributes.GetAnimAttrById(m_eState, m_curAction);

    /// <summary>Turns the player as the clip wants it, if it does.</summary>
    protected bool TryTurnByClip(PlayerAnimAttribute.AnimAttr? attributes, out Vector3 direction)
    {
        direction = Vector3.zero;
        if (attributes?.GetKeyFrame("RotateToAngle") is not PlayerAnimAttribute.KeyFrame_RotateToAngle key)
            return false;
        direction = Quaternion.AngleAxis(key.angle, Vector3.up) * (key.bWorld ? Vector3.forward : m_player.dirToBasket);
        m_player.forward = direction;
        return true;
    }

    /// <summary>Decides on entry whether this attempt can be blocked at all.</summary>
    protected void RollIgnoreBlock(params ReadOnlySpan<BName> kinds)
    {
        var chance = m_player.ThroughCut(PrecNumber.zero, SkillSpecParam.eIgnore_Block, kinds);
        m_player.m_IgnoreBlock = m_match.m_random.value < chance;
    }

    /// <summary>The drawn flight, or the one that a successful block has left on the ball.</summary>
    protected ShootSolution? GetSolution(UBasketball ball, PrecNumber rate, ShootSolution.Type type) =>
        ball.m_bBlockSuccess && ball.m_shootSolution != null
            ? ball.m_shootSolution
            : m_match.GetShootSolution(m_basket, m_skillArea, m_player, rate, type);

    protected void EndTalents(TalentCondition attempt, TalentCondition goal, bool made)
    {
        m_player.DisableTalent(attempt);
        if (made)
            m_player.DisableTalent(goal);
    }

    protected void CountClosingGoal(int points)
    {
        if (m_player.m_id == ClosingRole && m_match.m_gameTime.leftGameTimeSec < ClosingTime)
            m_player.mStatistics.SetTalentMatchSkillCuccessInfo((uint)BName.PellorTime, points);
    }

    protected void CountFrames() => minFrameCount = System.Math.Min(minFrameCount, (m_time * frameRate).ceiling);
}
