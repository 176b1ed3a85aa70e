namespace Courtlark.Match;

/// <summary>Fixed values of a match, such as what goals count, and a few switches of the whole program.</summary>
public static class CoreConst
{
    /// <summary>Off: tables are read as XML.</summary>
    public static bool IS_READ_TXT_CONFIG = true;

    public static float OUTLINE_WIDTH = 0.01f;
    public static float OUTLINE_THRESHOLD = 0.01f;

    /// <summary>What goals count.</summary>
    public const int PT_1 = 1;
    public const int PT_2 = 2;
    public const int PT_3 = 3;
    public const int PT_4 = 4;

    /// <summary>
    /// The last id of a character, and the first of a computer player. No row has the id between them: some rules take it for a character's,
    /// some for a computer player's.
    /// </summary>
    public const uint LAST_ROLE_ID = 9999, FIRST_NPC_ID = 10001;

    /// <summary>Stands in for a character without a row.</summary>
    public const uint FALLBACK_ROLE_ID = 1002;

    /// <summary>A shot is open when no defender is this near (metres),</summary>
    public static readonly Number OPEN_SHOOT_CYCLE_RADIUS = 1;

    /// <summary>nor this near and within this angle (degrees) of the way to the basket.</summary>
    public static readonly Number OPEN_SHOOT_FAN_RADIUS = 3;
    public static readonly Number OPEN_SHOOT_FAN_ANGLE = 80;

    /// <summary>The attribute that stands for all that decide contests. The common table may name another.</summary>
    public static uint ALL_HEDGING_ID = 100;

    /// <summary>The common table may give another.</summary>
    public static Number MATCHED_KEY_BLOCK_RATE_ADJUST = 1;

    public static readonly Number BACK_TO_BACK_FAN_ANGLE = 80;
    public static readonly Number BACK_TO_BACK_FAN_RADIUS = 1;
    public static readonly Number CHARACTER_SKIN_WIDTH = new(0, 1);

    /// <summary>Degrees between neighbours of the sixteen directions.</summary>
    public static readonly Number ANGLE_PER_DIR = (Number)360 / 16;

    public const string MIXING_TAG = "_mixing";

    /// <summary>Seconds.</summary>
    public static readonly Number CROSS_FADE_LENGTH = new(0, 300);

    /// <summary>The program runs for a store's reviewers; some tables then show other rows.</summary>
    public static bool IsAppraisalServer;

    /// <summary>Region codes of the account service and of the account.</summary>
    public static int CountrySDK;
    public static int CountrySDKLogin;
}
