/*
 * Parses the text of a practice step into typed conditions, commands and behaviours.
 * ParseCondition takes the text line by line, and the enum name before the colon decides how
 * ParseArguments reads what follows it. ParseBehaviour handles the bracket form of name and
 * parameter separately. The methods are static and keep no state between calls, so each result
 * depends on its text alone.
 */
using System.Text.RegularExpressions;

namespace Courtlark.Client;

/// <summary>The small language of conditions ("EnterArea:0,eNear") and behaviours ("Run2WayPoint(3)").</summary>
public sealed partial class PractiseStepConfig
{
    /// <summary>One condition a line. A malformed line throws; the conditions before it stay in the list.</summary>
    public static void ParseCondition(string text, out List<(PractiseStepCondition Kind, List<object>? Arguments)> conditions)
    {
        // Assigned before the loop because an out argument writes straight to the caller's
        // variable: a caller that catches the exception still finds the list in it.
        conditions = [];
        foreach (var line in Lines(text))
        {
            var parts = line.Split(':');
            var kind = StrictCell.Enum<PractiseStepCondition>(parts[0]);
            // Arguments are taken only when the line has exactly one colon: "EnterArea:0,eNear"
            // passes "0" and "eNear". Any other line passes an empty array, which suits kinds
            // without arguments and makes the others throw in Text.
            conditions.Add((kind, ParseArguments(kind, parts.Length == 2 ? parts[1].Split(',') : [])));
        }
    }

    public static Command ParseCommand(string text) => StrictCell.Enum<Command>(text);
    public static vesk.proto.msg.Area ParseArea(string text) => StrictCell.Enum<vesk.proto.msg.Area>(text);
    public static PlayerState.State ParsePlayerState(string text) => StrictCell.Enum<PlayerState.State>(text);
    public static MatchState.State ParseMatchState(string text) => StrictCell.Enum<MatchState.State>(text);

    /// <summary>
    /// The position and type of each value are a contract with whoever casts it back, since a boxed
    /// int can't be unboxed as a uint or a float. Texts beyond those a kind asks for are ignored,
    /// and a kind not listed gives null, not an empty list.
    /// </summary>
    static List<object>? ParseArguments(PractiseStepCondition kind, string[] texts)
    {
        // Counts from one in the message: "EnterArea:0" asks for index 1 and reports that
        // EnterArea lacks its argument 2.
        string Text(int at) => at < texts.Length ? texts[at] : throw new FormatException($"{kind} lacks its argument {at + 1}");
        int Int(int at) => StrictCell.Int(Text(at));
        // Takes "true" and "false" in any case; "1" or "0" throws a FormatException.
        bool Flag(int at) => bool.Parse(Text(at));
        float Float(int at) => StrictCell.Float(Text(at));

        return kind switch
        {
            PractiseStepCondition.GrabBall or PractiseStepCondition.CatchBall or PractiseStepCondition.ShootBall
                or PractiseStepCondition.DoubleDribble or PractiseStepCondition.Defended or PractiseStepCondition.Undefended
                or PractiseStepCondition.OnGround or PractiseStepCondition.ReboundTiming or PractiseStepCondition.ArriveAtPoint => [Int(0)],
            PractiseStepCondition.Blocked or PractiseStepCondition.BlockInArea or PractiseStepCondition.BlockTooLate
                or PractiseStepCondition.Rebound or PractiseStepCondition.ReboundInArea or PractiseStepCondition.ReboundTooLate => [Int(0), Flag(1)],
            PractiseStepCondition.ButtonPress or PractiseStepCondition.ButtonRelease => [ParseCommand(Text(0))],
            // Player, whether the target is a player, target, distance, expected answer.
            PractiseStepCondition.InDist => [Int(0), Flag(1), Text(2), Float(3), Flag(4)],
            PractiseStepCondition.EnterArea => [Int(0), ParseArea(Text(1))],
            PractiseStepCondition.EnterRow => [Int(0), Int(1), Int(2)],
            PractiseStepCondition.EnterState => [Int(0), ParsePlayerState(Text(1))],
            PractiseStepCondition.Wait => [Float(0)],
            PractiseStepCondition.EnterMatchState => [ParseMatchState(Text(0))],
            _ => null,
        };
    }

    /// <summary>
    /// Without an opening bracket the whole text must be the name of a behaviour, and parameters
    /// isn't set.
    /// </summary>
    static PractiseStepBehaviour ParseBehaviour(string text)
    {
        if (!text.Contains('('))
            return new() { type = StrictCell.Enum<PractiseStepBehaviourType>(text) };
        // "Run2WayPoint(3)" yields the words "Run2WayPoint" and "3"; the parameter stays a string.
        // Further words are dropped, and an empty pair of brackets leaves one word, which gives
        // the default value instead of an exception.
        return Words().Matches(text) is [var kind, var parameter, ..]
            ? new() { type = StrictCell.Enum<PractiseStepBehaviourType>(kind.Value), parameters = [parameter.Value] }
            : default;
    }

    [GeneratedRegex(@"\w+")]
    private static partial Regex Words();
}
