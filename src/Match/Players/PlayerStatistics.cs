namespace Courtlark.Match;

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
    public readonly OrderedDictionary<uint, SkillUsageData> skillUsageData = [];

    /// <summary>The match step of each headline value's last change.</summary>
    public readonly int[] valueChangeGameUpdateID = new int[(int)StatType.Max];

    /// <summary>Goals in a row; the match clears it when the player misses.</summary>
    public int continueGoal;

    public PlayerStatistics(Player player, GameMatch match)
    {
        m_player = player;
        m_curMatch = match;
    }

    public Player player => m_player;

    public uint near_goal => 0;
    public uint mid_goal => 0;
    public uint far_goal => 0;
    public uint comm_chance_gole => 0;
    public uint far_chance_gole => 0;
    public uint near_score => 0;
    public uint mid_score => 0;
    public uint far_score => 0;
    public uint comm_chance_score => 0;
    public uint far_chance_score => 0;
    public uint total_score => 0;
    public uint infield_shoot => 0;
    public uint outfield_shoot => 0;

    public uint secondary_attack { get => data.secondary_attack; set => data.secondary_attack = value; }
    public uint success_rebound_times { get => data.success_rebound_times; set => data.success_rebound_times = value; }
    public uint success_steal_times { get => data.success_steal_times; set => data.success_steal_times = value; }
    public uint success_block_times { get => data.success_block_times; set => data.success_block_times = value; }
    public uint floor_ball { get => data.floor_ball; set => data.floor_ball = value; }
    public uint open_pass_times { get => data.open_pass_times; set => data.open_pass_times = value; }
    public uint pick_and_role_times { get => data.pick_and_role_times; set => data.pick_and_role_times = value; }
    public uint gshow_times { get => data.goalshow_times; set => data.goalshow_times = value; }

    public void AddSkillUsage(uint skillId)
    {
    }

    public void SkillUsageSuccess(uint skillId, bool bSuccess)
    {
    }

    /// <summary>Notes from where an attempt starts.</summary>
    public void ReadyToCountShoot()
    {
    }

    /// <summary>Counts a goal.</summary>
    public void AddUpShoot()
    {
    }

    public uint GetStatValue(StatType type) => 0;

    public void SetStatKing(StatType type, uint value)
    {
    }

    public void SetPickAndRollMate()
    {
    }

    public void AddPickAndRollMate()
    {
    }

    public void SetContinuityScore(bool isAdd)
    {
    }

    public void SetContinuityReound(bool isAdd)
    {
    }

    public Player.EventType OnAchieveEvent() => Player.EventType.None;

    public bool GetIsDoubleDouble() => false;

    public MatchRoleData AssembleMatchRoleData() => data;

    public void SetTalentMatchSuccessInfo(uint id, float value)
    {
    }

    public void SetTalentMatchSkillCuccessInfo(uint skillId, float value)
    {
    }
}
