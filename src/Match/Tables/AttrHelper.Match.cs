namespace Courtlark.Match;

public static partial class AttrHelper
{
    /// <summary>Ball control after holding the ball for long.</summary>
    public static Number GetControlNumber(Player target, Number lastNumber) => lastNumber;

    public static uint GetControlNumber(Player target, uint lastNumber) => lastNumber;

    /// <summary>The hit rate of a shot that follows a fake.</summary>
    public static PrecNumber GetFakeShootRate(Player target, PrecNumber lastNumber) => lastNumber;
}
