namespace vesk.proto.msg.core;

/// <summary>All that a match is built from, as the server sends it.</summary>
public class MatchDetailData
{
    /// <summary>Replaced by the game mode's when one is set, like the league, length and scene.</summary>
    public MatchType match_type;

    public LeagueType league_type;

    /// <summary>Not 0: a match between accounts.</summary>
    public uint isPvP;

    public uint random_seed;

    /// <summary>0 for none.</summary>
    public uint game_mode_id;

    public List<PlayerData> role_players = [];

    /// <summary>When empty, the game mode may supply some.</summary>
    public List<NpcPlayerData> npc_players = [];

    /// <summary>Seconds, like the next four; limits of 0 mean none.</summary>
    public uint match_time;
    public uint overtime_limit;
    public uint count24_time;
    public uint offline_time_limit;

    /// <summary>There is no result when a team leaves the match before this time.</summary>
    public uint award_time;

    public uint scene_id;
    public string? room_id;

    /// <summary>Length of a turn in milliseconds.</summary>
    public uint update_interval;

    /// <summary>1: on.</summary>
    public uint enable_trace;

    /// <summary>Not empty when this client is a spectator.</summary>
    public string? watch_id;

    /// <summary>For display only, like the rest.</summary>
    public string? home_corps_name;
    public string? home_corps_icon;
    public string? home_team_name;
    public string? away_corps_name;
    public string? away_corps_icon;
    public string? away_team_name;
    public uint home_champion_gold;
    public uint home_champion_silver;
    public uint home_champion_bronze;
    public uint away_champion_gold;
    public uint away_champion_silver;
    public uint away_champion_bronze;

    /// <summary>1 when this client watches as referee.</summary>
    public uint view_flag;
}

/// <summary>An account with the roles that it plays.</summary>
public class PlayerData
{
    /// <summary>For a computer player its number as text.</summary>
    public string? acc_id;

    public string? name;
    public uint level;
    public List<RoleInfoCore> roles = [];
    public uint is_room_master;

    /// <summary>1 for home, anything else for away.</summary>
    public uint is_home_field;

    public uint race_times;
    public uint win_times;
    public uint winning_streak;
    public List<GoodsProto> fashion_items = [];
    public BadgeInfo? badge_info;
    public uint score;

    /// <summary>Order within the side.</summary>
    public uint pos;

    /// <summary>The account's id on the outer platform.</summary>
    public string? open_id;

    public uint vip;
    public uint is_star;
    public DrillInfo? drill_info;
    public uint cur_title_id;
    public uint cur_trophy;
    public uint skill_lib_id;
    public uint audio_frame;
    public MatchPartnerCheerTeamInfo? cheer_team_info;
    public uint skin_ball_id;
}

/// <summary>A role that an account brings into the match.</summary>
public class RoleInfoCore
{
    /// <summary>10001 and above are computer roles.</summary>
    public uint id;

    public List<SkillSlotProto> skill_slot_info = [];
    public List<FashionSlotProto> fashion_slot_info = [];
    public uint index;
    public string? acc_id;

    /// <summary>0 for none.</summary>
    public uint badge_book_id;

    public uint is_show_fashion;
    public uint grade;
    public List<GoalShowSlotProto> goal_show_slot_info = [];
    public RoleHall? role_hall;
    public uint role_ranking;

    /// <summary>0 counts as 1 for computer roles.</summary>
    public uint level;

    public uint image;
    public RaceRoleHall? new_role_hall;
    public List<CompetitionAttribute> competition_attrs = [];
}

/// <summary>A computer player as the server or a game mode names it.</summary>
public class NpcPlayerData
{
    /// <summary>1, 2, ... when a game mode supplies them.</summary>
    public uint npc_id;

    public List<NpcRoleInfo> npc_roles = [];

    /// <summary>1 for home, anything else for away.</summary>
    public uint is_home_field;

    /// <summary>Order within the side.</summary>
    public uint pos;

    public string? npc_name;
}

/// <summary>A role that a computer player brings into the match.</summary>
public class NpcRoleInfo
{
    public uint npc_role_id;
    public uint index;
    public uint grade;
}
