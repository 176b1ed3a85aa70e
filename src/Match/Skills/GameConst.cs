namespace Courtlark.Match;

/// <summary>The numbers of skills and talents that the match treats in a special way.</summary>
public static class GameConst
{
    public const uint FAST_GETUP_SKILL_ID = 3506;
    public const uint UNYIED_DEFEND_SKILL_ID = 3209;
    public const uint JUMP_CROSS_ID = 3705;
    public const uint JUMP_FLASH_CORSS_ID = 100705;
    public const uint BACKEX_CROSS_ID = 3504;
    public const uint BACKEX_CROSS_ID1 = 100787;
    public const uint INSIDE_STEPBACK_CROSS_ID = 3500;
    public const uint STEPBACK_CROSS_ID = 6502;
    public const uint STEPBACK_CROSS_ID1 = 100788;
    public const uint EX_STEPBACK_CROSS_ID = 100798;
    public const uint REN_CAI_SHOOT_ID = 7003;
    public const uint UNYIED_SHOOT = 5018;
    public const uint MONKEY_BACK_TURNROUND = 5023;
    public const uint REBOUND_AND_PASS = 3304;
    public const uint FORCE_LAY_UP = 7051;
    public const uint FORCE_LAY_UP0 = 3108;
    public const uint FORCE_LAY_UP1 = 100108;
    public const uint FORCE_LAY_UP2 = 100198;
    public const uint FLY_BLOCK_GROUP_ID = 3602;
    public const uint THROW_SHOOT_GROUP_ID = 3104;
    public const uint ADD_SPEED_OUT_AOD = 3026;
    public const uint ADD_MAL_POSITION = 3027;
    public const uint INSIDE_STRONG = 3029;
    public const uint FLYING_ATTACK = 3031;
    public const uint CORVALT = 3032;
    public const uint POWER_SHOOTER = 3033;
    public const uint CHAFING_FEAST = 3034;
    public const uint UNBENDING_LAYUPSHOT = 3035;
    public const uint STEAL_MASTER = 3039;
    public const uint Vertical_Rebound = 3400;
    public const uint JUMP_HAIR_SMASH = 109000;
    public const uint GROWL_BLOCK = 3048;
    public const uint SWAMP_PICK_AND_ROLL = 3049;
    public const uint STRONG_BLOCK_SKILL = 3042;
    public const uint DEXTEROUS_FAKE_ATTACK_PASS = 3050;
    public const uint TOSS_AND_PASS = 3051;
    public const uint REQUIRE_BALL_RUSH = 3052;
    public const uint PASSIVE_PULL_ROD = 3053;
    public const uint AUTO_DEFENSE = 3054;
    public const uint AGILE_POSTURE = 3055;
    public const uint BOXOUT_AROUND = 3056;
    public const uint REBOUNDING_PASS = 3057;
    public const uint BACK_BODY_BOXOUT = 3058;
    public const uint TOSS_AND_PASS_LAYOUT = 3059;
    public const uint DOMINEERING_BUCKLE = 3071;
    public const uint SOLITARY_GALLBLADDER_BUCKLE = 3072;
    public const uint DETONATION_TIME = 3073;
    public const uint ULTIMATE_RULE = 3074;
    public const uint DESTRUCTION_PASS = 3075;
    public const uint STRONGER_SANCTIONS = 3076;
    public const uint RUTHLESS_BLOCKADE = 3077;
    public const uint INSTANT_CROSS_OVER = 3078;
    public const uint MAGIC_BREAK = 3079;
    public const uint IRON_CURTAIN = 3080;
    public const uint JUMPS_PICK_AND_ROLL = 3081;
    public const uint GHOST_LAYUP = 3082;
    public const uint DOMINATE_REBOUND = 3083;
    public const uint WILLFUL_DUNK = 5140;

    /// <summary>A layup or dunk, also out of the post-up, that pushes opponents aside.</summary>
    public const uint PUSHING_FINISH = 3014;

    /// <summary>A landing after a won rebound that knocks down the rivals around.</summary>
    public const uint REBOUND_FALL = 3010;
}
