using BName = Courtlark.Match.SkillBuff.BName;

namespace Courtlark.Match;

/// <summary>What jump shots, layups and put-back layups have in common around the release of the ball.</summary>
public abstract class PlayerState_ShotAction(PlayerStateMachine owner, GameMatch match) : PlayerState_Skill(owner, match)
{
    const uint CLOSING_ROLE = 1040;

    /// <summary>From when on the match is closing, seconds left.</summary>
    static readonly Number CLOSING_TIME = 35;

    protected PlayerAnimAttribute.AnimAttr? GetClipAttributes() => m_player.m_animAttributes.GetAnimAttrById(m_eState, m_curAction);

    /// <summary>Turns the player as the clip wants it, if it does.</summary>
    protected bool TryTurnByClip(PlayerAnimAttribute.AnimAttr? attributes)
    {
        if (attributes?.GetKeyFrame("RotateToAngle") is not PlayerAnimAttribute.KeyFrame_RotateToAngle key)
            return false;
        m_player.forward = Quaternion.AngleAxis(key.angle, Vector3.up) * (key.bWorld ? Vector3.forward : m_player.dirToBasket);
        return true;
    }

    /// <summary>Decides on entry whether this attempt can be blocked at all.</summary>
    protected void RollIgnoreBlock(params ReadOnlySpan<BName> kinds)
    {
        var chance = m_player.ApplyBuffs(SkillSpecParam.eIgnore_Block, Number.zero, kinds);
        m_player.m_IgnoreBlock = m_match.m_random.value < chance;
    }

    /// <summary>The drawn flight, or the one that a successful block has left on the ball.</summary>
    protected ShootSolution? GetSolution(UBasketball ball, PrecNumber rate, ShootSolution.Type type) =>
        ball.m_bBlockSuccess && ball.m_shootSolution != null
            ? ball.m_shootSolution
            : m_match.GetShootSolution(m_basket, m_skillArea, m_player, rate, type);

    protected void CountClosingGoal(int points)
    {
        if (m_player.m_id == CLOSING_ROLE && m_match.m_gameTime.leftGameTimeSec < CLOSING_TIME)
            m_player.mStatistics.SetTalentMatchSkillCuccessInfo((uint)BName.PellorTime, points);
    }
}
