/*
 * Contests the attacker's strength with the defender's and compares the resulting rate with a
 * random number drawn by the caller.
 */
namespace Courtlark.Match;

/// <summary>Whether a player who backs in knocks the defender over.</summary>
public static class BackDownHelper
{
    static readonly PerMatch<HedgingHelper> m_fiskelHedging = new(() => new("FiskelHitFly", ""));

    public static bool CalcFallDown(Player attacker, Player defender, Number randomRate)
    {
        // A draw equal to the rate leaves the defender standing.
        var falls = randomRate < m_fiskelHedging.Value.Calc(attacker.WholeAttribute("strength"), defender.WholeAttribute("strength"), null);
        Debug.LogFormat("BackDownHelper,CalcFallDownResult:{0}", falls);
        return falls;
    }
}
