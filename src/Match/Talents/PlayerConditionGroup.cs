namespace Courtlark.Match;

public enum PlayerConditionGroupType
{
    And,
    Or,
}

/// <summary>A condition expression, such as "IsWithBall=1&amp;Area=2": parsed once, asked for any player.</summary>
public sealed class PlayerConditionGroup
{
    public PlayerConditionGroup(string expression)
    {
    }

    public static PlayerConditionGroup Parse(string expression) => new(expression);

    public bool Evaluate(Player player) => false;

    public static bool IsOperator(char c) => c is '|' or '&';
}
