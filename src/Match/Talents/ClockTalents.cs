namespace Courtlark.Match;

[Kind(BName.KillerTime, starts: BState.Active, greeting: ">>>>>, KillerTime.ctor")]
public sealed class TalentBuff_KillerTime(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);

[Kind(BName.KingStrength, starts: BState.Active)]
public sealed class TalentBuff_KingStrength(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);

/// <summary>Whoever catches the holder's pass is better for a while; the holder himself grows with each of his assists.</summary>
[Kind(BName.LeaderTime, starts: BState.Active, greeting: ">>>>>, LeaderTime.ctor")]
public sealed class TalentBuff_LeaderTime : TalentBuff, GameScene.IListener
{
    readonly uint _buffCatch;
    readonly uint _buffSelf;
    Number _catcherBuffDuration;

    public TalentBuff_LeaderTime(Player player, uint talentId, Number factor) : base(player, talentId, factor)
    {
        var row = new TalentRow(talentId);
        _buffCatch = (uint)(int)row.Special(SkillSpecParam.eExtraBuffId1);
        _buffSelf = (uint)(int)row.Special(SkillSpecParam.eExtraBuffId2);
        if (match.mCurScene.mBall is { } ball)
            ball.onCatch += OnCatch;
        else
            match.mCurScene.AddListener(this, 0);
    }

    /// <summary>A role's own talents are built before the ball.</summary>
    void GameScene.IListener.OnBallCreated(UBasketball ball) => ball.onCatch += OnCatch;

    public void OnCatch(UBasketball ball)
    {
        if (!IsActive)
            return;
        Debug.LogFormat(">>>>>, LeaderTime.OnCatch, Passer:{0} Catcher:{1}", ball.m_passer, ball.m_catcher);
        if (ball.m_passer != m_player || ball.m_catcher is not { } catcher)
            return;
        if (catcher.Buff<FeedBack_LeaderTimeCatcher>() is { } buff)
        {
            // The catcher may have it from a team-mate with the same talent, before this holder has given any.
            buff.SetState(BState.Active, _catcherBuffDuration > Number.zero ? _catcherBuffDuration : buff.duration);
            return;
        }
        catcher.m_buffSystem.AddFeedBackBuff(_buffCatch, catcher, Number.one);
        if (catcher.Buff<FeedBack_LeaderTimeCatcher>() is { } added)
            _catcherBuffDuration = added.m_duration;
    }

    public override void OnPlayerEvent(Player.EventType eventType)
    {
        if (eventType != Player.EventType.Assist || !IsActive)
            return;
        if (m_player.Buff<FeedBack_LeaderTimeSelf>() is { } buff)
            buff.Stack++;
        else
            m_player.m_buffSystem.AddFeedBackBuff(_buffSelf, m_player, Number.one);
    }
}

/// <summary>Lasts as long as its time runs and the holder keeps the ball.</summary>
[Kind(BName.FeedBack_LeaderTimeCatcher, timed: true, greeting: ">>>>>, LeaderTimeCatcher.ctor")]
public sealed class FeedBack_LeaderTimeCatcher : FeedBackTalentBuff
{
    public FeedBack_LeaderTimeCatcher(Player player, uint talentId, Number factor) : base(player, talentId, factor)
    {
        duration = new TalentRow(talentId).Value(TalentConditionParamID.ValidTime);
        SetState(BState.Active, duration);
    }

    public Number duration { get; }

    protected override bool? ActiveWhile => IsActive && !m_player.m_bWithBall ? false : null;
}

/// <summary>Changes a value once for each assist, every change building on the one before.</summary>
[Kind(BName.FeedBack_LeaderTimeSelf, starts: BState.Active, greeting: ">>>>>, LeaderTimeSelf.ctor")]
public sealed class FeedBack_LeaderTimeSelf(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor)
{
    public int Stack { get; set; } = 1;

    public override PrecNumber ApplyFeedBackTalent(SkillSpecParam param, PrecNumber value, int index, int stackCount)
    {
        for (var i = 0; i < Stack; i++)
            value = base.ApplyFeedBackTalent(param, value, index, 1);
        return value;
    }
}

/// <summary>A draw at the start of each attack decides whether it works; the closer the score, the likelier.</summary>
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
