namespace Courtlark.Client;

/// <summary>The space that a player's body fills, as last drawn, which others have to stay out of.</summary>
public sealed class Bulk(PlayerView view)
{
    /// <summary>Spheres around these bones: metres above the bone, and the radius, for a body of scale 1.</summary>
    static readonly (string Bone, float Up, float Radius)[] parts =
    [
        ("Head", 0.1f, 0.16f), ("Spine1", 0.1f, 0.23f), ("Pelvis", 0, 0.22f), ("L Calf", 0, 0.13f), ("R Calf", 0, 0.13f), ("L Foot", 0, 0.1f), ("R Foot", 0, 0.1f),
    ];

    SceneObject[]? bones;
    readonly (Vector3 Middle, float Radius)[] spheres = new (Vector3, float)[parts.Length];

    public ReadOnlySpan<(Vector3 Middle, float Radius)> Spheres => spheres;
    public Vector3 Middle => (spheres[1].Middle + spheres[2].Middle) / 2;
    public float HipHeight => spheres[2].Middle.Y;

    public void Measure()
    {
        bones ??= [.. parts.Select(part => view.model!.GetBone(part.Bone)!)];
        var scale = view.gameObject!.Scale.Y;
        for (var i = 0; i < parts.Length; i++)
            spheres[i] = (bones[i].Position + parts[i].Up * scale * Vector3.UnitY, parts[i].Radius * scale);
    }

    /// <summary>Metres that the other body, once moved, still has to go in this direction to be clear of this one.</summary>
    public float Missing(Bulk other, Vector3 moved, Vector3 way)
    {
        var most = float.NegativeInfinity;
        foreach (var (own, ownRadius) in spheres)
            foreach (var (theirs, radius) in other.spheres)
                most = Math.Max(most, Missing(theirs + moved - own, way, ownRadius + radius));
        return most;
    }

    /// <summary>Metres to go in this direction to be this far apart; negative infinity if the two only pass each other.</summary>
    public static float Missing(Vector3 apart, Vector3 way, float distance)
    {
        var along = Vector3.Dot(apart, way);
        var half = distance * distance - (apart - along * way).LengthSquared();
        return half > 0 ? MathF.Sqrt(half) - along : float.NegativeInfinity;
    }

    /// <summary>Metres by which a ball overlaps this body.</summary>
    public float Depth(Vector3 ball, float ballRadius)
    {
        var most = 0f;
        foreach (var (own, radius) in spheres)
            most = Math.Max(most, radius + ballRadius - Vector3.Distance(own, ball));
        return most;
    }

    /// <summary>Metres by which the two bodies overlap.</summary>
    public float Depth(Bulk other)
    {
        var most = 0f;
        foreach (var (own, ownRadius) in spheres)
            foreach (var (theirs, radius) in other.spheres)
                most = Math.Max(most, ownRadius + radius - Vector3.Distance(own, theirs));
        return most;
    }
}
