namespace Courtlark.Match;

/// <summary>Judgments that several computer states share: whom to pass to.</summary>
public static partial class AIUtils
{
    static readonly Number SPACE_WEIGHT = new(0, 200);
    static readonly Number LENGTH_WEIGHT = new(0, 300);

    /// <summary>Filled and read within one decision.</summary>
    static readonly PerMatch<List<Player>> candidates = new(() => new(Player.MAX_COUNT));

    /// <summary>Whoever asks for the ball comes first, then whoever stands free, then whoever is near.</summary>
    public static Player? ChoosePassTarget(Player player)
    {
        Player? best = null;
        foreach (var member in player.m_team.m_members)
            if (member != player && (best == null || IsBetter(member, best)))
                best = member;
        return best;

        bool IsBetter(Player a, Player b)
        {
            var asks = a.CurState() == PlayerState.State.eRequireBall;
            if (asks != (b.CurState() == PlayerState.State.eRequireBall))
                return asks;
            var isDefended = a.IsDefended();
            if (isDefended != b.IsDefended())
                return !isDefended;
            return MatchUtils.HorizonalDistance(a.position, player.position) < MatchUtils.HorizonalDistance(b.position, player.position);
        }
    }

    /// <summary>For a player who has to take the ball out: somebody who is already there, else a guard who can do it.</summary>
    public static Player? ChoosePassTargetCheckBall(Player player, GameMatch match)
    {
        if (player.m_team.GetMemberCount() <= 1)
            return null;
        var grid = match.m_RoadPathManager;
        var chosen = candidates.Value;

        chosen.Clear();
        foreach (var member in player.m_team.m_members)
            if (member != player && member.area == Area.eFar)
                chosen.Add(member);
        if (chosen.Count > 0)
            return GetMostPriorPassTarget(chosen, player);

        var areas = Player.positionFavorSectors.Value;
        foreach (var member in player.m_team.m_members)
            if (grid.InSectors(areas[PositionType.PT_PG], member) || grid.InSectors(areas[PositionType.PT_SG], member))
                chosen.Add(member);
        if (chosen.Count > 0)
            return GetMostPriorPassTarget(chosen, player) is { } target && target != player ? target : null;

        if (player.m_matchPosition is not (PositionType.PT_C or PositionType.PT_PF))
            return null;
        foreach (var member in player.m_team.m_members)
            if (member != player && member.m_matchPosition is PositionType.PT_PG or PositionType.PT_SG)
                chosen.Add(member);
        return chosen.Count > 0 ? GetMostPriorPassTarget(chosen, player) : GetNearestSmallerMate(player);
    }

    /// <summary>A centre gives the ball to anybody but a centre, a power forward to neither of the big men.</summary>
    static Player? GetNearestSmallerMate(Player player)
    {
        Player? nearest = null;
        var distance = Number.max;
        foreach (var member in player.m_team.m_members)
        {
            if (member == player || member.m_matchPosition == PositionType.PT_C
                || member.m_matchPosition == PositionType.PT_PF && player.m_matchPosition == PositionType.PT_PF
                || player.GetDistToOther(member) >= distance)
                continue;
            distance = player.GetDistToOther(member);
            nearest = member;
        }
        return nearest;
    }

    public static Player? GetMostPriorPassTarget(List<Player> players, Player passer)
    {
        if (players.Count == 1)
            return players[0];
        Player? best = null;
        var highest = Number.min;
        foreach (var player in players)
        {
            var score = RatePassTarget(player, players, passer);
            if (score <= highest)
                continue;
            highest = score;
            best = player;
        }
        return best;
    }

    /// <summary>Without an opponent, the comparisons with him count 0.</summary>
    static Number RatePassTarget(Player player, List<Player> players, Player passer)
    {
        var score = RatePosition(player) * Number.half;
        GetNearestRival(player, out var space);
        score += (space >= 8 ? 3 : space > 5 ? 1 : 0) * SPACE_WEIGHT;
        if (player.m_defenseTarget is { } defender)
        {
            if (player.GetDistToOther(defender) >= 6)
                score += 1;
            if (!defender.m_enableMovement)
                score += SPACE_WEIGHT;
        }
        var length = passer.GetDistToOther(player);
        score += (length >= 10 ? -2 : length > 5 ? -1 : 0) * LENGTH_WEIGHT;

        var others = Number.zero;
        foreach (var other in players)
            if (other != player)
                others += other.m_fightingCapacity;
        score += RateStrength(player.m_fightingCapacity / (others / (players.Count - 1))) * Number.half;
        if (player.m_defenseTarget != null)
            score += RateStrength(player.m_fightingCapacity / player.m_defenseTarget.m_fightingCapacity) * Number.half;
        return score;
    }

    static int RatePosition(Player player)
    {
        var isAtHome = player.match.m_RoadPathManager.InSectors(player.m_favorSectors, player);
        return player.m_matchPosition switch
        {
            PositionType.PT_C or PositionType.PT_SG when isAtHome => 2,
            PositionType.PT_PG => 1,
            _ => isAtHome ? 1 : 0,
        };
    }

    static int RateStrength(Number ratio)
    {
        if (ratio >= 2)
            return 3;
        if (ratio >= new Number(1, 500))
            return 2;
        if (ratio >= 1)
            return 1;
        return ratio >= Number.half ? 0 : -1;
    }

    /// <summary>The distance is <see cref="Number.max"/> when there is nobody.</summary>
    public static Player? GetNearestRival(Player player, out Number dist)
    {
        dist = Number.max;
        Player? nearest = null;
        if (player.m_defenseTarget == null)
            return null;
        foreach (var rival in player.m_defenseTarget.m_team.m_members)
        {
            if (player.GetDistToOther(rival) >= dist)
                continue;
            dist = player.GetDistToOther(rival);
            nearest = rival;
        }
        return nearest;
    }
}
