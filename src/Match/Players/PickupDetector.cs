namespace Courtlark.Match;

/// <summary>Finds the loose ball that a player touches, and how it picks the ball up.</summary>
public sealed class PickupDetector
{
    public bool m_enable;
    public readonly Player m_owner;

    /// <summary>Ball heights at which the pick-up clips take the ball, from the highest to the foot's.</summary>
    public readonly Number[] m_heightLvl = new Number[4];

    public PickupDetector(Player owner) => m_owner = owner;

    public void Update(Number fDeltTime)
    {
    }
}
