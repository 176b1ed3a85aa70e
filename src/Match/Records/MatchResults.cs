namespace vesk.proto.msg.core;

/// <summary>The result of a match, as the server is told it.</summary>
public class TeamMatchData
{
    public uint race_time;

    /// <summary>In the order of the players.</summary>
    public List<PlayerMatchData> player_data = [];

    public uint home_score;
    public uint away_score;

    /// <summary>Not 0 when over time was played.</summary>
    public uint extra_time;

    /// <summary>The scores after 30 s.</summary>
    public uint home_short_score;
    public uint away_short_score;
}

/// <summary>A player's part in the result.</summary>
public class PlayerMatchData
{
    public string? acc_id;
    public ExitMatchType exit_type = ExitMatchType.EMT_END;
    public MatchRoleData? role_data;

    /// <summary>What his goals were worth in the mode.</summary>
    public uint points;
}

/// <summary>What a player did in a match, counted for the server.</summary>
public class MatchRoleData
{
    public uint near_shoot, near_open_shoot, near_score, mid_shoot, mid_open_shoot, mid_score, far_shoot;
    public uint far_open_shoot, far_score, layup_near_shoot, layup_near_open_shoot, layup_near_score;
    public uint layup_mid_shoot, layup_mid_open_shoot, layup_mid_score, dunk_near_shoot, dunk_near_open_shoot;
    public uint dunk_near_score, dunk_mid_shoot, dunk_mid_open_shoot, dunk_mid_score, block_times;
    public uint valid_block_times, success_block_times, body_throw_catch_times, valid_body_throw_catch_times;
    public uint success_body_throw_catch_times, rebound_times, valid_rebound_times, success_rebound_times;
    public uint steal_times, valid_steal_times, success_steal_times, secondary_attack, floor_ball, cross_times;
    public uint success_cross_times, interception, win_times, race_times, score_king, rebound_king, block_king;
    public uint assist_king, steal_king, index, role_id;
    public List<SkillUsageData> skill_data = [];
    public uint kill_goal, show_win_times, show_race_times;
    public string? acc_id;
    public uint goalshow_times, pick_and_role_times, open_pass_times, continous_score, continous_mid_times;
    public uint continous_far_times, pick_mate_times, continous_rebound_times, help_defense_block_times;
    public uint defense_cross_times, kill_goal_block, ultra_far, knock_down;
    public List<RoleHonorOne> talent = [];
    public uint high_disturb, over_sticky_ball, loose_ball, break_down_loose_ball, being_block_shot;
    public uint illegal_offense_14s, forced_shoot, continuous_call_ball, key_shot, defense_final_hit;
    public uint missing_persons, open_shot_times, buzzer_beater, cross_knock_down, rebound_chip_out;
    public uint box_out_rebound, post_up_spin, talent_shooting, block_layup_success, block_layup_fail;
    public uint block_dunk_success, block_dunk_fail, block_near_shoot_success, block_near_shoot_fail;
    public uint block_mid_shoot_success, block_mid_shoot_fail, block_far_shoot_success, block_far_shoot_fail;
    public uint assist_layup, assist_dunk, assist_mid_shoot, assist_near_shoot, assist_far_shoot, comm_chance_shoot;
    public uint comm_chance_open_shoot, comm_chance_score, far_chance_shoot, far_chance_open_shoot;
    public uint far_chance_score, blocked_times, blocked_valid_times, blocked_real_times;
}

/// <summary>How often a player used a skill in a match, and with what success.</summary>
public class SkillUsageData
{
    public uint skill_id;
    public uint usage;
    public uint success;
    public uint score_shot;
}

/// <summary>A role's line in the summary of a match that messages carry.</summary>
public class RoleMatchData
{
    public uint role_id;
    public uint score_near;
    public uint score_middle;
    public uint score_far;
    public uint score_total;
    public uint rebound;
    public uint block;
    public uint assist;
    public uint steal;
    public uint skill_use;
}

/// <summary>What one player did in a match, as the server tells it to all after the end.</summary>
public class GameData
{
    public string? acc_id;
    public uint role_id;
    public uint two_score;
    public uint shoot_times;
    public uint three_score;
    public uint far_shoot_times;
    public uint steal;
    public uint block;
    public uint rebound;
    public uint assist;
    public uint mvp;
    public string? name;
    public uint index;
    public uint body_throw_catch;
    public uint interception;
    public uint race_times;
    public uint win_times;
    public uint show_win_times;
    public uint show_race_times;
    public string? icon;
    public uint role_grade;
    public uint platfrom;
    public MatchRoleData? raw_mrd;
    public uint role_level;
    public uint total_score;
    public uint hang_up_state;
    public string? open_id;
    public uint area_id;
}

/// <summary>What the server was told by somebody who left a match.</summary>
public class ExitGameReqInfo
{
    public TeamMatchData? team_data;
    public ExitMatchType exit_type = ExitMatchType.EMT_END;
}

/// <summary>The server's answer to somebody who left a match.</summary>
public class ExitGameRespInfo
{
    public uint result;
    public ExitMatchType exit_type = ExitMatchType.EMT_END;
    public uint home_score;
    public uint away_score;
    public uint mark_quite_flag;
    public uint mark_ai_flag;
    public uint home_max_score;
    public uint away_max_score;
}
