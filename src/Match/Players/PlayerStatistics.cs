namespace Courtlark.Match;

/// <summary>In how many statistics a player has reached ten.</summary>
public enum AchieveMent
{
    None = 1,
    Double_Double,
    Triple_Double,
    Quadruple_Double,
    Quintruple_Double,
}

/// <summary>What a player did in the match.</summary>
public sealed class PlayerStatistics
{
    public enum GoalType { eNone, eGoalNear, eGoalMiddle, eGoalFar }

    public enum StatType { Score, Assist, Rebound, Steal, Block, Ground, CriticalShoot, OpenPass, PickAndRoll, Max }

    /// <summary>Room for the skills that a player uses in a match.</summary>
    const int SKILLS_IN_MATCH = 24;

    /// <summary>The band of the shot that is under way.</summary>
    public GoalType mType;

    public uint continous_score_num;
    public uint continous_mid_times_num;
    public uint continous_far_times_num;
    public uint continous_rebound_times_num;
    public bool maxdistance;
    public bool pick_and_roll_success;
    public uint times;
    public bool RebouningBall;
    public int RebouningBallTimes;
    public uint skill;
    public readonly Player m_player;
    readonly GameMatch m_curMatch;
    public readonly MatchRoleData data = new();
    public readonly OrderedDictionary<uint, SkillUsageData> skillUsageData = new(SKILLS_IN_MATCH);
    readonly Spares<SkillUsageData> spareUsages = new(SKILLS_IN_MATCH, () => new());

    /// <summary>The match step of each headline value's last change.</summary>
    public readonly int[] valueChangeGameUpdateID = new int[(int)StatType.Max];

    /// <summary>Goals in a row; the match clears it when the player misses.</summary>
    public int continueGoal;

    public PlayerStatistics(Player player, GameMatch match)
    {
        m_player = player;
        m_curMatch = match;
        data.role_id = player.m_id;
        data.index = player.m_roleInfo.index;
    }

    public Player player => m_player;

    // Goals; the record calls them scores.
    public uint near_goal => data.near_score + data.layup_near_score + data.dunk_near_score;
    public uint mid_goal => data.mid_score + data.layup_mid_score + data.dunk_mid_score;
    public uint far_goal => data.far_score;
    public uint comm_chance_gole => data.comm_chance_score;
    public uint far_chance_gole => data.far_chance_score;

    // Points.
    public uint near_score => near_goal * GetPoints(CoreConst.PT_2);
    public uint mid_score => mid_goal * GetPoints(CoreConst.PT_2);
    public uint far_score => far_goal * GetPoints(CoreConst.PT_3);
    public uint comm_chance_score => comm_chance_gole * GetPoints(CoreConst.PT_1);
    public uint far_chance_score => far_chance_gole * GetPoints(CoreConst.PT_1);
    public uint total_score => near_score + mid_score + far_score + comm_chance_score + far_chance_score;

    // Attempts.
    public uint infield_shoot =>
        data.near_shoot + data.layup_near_shoot + data.dunk_near_shoot + data.mid_shoot + data.layup_mid_shoot + data.dunk_mid_shoot;
    public uint outfield_shoot => data.far_shoot;

    public uint secondary_attack { get => data.secondary_attack; set => Set(ref data.secondary_attack, value, StatType.Assist); }
    public uint success_rebound_times { get => data.success_rebound_times; set => Set(ref data.success_rebound_times, value, StatType.Rebound); }
    public uint success_steal_times { get => data.success_steal_times; set => Set(ref data.success_steal_times, value, StatType.Steal); }
    public uint success_block_times { get => data.success_block_times; set => Set(ref data.success_block_times, value, StatType.Block); }

    public uint floor_ball
    {
        get => data.floor_ball;
        set
        {
            data.floor_ball = value;
            Stamp(StatType.Ground);
            m_player.NotifyOnStatisticsUpdated(StatType.Ground, this);
        }
    }

    public uint open_pass_times
    {
        get => data.open_pass_times;
        set
        {
            data.open_pass_times = value;
            m_player.NotifyOnStatisticsUpdated(StatType.OpenPass, this);
        }
    }

    public uint pick_and_role_times
    {
        get => data.pick_and_role_times;
        set
        {
            data.pick_and_role_times = value;
            m_player.NotifyOnStatisticsUpdated(StatType.PickAndRoll, this);
        }
    }

    public uint gshow_times { get => data.goalshow_times; set => data.goalshow_times = value; }

    public void AddSkillUsage(uint skillId) => GetUsage(skillId).usage++;

    public void SkillUsageSuccess(uint skillId, bool bSuccess)
    {
        if (bSuccess)
            GetUsage(skillId).success++;
    }

    /// <summary>Notes from where an attempt starts.</summary>
    public void ReadyToCountShoot() => mType = m_player.area switch
    {
        Area.eFar => GoalType.eGoalFar,
        Area.eMiddle => GoalType.eGoalMiddle,
        Area.eNear or Area.eSpecial => GoalType.eGoalNear,
        _ => GoalType.eNone,
    };

    /// <summary>Counts a goal.</summary>
    public void AddUpShoot()
    {
        var ball = m_curMatch.mCurScene.mBall;
        var isDunk = ball is { m_isDunk: true };
        CountGoal(ball is { m_isLayup: true }, isDunk);

        Stamp(StatType.Score);
        m_player.NotifyOnStatisticsUpdated(StatType.Score, this);
        m_player.SetPlayerEvent(OnAchieveEvent());
        continueGoal++;
        if (m_player.isOpen)
        {
            m_player.isOpen = false;
            if (m_player.m_defenseTarget is { } defender)
            {
                defender.mStatistics.data.missing_persons++;
                defender.UpdatePlayerMVPScore(defender);
            }
        }
        m_player.UpdatePlayerMVPScore(m_player);
        m_player.NotifyOnPlayerFashionDeformation(FashionDeformationCondition.score, total_score);
        if (mType != GoalType.eNone)
        {
            var isShownAsDunk = isDunk && mType != GoalType.eGoalFar;
            m_player.NotifyOnShowPartnerAniamtor(isShownAsDunk ? PartnerActionCondition.Dunk : PartnerActionCondition.Goal, m_player);
        }
    }

    public uint GetStatValue(StatType type) => type switch
    {
        StatType.Score => total_score,
        StatType.Assist => data.secondary_attack,
        StatType.Rebound => data.success_rebound_times,
        StatType.Steal => data.success_steal_times,
        StatType.Block => data.success_block_times,
        StatType.Ground => data.floor_ball,
        StatType.CriticalShoot => data.kill_goal,
        StatType.OpenPass => data.open_pass_times,
        StatType.PickAndRoll => data.pick_and_role_times,
        _ => 0,
    };

    public void SetStatKing(StatType type, uint value)
    {
        switch (type)
        {
            case StatType.Score:
                data.score_king = value;
                break;
            case StatType.Assist:
                data.assist_king = value;
                break;
            case StatType.Rebound:
                data.rebound_king = value;
                break;
            case StatType.Steal:
                data.steal_king = value;
                break;
            case StatType.Block:
                data.block_king = value;
                break;
        }
    }

    public void SetPickAndRollMate() => pick_and_roll_success = true;

    public void AddPickAndRollMate()
    {
        if (!pick_and_roll_success)
            return;
        data.pick_mate_times++;
        pick_and_roll_success = false;
    }

    /// <summary>Carries the scoring streak on, or ends it. It counts 3 and 2 whatever a goal is worth in the mode.</summary>
    public void SetContinuityScore(bool isAdd)
    {
        if (!isAdd)
        {
            continous_score_num = 0;
            continous_mid_times_num = 0;
            continous_far_times_num = 0;
            return;
        }

        switch (mType)
        {
            case GoalType.eGoalFar:
                continous_score_num += 3;
                continous_mid_times_num = 0;
                continous_far_times_num++;
                data.continous_far_times = System.Math.Max(data.continous_far_times, continous_far_times_num);
                break;
            case GoalType.eGoalMiddle:
                continous_far_times_num = 0;
                continous_score_num += 2;
                continous_mid_times_num++;
                data.continous_mid_times = System.Math.Max(data.continous_mid_times, continous_mid_times_num);
                break;
            case GoalType.eGoalNear:
                continous_mid_times_num = 0;
                continous_far_times_num = 0;
                continous_score_num += 2;
                break;
        }
        data.continous_score = System.Math.Max(data.continous_score, continous_score_num);
    }

    public void SetContinuityReound(bool isAdd)
    {
        continous_rebound_times_num = isAdd ? continous_rebound_times_num + 1 : 0;
        data.continous_rebound_times = System.Math.Max(data.continous_rebound_times, continous_rebound_times_num);
    }

    /// <summary>The event of an achievement that has just been reached; each is reported once a match.</summary>
    public Player.EventType OnAchieveEvent()
    {
        var categories = CountDoubleFigures();
        if (categories < 2)
            return Player.EventType.None;
        var achievement = (AchieveMent)categories;
        if (m_player.achieveMetList.Contains(achievement))
            return Player.EventType.None;
        m_player.achieveMetList.Add(achievement);
        return Player.EventType.DoubleDouble + (categories - 2);
    }

    public bool GetIsDoubleDouble() => CountDoubleFigures() >= 2;

    /// <summary>The record, with what is only counted together at the end.</summary>
    public MatchRoleData AssembleMatchRoleData()
    {
        data.skill_data.Clear();
        data.skill_data.AddRange(skillUsageData.Values);
        data.over_sticky_ball = m_player.m_count10TimeStop;
        return data;
    }

    /// <summary>Adds to a talent's honours; 0 counts as one success.</summary>
    public void SetTalentMatchSuccessInfo(uint id, float value)
    {
        var amount = value == 0 ? 1 : (uint)(long)value;
        var isKnown = false;
        foreach (var honor in data.talent)
        {
            if (honor.id != id)
                continue;
            honor.value += amount;
            isKnown = true;
        }
        if (!isKnown)
            data.talent.Add(new() { id = id, value = amount });
    }

    /// <summary>Honours the player's talents that a skill counts for.</summary>
    public void SetTalentMatchSkillCuccessInfo(uint skillId, float value)
    {
        if (skillId == 0)
            return;
        var honors = ConfigManager.Instance.GetConfig<HonorConfig>();
        foreach (var talent in m_player.m_talentId)
        {
            if (honors.GetRoleHonorDateTypeById(talent) is { } honor && honor.releated_data.Contains(skillId))
                SetTalentMatchSuccessInfo(honor.roleId, value);
        }
    }

    uint GetPoints(int kind) => (uint)m_curMatch.GetScore(kind);

    SkillUsageData GetUsage(uint skillId)
    {
        if (skillUsageData.TryGetValue(skillId, out var usage))
            return usage;
        usage = spareUsages.Take();
        usage.skill_id = skillId;
        skillUsageData.Add(skillId, usage);
        return usage;
    }

    void Set(ref uint field, uint value, StatType type)
    {
        field = value;
        Stamp(type);
        m_player.NotifyOnStatisticsUpdated(type, this);
        m_player.SetPlayerEvent(OnAchieveEvent());
    }

    void Stamp(StatType type) => valueChangeGameUpdateID[(int)type] = m_curMatch.curGameUpdateID;

    void CountGoal(bool isLayup, bool isDunk)
    {
        var isChance = m_player.CheckIn4Point();
        switch (mType)
        {
            case GoalType.eGoalFar:
                if (isChance)
                    data.far_chance_score++;
                data.far_score++;
                if (maxdistance)
                    data.ultra_far++;
                break;
            case GoalType.eGoalMiddle:
                if (isChance)
                    data.comm_chance_score++;
                if (isLayup)
                    data.layup_mid_score++;
                else if (isDunk)
                    data.dunk_mid_score++;
                else
                    data.mid_score++;
                break;
            case GoalType.eGoalNear:
                if (isChance)
                    data.comm_chance_score++;
                if (isLayup)
                    data.layup_near_score++;
                else if (isDunk)
                    data.dunk_near_score++;
                else
                    data.near_score++;
                break;
        }
    }

    int CountDoubleFigures()
    {
        var categories = 0;
        foreach (var count in (ReadOnlySpan<uint>)
            [total_score, data.success_rebound_times, data.success_block_times, data.secondary_attack, data.success_steal_times])
        {
            if (count >= 10)
                categories++;
        }
        return categories;
    }
}
