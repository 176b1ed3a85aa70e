/*
 * Compares a blocker's angle and distance to the ball's holder with limits set by the skill,
 * talents and buffs. BlockAreaFiltering tests the angle, then the skill, then the distance, and
 * marks both players when the block comes from behind. GetBackReach and GetFrontReach start from
 * the same GetSkillReach, then run their own chain of buffs. CanBlockInAreaWithCurrentSkills
 * repeats the test for the basic block skills until one passes.
 */
using BName = Courtlark.Match.SkillBuff.BName;
using FailReason = Courtlark.Match.PlayerState_Block.FailReason;

namespace Courtlark.Match;

/// <summary>
/// Whether a player stands where a block is possible: in a fan in front of the ball's holder, towards the basket, or in one
/// behind it, and within reach.
/// </summary>
public static class BlockHelper
{
    /// <summary>Half the opening of both fans, in degrees.</summary>
    static readonly Number BLOCK_ANGLE = 60;

    /// <summary>Metres of reach for a point of the attribute.</summary>
    static readonly PerMatch<PrecNumber> blockDisFixed =
        new(() => ConfigManager.Instance.GetConfig<HedgingConfig>().GetAttrFixedRatio("BlockFixed"));

    /// <summary>
    /// The reason stays None not only on success but also when nobody holds the ball or the skill
    /// doesn't suit the holder, so callers must go by the returned value.
    /// </summary>
    public static bool BlockAreaFiltering(UBasketball ball, Player blocker, SkillInstance? skillInstance, out FailReason failReason)
    {
        failReason = FailReason.None;
        if ((ball.m_actor ?? ball.m_owner) is not { } holder)
            return false;
        // Both marks are cleared before the tests, so a failed test doesn't leave those of an
        // earlier success behind.
        blocker.m_isBackBlcok = false;
        holder.m_isBeBackBlcok = false;

        var towardsBasket = Vector3.Dot(holder.dirToBasket, holder.GetDirToOther(blocker));
        // The limit is a cosine, so a wider angle gives a smaller one. At 60 degrees it is 0.5: a
        // blocker 40 degrees off the basket line has about 0.77 and passes, one at 90 has 0 and
        // fails, and one at 150 has about -0.87 and passes as behind. This relies on both
        // directions having length one.
        var limit = Math.Cos(Math.Deg2Rad(GetAngle(blocker)));
        if (Math.Abs(towardsBasket) < limit)
        {
            failReason = FailReason.InvalidAngle;
            return false;
        }

        // The sign of the dot product picks the fan. Only in front does the skill have to suit the
        // holder.
        var isBehind = towardsBasket < Number.zero;
        if (!isBehind && !SuitsHolder(skillInstance, holder))
            return false;
        var reach = isBehind ? GetBackReach(blocker, holder, skillInstance) : GetFrontReach(blocker, holder, skillInstance);
        // The bonus is multiplied as PrecNumber and turned into Number before it is added; moving
        // the cast could change the sum.
        reach += (Number)((PrecNumber)blocker.Bonus("block_dis") * blockDisFixed);
        if (holder.GetDistToOther(blocker) > reach)
        {
            failReason = FailReason.InvalidDist;
            return false;
        }

        holder.m_isBeBackBlcok = isBehind;
        blocker.m_isBackBlcok = isBehind;
        return true;
    }

    /// <summary>Whether the player can block the holder of the ball now, and with which of its basic skills.</summary>
    public static bool CanBlockInAreaWithCurrentSkills(Player player, Player target, UBasketball ball, out SkillInstance? blockSkill)
    {
        if (player.m_skillSystem.GetBasicSkillsByCommand(Command.Block) is { } skills)
        {
            // The first skill in list order that passes wins. Each test rewrites the marks on both
            // players, so afterwards they reflect the last skill tested.
            foreach (var skill in skills)
            {
                if (!BlockAreaFiltering(ball, player, skill, out _))
                    continue;
                blockSkill = skill;
                return true;
            }
        }
        blockSkill = null;
        return false;
    }

    /// <summary>
    /// AddBlockArea changes the angle first, and the other buffs work on its result.
    /// </summary>
    static Number GetAngle(Player blocker)
    {
        var angle = BLOCK_ANGLE;
        if (blocker.IsActive(BName.AddBlockArea))
            angle = blocker.ApplyBuff(BName.AddBlockArea, SkillSpecParam.eBlock_angle, angle);
        return blocker.ApplyBuffs(SkillSpecParam.eBlock_angle, angle,
            BName.ReverseBlockade_Two, BName.FeedBackBuff_UltimateRule, BName.InsidePlayMaker);
    }

    /// <summary>Some skills only work against the dunks and layups of big men.</summary>
    static bool SuitsHolder(SkillInstance? skill, Player holder) =>
        Player.GetSkillSpecialAttribute(SkillSpecParam.eC_Pf_DunkOrLayup, skill) == null
        || (holder.m_position is PositionType.PT_PF or PositionType.PT_C
            && holder.CurState() is PlayerState.State.eDunk or PlayerState.State.eLayup);

    /// <summary>
    /// Reach towards a holder whose back is turned. A missing skill is logged here, and null is
    /// still passed on. KingStrength counts only for skills of the fly block group.
    /// </summary>
    static PrecNumber GetBackReach(Player blocker, Player holder, SkillInstance? skill)
    {
        const SkillSpecParam param = SkillSpecParam.eBlock_back_dist;
        if (skill == null)
            Debug.LogErrorFormat("BlockAreaFiltering  blocker:  {0}  ,m_skillInstanceList : {1}", blocker,
                string.Join(",", blocker.m_skillSystem.m_skillInstanceList.Keys));

        var reach = GetSkillReach(blocker, skill, param);
        if (skill?.skill.groupInfo?.groupId == GameConst.FLY_BLOCK_GROUP_ID)
            reach = blocker.ApplyBuffsCut(param, reach, BName.KingStrength);
        reach = ExtendByBallMaster(blocker, holder, param, reach);
        reach = blocker.ApplyBuffsCut(param, reach, BName.TopBattle, BName.BasketExpert);
        // GhostLayup is applied on its own so that the two log lines show the reach before and
        // after it.
        Debug.LogFormat("--2200--身后盖帽距离-----触发成功前 {0}", reach);
        reach = blocker.ApplyBuffsCut(param, reach, BName.FeedBackBuff_GhostLayup);
        Debug.LogFormat("--2200--身后盖帽距离-----触发成功后 {0}", reach);
        return blocker.ApplyBuffsCut(param, reach, BName.ChaosSubsides);
    }

    /// <summary>
    /// Unlike the back reach, this one takes InsideStrong and has no condition on the skill's
    /// group.
    /// </summary>
    static PrecNumber GetFrontReach(Player blocker, Player holder, SkillInstance? skill)
    {
        const SkillSpecParam param = SkillSpecParam.eBlock_front_dist;
        var reach = GetSkillReach(blocker, skill, param);
        reach = blocker.ApplyBuff(BName.InsideStrong, param, reach);
        reach = blocker.ApplyBuffsCut(param, reach, BName.ChafingFeast, BName.BackboardFool, BName.ColdBloodTime);
        reach = ExtendByBallMaster(blocker, holder, param, reach);
        return blocker.ApplyBuffsCut(param, reach, BName.TopBattle, BName.CaptainTalentOnCrossFail, BName.BasketExpert,
            BName.FeedBackBuff_GhostLayup, BName.ChaosSubsides);
    }

    /// <summary>
    /// The talent is enabled before ApplyTalent asks for its effect, so keep these two calls in
    /// order.
    /// </summary>
    static PrecNumber GetSkillReach(Player blocker, SkillInstance? skill, SkillSpecParam param)
    {
        var reach = skill.Spec(param);
        blocker.EnableTalent(TalentType.EnlargeBlockRange);
        return blocker.ApplyTalent(param, (PrecNumber)reach);
    }

    /// <summary>
    /// Needs a buff on each side: the holder's must pass its state check and the blocker's its
    /// distance check. Otherwise the reach comes back unchanged.
    /// </summary>
    static PrecNumber ExtendByBallMaster(Player blocker, Player holder, SkillSpecParam param, PrecNumber reach) =>
        holder.Buff<TalentBuff_BallMaster>() is { } master
        && blocker.Buff<FeedBack_BallMaster>() is { } feedback
        && feedback.CheckBuffActive(blocker.GetDistToOther(holder)) && master.CheckBuffState()
            ? blocker.ApplyBuffsCut(param, reach, BName.FeedBack_BallMaster)
            : reach;
}
