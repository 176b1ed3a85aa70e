namespace Courtlark.Match;

/// <summary>A player's area of defence: where an opponent counts as defending it.</summary>
public sealed class AOD(Player owner)
{
    public enum Zone { eInvalid, eValid, eBest }

    public static readonly Number bestDefenseRadius = new(1, 500);
    public static readonly Number validDefenseRadius = 3;
    public static readonly Number circleDefenseRadius = 1;

    /// <summary>The full opening towards the basket, in degrees.</summary>
    public Number angle = 60;

    readonly Zone[] _zones = new Zone[Player.MAX_COUNT];
    public Player owner = owner;

    /// <summary>The zone in which the owner's defence target stands.</summary>
    public Zone m_zone => owner.m_defenseTarget is { } target ? _zones[target.index] : Zone.eInvalid;

    /// <summary>Places the opponents anew. Without a defence target the last zones stay.</summary>
    public void GameUpdate(Number deltaTime)
    {
        if (owner.m_defenseTarget is not { } target)
            return;
        foreach (var rival in target.m_team.m_members)
            _zones[rival.index] = GetStateByPos(rival, Number.zero, Number.zero);
    }

    public Zone GetStateByPlayer(Player player) => _zones[player.index];

    /// <summary>
    /// The zone of an opponent, with its angle and distance shrunk by these fractions. Within a metre everybody defends,
    /// further out only who stands in the cone towards the basket.
    /// </summary>
    public Zone GetStateByPos(Player defender, Number devAngle, Number devDist)
    {
        if (owner.match?.mCurScene == null)
            return Zone.eInvalid;

        var distance = owner.GetDistToOther(defender) * (1 - devDist);
        if (distance >= validDefenseRadius)
            return Zone.eInvalid;
        if (distance <= circleDefenseRadius)
            return Vector3.Dot(defender.position - owner.position, owner.dirToBasket) > Number.zero ? Zone.eBest : Zone.eValid;
        if (Vector3.AngleNormalized(owner.GetDirToOther(defender), owner.dirToBasket) * (1 - devAngle) > angle * Number.half)
            return Zone.eInvalid;

        // Exactly on the border of the two zones nobody defends.
        return distance.CompareTo(bestDefenseRadius) switch
        {
            > 0 => Zone.eValid,
            < 0 => Zone.eBest,
            _ => Zone.eInvalid,
        };
    }
}
