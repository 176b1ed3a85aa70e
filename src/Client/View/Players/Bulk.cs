namespace Courtlark.Client;

/// <summary>The room that a player's body fills, as it was last drawn. Nobody else gets into it.</summary>
public sealed class Bulk(PlayerView view)
{
    /// <summary>Spheres around these bones: metres above them, and the radius, of a body of scale 1.</summary>
    static readonly (string Bone, float Up, float Radius)[] parts =
    [
        ("Head", 0.1f, 0.16f), ("Spine1", 0.1f, 0.23f), ("Pelvis", 0, 0.22f), ("L Calf", 0, 0.13f), ("R Calf", 0, 0.13f), ("L Foot", 0, 0.1f), ("R Foot", 0, 0.1f),
    ];

    SceneObject[]? bones;
    readonly (Vector3 Middle, float Radius)[] spheres = new (Vector3, float)[parts.Length];

    public Vector3 Middle => (spheres[1].Middle + spheres[2].Middle) / 2;
    public float HipHeight => spheres[2].Middle.Y;

    public void Measure()
    {
        bones ??= [.. parts.Select(part => view.model!.GetBone(part.Bone)!)];
        var scale = view.gameObject!.Scale.Y;
        for (var i = 0; i < parts.Length; i++)
            spheres[i] = (bones[i].Position + parts[i].Up * scale * Vector3.UnitY, parts[i].Radius * scale);
    }

    /// <summary>Metres that the other would have to go this way so that nothing of him is in one, once he has moved.</summary>
    public float Missing(Bulk other, Vector3 moved, Vector3 way)
    {
        var most = float.NegativeInfinity;
        foreach (var (own, ownRadius) in spheres)
            foreach (var (theirs, radius) in other.spheres)
                most = Math.Max(most, Missing(theirs + moved - own, way, ownRadius + radius));
        return most;
    }

    /// <summary>Metres that somebody has to go this way to be so far away; negative infinity if he will only pass.</summary>
    public static float Missing(Vector3 apart, Vector3 way, float distance)
    {
        var along = Vector3.Dot(apart, way);
        var half = distance * distance - (apart - along * way).LengthSquared();
        return half > 0 ? MathF.Sqrt(half) - along : float.NegativeInfinity;
    }

    /// <summary>Metres by which they are in each other.</summary>
    public float Depth(Bulk other)
    {
        var most = 0f;
        foreach (var (own, ownRadius) in spheres)
            foreach (var (theirs, radius) in other.spheres)
                most = Math.Max(most, ownRadius + radius - Vector3.Distance(own, theirs));
        return most;
    }
}
