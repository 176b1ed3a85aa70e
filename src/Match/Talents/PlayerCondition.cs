/*
 * Turns the text of one comparison into an object that can be tested against a number. Parse
 * splits the text into a name, a symbol and a right-hand side; the name decides how the right-hand
 * side is read, and all operands end up as integers. Validate looks up nothing about a player: the
 * caller reads Parameter, obtains the matching value and passes it in. Malformed text throws while
 * parsing instead of giving a condition that fails later.
 */
using System.Globalization;
using System.Text.RegularExpressions;

namespace Courtlark.Match;

/// <summary>What a condition of a talent's badge asks about a player.</summary>
public enum PlayerConditionType
{
    /// <summary>
    /// Parse matches these names by exact spelling, case included, so renaming a member breaks
    /// texts that use the old name.
    /// </summary>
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

/// <summary>How it is compared. Expressions can write the first six.</summary>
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

/// <summary>One comparison in the condition under which a talent's badge shows, such as "Area=eMiddle" or "ToBasketDist&lt;3".</summary>
public sealed partial class PlayerCondition
{
    /// <summary>
    /// The symbol group takes the whole run, so "ToBasketDist&gt;=3" splits into "ToBasketDist",
    /// "&gt;=" and "3". The last group stops at white space, so a list has to be written without
    /// blanks, as in "[1,2]".
    /// </summary>
    [GeneratedRegex(@"(\w+)\s*([<>=!|&]+)\s*(\S+)", RegexOptions.CultureInvariant)]
    private static partial Regex ConditionPattern { get; }

    public PlayerConditionType Parameter { get; set; }
    public ConditionMode mode { get; set; }

    /// <summary>One number, or the first two of a list.</summary>
    public int[] arguments { get; set; } = [];

    public static PlayerCondition Parse(string text)
    {
        var match = ConditionPattern.Match(text);
        if (!match.Success)
            throw new FormatException("Illegal condition: " + text);
        var parameter = Enum.Parse<PlayerConditionType>(match.Groups[1].Value);
        return new()
        {
            Parameter = parameter,
            mode = FromSymbol(match.Groups[2].Value),
            arguments = ParseArguments(parameter, match.Groups[3].Value),
        };
    }

    public static ConditionMode FromSymbol(string symbol) => symbol switch
    {
        "=" => ConditionMode.Equal,
        "!=" => ConditionMode.NotEqual,
        ">" => ConditionMode.Greater,
        ">=" => ConditionMode.GreaterEqual,
        "<" => ConditionMode.Less,
        "<=" => ConditionMode.LessEqual,
        _ => throw new FormatException("Unknown comparison: " + symbol),
    };

    static int[] ParseArguments(PlayerConditionType parameter, string text)
    {
        // A lone value still becomes an array of one, because Validate reads arguments[0].
        if (!text.StartsWith('[') || !text.EndsWith(']'))
            return [ParseSingleValue(parameter, text)];
        var entries = text.Trim('[', ']').Split(',');
        if (entries.Length < 2)
            throw new FormatException("A list needs two entries: " + text);
        return [ParseSingleValue(parameter, entries[0]), ParseSingleValue(parameter, entries[1])];
    }

    /// <summary>
    /// Names are stored as their enum's integer, so the value tested later must be cast from the
    /// same enum. Other operands must be whole numbers: "3.5" throws.
    /// </summary>
    static int ParseSingleValue(PlayerConditionType parameter, string text) => parameter switch
    {
        PlayerConditionType.Area => (int)Enum.Parse<Area>(text),
        PlayerConditionType.PlayerState => (int)Enum.Parse<PlayerState.State>(text),
        _ => int.Parse(text, CultureInfo.InvariantCulture),
    };

    /// <summary>Compares with the first argument.</summary>
    public bool Validate(Number value) => Validate(value, arguments[0]);

    /// <summary>
    /// The measured value stands on the left: with Less and target 3, 2 passes and 3 does not.
    /// </summary>
    public bool Validate(Number value, Number target) => mode switch
    {
        ConditionMode.Equal => value == target,
        ConditionMode.NotEqual => value != target,
        ConditionMode.Greater => value > target,
        ConditionMode.GreaterEqual => value >= target,
        ConditionMode.Less => value < target,
        ConditionMode.LessEqual => value <= target,
        _ => false,
    };
}
