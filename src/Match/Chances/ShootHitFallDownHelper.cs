using BName = Courtlark.Match.SkillBuff.BName;

namespace Courtlark.Match;

/// <summary>Whether a shot under the basket knocks rivals down.</summary>
public static class ShootHitFallDownHelper
{
    static readonly PerMatch<HedgingHelper> shootHitFallDownHedging = new(() => new("ShootHitFallDown", ""));

    public static void ShootHitCheck(Player player)
    {
        if (player.area != Area.eNear)
            return;
        foreach (var rival in player.rivalTeam.m_members)
        {
            if (!MatchConditon(player, rival))
                continue;
            rival.m_StateMachine.SetState(PlayerState.State.eFallGround);
            player.mStatistics.SetTalentMatchSkillCuccessInfo((uint)BName.ShootHitFallDown, 0);
            player.mStatistics.data.knock_down++;
        }
    }

    public static bool MatchConditon(Player? player, Player? oppo)
    {
        if (player == null || oppo == null)
        {
            Debug.LogErrorFormat("player : {0} => oppo : {1}", player, oppo);
            return false;
        }
        if (oppo.CurState() == PlayerState.State.eFallGround || !player.HasBuff(BName.ShootHitFallDown))
            return false;
        if (TalentBuff_ShootHitFallDown.condition.Value is not { } limits)
            return true;

        var angle = Vector3.Angle(player.dirToBasket, player.GetDirToOther(oppo));
        if (GetLimit(TalentConditionParamID.DistToPlayer) is { } maxDistance && player.GetDistToOther(oppo) > maxDistance
            || GetLimit(TalentConditionParamID.MinAngle) is { } minAngle && angle < minAngle
            || GetLimit(TalentConditionParamID.MaxAngle) is { } maxAngle && angle > maxAngle)
            return false;

        var rate = shootHitFallDownHedging.Value.Calc(player.WholeAttribute("strength"), oppo.WholeAttribute("strength"), null);
        return player.match.m_random.DrawSecond() <= rate;

        Number? GetLimit(TalentConditionParamID id) => limits.TryGetValue((uint)id, out var limit) ? limit.value : null;
    }

    /// <summary>Draws twice; the first draw counts for nothing but is part of the match's sequence.</summary>
    internal static Number DrawSecond(this Random random)
    {
        _ = random.value;
        return random.value;
    }
}
