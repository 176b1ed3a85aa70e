/*
 * Covers two talents fed by the course of the match: one names a star in a team under pressure,
 * the other rewards a high MVP score. For the first, score changes and goals set a pending
 * condition, and the start of a later play draws against that condition's chance; success
 * activates TalentBuff_SuperStar on a random member and clears the condition. The star's buff then
 * ends itself once he has neither the ball nor a shot under way. For the second, CheckSkillActive
 * must run with the current score before the skill queries mean anything, while ApplyTalent reads
 * the player's score directly.
 */
using System.Globalization;
using State = Courtlark.Match.PlayerState.State;

namespace Courtlark.Match;

/// <summary>When the rivals run away with the score, or their star scores, the next play may name a star in the holder's own team.</summary>
[Kind(BName.SuperStarPrepare, starts: BState.Active, resets: false)]
public sealed class TalentBuff_SuperStarPrepare(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor)
{
    /// <summary>
    /// Why a star may be named; it also selects which of the two chances the draw uses.
    /// </summary>
    public enum ConditionType
    {
        None,
        Score,
        OppoGoal,
    }

    /// <param name="RemainingTime">Seconds left when the score changed.</param>
    readonly record struct ScoreRecord(Number RemainingTime, bool IsOppo, int Score);

    readonly Number _timeRange = new TalentRow(talentId).Special(SkillSpecParam.eSuperStarScoreTimeRange);
    readonly Number _scoreDiff = new TalentRow(talentId).Special(SkillSpecParam.eSuperStarScoreDiff);
    readonly Number _probScore = new TalentRow(talentId).Special(SkillSpecParam.eSuperStarProbScore);
    readonly Number _probOppoGoal = new TalentRow(talentId).Special(SkillSpecParam.eSuperStarProbOppoGoal);
    readonly uint _superStarBuffId = new TalentRow(talentId).FeedBack;
    /// <summary>
    /// Oldest record first, which lets IsRunOver trim from the front. The 64 is only the initial
    /// capacity, not a limit.
    /// </summary>
    readonly Queue<ScoreRecord> _scoreRecords = new(64);
    ConditionType _conditionMatched;

    public ConditionType ConditionMatched
    {
        get => _conditionMatched;
        set
        {
            _conditionMatched = value;
            Debug.LogFormat("Team:{0} SuperStar condition:{1}", m_player.m_team.m_side, value);
        }
    }

    public override void OnScoreChanged(bool home, int delta)
    {
        // True when the other side scored: with home true and an away holder, true != false gives
        // true.
        var rivals = home != (m_player.m_team.m_side == Team.Side.eHome);
        _scoreRecords.Enqueue(new(match.m_gameTime._leftGameTimeSec, rivals, delta));
        // Own scores are recorded but never start the check, since they can only shrink the
        // rivals' lead. A condition already pending is kept.
        if (rivals && ConditionMatched == ConditionType.None && IsRunOver())
            ConditionMatched = ConditionType.Score;
    }

    bool IsRunOver()
    {
        var now = match.m_gameTime._leftGameTimeSec;
        // The clock counts down, so the older record has the larger time. With a range of 30, a
        // score at 100 seconds left is dropped once 65 are left, as 35 > 30.
        while (_scoreRecords.TryPeek(out var oldest) && oldest.RemainingTime - now > _timeRange)
            _scoreRecords.Dequeue();
        // Net points of the rivals inside the time range: 3 and 2 for them and 2 for the holder's
        // team make 3. Reaching _scoreDiff exactly is enough.
        var lead = 0;
        foreach (var record in _scoreRecords)
            lead += record.IsOppo ? record.Score : -record.Score;
        return lead >= _scoreDiff;
    }

    public override void OnGoal(UBasket basket, UBasketball ball)
    {
        // Only a goal by a rival whose own star buff is active counts, and only if no condition is
        // pending, so the earlier cause keeps its chance.
        if (ConditionMatched == ConditionType.None && ball.m_actor is { } scorer && scorer.m_team != m_player.m_team
            && scorer.IsActive(BName.SuperStar))
            ConditionMatched = ConditionType.OppoGoal;
    }

    public override void OnEnterMatchState(MatchState? last, MatchState state)
    {
        // The number is drawn only when a play begins with a condition pending. A failed draw
        // leaves the condition in place, so the next beginning tries again.
        if (state.m_eState == MatchState.State.eBegin && ConditionMatched != ConditionType.None
            && match.m_random.value < (ConditionMatched == ConditionType.Score ? _probScore : _probOppoGoal))
            Trigger();
    }

    public void Trigger()
    {
        var star = m_player.m_team.m_members[match.m_random.Range(0, m_player.m_team.GetMemberCount())];
        // A member who has been a star before gets his existing buff reactivated rather than a
        // second one.
        if (star.Buff<TalentBuff_SuperStar>() is { } buff)
            buff.SetState(BState.Active);
        else
            star.m_buffSystem.AddBuff(new TalentBuff_SuperStar(star, _superStarBuffId, Number.one), _superStarBuffId);
        // Clearing the condition lets new scores and goals match again; otherwise each later
        // beginning would keep drawing.
        ConditionMatched = ConditionType.None;
    }
}

/// <summary>The star's attempts are better as long as he has the ball, or his shot is on its way.</summary>
[Kind(BName.SuperStar, starts: BState.Active)]
public sealed class TalentBuff_SuperStar(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor)
{
    /// <summary>
    /// Answers false or null, never true: it can end the star's time but not start it, which is
    /// left to Trigger.
    /// </summary>
    protected override bool? ActiveWhile => IsActive && !m_player.m_bWithBall && !HasShotInTheAir ? false : null;

    bool HasShotInTheAir
    {
        get
        {
            // The pattern covers both ball states, so the shooter test applies to a ball on the
            // basket as well.
            foreach (var ball in match.mCurScene.balls)
                if (ball.m_actor == m_player && ball.m_ballState is BallState.eUseBall_Shoot or BallState.eOnBasket)
                    return true;
            return false;
        }
    }
}

/// <summary>The holder's MVP score unlocks skills and raises his numbers.</summary>
[Kind(BName.TopBattle, starts: BState.Active)]
public sealed class TalentBuff_TopBattle : AffectTalentBuff
{
    /// <summary>The skills unlocked, by the least MVP score that they need.</summary>
    readonly OrderedDictionary<uint, List<uint>> mvpSkillList = [];
    /// <summary>
    /// Refilled in place by CheckSkillActive. GetCurSkillList hands out this same list, so a caller
    /// who keeps it sees later changes.
    /// </summary>
    readonly List<uint> canUseSkillList = [];
    readonly Dictionary<string, Talent_TopBattleData> ratios = [];
    /// <summary>
    /// Must not be readonly: this is a struct that stores its fetched lists in itself, and calls on
    /// a readonly field would work on a copy and lose them.
    /// </summary>
    SpecialParameters specials;

    /// <summary>Reads "score,skill/skill*score,skill".</summary>
    public TalentBuff_TopBattle(Player player, uint talentId, Number factor) : base(player, talentId, factor)
    {
        foreach (var piece in new TalentRow(talentId).Pieces(TalentConditionParamID.MvpScore, TalentRow.ERROR))
        {
            var parts = piece.Split(',');
            var threshold = uint.Parse(parts[0], CultureInfo.InvariantCulture);
            // "10,101/102" unlocks skills 101 and 102 from a score of 10. A repeated score
            // replaces the earlier entry.
            mvpSkillList[threshold] = [.. parts[1].Split('/').Select(skill => uint.Parse(skill, CultureInfo.InvariantCulture))];
            player.talent_addSkillList[threshold] = mvpSkillList[threshold];
        }
    }

    public void CheckSkillActive(Number score)
    {
        canUseSkillList.Clear();
        // Thresholds add up: with 10, 20 and 30, a score of 25 unlocks the skills of the first
        // two.
        foreach (var (threshold, skills) in mvpSkillList)
            if (score >= threshold)
                canUseSkillList.AddRange(skills);
    }

    public List<uint> GetCurSkillList() => canUseSkillList;

    public bool HasHighestMvpSkill()
    {
        // An empty table has no highest threshold, and Max would throw on it.
        if (mvpSkillList.Count == 0)
            return false;
        foreach (var skill in mvpSkillList[mvpSkillList.Keys.Max()])
            if (!canUseSkillList.Contains(skill))
                return false;
        return true;
    }

    /// <summary>The row only names the numbers that change; the contest table and the MVP score decide by how much.</summary>
    public override PrecNumber ApplyTalent(SkillSpecParam param, uint talentId, PrecNumber value, int index)
    {
        if (!IsActive || m_player.playerCurMVPScore <= Number.zero || specials.Find(param, talentId, index) == null)
            return value;
        // A parameter that the row names but RatioOf does not know gets no bonus, only the factor
        // m_fixed.
        if (RatioOf(param) is { } name)
        {
            if (!ratios.TryGetValue(name, out var ratio))
                ratios[name] = ratio = ConfigManager.Instance.GetConfig<HedgingConfig>().GetTopBattleAttrRatio(name);
            // The bonus grows with the score up to maxValue: a score of 20 at 0.5 each gives 10,
            // cut to 8 if that is the maximum. The factor below then multiplies value and bonus
            // together.
            value += Math.Min(m_player.playerCurMVPScore * ratio.addValue, ratio.maxValue);
        }
        return value * m_fixed;
    }

    /// <summary>
    /// Maps parameters to entry names of the contest table; related ones, such as the three against
    /// blocks, share an entry and hence one cached ratio.
    /// </summary>
    static string? RatioOf(SkillSpecParam param) => param switch
    {
        SkillSpecParam.eShoot_antiBlock or SkillSpecParam.eLayup_antiBlock or SkillSpecParam.eDunk_antiBlock => "AntiBlockFixed",
        SkillSpecParam.eShoot_rate => "ShootRangeFixed",
        SkillSpecParam.eDunk_dist_max => "DunkDistanceFixed",
        SkillSpecParam.eBlock_back_dist or SkillSpecParam.eBlock_front_dist => "BlockDistanceFixed",
        SkillSpecParam.eRunSpeed => "SpeedFixed",
        SkillSpecParam.eAnti_disturb => "AntiDisturbFixed",
        SkillSpecParam.eShoot_dist_rate_far => "ShootFarDistanceFixed",
        _ => null,
    };
}
