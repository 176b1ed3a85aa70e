namespace Courtlark.Match;

/// <summary>The score difference, up to eight points, scales how attempts are disturbed and blocked: index 0 counts for a lead, 1 for a deficit.</summary>
[Kind(BName.IndomitableFighter, starts: BState.Active, resets: false)]
public sealed class TalentBuff_IndomitableFighter(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor)
{
    const int MAX_MARGIN = 8;

    readonly (Number Square, Number Linear, Number Constant) pow =
        new TalentRow(talentId).Numbers(TalentConditionParamID.MultCondition, TalentRow.ERROR) is [var square, var linear, var constant]
            ? (square, linear, constant)
            : default;

    public override PrecNumber ApplyTalent(SkillSpecParam param, uint talentId, PrecNumber value, int index)
    {
        var lead = match.GetSideScore(m_player.m_team.m_side) - match.GetSideScore(m_player.rivalTeam.m_side);
        if (lead == 0 || index != (lead > 0 ? 0 : 1))
            return value;
        Number margin = Math.Min(Math.Abs(lead), MAX_MARGIN);
        return value * (pow.Square * margin * margin + pow.Linear * margin + pow.Constant + Number.one);
    }
}

/// <summary>At certain score differences the holder rebounds, blocks and disturbs better; it looks at each change of attack and defence.</summary>
[Kind(BName.ScoreControlMaster, starts: BState.None)]
public sealed class TalentBuff_ScoreControlMaster(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    readonly List<uint> conditionParams = new TalentRow(talentId).Ids(TalentConditionParamID.MultCondition, TalentRow.ERROR_CN);

    public void SetBuffActive()
    {
        var difference = Math.Abs(match.m_homeScore - match.m_awayScore);
        SetActive(conditionParams.Contains((uint)difference));
        Debug.LogFormat(IsActive ? "2214-- 当前分差 --{0}，存在匹配条件，buff激活" : "2214-- 当前分差 --{0}，无匹配条件，buff失效", difference);
    }

    public override PrecNumber ApplyTalent(SkillSpecParam param, uint talentId, PrecNumber value, int index)
    {
        Debug.LogFormat("2214----{0} ", m_state);
        if (!IsActive || param is not (SkillSpecParam.eRebound_height or SkillSpecParam.eBlock_rate or SkillSpecParam.eDisturb))
            return value;
        Debug.LogFormat("---2214 当前触发球员:{0}，触发buff：{1} 触发前value{2}", m_player.m_name, param, value);
        var result = base.ApplyTalent(param, talentId, value, index);
        Debug.LogFormat("---2214 当前触发球员:{0}，触发buff：{1} 触发后value{2}", m_player.m_name, param, result);
        return result;
    }
}

/// <summary>A draw at the start of each attack decides whether the holder shoots better; the closer the score, the likelier.</summary>
[Kind(BName.QuennorShowTime, starts: BState.InActive)]
public sealed class TalentBuff_QuennorShowTime(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    readonly int overlyCount = new TalentRow(talentId).OverlyingCount;

    readonly (Number One, Number Two, Number Constant) pow =
        new TalentRow(talentId).Numbers(TalentConditionParamID.MultCondition, TalentRow.ERROR) is [var one, var two, var constant]
            ? (one, two, constant)
            : default;

    public void SetBuffActive()
    {
        if (!Attacks)
        {
            SetState(BState.InActive);
            return;
        }
        var gap = Math.Min(Math.Abs(match.m_homeScore - match.m_awayScore), overlyCount);
        var rate = pow.One - gap * pow.Two + pow.Constant;
        if (match.m_random.value < rate)
            SetState(BState.Active);
        Debug.LogFormat("当前队伍所处状态:{0}，分差:{1}，天赋触发概率:{2}，天赋是否激活:{3}", m_player.m_team.m_role, gap, rate, IsActive);
    }
}

/// <summary>Better attempts while the team is behind, and better shots still in the last seconds.</summary>
[Kind(BName.PellorTime, starts: BState.None, resets: false)]
public sealed class TalentBuff_PellorTime(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor)
{
    /// <summary>Below 1, the talent works while the team is behind; otherwise it never does.</summary>
    readonly Number scoreFlag = new TalentRow(talentId).Value(TalentConditionParamID.CheckScore, Number.one);
    readonly Number remainTime = new TalentRow(talentId).Value(TalentConditionParamID.RemainingTime);
    bool lowerGoalFlag;
    bool remainTimeFlag;

    public override void GameUpdate(Number dt)
    {
        base.GameUpdate(dt);
        remainTimeFlag = match.m_gameTime._leftGameTimeSec < remainTime;
        var wasBehind = lowerGoalFlag;
        if (scoreFlag < Number.one)
            lowerGoalFlag = match.GetSideScore(m_player.m_team.m_side) < match.GetSideScore(m_player.rivalTeam.m_side);
        if (lowerGoalFlag != wasBehind)
            SetActive(lowerGoalFlag);
    }

    public override PrecNumber ApplyTalent(SkillSpecParam param, uint talentId, PrecNumber value, int index)
    {
        if (!lowerGoalFlag)
            return value;
        value = base.ApplyTalent(param, talentId, value, 0);
        return param == SkillSpecParam.eShoot_rate && remainTimeFlag
            ? base.ApplyTalent(param, talentId, value, 1)
            : value;
    }
}

/// <summary>As the match runs out, the holder gets one extra talent after another, drawn from the row's. Its own state plays no part.</summary>
[Kind(BName.QuennorTime, starts: BState.Active, timed: true)]
public sealed class TalentBuff_QuennorTime(Player player, uint talentId, Number factor) : SkillBuff(player, talentId, factor)
{
    readonly List<uint> _extraBuffs =
        [.. new TalentRow(talentId).Specials(SkillSpecParam.eExtraBuffIdMin, SkillSpecParam.eExtraBuffIdMax).Select(id => (uint)id.floor)];

    /// <summary>Seconds left at which the next talent comes.</summary>
    readonly List<Number> _timeThreshold =
        [.. new TalentRow(talentId).Specials(SkillSpecParam.eTimeThresholdMin, SkillSpecParam.eTimeThresholdMax)];

    uint _curBuff;
    int _times;

    public override void GameUpdate(Number dt)
    {
        base.GameUpdate(dt);
        if (_times >= _timeThreshold.Count || match.m_gameTime._leftGameTimeSec > _timeThreshold[_times] || _times > 0 && !Attacks)
            return;

        if (_curBuff != 0 && new TalentRow(_curBuff).Item is { } last)
            m_player.m_buffSystem.GetSkillBuff((BName)last.types)?.SetState(BState.InActive);
        _times++;
        var index = match.m_random.Range(0, _extraBuffs.Count);
        if (_extraBuffs.Count == 0)
            return;
        _curBuff = _extraBuffs[index];
        _extraBuffs.RemoveAt(index);
        m_player.m_buffSystem.AddTalentBuff(_curBuff);
        m_player.curTalentID = _curBuff;
        m_player.NotifyOnTalentShow(_curBuff, m_player);
        Debug.LogFormat(">>>>>, {0} 第{1}次, 获得Buff:{2} 比赛剩余时间:{3}", m_player, _times, _curBuff, match.m_gameTime._leftGameTimeSec);
    }
}

/// <summary>Late in the match steals succeed more often; its state plays no part.</summary>
[Kind(BName.Nordask, starts: BState.None, resets: false)]
public sealed class TalentBuff_Nordask(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor)
{
    readonly Number remainTime = new TalentRow(talentId).Value(TalentConditionParamID.RemainingTime);

    readonly (Number One, Number Constant) pow =
        new TalentRow(talentId).Numbers(TalentConditionParamID.MultCondition, TalentRow.ERROR) is [var one, var constant] ? (one, constant) : default;

    public override PrecNumber ApplyTalent(SkillSpecParam param, uint talentId, PrecNumber value, int index)
    {
        var left = match.m_gameTime._leftGameTimeSec;
        if (left >= remainTime || param is not (SkillSpecParam.eInterception_get_ball_rate or SkillSpecParam.eSteal_rate))
            return value;
        return value * (pow.One * Math.Abs(left / 10 - 9) + pow.Constant + Number.one);
    }
}

/// <summary>Better attempts when the attack clock runs out, and at the very end when they put the team ahead.</summary>
[Kind(BName.TruthOfLastSkill, starts: BState.Active)]
public sealed class TalentBuff_TruthOfLastSkill(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor);
