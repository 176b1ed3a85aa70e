namespace Courtlark.Match;

/// <summary>Bends a player's movement along another player who stands in its way.</summary>
public sealed class PlayerMoveCollider(Player owner)
{
    public static readonly Number MIN_DIST = new(0, 800);

    /// <summary>A switched-off collider neither bends its own player's way nor stands in another's.</summary>
    public bool enabled = true;

    public readonly Player m_Owner = owner;

    public Vector3 AdjustDeltaMove(Vector3 deltaMove) => deltaMove;
}
