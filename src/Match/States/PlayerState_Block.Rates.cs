using BName = Courtlark.Match.SkillBuff.BName;

namespace Courtlark.Match;

public partial class PlayerState_Block
{
    /// <summary>The result of one computation.</summary>
    struct Chance
    {
        public Number rate;
        public Number value;

        /// <summary>The attack could be blocked, and the draw was made or at least due.</summary>
        public bool valid;
    }

    /// <summary>One talent or feedback in the order in which they change a value.</summary>
    readonly record struct Step(BName Kind, int Index = 0, bool OfAttacker = false);

    static readonly Step[] shootAntiBlock =
    [
        new(BName.IndomitableFighter, 1), new(BName.FeedBack_Corvalt), new(BName.KillerTime), new(BName.TopBattle), new(BName.AtAnyTime),
        new(BName.CaptainTalentOnCrossSuccess), new(BName.FeedBack_BestAssist), new(BName.VollerballPlayer),
        new(BName.CardSage, OfAttacker: true),
    ];

    static readonly Step[] shootRate =
    [
        new(BName.AddBlockRateInNear), new(BName.IndomitableFighter), new(BName.KingStrength), new(BName.FeedBack_StrongAfterCrossOver),
        new(BName.AddMalPosition), new(BName.ChafingFeast), new(BName.BackboardFool), new(BName.VollerballPlayer),
        new(BName.ReverseBlockade_Two), new(BName.PlayerAddBuff_One), new(BName.FeedBackBuff_IronCurtain),
        new(BName.InstantCrossOver, OfAttacker: true), new(BName.CaptainTalentReverseBlockade), new(BName.FeedBackBuff_Demoralize),
        new(BName.ScoreControlMaster), new(BName.FightingBloodline_Two),
    ];

    static readonly Step[] layupAntiBlock =
    [
        new(BName.IndomitableFighter, 1), new(BName.KillerTime, 1), new(BName.FeedBack_Corvalt), new(BName.Tamsk, OfAttacker: true),
        new(BName.TopBattle, OfAttacker: true), new(BName.AtAnyTime, OfAttacker: true),
        new(BName.CaptainTalentOnCrossSuccess, OfAttacker: true), new(BName.FeedBack_BestAssist, OfAttacker: true),
        new(BName.VollerballPlayer, OfAttacker: true), new(BName.FightingBloodline_Two, OfAttacker: true),
    ];

    static readonly Step[] layupRate =
    [
        new(BName.IndomitableFighter), new(BName.KingStrength), new(BName.FeedBack_StrongAfterCrossOver), new(BName.AddMalPosition),
        new(BName.ChafingFeast), new(BName.BackboardFool), new(BName.ReverseBlockade_Two), new(BName.PlayerAddBuff_One),
        new(BName.FeedBackBuff_IronCurtain), new(BName.CaptainTalentReverseBlockade), new(BName.FeedBackBuff_Demoralize),
        new(BName.ScoreControlMaster), new(BName.FightingBloodline_Two),
    ];

    static readonly Step[] dunkAntiBlock =
    [
        new(BName.IndomitableFighter, 1, true), new(BName.ReduceBlockRateAfterCrossOver, 0, true), new(BName.FeedBack_Corvalt, 0, true),
        new(BName.Tamsk, 0, true), new(BName.KillerTime, 0, true), new(BName.TopBattle, 0, true), new(BName.AtAnyTime, 0, true),
        new(BName.CaptainTalentOnCrossSuccess, 0, true), new(BName.FeedBack_BestAssist, 0, true), new(BName.VollerballPlayer, 0, true),
        new(BName.FightingBloodline_Two, 0, true),
    ];

    static readonly Step[] dunkRate =
    [
        new(BName.AddBlockRateInNear), new(BName.IndomitableFighter), new(BName.KingStrength), new(BName.FeedBack_StrongAfterCrossOver),
        new(BName.AddMalPosition), new(BName.ChafingFeast), new(BName.BackboardFool), new(BName.CaptainTalentBlockNear),
        new(BName.FeedBackBuff_IronCurtain),
    ];

    static readonly Step[] dunkRateAfterCounter =
    [
        new(BName.VollerballPlayer), new(BName.ReverseBlockade_Two), new(BName.CaptainTalentReverseBlockade), new(BName.PlayerAddBuff_One),
        new(BName.FeedBackBuff_Demoralize), new(BName.ScoreControlMaster), new(BName.FightingBloodline_Two),
    ];

    bool _CalcBlockShoot(UBasketball ball, Player shooter, ref Chance chance)
    {
        if (!IsInArea(ball, shooter))
            return false;
        var release = shooter.GetAnimKeyFrameTime(State.eShoot, shooter.CurAction(), "OnShoot");
        var time = shooter.ClipTime();
        if (time > release)
            return Fail(FailReason.InvalidBallShotState, "PlayerState_Block: block failed, ball has been shot.");
        var half = (release - shooter.GetAnimKeyFrameTime(State.eShoot, shooter.CurAction(), "blockable")) / 2;
        var deviation = half == Number.zero ? half : Math.Abs(time - half);
        if (!IsInWindow(shooter))
            return false;
        if (IgnoresBlock(shooter))
            return Fail(FailReason.DunkIgnore);
        if (eventBlockTime - (release - time) < Number.zero)
            return Fail(FailReason.InvalidBallShotState, "PlayerState_Block: block failed, ball will not be shot when block time.");
        shooter.mStatistics.data.blocked_valid_times++;

        var skill = shooter.ExecutedSkill();
        Number defense = m_player.Attribute("block", "addn_block");
        var rate = Number.zero;
        if (skill?.skill.action_type == (uint)Command.Shoot)
        {
            Number attack = shooter.Attribute("anti_block", "addn_anti_block");
            attack = Apply(shootAntiBlock, SkillSpecParam.eShoot_antiBlock, attack, shooter);
            if (shooter.area == Area.eMiddle)
                attack = m_player.ApplyBuff(BName.CaptainTalentOverMatchTime, SkillSpecParam.eShoot_antiBlock, attack);
            rate = Contest(skill, defense, attack, far: "BlockShootFar", middle: "BlockShootMiddle", near: "BlockShootNear", other: "BlockShootSpec");
        }
        rate = Param(SkillSpecParam.eShoot_antiBlock, skill).Adjust(rate);
        rate = Param(SkillSpecParam.eBlock_rate, m_curExecSkill).Adjust(rate);
        rate = m_match.AdjustBlockRate(shooter, m_player, rate);
        var counted = random[shooter].AdjustRate(ref rate);
        rate = Apply(shootRate, SkillSpecParam.eBlock_rate, rate, shooter);
        rate = ApplyBallMaster(shooter, rate);
        rate = ApplyBackBlock(rate);
        chance.valid = true;
        if (shooter.m_isBeBackBlcok)
            rate = shooter.ApplyBuff(BName.BasketExpert, SkillSpecParam.eShoot_antiShootBlockBack, rate);
        rate *= Number.one - deviation * settings.Value.perfectBlockShifting;
        rate = ApplyBlockKey(skill, rate);
        return Draw(shooter, counted, rate, "BlockShoot 盖帽几率 生效后： {0}", ref chance);
    }

    bool _CalcBlockLayup(UBasketball ball, Player shooter, ref Chance chance)
    {
        if (shooter.m_StateMachine.m_curState is PlayerState_Layup { passSkillInstance: not null })
            return Fail(FailReason.LayupPass);
        if (m_match.EnableMustBlock())
            return true;
        if (!IsInArea(ball, shooter))
            return false;
        var release = shooter.GetAnimKeyFrameTime(State.eLayup, shooter.CurAction(), "OnLayupShot");
        var time = shooter.ClipTime();
        if (time > release)
            return Fail(FailReason.InvalidBallShotState, "PlayerState_Block: block failed, ball has been shot.");
        var opening = shooter.GetAnimKeyFrameTime(State.eLayup, shooter.CurAction(), "blockable");
        var middle = (release - opening) * Number.half + opening;
        var deviation = middle == Number.zero ? middle : Math.Abs(time - middle);
        if (!IsInWindow(shooter))
        {
            Debug.Log("Out of block range.");
            return false;
        }
        if (IgnoresBlock(shooter))
            return Fail(FailReason.DunkIgnore);
        shooter.mStatistics.data.blocked_valid_times++;

        var skill = shooter.ExecutedSkill();
        var rate = Number.zero;
        if (skill?.skill.action_type == (uint)Command.Layup)
        {
            Number attack = shooter.Attribute("anti_block", "addn_anti_block");
            attack = Apply(layupAntiBlock, SkillSpecParam.eLayup_antiBlock, attack, shooter);
            rate = Contest(skill, m_player.Attribute("block"), attack, far: "BlockLayupSpec", middle: "BlockLayupMiddle", near: "BlockLayupNear", other: "BlockLayupSpec");
        }
        rate = Param(SkillSpecParam.eBlock_rate, m_curExecSkill).Adjust(rate);
        rate = Param(SkillSpecParam.eLayup_antiBlock, skill).Adjust(rate);
        rate = m_match.AdjustBlockRate(shooter, m_player, rate);
        rate = m_player.ApplyBuff(BName.AddBlockRateInNear, SkillSpecParam.eBlock_rate, rate);
        var counted = random[shooter].AdjustRate(ref rate);
        chance.valid = true;
        rate = shooter.ApplyBuff(BName.FinalAnswer, SkillSpecParam.eLayup_antiBlock, rate);
        rate = Apply(layupRate, SkillSpecParam.eBlock_rate, rate, shooter);
        rate = ApplyBallMaster(shooter, rate);
        rate = ApplyBackBlock(rate);
        if (shooter.m_isBeBackBlcok)
            rate = shooter.ApplyBuff(BName.BasketExpert, SkillSpecParam.eShoot_antiLayupBlockBack, rate);
        rate *= Number.one - deviation * settings.Value.perfectBlockShifting;
        return Draw(shooter, counted, rate, "BlockLayup 盖帽几率 生效后： {0}", ref chance);
    }

    bool _CalcBlockDunk(UBasketball ball, Player shooter, ref Chance chance)
    {
        if (shooter.m_StateMachine.m_curState is PlayerState_Dunk { passSkillInstance: not null })
            return Fail(FailReason.DunkPass);
        if (!IsInArea(ball, shooter))
            return false;
        var dunker = ball.m_owner ?? shooter;
        var left = ExactKeyTime(dunker, "OnDunk") - dunker.ClipTime();
        if (left < eventBlockTime)
            return Fail(FailReason.InvalidBallShotState);
        var half = (ExactKeyTime(dunker, "OnDunk") - ExactKeyTime(dunker, "blockable")) / 2;
        var deviation = half == Number.zero ? half : Math.Abs(left - half);
        if (!IsInWindow(dunker))
        {
            Debugger.Instance.Steamer.SetMessage("Out of block range.");
            return false;
        }
        if (IgnoresDunkBlock(dunker))
            return Fail(FailReason.DunkIgnore);
        shooter.mStatistics.data.blocked_valid_times++;

        var skill = shooter.ExecutedSkill();
        Number attack = dunker.Attribute("anti_block") + shooter.Addition("addn_anti_block");
        attack = Apply(dunkAntiBlock, SkillSpecParam.eDunk_antiBlock, attack, dunker);
        var rate = Contest(skill, m_player.Attribute("block"), attack, far: "BlockDunkSpec", middle: "BlockDunkMiddle", near: "BlockDunkNear", other: "BlockDunkSpec");
        rate = Param(SkillSpecParam.eDunk_antiBlock, skill).Adjust(rate);
        rate = Param(SkillSpecParam.eBlock_rate, m_curExecSkill).Adjust(rate);
        rate = Apply(dunkRate, SkillSpecParam.eBlock_rate, rate, dunker);
        rate += CalcCounter();
        rate = ApplyBallMaster(dunker, rate);
        rate = Apply(dunkRateAfterCounter, SkillSpecParam.eBlock_rate, rate, dunker);
        rate = ApplyBackBlock(rate);
        rate = m_match.AdjustBlockRate(shooter, m_player, rate);
        if (shooter.m_isBeBackBlcok)
        {
            rate = dunker.ApplyBuff(BName.BasketExpert, SkillSpecParam.eShoot_antiDunkBlockBack, rate);
            rate = dunker.ApplyBuff(BName.PlayerAddBuff_Two, SkillSpecParam.eShoot_antiDunkBlockBack, rate);
        }
        if (m_match.leagueType != LeagueType.LT_PRACTISE)
            rate *= Number.one - deviation * settings.Value.perfectBlockShifting;
        var counted = random[shooter].AdjustRate(ref rate);

        chance.rate = rate;
        chance.value = m_match.m_random.value;
        chance.valid = true;
        Debug.LogFormat("BlockDunk 盖帽几率 生效后： {0}", rate);
        ball.m_bBlockSuccess = chance.value < rate;
        shooter.mStatistics.data.blocked_real_times++;
        if (!ball.m_bBlockSuccess)
            return Fail(FailReason.Random);
        if (counted)
            random[shooter].SumValue();
        return true;
    }

    bool Fail(FailReason reason, string? log = null)
    {
        m_failReason = reason;
        if (log != null)
            Debug.Log(log);
        return false;
    }

    bool IsInArea(UBasketball ball, Player shooter)
    {
        if (!BlockHelper.BlockAreaFiltering(ball, m_player, m_curExecSkill, out var reason))
            return Fail(reason);
        shooter.mStatistics.data.blocked_times++;
        return true;
    }

    /// <summary>Whether the attacker's clip can be blocked at this moment.</summary>
    bool IsInWindow(Player shooter)
    {
        var window = shooter.m_blockable;
        if (window.blockable)
            return true;
        if (window.tooEarly)
            m_failReason = FailReason.TooEarly;
        else if (window.tooLate)
            m_failReason = FailReason.TooLate;
        return false;
    }

    static bool IgnoresBlock(Player shooter) => shooter.m_IgnoreBlock || (shooter.m_IgnoreBlockBack && shooter.m_isBeBackBlcok);

    /// <summary>Two of the dunker's talents make their draws when he meets a blocker.</summary>
    bool IgnoresDunkBlock(Player dunker)
    {
        if (!dunker.m_IgnoreBlock && !dunker.m_isBeBackBlcok
            && dunker.Buff<TalentBuff_DomineeringBuckle>() is { } buckle)
            dunker.m_IgnoreBlock = buckle.GetIgnoreBlock(dunker, m_player);
        if (!dunker.m_IgnoreBlock && !dunker.m_isBeBackBlcok
            && dunker.Buff<TalentBuff_WillfulDunk>() is { } willful)
            dunker.m_IgnoreBlock = willful.GetActiveRate(m_player);
        return IgnoresBlock(dunker) || dunker.m_IgnoreBlockOnDunk;
    }

    /// <summary>A key frame's time as the clip has it, not rounded up to a step.</summary>
    static Number ExactKeyTime(Player player, string key)
    {
        var clip = player.CurAction();
        var attributes = player.m_animAttributes.GetAnimAttrById(player.CurState() ?? State.eDunk, clip);
        return attributes?.GetKeyFrame(key) is { } frame ? frame.frame / player.animMgr.GetFrameRate(clip) : Number.zero;
    }

    static SkillSpec? Param(SkillSpecParam param, SkillInstance? skill) => Player.GetSkillSpecialAttribute(param, skill);

    /// <summary>The attack's first area picks the contest.</summary>
    static Number Contest(SkillInstance? attackSkill, Number defense, Number attack, string far, string middle, string near, string other)
    {
        var area = attackSkill?.skill.area is [var first, ..] ? (Area)first : Area.eInvalid;
        var contest = area switch
        {
            Area.eFar => far,
            Area.eMiddle => middle,
            Area.eNear => near,
            _ => other,
        };
        return settings.Value.Contest(contest).Calc(defense, attack, null);
    }

    Number Apply(Step[] steps, SkillSpecParam param, Number value, Player attacker)
    {
        foreach (var step in steps)
        {
            // This one counts only for fly blocks.
            if (step.Kind == BName.KingStrength && m_curExecSkill?.skill.groupInfo?.groupId != GameConst.FLY_BLOCK_GROUP_ID)
                continue;
            value = (step.OfAttacker ? attacker : m_player).ApplyBuff(step.Kind, param, value, step.Index);
        }
        return value;
    }

    Number ApplyBallMaster(Player shooter, Number rate) =>
        shooter.Buff<TalentBuff_BallMaster>() is { } talent
        && m_player.Buff<FeedBack_BallMaster>() is { } feedback
        && feedback.CheckBuffActive(m_player.GetDistToOther(shooter))
        && talent.CheckBuffState()
            ? m_player.ApplyBuff(BName.FeedBack_BallMaster, SkillSpecParam.eBlock_rate, rate)
            : rate;

    Number ApplyBackBlock(Number rate) =>
        m_player.m_isBackBlcok ? Param(SkillSpecParam.eBackBlock_rate, m_curExecSkill).Adjust(rate) : rate;

    /// <summary>Blocking with the key that the attack asks for.</summary>
    Number ApplyBlockKey(SkillInstance? attackSkill, Number rate)
    {
        var blockDir = m_curExecSkill?.curInput.moveDir;
        var attackDir = attackSkill?.curAction?.block_key.moveDir;
        if (Debug.logEnabled)
        {
            Debug.LogFormat("m_curExecSkill.curInput.moveDir: {0}", blockDir);
            Debug.LogFormat("shooterSkill.curAction.block_key.moveDir: {0}", attackDir);
        }
        if (blockDir != attackDir)
            return rate;
        Debug.Log("Match block key.");
        return rate * CoreConst.MATCHED_KEY_BLOCK_RATE_ADJUST;
    }

    /// <summary>By how much the revenge talent of the man he guards exceeds the blocker's own, at least 0.</summary>
    Number CalcCounter()
    {
        var own = m_player.ApplyBuff(BName.Vengeance, SkillSpecParam.eBlock_rate, Number.zero);
        var target = m_player.m_defenseTarget?.ApplyBuff(BName.FeedBack_Vengeance, SkillSpecParam.eBlock_rate, Number.zero) ?? Number.zero;
        return target >= own ? target - own : Number.zero;
    }

    bool Draw(Player shooter, bool counted, Number rate, string log, ref Chance chance)
    {
        chance.rate = rate;
        chance.value = m_match.m_random.value;
        Debug.LogFormat(log, rate);
        if (chance.value > rate)
            return Fail(FailReason.Random);
        if (counted)
            random[shooter].SumValue();
        shooter.mStatistics.data.blocked_real_times++;
        return true;
    }
}
