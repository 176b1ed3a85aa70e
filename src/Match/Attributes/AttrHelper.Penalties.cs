namespace Courtlark.Match;

/// <summary>Works out the attributes of a role: the penalties during play that two of them soften.</summary>
public static partial class AttrHelper
{
    /// <summary>What one point of "withballdent" or "feintdent" takes off a penalty.</summary>
    static readonly Number SOFTENING = new(0, 1);

    /// <summary>How long a position may hold the ball, and what each second after that costs.</summary>
    readonly record struct LongHold(int Position, Number Limit, Number Rate);

    sealed record LongHoldRules(string Text, List<LongHold> Holds);

    /// <summary>The rules with the text from which they were read; every contest asks for them.</summary>
    static LongHoldRules longHolds = new("", []);

    /// <summary>Ball control after holding the ball for long.</summary>
    public static Number GetControlNumber(Player target, Number lastNumber)
    {
        foreach (var hold in LongHolds())
        {
            if (hold.Position != (int)target.m_position)
                continue;
            if (target.m_withBallRealTime <= hold.Limit)
                return lastNumber;
            var over = target.m_withBallRealTime - hold.Limit;
            return lastNumber * (Number.one - over * (hold.Rate - Dent(target, "withballdent")));
        }
        return lastNumber;
    }

    public static uint GetControlNumber(Player target, uint lastNumber)
        => (uint)System.Math.Max(0, GetControlNumber(target, (Number)lastNumber).truncate);

    /// <summary>The hit rate of a shot that follows a fake.</summary>
    public static PrecNumber GetFakeShootRate(Player target, PrecNumber lastNumber)
        => lastNumber * (PrecNumber.one - (Table<CommonConfig>().GetPrecNumber("gFakeShootRate") - Dent(target, "feintdent")));

    static Number Dent(Player target, string symbol) => (Number)(target.m_finalAttrs?.GetValueOrDefault(symbol) ?? 0) * SOFTENING;

    static List<LongHold> LongHolds()
    {
        var text = Table<CommonConfig>().GetString("gLongTimeWithBall");
        var read = longHolds;
        if (text != read.Text)
            longHolds = read = new(text, ReadLongHolds(text));
        return read.Holds;
    }

    static List<LongHold> ReadLongHolds(string text)
    {
        var holds = new List<LongHold>();
        foreach (var item in text.Split('&'))
        {
            if (item.Split(':') is not [var positionText, var limitText, var rateText])
                continue;
            if (TableCell.TryInt(positionText, out var position) && TableCell.TryNumber(limitText, out var limit)
                && TableCell.TryNumber(rateText, out var rate))
                holds.Add(new(position, limit, rate));
            else
                Debug.LogErrorFormat("[Common] gLongTimeWithBall: \"{0}\" is no position, time and rate", item);
        }
        return holds;
    }
}
