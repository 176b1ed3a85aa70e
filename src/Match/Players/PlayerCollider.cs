namespace Courtlark.Match;

/// <summary>Notices when players run into each other, and what comes of it.</summary>
public sealed class PlayerCollider
{
    public static readonly Number RADIUS = new Number(0, 400) + CoreConst.CHARACTER_SKIN_WIDTH;

    public static readonly PerMatch<HedgingHelper> hedging = new(() => new HedgingHelper("Collide", ""));

    public readonly Number myRadius;
    public readonly Player m_Owner;

    public PlayerCollider(Player owner)
    {
        m_Owner = owner;
        myRadius = RADIUS * owner.scale.z;
    }

    public void Update(Number fDeltaTime)
    {
    }
}
