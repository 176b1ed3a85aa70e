namespace vesk.proto.msg.core;

/// <summary>The rules of a match, numbered as in messages.</summary>
public enum MatchType
{
    MT_NONE,
    MT_NORMAL,
    MT_NEWPLAYER,
    MT_REBOUND_STORM,
    MT_BLOCK_STORM,
    MT_ULTIMATE21,
    MT_MASSBALL,
    MT_GRABZONE,
    MT_GRABPOINT,
    MT_BULLFIGHT,
    MT_GAMEGUIDE1ON1,
    MT_FREEPRACTICE,
    MT_SPECALTRIN,
    MT_SKILLGUIDE,
    MT_1V1PLUS,
    MT_WHEEL_NORMAL,
    MT_DOUBLE,

    /// <summary>How many there are.</summary>
    MT_MAX,
}

/// <summary>What a match is played for, numbered as in messages.</summary>
public enum LeagueType
{
    LT_NONE,
    LT_PRACTISE,
    LT_CAREER,
    LT_REGULAR,
    LT_CHALLENGE,
    LT_QUALIFYING,
    LT_ENTERTAINMENT,
    LT_ROOM,
    LT_CLONEFIGHT,
    LT_WEEKMATCH,
    LT_TEMPMATCH,
    LT_MONTHMATCH,
    LT_CHAMPIONSHIP,
    LT_GRADECUP,
    LT_MASTER,
    LT_PROMOTED,
    LT_TOPEVENT,
    LT_ENERGY_CHALLENGE,
    LT_DARK_ROOM,
    LT_MAX,
}

/// <summary>How somebody left a match, numbered as in messages.</summary>
public enum ExitMatchType
{
    EMT_VOID,
    EMT_END,
    EMT_OPTION,
    EMT_OFFLINE,
    EMT_OFFLINE_END,
    EMT_OTHER,
    EMT_BLANK,
    EMT_CHEAT,
    EMT_OFFLINE_WIN,
    EMT_OFFLINE_LOSE,
    EMT_END_WIN,
    EMT_OVER_TIME_FAUL,
    EMT_GAME_DATA,
    EMT_FEW_END,
    EMT_MATCHING_TIME_OUT,
    EMT_GAME_CLOSE,
}

/// <summary>A role's position on the court, numbered as in messages.</summary>
public enum PositionType
{
    PT_NONE,
    PT_PF,
    PT_SF,
    PT_C,
    PT_PG,
    PT_SG,
    PT_TOTAL,
}

/// <summary>How far from the basket somebody stands, numbered as in messages.</summary>
public enum Area
{
    eInvalid,
    eFar,
    eMiddle,
    eNear,
    eSpecial,
}

/// <summary>The clips among which a player's state chooses, numbered as in messages.</summary>
public enum AnimType
{
    B_TYPE_1 = 1,
    B_TYPE_2,
    B_TYPE_3,
    B_TYPE_4,
    B_TYPE_5,
    B_TYPE_6,
    B_TYPE_7,
    B_TYPE_8,
    B_TYPE_9,
    B_TYPE_0,
    N_TYPE_1,
    N_TYPE_2,
    N_TYPE_3,
    N_TYPE_4,
    N_TYPE_5,
    N_TYPE_6,
    N_TYPE_7,
    N_TYPE_8,
    N_TYPE_9,
    N_TYPE_0,
}

/// <summary>How a player moves, numbered as in messages.</summary>
public enum MoveType
{
    eMT_Stand = 1,
    eMT_Run,
    eMT_Rush,
    eMT_Defense,
    eMT_RequireBall,
    eMT_Catch,
    eMT_PickAndRoll,
    eMT_Boxout,
}

/// <summary>A role's gender, numbered as in messages.</summary>
public enum GenderType
{
    GT_COMMON,
    GT_MALE,
    GT_FEMALE,
}

/// <summary>A role's build, numbered as in messages.</summary>
public enum BodyType
{
    BT_NONE,
    BT_NORMAL,
    BT_FAT,
    BT_THIN,
}

/// <summary>The colour of a badge, numbered as in messages.</summary>
public enum BadgeCG
{
    CG_ALL,
    CG_RED,
    CG_BLUE,
    CG_GREEN,
    CG_GLODEN,
}

/// <summary>Whether a place for a badge is open, numbered as in messages.</summary>
public enum BadgeSlotStatus
{
    LOCKED = 1,
    LOCKED_CANPRE_OPEN,
    LOCKED_WILL_OPEN,
    UNLOCK,
}

/// <summary>The kind of an item, numbered as in messages.</summary>
public enum GoodsCategory
{
    GC_NONE,
    GC_RESOURCE,
    GC_SKILL,
    GC_FAVORITE,
    GC_CONSUME,
    GC_EQUIPMENT,
    GC_FASHION,
    GC_EXERCISE,
    GC_MATERIAL,
    GC_ROLE,
    GC_BADGE,
    GC_ICONFRAME,
    GC_GOAL_SHOW,
    GC_TROPHY,
    GC_DISCOUNT,
    GC_AUDIO_FRAME,
    GC_AUDIO,
    GC_BASKETBALL = 18,
    GC_MATERIAL_OBJECT,
    GC_PET,
    GC_HEADICON,
    GC_FNAS,
    BALLSKIN,
    GC_TOTAL,
}

/// <summary>The kind of an item within its category, numbered as in messages.</summary>
public enum GoodsSubCategory
{
    GSC_NONE,
    GSC_1,
    GSC_2,
    GSC_3,
    GSC_4,
    GSC_5,
    GSC_6,
    GSC_7,
    GSC_BADGE_PAINT,
    GSC_9,
    GSC_10,
    GSC_11,
    GSC_TOTAL = 100,
}

/// <summary>How precious an item is, numbered as in messages.</summary>
public enum GoodsQuality
{
    GQ_NONE,
    GQ_WHITE,
    GQ_GREEN,
    GQ_BLUE,
    GQ_PURPEL,
    GQ_GOLDEN,
    GQ_RED,
    GQ_BACK1,
    GQ_BACK2,
    GQ_BACK3,
    GQ_BACK4,
    GQ_BACK5,
    GQ_BACK6,
    GQ_BACK7,
    GQ_BACK8,
    GQ_BACK9,
}
