using BName = Courtlark.Match.SkillBuff.BName;

namespace Courtlark.Match;

/// <summary>A block: what is counted of it.</summary>
public partial class PlayerState_Block
{
    void CountByKind(Player attacker)
    {
        var data = m_player.mStatistics.data;
        var success = m_success ? 1u : 0;
        var fail = 1 - success;
        if (isBlockLayup)
        {
            data.block_layup_success += success;
            data.block_layup_fail += fail;
        }
        else if (isBlockLayupDunk)
        {
            data.block_dunk_success += success;
            data.block_dunk_fail += fail;
        }
        else if (attacker.area == Area.eNear)
        {
            data.block_near_shoot_success += success;
            data.block_near_shoot_fail += fail;
        }
        else if (attacker.area == Area.eMiddle)
        {
            data.block_mid_shoot_success += success;
            data.block_mid_shoot_fail += fail;
        }
        else if (attacker.area == Area.eFar)
        {
            data.block_far_shoot_success += success;
            data.block_far_shoot_fail += fail;
        }
    }

    void CountSuccess(UBasketball ball, Player attacker)
    {
        var statistics = m_player.mStatistics;
        if (m_player.area == Area.eNear && m_player.m_id == 1045)
            statistics.SetTalentMatchSkillCuccessInfo((uint)BName.AddBlockRateInNear, 0);
        if (attacker != m_player.m_defenseTarget)
            statistics.data.help_defense_block_times++;
        if (KeepsLead(ball, attacker))
            statistics.data.kill_goal_block = 1;
        if (attacker.CurState() is State.eDunk or State.aAlleyoopDunk && m_player.HasBuff(BName.ReduceShootRate)
            && m_player.GetDistToOther(attacker) < TalentBuff_ReduceShootRate.workDistance)
            statistics.SetTalentMatchSkillCuccessInfo((uint)BName.FeedBack_ReduceShootRate, 0);
        if (m_player.m_id == 1040 && m_match.m_gameTime.leftGameTimeSec < 35)
            statistics.SetTalentMatchSkillCuccessInfo((uint)BName.PellorTime, 3);

        succCount++;
        if (m_failReason is FailReason.TooEarly or FailReason.TooLate)
            outTimeRangeSuccCount++;
        else if (m_failReason == FailReason.InvalidAngle)
            outAngleSuccCount++;
        maxDist2TargetOnSucc = Math.Max(maxDist2TargetOnSucc, m_player.GetDistToOther(attacker));
    }

    /// <summary>Whether the blocked shot would have turned the score in the last second, or came at once in over time.</summary>
    bool KeepsLead(UBasketball ball, Player attacker)
    {
        var gameTime = m_match.m_gameTime;
        if (gameTime.leftGameTimeSec >= Number.one)
            return gameTime.count24TimeSec > 23 && gameTime.m_bOverTime;
        var lead = m_match.m_homeScore - m_match.m_awayScore;
        return attacker.m_team.m_side == Team.Side.eHome
            ? lead <= 0 && lead + ball.m_pt > 0
            : lead >= 0 && lead - ball.m_pt < 0;
    }
}
