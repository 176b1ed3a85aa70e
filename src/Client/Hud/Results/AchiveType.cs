namespace Courtlark.Client;

/// <summary>The feats that earn scream points, as the ranked result lists them. Each has the text "STR_AT_" and its name.</summary>
public enum AchiveType
{
    MVP = 1,
    SCORE_KING,
    BLOCK_KING,
    STEAL_KING,
    ASSIST_KING,
    REBOUND_KING,
    TWO_WIN,
    THREE_WIN,
    FOUR_WIN,
    FIVE_WIN_UP,
    TWO_GRADE,
    THREE_GRADE_UP,
    NOT_PASSIVE,
    CRITICAL_SHOOT,
    PICK_AND_ROLL,
    OPEN_PASS,
    FASHION,
    COMPETITION_SCREAM_SCORE,
}
