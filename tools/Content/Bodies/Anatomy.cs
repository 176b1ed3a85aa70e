using System.Numerics;
using Courtlark.Content.Motion;
using static Courtlark.Content.Bodies.Shapes;

namespace Courtlark.Content.Bodies;

/// <summary>How a body differs from the average one, as factors; Bust in shares.</summary>
/// <param name="Name">Clothes made for it begin with this; four letters, because views cut them off.</param>
/// <param name="Body">What the tables call it.</param>
sealed record Physique(string Name, string Body, float Bulk = 1.08f, float Shoulder = 1, float Waist = 1, float Bust = 0)
{
    public static readonly Physique Lean = new("lean", "Manbody1");

    public static readonly Physique[] All =
    [
        Lean,
        new("wide", "Manbody2", 1.26f, 1.08f, 1.2f),
        new("slim", "Manbody3", .90f, .92f, .86f),
        new("huge", "Manbody4", 1.42f, 1.14f, 1.52f),
        new("girl", "Girlbody1", .86f, .88f, .88f, .8f),
        new("firm", "Girlbody2", 1.12f, 1.02f, 1.08f, .7f),
    ];

    public bool IsWoman => Body.StartsWith("Girl");

    /// <summary>Skins come in two kinds, the second for broad men.</summary>
    public int Skin => Name is "wide" or "huge" ? 2 : 1;
}

/// <summary>
/// The shapes of the naked body in its resting pose, blended from limbs and eggs. Limbs are written in their own space: x along
/// the limb from shoulder or hip, for arms y towards the back of the hand and z to the thumb, for legs y outwards and z ahead.
/// </summary>
sealed class Anatomy(Physique physique)
{
    static readonly Vector3 shoulder = Skeleton.Rest[Skeleton.UpperArm], hip = Skeleton.Rest[Skeleton.Thigh];
    static readonly Vector3 outOfLeg = Vector3.Cross(Vector3.UnitZ, Skeleton.AlongLeg);

    readonly float bulk = physique.Bulk;

    public Physique Physique => physique;

    public static Vector3 Left(Vector3 p) => new(Math.Abs(p.X), p.Y, p.Z);

    public static Vector3 ToArm(Vector3 p) =>
        new(Vector3.Dot(p - shoulder, Skeleton.AlongArm), Vector3.Dot(p - shoulder, Skeleton.BackOfHand), p.Z - shoulder.Z);

    public static Vector3 FromArm(Vector3 q) => shoulder + TurnFromArm(q);
    public static Vector3 TurnFromArm(Vector3 q) => Skeleton.AlongArm * q.X + Skeleton.BackOfHand * q.Y + Vector3.UnitZ * q.Z;

    public static Vector3 ToLeg(Vector3 p) => new(Vector3.Dot(p - hip, Skeleton.AlongLeg), Vector3.Dot(p - hip, outOfLeg), p.Z - hip.Z);

    public static Vector3 FromLeg(Vector3 q) => hip + TurnFromLeg(q);
    public static Vector3 TurnFromLeg(Vector3 q) => Skeleton.AlongLeg * q.X + outOfLeg * q.Y + Vector3.UnitZ * q.Z;

    public float Skin(Vector3 p)
    {
        var left = Left(p);
        return Join(Torso(left), Arm(ToArm(left)), .03f);
    }

    public float Arm(Vector3 q)
    {
        var b = bulk;
        var d = Egg(q, new(.040f, .002f, 0), new(.090f, .064f * b, .066f * b));
        d = Join(d, Limb(q, new(.03f, 0, 0), new(.30f, 0, 0), .047f * b, .034f * b), .025f);
        d = Join(d, Egg(q, new(.178f, -.002f, .020f), new(.080f, .035f * b, .033f * b)), .02f);
        d = Join(d, Egg(q, new(.150f, .004f, -.022f), new(.085f, .036f * b, .034f * b)), .02f);
        // The tip of the elbow, then the thick of the forearm and a flat wrist.
        d = Join(d, Limb(q, new(.300f, 0, -.012f), new(.330f, 0, -.020f), .026f * b, .022f * b), .02f);
        d = Join(d, Egg(q, new(.390f, .004f, .004f), new(.088f, .040f * b, .045f * b)), .03f);
        d = Join(d, Limb(q * new Vector3(1, 1.12f, 1), new(.37f, .004f, 0), new(.61f, 0, 0), .040f * b, .0285f), .03f);
        return Join(d, Hand.Palm(q), .020f);
    }

    public float Leg(Vector3 q)
    {
        // Shorts are the same for all.
        var b = .5f + .5f * Math.Min(bulk, 1.26f);
        var d = Limb(q, new(.05f, 0, 0), new(.44f, 0, .004f), .088f * b, .055f * b);
        d = Join(d, Egg(q, new(.25f, .006f, .030f), new(.16f, .06f * b, .055f * b)), .03f);
        d = Join(d, Egg(q, new(.462f, 0, .024f), new(.040f, .036f, .036f)), .018f);
        d = Join(d, Limb(q, new(.47f, 0, .002f), new(.88f, 0, -.006f), .042f * b, .030f), .03f);
        return Join(d, Egg(q, new(.590f, .004f, -.030f), new(.105f, .047f * b, .043f * b)), .025f);
    }

    static readonly Vector3 flushed = new(1, .78f, .72f), shaded = new(.80f, .68f, .68f);

    /// <summary>Elbows and knuckles are redder, and between two muscles lies a shade.</summary>
    public static Vector3 ArmTint(Vector3 q)
    {
        var red = Near(q, new(.322f, 0, -.045f), .045f) + .8f * Near(q, new(.705f, .020f, 0), .045f) + .45f * Near(q, new(.03f, .07f, 0), .06f);
        var around = MathF.Atan2(q.Z, q.Y);
        // Below the shoulder, slanting; in the crook of the arm; and where the forearm grows thin.
        var shade = Line(q.X - .118f - .022f * MathF.Cos(around * 2), .011f) + Near(q, new(.305f, 0, .045f), .034f) + .6f * Line(q.X - .455f - .03f * MathF.Cos(around), .016f);
        return Vector3.Lerp(Vector3.Lerp(Vector3.One, flushed, Part(red)), shaded, Part(shade) * .7f);
    }

    /// <summary>The same for knees, and the edges of shin and calf.</summary>
    public static Vector3 LegTint(Vector3 q)
    {
        var shade = Near(q, new(.510f, 0, .045f), .028f) + Near(q, new(.462f, .05f, .02f), .026f) + Near(q, new(.462f, -.05f, .02f), .026f) + .8f * Near(q, new(.700f, .004f, -.045f), .050f);
        return Vector3.Lerp(Vector3.Lerp(Vector3.One, flushed, Near(q, new(.460f, 0, .060f), .050f)), shaded, Part(shade) * .7f);
    }

    static float Near(Vector3 q, Vector3 place, float distance) => Rise(distance, distance * .2f, (q - place).Length());
    static float Line(float away, float half) => Rise(half, 0, Math.Abs(away));

    public float Torso(Vector3 left)
    {
        var (broad, waist, neck) = (physique.Shoulder, physique.Waist, (.45f + .55f * bulk) * (1 - .28f * physique.Bust));
        var d = Egg(left, new(0, 1.35f, -.004f), new(.168f * broad, .18f, .110f));
        d = Join(d, Egg(left, new(.092f * broad, 1.385f, -.012f), new(.104f * broad, .15f, .100f)), .05f);
        d = Join(d, Egg(left, new(.070f, 1.385f, .052f), new(.078f, .060f, .052f + .03f * physique.Bust)), .04f);
        d = Join(d, Egg(left, new(0, 1.16f, 0), new(.132f * waist, .16f, .092f * waist)), .06f);
        d = Join(d, Hips(left), .05f);
        d = Join(d, Limb(left, new(0, 1.580f, -.030f), new(.155f * broad, 1.508f, -.020f), .054f, .042f), .05f);
        return Join(d, Limb(left, new(0, 1.50f, -.020f), new(0, 1.74f, .002f), .064f * neck, .055f * neck), .03f);
    }

    public static float Hips(Vector3 left) => Egg(left, new(0, 1.02f, -.008f), new(.150f, .12f, .105f));

    /// <param name="jaw">How wide the jaw is.</param>
    /// <param name="nose">How broad the nose is.</param>
    /// <param name="chin">How much longer than usual the face is, in metres.</param>
    public static float Head(Vector3 p, float jaw = 1, float nose = 1, float chin = 0)
    {
        var left = Left(p);
        var d = Egg(left, Skull, SkullRadii);
        d = Join(d, Egg(left, new(0, 1.772f, .020f), new(.082f, .086f, .082f)), .03f);
        d = Join(d, Limb(left, new(.060f * jaw, 1.742f, -.002f), new(.022f * jaw, 1.694f - chin, .060f), .025f, .022f), .035f);
        d = Join(d, Ball(left, new(.009f * jaw, 1.690f - chin, .070f), .0200f), .02f);
        d = Join(d, Egg(left, new(.050f, 1.766f, .052f), new(.028f, .026f, .026f)), .02f);
        d = Join(d, Limb(left, new(0, 1.826f, .090f), new(.050f, 1.826f, .070f), .012f, .012f), .018f);
        d = Common(d, -Egg(left, new(.036f, 1.792f, .128f), new(.034f, .020f, .036f)), .022f);
        d = Join(d, Limb(left, new(0, 1.812f, .096f), new(0, 1.764f, .115f + .002f * nose), .0075f, .0125f * nose), .012f);
        d = Join(d, Ball(left, new(.0105f * nose, 1.758f, .107f), .0092f * nose), .008f);
        d = Join(d, Egg(left, new(0, 1.716f, .086f), new(.026f, .013f, .016f)), .012f);
        var ear = Vector3.Transform(left - new Vector3(.099f, 1.786f, -.010f), Quaternion.CreateFromYawPitchRoll(-.35f, 0, -.12f));
        d = Join(d, Egg(ear, Vector3.Zero, new(.010f, .034f, .021f)), .008f);
        return Common(d, 1.62f - p.Y, .01f);
    }

    public static readonly Vector3 Skull = new(0, 1.838f, -.014f), SkullRadii = new(.0965f, .102f, .115f);
}
