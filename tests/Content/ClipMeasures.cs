/*
 * Turns an animation clip into a small set of numbers for what can look wrong in it, such as
 * sliding feet, a ball inside the body or jerky joints. Of samples the clip at every frame and
 * hands values in millimetres or degrees to Note, which keeps the highest of each measure with its
 * time. Above then lists the measures beyond given limits. More is worse throughout, and some
 * values fall below zero when nothing is wrong, as for a foot above the floor.
 */
using System.Numerics;
using Courtlark.Content.Motion;
using Courtlark.Content.Portable;

namespace Courtlark.Content.Tests;

/// <summary>What can be counted in a clip, frame by frame: the worst value of each measure, and when.</summary>
sealed class ClipMeasures
{
    const float MILLIMETRE = 1000, DEGREE = 180 / MathF.PI;

    /// <summary>Thickness of the body in metres, for what must not go through it.</summary>
    static readonly (int Bone, Vector3 From, Vector3 To, float Thickness)[] trunk =
    [
        (Skeleton.Pelvis, new(-.05f, 1, 0), new(.05f, 1, 0), .10f),
        (Skeleton.Spine, new(0, 1.13f, 0), new(0, 1.24f, 0), .105f),
        (Skeleton.Chest, new(-.05f, 1.38f, 0), new(.05f, 1.38f, 0), .11f),
        (Skeleton.Head, new(0, 1.72f, 0), new(0, 1.80f, 0), .085f),
    ];

    /// <summary>
    /// A point of the left hand in the rest pose, 8.5 cm along the arm from the hand joint and 1 cm
    /// away from the back of the hand. The right hand uses its mirror image.
    /// </summary>
    static readonly Vector3 palm = Skeleton.Rest[Skeleton.Hand] + Skeleton.AlongArm * .085f - Skeleton.BackOfHand * .01f;

    readonly Dictionary<string, (float Value, float Time)> worst = [];

    public static ClipMeasures Of(Clip clip)
    {
        var measures = new ClipMeasures();
        // Both ends count: a clip of 30 frames gives moments 0 to 30. The open loop check compares
        // the first with the last.
        var moments = Enumerable.Range(0, clip.Frames + 1).Select(frame => clip.At((float)frame / Clip.FrameRate)).ToList();
        for (var i = 0; i < moments.Count; i++)
        {
            var time = (float)i / Clip.FrameRate;
            measures.MeasureJoints(moments[i].Pose, time);
            measures.MeasureBall(moments[i], time);
            measures.Note("joint in the floor, mm", (.03f - moments[i].Pose.Joints.Min(joint => joint.Y)) * MILLIMETRE, time);
            // The feet of a falling player may be anywhere.
            var isUpright = moments[i].Pose.Pelvis.Y is > .7f and < 1.1f && MathF.Abs(moments[i].Pose.PelvisTurn.X) < 30;
            // The lower foot decides, so standing on one leg is not floating. Clips with a gait
            // are left out, and so are jumps, from 0.01 s before take-off to 0.05 s after landing.
            if (clip.Gait == null && isUpright && !clip.Jumps.Exists(jump => time > jump.Off - .01f && time < jump.Land + .05f))
                measures.Note("floating, mm", Math.Min(LowestOfFoot(moments[i].Pose, true), LowestOfFoot(moments[i].Pose, false)) * MILLIMETRE, time);
            foreach (var left in (bool[])[true, false])
            {
                measures.Note("sunk foot, mm", -LowestOfFoot(moments[i].Pose, left) * MILLIMETRE, time);
                // The hand counts as a ball of 2.5 cm. With its centre 12 cm from the middle line
                // of the chest, the depth is 0.025 + 0.11 - 0.12 = 0.015 m, or 15 mm.
                measures.Note("hand in body, mm", Depth(moments[i].Pose, moments[i].Pose.Joints[Skeleton.Hand + (left ? 0 : Skeleton.ArmStep)], .025f) * MILLIMETRE, time);
                if (i > 0)
                    measures.Note("sliding foot, mm", Slide(moments[i - 1], moments[i], left) * MILLIMETRE, time);
            }
            // A change of speed needs two speeds, and so three frames.
            if (i > 1)
                measures.MeasureJerks(moments[i - 2].Pose, moments[i - 1].Pose, moments[i].Pose, time);
        }
        if (clip.IsLoop)
            measures.Note("open loop, mm", moments[0].Pose.Joints.Zip(moments[^1].Pose.Joints, Vector3.Distance).Max() * MILLIMETRE, clip.Length);
        return measures;
    }

    /// <summary>
    /// A value equal to its limit passes. The limits must name every measure that was noted, or the
    /// lookup throws.
    /// </summary>
    public IEnumerable<string> Above(IReadOnlyDictionary<string, float> limits) =>
        worst.Where(measure => measure.Value.Value > limits[measure.Key])
            .Select(measure => $"{measure.Key} {measure.Value.Value:0.#} at {measure.Value.Time:0.00}");

    /// <summary>
    /// The first value is stored even when negative, and an equal one later does not replace it, so
    /// the time is that of the first worst frame.
    /// </summary>
    void Note(string measure, float value, float time)
    {
        if (!worst.TryGetValue(measure, out var before) || value > before.Value)
            worst[measure] = (value, time);
    }

    static FootGoal Foot(Pose pose, bool left) => left ? pose.LeftFoot : pose.RightFoot;

    /// <summary>
    /// Both points lie at height 0 in the rest pose, at the heel or under the toe joint, and At
    /// carries them along with their bone.
    /// </summary>
    static Vector3 Sole(Pose pose, bool left, bool heel)
    {
        var foot = Skeleton.Foot + (left ? 0 : Skeleton.LegStep);
        return heel ? pose.At(foot, new(Skeleton.Rest[foot].X, 0, -.06f)) : pose.At(foot + 1, new(Skeleton.Rest[foot + 1].X, 0, Skeleton.Rest[foot + 1].Z));
    }

    static float LowestOfFoot(Pose pose, bool left) => Math.Min(Sole(pose, left, true).Y, Sole(pose, left, false).Y);

    /// <summary>A foot may turn about its ball or about its heel; it slides when both move.</summary>
    static float Slide(Moment before, Moment now, bool left)
    {
        // A foot not planted in both frames gives 0. If the heel moves 30 mm and the ball of the
        // foot 2, the value is 2.
        return Foot(before.Pose, left).Planted && Foot(now.Pose, left).Planted ? Math.Min(Way(true), Way(false)) : 0;

        // ToWorld brings in the travel of the whole figure, which the pose alone lacks.
        float Way(bool heel) => Vector3.Distance(before.ToWorld(Pivot(before.Pose, heel)), now.ToWorld(Pivot(now.Pose, heel)));
        Vector3 Pivot(Pose pose, bool heel) => heel ? Sole(pose, left, true) : pose.Joints[Skeleton.Toes + (left ? 0 : Skeleton.LegStep)];
    }

    void MeasureBall(Moment moment, float time)
    {
        if (moment.Ball is not { } ball)
            return;
        Note("ball in body, mm", Depth(moment.Pose, ball, BallFlight.Radius) * MILLIMETRE, time);
        Note("sunk ball, mm", (BallFlight.Radius - ball.Y) * MILLIMETRE, time);
        if (moment.IsBallHeld)
            Note("ball off the hand, mm", Math.Min(Gap(true), Gap(false)) * MILLIMETRE, time);

        // Distance between the palm and the ball's surface, either way: 10 mm outside and 10 mm
        // inside both give 10.
        float Gap(bool left)
        {
            var hand = Skeleton.Hand + (left ? 0 : Skeleton.ArmStep);
            return MathF.Abs(Vector3.Distance(moment.Pose.At(hand, left ? palm : Skeleton.Mirror(palm)), ball) - BallFlight.Radius);
        }
    }

    /// <summary>How deep a ball of that size is in trunk or head.</summary>
    static float Depth(Pose pose, Vector3 place, float radius) =>
        trunk.Max(part => radius + part.Thickness - DistanceToLine(place, pose.At(part.Bone, part.From), pose.At(part.Bone, part.To)));

    /// <summary>
    /// Clamping keeps the nearest point between a and b. The two must differ, or the division
    /// yields no usable number.
    /// </summary>
    static float DistanceToLine(Vector3 place, Vector3 a, Vector3 b) =>
        Vector3.Distance(place, Vector3.Lerp(a, b, Math.Clamp(Vector3.Dot(place - a, b - a) / (b - a).LengthSquared(), 0, 1)));

    void MeasureJoints(Pose pose, float time)
    {
        foreach (var side in (int[])[0, 1])
        {
            int arm = side * Skeleton.ArmStep, leg = side * Skeleton.LegStep;
            Note("knee, degrees", Bend(pose, Skeleton.Thigh + leg), time);
            Note("elbow, degrees", Bend(pose, Skeleton.UpperArm + arm), time);
            Note("wrist, degrees", Bend(pose, Skeleton.Forearm + arm), time);
        }
        Note("neck, degrees", Angle(Rotation.Conjugate(pose.Turns[Skeleton.Chest]) * pose.Turns[Skeleton.Head]).Length(), time);
    }

    /// <summary>How far the joint after a bone is bent.</summary>
    static float Bend(Pose pose, int bone)
    {
        // Takes three joints numbered in a row along the limb. A straight limb gives 0, a right
        // angle 90.
        Vector3 a = Vector3.Normalize(pose.Joints[bone + 1] - pose.Joints[bone]), b = Vector3.Normalize(pose.Joints[bone + 2] - pose.Joints[bone + 1]);
        // Rounding can carry the product slightly past 1, where Acos would give NaN.
        return MathF.Acos(Math.Clamp(Vector3.Dot(a, b), -1, 1)) * DEGREE;
    }

    /// <summary>How much the speed of a joint changes from one frame to the next. Toes leave the ground with a jerk.</summary>
    void MeasureJerks(Pose a, Pose b, Pose c, float time)
    {
        for (var bone = 0; bone < Skeleton.Count; bone++)
            if (!Skeleton.Names[bone].StartsWith("Toes") && !Skeleton.Names[bone].StartsWith("Finger"))
                Note("jerk, degrees a second", Vector3.Distance(Speed(a, b, bone), Speed(b, c, bone)), time);
    }

    /// <summary>
    /// The turn from a to b, one frame apart, times the frame rate: 2 degrees in a frame become 2 *
    /// FrameRate degrees a second.
    /// </summary>
    static Vector3 Speed(Pose a, Pose b, int bone) => Angle(Quaternion.Conjugate(Local(a, bone)) * Local(b, bone)) * Clip.FrameRate;

    /// <summary>
    /// Taken relative to the parent, so a forearm merely carried along by the upper arm does not
    /// count as turning. A bone without a parent keeps its own turn.
    /// </summary>
    static Quaternion Local(Pose pose, int bone) =>
        Skeleton.Parents[bone] is >= 0 and var parent ? Rotation.Conjugate(pose.Turns[parent]) * pose.Turns[bone] : pose.Turns[bone];

    /// <summary>A turn as its axis, as long as the angle in degrees.</summary>
    static Vector3 Angle(Quaternion turn)
    {
        // A quaternion and its negative are the same turn. This picks the shorter way, so 350
        // degrees become 10 about the opposite axis.
        if (turn.W < 0)
            turn = -turn;
        var axis = new Vector3(turn.X, turn.Y, turn.Z);
        // A turn near zero has no usable axis, and normalizing a zero vector would give NaN.
        return axis.Length() < 1e-6f ? Vector3.Zero : Vector3.Normalize(axis) * (2 * MathF.Atan2(axis.Length(), turn.W) * DEGREE);
    }
}
