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

    public void GameUpdate(Number deltaTime)
    {
    }

    public Zone GetStateByPlayer(Player player) => _zones[player.index];

    public Zone GetStateByPos(Player defender, Number devAngle, Number devDist) => Zone.eInvalid;
}
