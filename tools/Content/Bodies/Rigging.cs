using System.Numerics;
using Courtlark.Content.Motion;

namespace Courtlark.Content.Bodies;

/// <summary>Which bones move a point of the resting body, by its distance to them.</summary>
static class Rigging
{
    /// <summary>The flesh around each bone, for the middle and the left side: from, to, radius.</summary>
    static readonly (Vector3 A, Vector3 B, float Radius)[] flesh = MakeFlesh();

    public static readonly int[] Trunk = [Skeleton.Pelvis, Skeleton.Spine, Skeleton.Chest, Skeleton.Neck, Skeleton.Collar, Skeleton.UpperArm, Skeleton.Forearm,
        Skeleton.Collar + Skeleton.ArmStep, Skeleton.UpperArm + Skeleton.ArmStep, Skeleton.Forearm + Skeleton.ArmStep];
    public static readonly int[] Leg = [Skeleton.Pelvis, Skeleton.Thigh, Skeleton.Shin, Skeleton.Foot];
    public static readonly int[] Foot = [Skeleton.Foot, Skeleton.Toes];
    public static readonly int[] Head = [Skeleton.Head];

    static readonly int[] shoulder = [Skeleton.Chest, Skeleton.Collar, Skeleton.UpperArm];
    static readonly (int Bone, float From)[] arm =
        [(Skeleton.UpperArm, 0), (Skeleton.Forearm, Skeleton.UpperArmLength), (Skeleton.Hand, Skeleton.UpperArmLength + Skeleton.ForearmLength)];

    static readonly (int Bone, float From)[] leg =
        [(Skeleton.Thigh, 0), (Skeleton.Shin, Skeleton.ThighLength), (Skeleton.Foot, Skeleton.ThighLength + Skeleton.ShinLength)];

    public static ushort Mirror(ushort bone) => bone switch
    {
        < Skeleton.Collar => bone,
        < Skeleton.Collar + Skeleton.ArmStep => (ushort)(bone + Skeleton.ArmStep),
        < Skeleton.Thigh => (ushort)(bone - Skeleton.ArmStep),
        < Skeleton.Thigh + Skeleton.LegStep => (ushort)(bone + Skeleton.LegStep),
        _ => (ushort)(bone - Skeleton.LegStep),
    };

    public static Binding Bind(Vector3 point, int[] bones, float soft, int owner)
    {
        if (owner >= 0 || bones.Length == 1)
            return new(((ushort)(owner >= 0 ? owner : bones[0]), 0, 0, 0), Vector4.UnitX);
        Span<(float Distance, int Bone)> all = stackalloc (float, int)[bones.Length];
        for (var i = 0; i < bones.Length; i++)
        {
            var isRight = Mirror((ushort)bones[i]) < bones[i];
            var (a, b, radius) = flesh[isRight ? Mirror((ushort)bones[i]) : bones[i]];
            all[i] = (Math.Max(0, Shapes.Limb(isRight ? Skeleton.Mirror(point) : point, a, b, radius, radius)), bones[i]);
        }
        all.Sort((x, y) => x.Distance != y.Distance ? x.Distance.CompareTo(y.Distance) : x.Bone.CompareTo(y.Bone));

        Span<ushort> best = stackalloc ushort[4];
        var weights = Vector4.Zero;
        for (var i = 0; i < Math.Min(4, all.Length); i++)
        {
            var weight = MathF.Exp((all[0].Distance - all[i].Distance) / soft);
            if (weight < .02f)
                continue;
            best[i] = (ushort)all[i].Bone;
            weights[i] = weight;
        }
        return new((best[0], best[1], best[2], best[3]), weights / Vector4.Dot(weights, Vector4.One));
    }

    /// <summary>A place in the space of the left arm. Bent elbows stay pointed outside and give way inside.</summary>
    public static Binding OfArm(Vector3 q) => q.X < .17f ? Bind(Anatomy.FromArm(q), shoulder, .024f, -1)
        : Chain(q.X, float.Lerp(.010f, .036f, Shapes.Rise(-.035f, .03f, q.Z)), arm);

    /// <summary>The same for the left leg, whose knees are pointed ahead.</summary>
    public static Binding OfLeg(Vector3 q) => Chain(q.X, float.Lerp(.044f, .012f, Shapes.Rise(-.035f, .035f, q.Z)), leg);

    /// <summary>Each bone gives way to the next where that begins, over twice the soft length.</summary>
    public static Binding Chain(float at, float soft, (int Bone, float From)[] bones)
    {
        var next = Array.FindLastIndex(bones, bone => at > bone.From - soft);
        if (next <= 0)
            return new(((ushort)bones[0].Bone, 0, 0, 0), Vector4.UnitX);
        var share = Shapes.Rise(bones[next].From - soft, bones[next].From + soft, at);
        return new(((ushort)bones[next].Bone, (ushort)bones[next - 1].Bone, 0, 0), new(share, 1 - share, 0, 0));
    }

    /// <summary>Heads, hands and feet are a little larger than life.</summary>
    public static Vector3 Stylise(Vector3 point, (ushort A, ushort B, ushort C, ushort D) bones, Vector4 weights) =>
        Grow(point, bones.A) * weights.X + Grow(point, bones.B) * weights.Y + Grow(point, bones.C) * weights.Z + Grow(point, bones.D) * weights.W;

    static Vector3 Grow(Vector3 point, int bone)
    {
        if (bone == Skeleton.Head)
        {
            var middle = new Vector3(0, 1.665f, 0);
            return middle + (point - middle) * new Vector3(1.149f, 1.11f, 1.11f) + new Vector3(0, -.048f, .004f);
        }
        var left = Math.Min(bone, Mirror((ushort)bone));
        var (from, size) = left switch
        {
            >= Skeleton.Hand and <= Skeleton.Thumb => (Skeleton.Rest[Skeleton.Hand], 1.05f),
            Skeleton.Foot or Skeleton.Toes => (Skeleton.Rest[Skeleton.Foot] with { Y = 0, Z = 0 }, 1.06f),
            _ => (default, 1f),
        };
        if (bone != left)
            from = Skeleton.Mirror(from);
        return from + (point - from) * size;
    }

    static (Vector3, Vector3, float)[] MakeFlesh()
    {
        var rest = Skeleton.Rest;
        var (arm, leg) = (Skeleton.AlongArm, Skeleton.AlongLeg);
        var made = new (Vector3, Vector3, float)[Skeleton.Count];
        made[Skeleton.Pelvis] = (new(-.06f, 1, 0), new(.06f, 1, 0), .11f);
        made[Skeleton.Spine] = (new(0, 1.13f, 0), new(0, 1.22f, 0), .118f);
        made[Skeleton.Chest] = (new(0, 1.33f, 0), new(0, 1.44f, 0), .125f);
        made[Skeleton.Neck] = (new(0, 1.56f, -.012f), new(0, 1.62f, 0), .05f);
        made[Skeleton.Head] = (new(0, 1.70f, 0), new(0, 1.86f, 0), .09f);
        made[Skeleton.Collar] = (new(.05f, 1.49f, -.01f), new(.160f, 1.495f, -.01f), .05f);
        made[Skeleton.UpperArm] = (rest[Skeleton.UpperArm] + arm * .035f, rest[Skeleton.Forearm], .045f);
        made[Skeleton.Forearm] = (rest[Skeleton.Forearm], rest[Skeleton.Hand], .035f);
        made[Skeleton.Hand] = (rest[Skeleton.Hand], rest[Skeleton.Hand] + arm * .085f, .03f);
        made[Skeleton.Fingers] = (rest[Skeleton.Fingers], rest[Skeleton.Fingertips], .012f);
        made[Skeleton.Fingertips] = (rest[Skeleton.Fingertips], rest[Skeleton.Fingertips] + arm * .05f, .01f);
        made[Skeleton.Thigh] = (rest[Skeleton.Thigh] + leg * .06f, rest[Skeleton.Shin], .075f);
        made[Skeleton.Shin] = (rest[Skeleton.Shin], rest[Skeleton.Foot], .045f);
        made[Skeleton.Foot] = (rest[Skeleton.Foot], rest[Skeleton.Toes], .04f);
        made[Skeleton.Toes] = (rest[Skeleton.Toes], rest[Skeleton.Toes] + new Vector3(0, 0, .08f), .03f);
        return made;
    }
}
