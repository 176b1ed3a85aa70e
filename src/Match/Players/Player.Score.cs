using System.Globalization;

namespace Courtlark.Match;

public partial class Player
{
    /// <summary>With so little time left a shot may be the last one, seconds.</summary>
    static readonly Number LAST_MOMENT = 2;

    static readonly string[] topBattleBonuses =
    [
        "AntiBlockFixed", "ShootRangeFixed", "SpeedFixed", "BlockDistanceFixed", "DunkDistanceFixed", "ShootFarDistanceFixed",
        "AntiDisturbFixed",
    ];

    /// <summary>Where the computer players like to stand, by court position, on the match's sector grid.</summary>
    public static readonly PerMatch<Dictionary<PositionType, RoadPathManager.SectorArea>> positionFavorSectors =
        new(() => new(new PosTypeCompare()));

    /// <summary>Where they wait for the ball to bounce off.</summary>
    public static readonly PerMatch<Dictionary<PositionType, RoadPathManager.SectorArea>> positionBounceSectors =
        new(() => new(new PosTypeCompare()));

    readonly OrderedDictionary<string, string> topBattleTexts = [];
    Number? undescribedScore;

    /// <summary>A position without an area likes the whole grid.</summary>
    public RoadPathManager.SectorArea m_favorSectors => FindSectors(positionFavorSectors);

    public RoadPathManager.SectorArea m_bounceSectors => FindSectors(positionBounceSectors);

    /// <summary>Recalculates the player's score from the statistics and notifies the listeners.</summary>
    public void UpdatePlayerMVPScore(Player sender)
    {
        if (match.leagueType == LeagueType.LT_ENTERTAINMENT)
            return;
        if (ConfigManager.Instance.GetConfig<MVPConfig>().GetMVPConfigByID((uint)m_position) is not { } weights)
        {
            TableGaps.ScoreWeights(m_position);
            return;
        }

        var score = CountScore(weights, baseMVPScore);
        playerCurMVPScore = score;
        if (!canShowMvpMatchType.Contains((uint)match.matchType) && !canShowMvpLeagueType.Contains((uint)match.leagueType))
            return;

        UpdateTopBattleDesc(score);
        NotifyOnPlayerUpdateMVPScore(score, sender);
        if (sender.Buff<TalentBuff_TopBattle>() is { } topBattle)
            topBattle.CheckSkillActive(score);
        if (score > Number.zero)
            NotifyOnPlayerFashionDeformation(FashionDeformationCondition.mvpScore, (uint)score.floor);
    }

    /// <summary>Notes the score that <see cref="Talent_TopBattle_AttrDesc"/> describes.</summary>
    public void UpdateTopBattleDesc(Number curNum) => undescribedScore = Math.Max(curNum, Number.zero);

    /// <summary>What the top-battle talent adds at the player's score. The score changes often and is seldom looked at, so the texts are made here.</summary>
    public OrderedDictionary<string, string> Talent_TopBattle_AttrDesc
    {
        get
        {
            if (undescribedScore is { } score)
                DescribeTopBattle(score);
            undescribedScore = null;
            return topBattleTexts;
        }
    }

    void DescribeTopBattle(Number score)
    {
        var hedging = ConfigManager.Instance.GetConfig<HedgingConfig>();
        foreach (var name in topBattleBonuses)
        {
            var bonus = hedging.GetTopBattleAttrRatio(name);
            var value = Math.Min(score * bonus.addValue, bonus.maxValue);
            topBattleTexts[name] = string.Format(CultureInfo.InvariantCulture, bonus.desc ?? "", value.ToString("f2", CultureInfo.InvariantCulture));
        }
    }

    /// <summary>Tells when the match clock reaches a second at which a worn outfit changes.</summary>
    public void UpdateCheckDeformation(Player player, Number times)
    {
        var seconds = (uint)times.ceiling;
        if (deformationTimeList.Contains(seconds))
            NotifyOnPlayerFashionDeformation(FashionDeformationCondition.matchTime, seconds);
    }

    /// <summary>Lays out the positions' areas once the sector grid is built.</summary>
    public static void BuildFavorSectors(GameMatch match)
    {
        var favor = positionFavorSectors.Value;
        var bounce = positionBounceSectors.Value;
        if (favor.Count > 0)
            return;

        var angles = match.m_RoadPathManager.m_AngleList.Count;
        var rings = match.m_RoadPathManager.m_DistanceList.Count;
        favor[PositionType.PT_C] = Rings(0, 3);
        bounce[PositionType.PT_C] = Rings(0, 5);
        favor[PositionType.PT_PG] = favor[PositionType.PT_SG] = Rings(rings - 2, 2);
        bounce[PositionType.PT_PG] = bounce[PositionType.PT_SG] = Rings(rings - 3, 3);
        favor[PositionType.PT_PF] = Rings(2, 2);
        bounce[PositionType.PT_PF] = Rings(1, 4);
        favor[PositionType.PT_SF] = Rings(4, 2);
        bounce[PositionType.PT_SF] = Rings(3, 4);

        RoadPathManager.SectorArea Rings(int first, int count) => new() { start = new(0, first), range = new(angles, count) };
    }

    RoadPathManager.SectorArea FindSectors(Dictionary<PositionType, RoadPathManager.SectorArea> areas)
    {
        if (areas.TryGetValue(m_position, out var area))
            return area;
        var grid = match.m_RoadPathManager;
        return new() { start = Vector2.zero, range = new(grid.m_AngleList.Count, grid.m_DistanceList.Count) };
    }

    public Number CountScore(MVPData weights, Number baseScore)
    {
        var data = mStatistics.data;
        return baseScore
            + (mStatistics.near_goal + mStatistics.mid_goal) * weights.twoScore
            + mStatistics.far_goal * weights.threeScore
            + data.success_rebound_times * weights.rebound
            + data.secondary_attack * weights.assist
            + data.success_steal_times * weights.steal
            + data.success_block_times * weights.block
            + data.interception * weights.interception
            + data.success_body_throw_catch_times * weights.bodyThrowCatch
            + m_count10TimeStop * weights.overStickyBall
            + data.loose_ball * weights.looseBall
            + data.break_down_loose_ball * weights.breakDownLooseBall
            + data.being_block_shot * weights.beingBlockShot
            + data.illegal_offense_14s * weights.illegalOffense14s
            + data.forced_shoot * weights.forcedShoot
            + data.key_shot * weights.keyShot
            + data.defense_final_hit * weights.defenseFinalHit
            + data.missing_persons * weights.missingPersons
            + data.kill_goal * weights.kill_goal
            + data.pick_and_role_times * weights.pick
            + data.open_pass_times * weights.openPassTimes
            + data.high_disturb * weights.highDisturb
            + data.open_shot_times * weights.openShot
            + data.buzzer_beater * weights.buzzerBeater
            + data.cross_knock_down * weights.crossKnockDown
            + data.defense_cross_times * weights.defenseCrossTimes
            + data.rebound_chip_out * weights.reboundChipOut
            + data.box_out_rebound * weights.boxOutRebound
            + data.post_up_spin * weights.postUpSpin
            + data.talent_shooting * weights.talentShoot;
    }

    /// <summary>The team-mates whose talent lifted this shot share its success.</summary>
    public void CreditTeamgeist()
    {
        if (!hasTeamgeistValue)
            return;
        foreach (var member in m_team.m_members)
        {
            if (member.HasBuff(SkillBuff.BName.Teamgeist))
                member.mStatistics.SetTalentMatchSkillCuccessInfo((uint)SkillBuff.BName.FeedBack_Teamgeist, 0);
        }
    }

    /// <summary>Credits this one role for a shot within three seconds after a defender ran into its crossover.</summary>
    public void CreditKingStrength()
    {
        var since = crossOverBlockTime - match.m_gameTime.leftGameTimeSec;
        if (m_id == 1065 && since > Number.zero && since <= 3)
            m_buffSystem.ApplyTalentBuffCout(SkillBuff.BName.KingStrength);
    }

    /// <summary>Whether this shot would put the shooter's side ahead at the very end, or the attack clock is about to run out.</summary>
    public bool IsLastMoment()
    {
        if (match.m_gameTime.leftGameTimeSec > LAST_MOMENT)
            return match.m_gameTime.count24TimeSec <= LAST_MOMENT;
        var points = area switch
        {
            Area.eMiddle or Area.eNear => CoreConst.PT_2,
            Area.eFar => CoreConst.PT_3,
            _ => 0,
        };
        var lead = match.m_homeScore - match.m_awayScore;
        return m_team.m_side == Team.Side.eHome ? lead + points > 0 : lead - points < 0;
    }

    /// <summary>
    /// Credits a defender who stops an attack in the last three seconds while the home side leads by one to three points.
    /// </summary>
    public void CountDecidingDefense()
    {
        var left = match.m_gameTime.leftGameTimeSec;
        if (left < Number.zero || left > 3 || match.m_homeScore - match.m_awayScore is < 1 or > 3)
            return;
        mStatistics.data.defense_final_hit++;
        UpdatePlayerMVPScore(this);
    }
}
