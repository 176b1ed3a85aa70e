namespace Courtlark.Match;

/// <summary>A shot under the basket that knocks rivals down.</summary>
public static class ShootHitFallDownHelper
{
    public static readonly PerMatch<HedgingHelper> shootHitFallDownHedging = new(() => new HedgingHelper("ShootHitFallDown", ""));

    public static void ShootHitCheck(Player player)
    {
    }

    public static bool MatchConditon(Player? player, Player? oppo) => false;
}

/// <summary>A player backing in who knocks the defender over.</summary>
public static class BackDownHelper
{
    public static readonly PerMatch<HedgingHelper> m_fiskelHedging = new(() => new HedgingHelper("FiskelHitFly", ""));

    public static bool CalcFallDown(Player attacker, Player defender, Number randomRate) => false;
}

/// <summary>A box-out that turns round past the opponent.</summary>
public static class BoxoutTurnRoundHelper
{
    public static readonly PerMatch<HedgingHelper> boxoutHedging = new(() => new HedgingHelper("BoxoutTurnRound", ""));

    public static bool MatchConditon(Player player, Player oppo) => false;
}

/// <summary>What a defender does to a crossover, and the crossover to the defender.</summary>
public static class DefenseCrossHelper
{
    public static readonly PerMatch<HedgingHelper> shootHitFallDownHedging = new(() => new HedgingHelper("DefenseCrossSteal", ""));

    public static bool CheckSteal(Player? cross, Player? defense) => false;

    public static bool CheckDefendDown(Player? cross) => false;

    public static bool CheckStealEarly(Player? cross, Player? defense) => false;
}
