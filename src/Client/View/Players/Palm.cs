namespace Courtlark.Client;

/// <summary>A hand on the ball.</summary>
static class Palm
{
    /// <summary>Metres to the middle of a ball that a hand is on: from its palm, and from its wrist.</summary>
    public const float GRIP = 0.12f, FROM_WRIST = 0.2f;

    /// <summary>Lays a palm on the ball.</summary>
    /// <param name="longest">Most metres that the hand moves away from its clip.</param>
    /// <param name="from">Metres that remain to the middle of the ball.</param>
    public static void Lay(SceneObject palm, Vector3 ball, float share, float longest, float from = GRIP)
    {
        if (palm.Parent is { } hand && ball - palm.Position is var way && way.Length() > 0.01f)
            Limb.Reach(hand, hand.Position + Move.Towards(Vector3.Zero, way - Vector3.Normalize(way) * from, longest) * share);
    }
}
