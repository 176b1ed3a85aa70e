using BName = Courtlark.Match.SkillBuff.BName;

namespace Courtlark.Match;

/// <summary>What a layup and a put-back layup share: the ball leaves the hand at a rate that was fixed before.</summary>
public abstract class PlayerState_LayupAction(PlayerStateMachine owner, GameMatch match) : PlayerState_ShotAction(owner, match)
{
    public PrecNumber m_layupRate;

    /// <returns>Whether the layup scores.</returns>
    protected bool Release(UBasketball ball, SkillInstance skill)
    {
        ShootHitFallDownHelper.ShootHitCheck(m_player);
        var solution = GetSolution(ball, m_layupRate, ShootSolution.Type.Layup);
        m_player.DropBall(Vector3.zero);
        ball.OnShoot(m_player, m_skillArea, true, solution, skill);

        var made = solution?.m_bSuccess == true;
        if (made)
            CreditTalents(skill);
        m_player.crossOverBlockTime = Number.zero;
        if (m_skillArea is Area.eNear or Area.eSpecial)
            m_player.EndTalents(TalentCondition.NearLayup, TalentCondition.NearLayupGoal, made);
        else if (m_skillArea == Area.eMiddle)
            m_player.EndTalents(TalentCondition.MiddleLayup, TalentCondition.MiddleLayupGoal, made);
        return made;
    }

    protected void CountAttempt()
    {
        var data = m_player.mStatistics.data;
        if (m_skillArea is Area.eNear or Area.eSpecial)
            data.layup_near_shoot++;
        else if (m_skillArea == Area.eMiddle)
            data.layup_mid_shoot++;
        else
            return;
        if (m_player.CheckIn4Point())
            data.comm_chance_shoot++;
    }

    /// <returns>Whether nobody hinders the layup.</returns>
    protected bool CountOpenLayup()
    {
        if (!_CheckOpenShoot())
            return false;
        if (m_skillArea is Area.eNear or Area.eSpecial)
            m_player.mStatistics.data.layup_near_open_shoot++;
        else if (m_skillArea == Area.eMiddle)
            m_player.mStatistics.data.layup_mid_open_shoot++;
        return true;
    }

    void CreditTalents(SkillInstance skill)
    {
        var buffs = m_player.m_buffSystem;
        if (m_player.m_stamina.IsFull)
            buffs.ApplyTalentBuffCout(BName.PowerOfStrength);
        if (m_player.m_IgnoreInterfere)
            buffs.ApplyTalentBuffCout(BName.FlyingAttacker);
        if (m_player.isBeBlockLayUpDunk)
            buffs.ApplyTalentBuffCout(BName.UnbendingLayUpShot);
        m_player.mStatistics.SetTalentMatchSkillCuccessInfo(skill.skill.id, 0);
        m_player.CreditTeamgeist();
        m_player.CreditKingStrength();
        CountClosingGoal(3);
    }
}
