using System.Numerics;
using Courtlark.Content.Motion;

namespace Courtlark.Content.Bodies;

/// <summary>The bones as the client looks them up.</summary>
static class BoneNames
{
    static readonly string[] middle = ["Pelvis", "Spine", "Spine1", "Neck", "Head"];
    static readonly string[] arm = ["Clavicle", "UpperArm", "Forearm", "Hand", "Finger0", "Finger01", "Finger1", "Finger11", "Finger2"];
    static readonly string[] leg = ["Thigh", "Calf", "Foot", "Toe0"];

    /// <summary>Where things are hung: the name, the bone, and the place on the resting body.</summary>
    public static readonly (string Name, int Bone, Vector3 At)[] Points =
    [
        ("Bip001 Prop1", Skeleton.Hand + Skeleton.ArmStep, Skeleton.Mirror(Palm)),
        ("PointRHand", Skeleton.Hand + Skeleton.ArmStep, Skeleton.Mirror(Palm)),
        ("PointLHand", Skeleton.Hand, Palm),
        ("PointBack", Skeleton.Chest, new(0, 1.36f, -.14f)),
        ("PointHead", Skeleton.Head, new(0, 1.90f, 0)),
    ];

    static Vector3 Palm => Skeleton.Rest[Skeleton.Hand] + Skeleton.AlongArm * .085f - Skeleton.BackOfHand * .03f;

    public static string Of(int bone) => "Bip001 " + bone switch
    {
        < Skeleton.Collar => middle[bone],
        < Skeleton.Thigh => $"{((bone - Skeleton.Collar) / Skeleton.ArmStep == 0 ? 'L' : 'R')} {arm[(bone - Skeleton.Collar) % Skeleton.ArmStep]}",
        _ => $"{((bone - Skeleton.Thigh) / Skeleton.LegStep == 0 ? 'L' : 'R')} {leg[(bone - Skeleton.Thigh) % Skeleton.LegStep]}",
    };
}
