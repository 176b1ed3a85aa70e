namespace Courtlark.Match;

public enum PlayerConditionType
{
    IsRangeBuffSolitaryGallbladderBuckle,
    PlayerState,
    IsRangeBuffUltimateRule,
    IsWithBall,
    ToBasketDist,
    ActiveBuff,
    IsRangeDomineeringBuckleTime,
    Area,
    MatchState,
    AODPlayerCount,
    Count,
}

public enum ConditionMode
{
    Equal,
    NotEqual,
    Greater,
    GreaterEqual,
    Less,
    LessEqual,
    In,
    NotIn,
    Between,
    NotBetween,
}

/// <summary>One comparison of a condition expression, such as "Area=eMiddle".</summary>
public sealed class PlayerCondition
{
    public PlayerConditionType Parameter { get; set; }
    public ConditionMode mode { get; set; }
    public int[] arguments { get; set; } = [];

    public static PlayerCondition Parse(string text) => new();
}
