namespace Courtlark.Match;

/// <summary>How two conditions are joined.</summary>
public enum PlayerConditionGroupType
{
    And,
    Or,
}

/// <summary>
/// The condition under which a talent's badge shows, such as "IsWithBall=1&amp;Area=2", without blanks: parsed once, asked
/// for any player. It is evaluated from left to right, so "A|B&amp;C" means (A or B) and C.
/// </summary>
public sealed class PlayerConditionGroup
{
    readonly List<PlayerCondition> _conditions = [];
    readonly List<PlayerConditionGroupType> _conditionTypes = [];

    public PlayerConditionGroup(string? expression)
    {
        if (string.IsNullOrEmpty(expression))
            throw new ArgumentException("表达式不能为空", nameof(expression));

        for (var i = 0; i < expression.Length; i++)
        {
            if (IsOperator(expression[i]))
            {
                _conditionTypes.Add(expression[i] == '|' ? PlayerConditionGroupType.Or : PlayerConditionGroupType.And);
                continue;
            }
            var start = i;
            while (i < expression.Length && !IsOperator(expression[i]) && !char.IsWhiteSpace(expression[i]))
                i++;
            _conditions.Add(PlayerCondition.Parse(expression[start..i]));
            i--;
        }
    }

    public static PlayerConditionGroup Parse(string? expression) => new(expression);

    public static bool IsOperator(char c) => c is '|' or '&';

    public bool Evaluate(Player player)
    {
        if (_conditions.Count == 0)
            return false;
        var result = player.playerConditionAdapter.ValidateCondition(_conditions[0]);
        for (var i = 1; i < _conditions.Count; i++)
        {
            var next = player.playerConditionAdapter.ValidateCondition(_conditions[i]);
            result = _conditionTypes[i - 1] == PlayerConditionGroupType.Or ? result | next : result & next;
        }
        return result;
    }
}
