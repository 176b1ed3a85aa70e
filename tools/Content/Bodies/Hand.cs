using System.Numerics;
using Courtlark.Content.Motion;
using static Courtlark.Content.Bodies.Shapes;

namespace Courtlark.Content.Bodies;

/// <summary>A left hand in the space of its arm: the palm belongs to the arm's surface, each finger is one of its own, so that it bends alone.</summary>
static class Hand
{
    const int SIDES = 10;

    /// <summary>Where the finger bones have their joints, along the arm.</summary>
    static readonly float knuckle = Along(Skeleton.Fingers), middle = Along(Skeleton.Fingertips);

    static readonly (int Bone, float From)[] index = [(Skeleton.Hand, 0), (Skeleton.Index, knuckle), (Skeleton.IndexTip, middle)];
    static readonly (int Bone, float From)[] others = [(Skeleton.Hand, 0), (Skeleton.Fingers, knuckle), (Skeleton.Fingertips, middle)];
    static readonly (int Bone, float From)[] thumb = [(Skeleton.Hand, 0), (Skeleton.Thumb, .012f)];

    public static float Palm(Vector3 q)
    {
        var d = Brick(q, new(.656f, .001f, 0), new(.052f, .0185f, .0405f), .0178f);
        d = Join(d, Egg(q, new(.640f, -.012f, .022f), new(.036f, .018f, .021f)), .014f);
        return Join(d, Egg(q, new(.636f, -.009f, -.022f), new(.034f, .016f, .016f)), .014f);
    }

    /// <summary>From the index finger to the little one, which is bent most; then the thumb.</summary>
    public static IEnumerable<(Surface Surface, Func<Vector3, Binding> Bind)> Fingers()
    {
        yield return (Finger(.0315f, .0365f, .792f, 1.10f, 2), q => Rigging.Chain(q.X, .008f, index));
        yield return (Finger(.0104f, .0120f, .800f, 1.13f, 5), q => Rigging.Chain(q.X, .008f, others));
        yield return (Finger(-.0108f, -.0130f, .793f, 1.10f, 8), q => Rigging.Chain(q.X, .008f, others));
        yield return (Finger(-.0308f, -.0360f, .779f, .98f, 12), q => Rigging.Chain(q.X, .008f, others));

        (Vector3, float)[] rings =
        [
            (new(.614f, -.008f, .016f), .0150f), (new(.630f, -.010f, .028f), .0170f), (new(.646f, -.011f, .041f), .0160f), (new(.662f, -.012f, .053f), .0142f),
            (new(.674f, -.013f, .061f), .0138f), (new(.688f, -.014f, .068f), .0134f), (new(.702f, -.015f, .073f), .0130f),
        ];
        yield return (Surface.Rod(rings, SIDES), q => Rigging.Chain(Vector3.Dot(Anatomy.FromArm(q) - Skeleton.Rest[Skeleton.Thumb], Skeleton.AlongThumb), .012f, thumb));
    }

    /// <summary>Held in the palm.</summary>
    public static float Phone(Vector3 q) => Brick(q, new(.716f, -.035f, .002f), new(.078f, .0120f, .041f), .008f);

    /// <param name="from">Place across the palm, at the knuckle.</param>
    /// <param name="to">The same at the tip.</param>
    /// <param name="end">Place of its tip along the arm.</param>
    /// <param name="bend">In degrees, at each joint.</param>
    static Surface Finger(float from, float to, float end, float thick, float bend)
    {
        (float At, float Radius)[] rings =
        [
            (knuckle - .030f, .0112f), (knuckle - .010f, .0126f), (knuckle, .0130f), (knuckle + .010f, .0124f), (knuckle + .026f, .0118f),
            (middle - .008f, .0121f), (middle, .0123f), (middle + .008f, .0119f), (float.Lerp(middle + .008f, end, .55f), .0114f), (end - .0105f, .0106f),
        ];
        var down = MathF.Tan(bend * MathF.PI / 180);
        return Surface.Rod([.. rings.Select(ring => (Place(ring.At), ring.Radius * thick))], SIDES);

        Vector3 Place(float x) => new(x, -down * (Math.Max(0, x - knuckle) + Math.Max(0, x - middle)), float.Lerp(from, to, Part((x - knuckle) / (end - knuckle))));
    }

    static float Along(int bone) => Anatomy.ToArm(Skeleton.Rest[bone]).X;
}
