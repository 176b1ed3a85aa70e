using AnimEvent = Courtlark.Match.PlayerActionEventHandler.AnimEvent;
using BName = Courtlark.Match.SkillBuff.BName;

namespace Courtlark.Match;

public partial class PlayerState_Block
{
    const uint KNOCK_DOWN_BLOCK_SKILL = 3601;

    /// <summary>How much of the blocker's own speed is left once his hand has met the ball.</summary>
    static readonly Number SPEED_AFTER_BLOCK = new(0, 100);

    /// <summary>The hand is where the ball should be.</summary>
    void _OnBlock(SkillInstance skill)
    {
        if (m_player.animMgr.curPlayInfo != null)
            m_player.animMgr.SetSpeed(Number.one);
        if (m_ball is not { m_bGoal: false } ball || AttackerOf(ball) is not { } attacker)
            return;
        if (m_bFailDown)
        {
            attacker.mStatistics.data.knock_down++;
            m_stateMachine.SetState(State.eFallGround);
            return;
        }

        if (attacker.CurState() is State.eDunk or State.eShoot or State.eLayup or State.aAlleyoopDunk)
            m_player.Buff<TalentBuff_BackboardFool>()?.ActiveTalent(m_success);
        m_player.Buff<FeedBack_NewSkarrow>()?.ActiveTalent(attacker);
        if (!m_success)
            return;

        OnAttackerBlocked(attacker);
        m_player.CountDecidingDefense();
        m_speed *= SPEED_AFTER_BLOCK;
        var escape = RollEscape(attacker);
        if (isBlockShoot)
        {
            attacker.Buff<TalentBuff_AddSelfShootRate>()?.ResetActive();
            attacker.Buff<TalentBuff_AddSelfFarShootRate>()?.ResetActive();
        }
        m_player.Raise(AnimEvent.eBlock, m_success);
        if (m_player.IsActive(BName.RuthlessBlockade))
            m_player.Buff<TalentBuff_RuthlessBlockade>()?.TryActiveFeedBackBuff(attacker);
        m_player.Buff<TalentBuff_TitForTat>()?.TryActiveTalent(attacker);

        // The blocker's talent may have put the attacker on the floor just now. Then he can't go on.
        if (escape == Escape.None || !CanGoOn(attacker))
        {
            SendBall(skill, ball, attacker);
        }
        else if (FindEscapeSkill(attacker, escape) is { } escapeSkill)
        {
            attacker.isBeBlockShoot |= escape == Escape.ShootAfterShoot;
            attacker.isBeBlockLayUpDunk |= escape == Escape.ShootAfterLayup;
            m_blockAndGrabBall = false;
            ball.NotifyOnBlock(m_player);
            _BlockToFallDown(ball, attacker, escape, escapeSkill);
            return;
        }
        _BlockToFallDown(ball, attacker, Escape.None, null);
    }

    void OnAttackerBlocked(Player attacker)
    {
        attacker.mStatistics.data.being_block_shot++;
        attacker.UpdatePlayerMVPScore(attacker);
        attacker.m_useBallTime = Number.zero;
        attacker.m_useBallTimeFor14 = Number.zero;
        if (attacker.Buff<TalentBuff_AccurateShoot>() is { } accurate)
        {
            accurate.ActiveTalent((int)TalentFadeConditionID.Be_Blocked);
            attacker.shootStrength?.UpdateShootStrengthByTalent(attacker);
        }
    }

    /// <summary>How an attacker goes on after a block that has succeeded.</summary>
    enum Escape
    {
        None,
        ShootAfterShoot,
        ShootAfterLayup,
        Pass,
        Layup,
    }

    /// <summary>Skills and talents of the attacker roll for a way out. All that apply are drawn, the first kind counts.</summary>
    Escape RollEscape(Player attacker)
    {
        var random = m_match.m_random;
        var shoots = isBlockShoot
            && attacker.Buff<TalentBuff_ShootAfterBlock>() is { } shootAfterBlock
            && random.value < shootAfterBlock.skillActiveReate;

        var passesOrPulls = false;
        if (isBlockLayup && attacker.m_isTossPassLayout && attacker.HasBuff(BName.PassAfterBlock))
        {
            passesOrPulls = random.value < settings.Value.Contest("TossPass").Calc(
                m_player.Attribute("interception", "addn_interception"), attacker.Attribute("pass", "addn_pass"), null);
        }
        var ownsPullRod = attacker.HasSkill(GameConst.PASSIVE_PULL_ROD);
        if (isBlockLayup && ownsPullRod)
        {
            passesOrPulls = random.value < settings.Value.Contest("PassivePullRod").Calc(
                m_player.Attribute("disturb"), attacker.Attribute("anti_disturb"), null);
        }

        var bendsNot = isBlockLayupDunk
            && attacker.Buff<TalentBuff_UnbendingLayUpShot>() is { } unbending
            && random.value < unbending.skillActiveReate;

        if (shoots)
            return Escape.ShootAfterShoot;
        if (bendsNot)
            return Escape.ShootAfterLayup;
        if (!passesOrPulls)
            return Escape.None;
        return ownsPullRod ? Escape.Layup : Escape.Pass;
    }

    static SkillInstance? FindEscapeSkill(Player attacker, Escape escape)
    {
        var skills = attacker.m_skillSystem;
        return escape switch
        {
            Escape.Pass => skills.GetSkillList(Command.Pass).Find(GameConst.TOSS_AND_PASS),
            Escape.Layup => skills.GetSkillList(Command.Layup).Find(GameConst.PASSIVE_PULL_ROD),
            _ => skills.GetSkillList(Command.Shoot).Find(GameConst.UNYIED_SHOOT),
        };
    }

    /// <summary>The ball is caught, passed on, or knocked away.</summary>
    void SendBall(SkillInstance skill, UBasketball ball, Player attacker)
    {
        if (m_blockAndGrabBall)
        {
            CatchBlockedBall(ball);
            return;
        }
        if (skill.skill.id != BLOCK_PASS_SKILL)
        {
            KnockAway(ball, m_risingBall);
            return;
        }

        Debug.Log("block On pass");
        m_player.m_passTarget = FindPassTarget(skill, attacker);
        if (m_player.m_passTarget is not { } target)
        {
            KnockAway(ball, rising: false);
            return;
        }
        CatchBlockedBall(ball);
        var pass = m_player.FirstBasicSkill(Command.Pass);
        m_player.DropBall(Vector3.zero);
        ball.OnPass(m_player, target, Vector3.zero, null, pass, BallState.eUseBall_Pass, true);
        m_player.Raise(AnimEvent.ePass);
    }

    void CatchBlockedBall(UBasketball ball)
    {
        m_player.TakeBall(ball, caught: false);
        m_player.Raise(AnimEvent.ePickupBall);
        ball.NotifyOnBlock(m_player);
    }

    void KnockAway(UBasketball ball, bool rising)
    {
        // Without a place for the hand, the ball leaves from where it is.
        var start = m_ballPosOnBlock == Vector3.zero ? ball.position : m_loseBallContext.vInitPos;
        ball.m_bBlockSuccess = true;
        m_blockAndGrabBall = false;
        ball.m_owner?.DropBall(start);
        if (rising)
        {
            ball.ReboundingBall(start, m_loseBallContext.vInitVel, m_player);
            return;
        }
        ball.initPos = start;
        ball.initVel = m_loseBallContext.vInitVel;
        ball.OnBlock(m_player);
    }

    /// <summary>What becomes of the attacker: he goes on with a skill, falls, or stands stiff for a moment.</summary>
    void _BlockToFallDown(UBasketball ball, Player attacker, Escape escape, SkillInstance? escapeSkill)
    {
        if (escapeSkill != null)
        {
            GoOn(ball, attacker, escape, escapeSkill);
            return;
        }
        switch (attacker.CurState())
        {
            case State.eDunk or State.aAlleyoopDunk:
                FellAttacker(attacker);
                break;
            case State.eLayup or State.eShoot or State.eStand:
                if (KnocksDown(attacker))
                {
                    FellAttacker(attacker);
                    break;
                }
                attacker.m_StateMachine.SetState(State.eBlocked);
                if (KeepsLead(ball, attacker))
                    attacker.mStatistics.data.kill_goal_block = 2;
                break;
        }
    }

    static bool CanGoOn(Player attacker) =>
        attacker.CurState() is State.eDunk or State.aAlleyoopDunk or State.eLayup or State.eShoot or State.eStand;

    void FellAttacker(Player attacker)
    {
        attacker.m_StateMachine.SetState(State.eFallGround);
        m_player.mStatistics.data.knock_down++;
    }

    static void GoOn(UBasketball ball, Player attacker, Escape escape, SkillInstance escapeSkill)
    {
        attacker.m_toSkillInstance = escapeSkill;
        attacker.GrabBall(ball, false);
        if (escape == Escape.Pass)
        {
            attacker.m_passTarget ??= PassHelper.ChoosePassTarget(attacker);
            if (attacker.m_passTarget == null)
                return;
            attacker.isAfterBlockPass = true;
        }
        attacker.m_StateMachine.SetState(escape switch
        {
            Escape.Pass => State.ePass,
            Escape.Layup => State.eLayup,
            _ => State.eShoot,
        }, true);
    }

    bool KnocksDown(Player attacker)
    {
        if (!m_player.HasSkill(KNOCK_DOWN_BLOCK_SKILL))
            return false;
        Number block = m_player.Attribute("block");
        return block / (block + attacker.Attribute("anti_block", "addn_anti_block")) > m_match.m_random.value;
    }
}
