namespace Courtlark.Match;

/// <summary>Judgments that several computer states share. None of them draws.</summary>
public static class AIUtils
{
    public static Area GetBestShootArea(Player player) => default;
    public static void PositionAndShoot(AIState.Type positionState, AIState.Type shootState, GameMatch match, Player player) { }
    public static void AttackByPosition(Player player, Number totalWeight) { }
    public static bool IsAttacking(Player player) => false;
    public static bool InAttackableDistance(GameMatch match, Player player) => false;
    public static Player? ChoosePassTarget(Player player) => null;
    public static Player? ChoosePassTargetCheckBall(Player player, GameMatch match) => null;
    public static Player? GetMostPriorPassTarget(List<Player> players, Player passer) => null;
    public static Player? GetNearestRival(Player player, out Number dist) { dist = Number.zero; return null; }
    public static bool ShouldTraceBall(UBasketball ball, Player player) => false;
    public static bool CanBlock(Player player, Player target, Number deviation, Number timingRatio, UBasketball ball) => false;
    public static int CanPickAndRoll(Player player) => 0;
    public static Number GetStealRate(Player stealer, Player target, GameMatch match) => Number.zero;
    public static bool CanArriveBefore(Player player1, Player player2, Vector3 target) => false;
}
