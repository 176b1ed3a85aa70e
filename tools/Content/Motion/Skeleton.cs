using System.Numerics;
using Courtlark.Content.Portable;

namespace Courtlark.Content.Motion;

/// <summary>
/// The 31 bones of every body, with their joints in the rest pose: arms 35 degrees below the horizontal. Metres, +Y up,
/// +Z ahead, +X to the body's left. The right side mirrors the left one.
/// </summary>
static class Skeleton
{
    public const int Pelvis = 0, Spine = 1, Chest = 2, Neck = 3, Head = 4;

    /// <summary>Bones of the left side; add <see cref="ArmStep"/> or <see cref="LegStep"/> for the right one.</summary>
    public const int Collar = 5, UpperArm = 6, Forearm = 7, Hand = 8, Fingers = 9, Fingertips = 10, Index = 11, IndexTip = 12, Thumb = 13;
    public const int Thigh = 23, Shin = 24, Foot = 25, Toes = 26;
    public const int ArmStep = 9, LegStep = 4;
    public const int Count = 31;

    public const float UpperArmLength = .318f, ForearmLength = .285f, ThighLength = .462f, ShinLength = .452f;

    public static readonly string[] Names =
    [
        "Pelvis", "Spine", "Chest", "Neck", "Head",
        "CollarL", "UpperArmL", "ForearmL", "HandL", "FingersL", "FingertipsL", "IndexL", "IndexTipL", "ThumbL",
        "CollarR", "UpperArmR", "ForearmR", "HandR", "FingersR", "FingertipsR", "IndexR", "IndexTipR", "ThumbR",
        "ThighL", "ShinL", "FootL", "ToesL", "ThighR", "ShinR", "FootR", "ToesR",
    ];

    public static readonly int[] Parents = [-1, 0, 1, 2, 3, 2, 5, 6, 7, 8, 9, 8, 11, 8, 2, 14, 15, 16, 17, 18, 17, 20, 17, 0, 23, 24, 25, 0, 27, 28, 29];

    /// <summary>Along the resting left arm, and out of the back of its hand.</summary>
    public static readonly Vector3 AlongArm = new(Scalar.Cos(.6108652f), -Scalar.Sin(.6108652f), 0), BackOfHand = new(Scalar.Sin(.6108652f), Scalar.Cos(.6108652f), 0);
    public static readonly Vector3 AlongThumb = Vectors.Normalize(AlongArm * .050f - BackOfHand * .006f + Vector3.UnitZ * .038f);
    public static readonly Vector3 AlongLeg = Vectors.Normalize(new(.115f, -.905f, 0));

    /// <summary>The joints in the rest pose.</summary>
    public static readonly Vector3[] Rest = MakeRest();

    public static Vector3 Mirror(Vector3 v) => new(-v.X, v.Y, v.Z);

    static Vector3[] MakeRest()
    {
        var rest = new Vector3[Count];
        rest[Pelvis] = new(0, 1.03f, 0);
        rest[Spine] = new(0, 1.14f, -.005f);
        rest[Chest] = new(0, 1.30f, -.01f);
        rest[Neck] = new(0, 1.545f, -.015f);
        rest[Head] = new(0, 1.645f, 0);

        rest[Collar] = new(.03f, 1.49f, 0);
        rest[UpperArm] = new(.212f, 1.492f, -.012f);
        rest[Forearm] = rest[UpperArm] + AlongArm * UpperArmLength;
        rest[Hand] = rest[Forearm] + AlongArm * ForearmLength;
        rest[Fingers] = rest[Hand] + AlongArm * .100f;
        rest[Fingertips] = rest[Hand] + AlongArm * .150f;
        rest[Index] = rest[Fingers] + new Vector3(0, 0, .032f);
        rest[IndexTip] = rest[Fingertips] + new Vector3(0, 0, .034f);
        rest[Thumb] = rest[Hand] + AlongArm * .028f - BackOfHand * .010f + new Vector3(0, 0, .030f);
        for (var bone = Collar; bone <= Thumb; bone++)
            rest[bone + ArmStep] = Mirror(rest[bone]);

        rest[Thigh] = new(.098f, 1, 0);
        rest[Shin] = rest[Thigh] + AlongLeg * ThighLength;
        rest[Foot] = rest[Shin] + AlongLeg * ShinLength;
        rest[Toes] = new(rest[Foot].X, .035f, rest[Foot].Z + .135f);
        for (var bone = Thigh; bone <= Toes; bone++)
            rest[bone + LegStep] = Mirror(rest[bone]);
        return rest;
    }
}
