using System.Numerics;
using Courtlark.Content.Portable;

namespace Courtlark.Content.Motion;

/// <summary>
/// Where a hand should be: the wrist, and how far the elbow is turned out. A free hand follows the forearm: Roll turns the palm
/// down, Bend cocks the wrist back. A hand on the ball (OnBall 1) takes its direction from the ball.
/// </summary>
record struct HandGoal(Vector3 Wrist, float Elbow, float Roll, float Bend, float Curl)
{
    public Vector3 Fingers = Vector3.UnitY, Palm = Vector3.UnitZ;
    public float OnBall;

    /// <summary>1: the index finger stays straight.</summary>
    public float Point;
}

/// <summary>Where a foot should be: the point of the sole below the ankle. The heel lifts around the ball of the foot by Pitch, in degrees.</summary>
record struct FootGoal(Vector3 Place, float Yaw, float Pitch, float Toes, bool Planted);

/// <summary>
/// One pose: angles of the torso and goals for hands and feet go in, 31 bones come out. The body's own space: +Z ahead, +X to
/// its left, the ground below its hips at 0.
/// </summary>
sealed class Pose
{
    const float DEGREE = MathF.PI / 180;

    /// <summary>No joint folds beyond 152 degrees: one minus half the remaining cosine.</summary>
    const float TIGHTEST_FOLD = .883f;

    /// <summary>The hips; angles forward, to the left, and leaning to the left, in degrees.</summary>
    public Vector3 Pelvis = new(0, 1.03f, 0), PelvisTurn, SpineTurn, ChestTurn;

    /// <summary>Where the head faces in the body's space, in degrees: down, to the left, and tilted.</summary>
    public Vector3 Gaze;

    public HandGoal LeftHand, RightHand;
    public FootGoal LeftFoot, RightFoot;

    public readonly Vector3[] Joints = new Vector3[Skeleton.Count];
    public readonly Rotation[] Turns = new Rotation[Skeleton.Count];

    /// <summary>Where a point of the resting body is now, moved by a bone.</summary>
    public Vector3 At(int bone, Vector3 rest) => Joints[bone] + Vectors.Transform(rest - Skeleton.Rest[bone], Turns[bone]);

    /// <summary>The shoulder joint before the collar bone follows the reach; free hands are measured from it.</summary>
    public Vector3 Shoulder(bool left) => At(Skeleton.Chest, Skeleton.Rest[left ? Skeleton.UpperArm : Skeleton.UpperArm + Skeleton.ArmStep]);

    public Vector3 FromChest(Vector3 v) => Vectors.Transform(v, Turns[Skeleton.Chest]);
    public Vector3 ToChest(Vector3 v) => Vectors.Transform(v, Rotation.Conjugate(Turns[Skeleton.Chest]));

    public Pose SolveTorso()
    {
        Turns[Skeleton.Pelvis] = Turn(PelvisTurn);
        Joints[Skeleton.Pelvis] = Pelvis;
        Attach(Skeleton.Spine, Turn(SpineTurn));
        Attach(Skeleton.Chest, Turn(ChestTurn));

        // The head keeps looking where it wants to, whatever the torso does, as far as the neck turns.
        const float farthest = 85 * DEGREE;
        var want = Shortest(Rotation.Conjugate(Turns[Skeleton.Chest]) * Turn(Gaze));
        var angle = 2 * Scalar.Acos(Math.Min(1, want.W));
        var share = angle < 1e-3f ? 1 : farthest * Scalar.Tanh(angle / farthest) / angle;
        Attach(Skeleton.Neck, Rotation.Slerp(Rotation.Identity, want, .4f * share));
        Attach(Skeleton.Head, Rotation.Slerp(Rotation.Identity, want, .6f * share));
        return this;
    }

    public Pose Solve()
    {
        SolveTorso();
        SolveArm(true, LeftHand);
        SolveArm(false, RightHand);
        SolveLeg(true, LeftFoot);
        SolveLeg(false, RightFoot);
        return this;
    }

    void Attach(int bone, Rotation turn)
    {
        var parent = Skeleton.Parents[bone];
        Turns[bone] = Rotation.Normalize(Turns[parent] * turn);
        Joints[bone] = At(parent, Skeleton.Rest[bone]);
    }

    void SolveArm(bool left, HandGoal goal)
    {
        var side = left ? 0 : Skeleton.ArmStep;
        int collar = Skeleton.Collar + side, upper = Skeleton.UpperArm + side, fore = Skeleton.Forearm + side, hand = Skeleton.Hand + side;
        LiftCollar(collar, upper, goal.Wrist);

        var shoulder = At(collar, Skeleton.Rest[upper]);
        var along = Side(left, Skeleton.AlongArm);
        var wrist = goal.Wrist;
        var elbow = Reach(shoulder, ref wrist, Skeleton.UpperArmLength, Skeleton.ForearmLength,
            ElbowSide(left, ToChest(goal.Wrist - shoulder), goal.Elbow), .06f, out var bend);
        var hinge = Vectors.Cross(bend, Vectors.Normalize(wrist - shoulder));
        var restingHinge = Vectors.Cross(-Vector3.UnitZ, along);
        Joints[upper] = shoulder;
        Turns[upper] = Between(along, restingHinge, elbow - shoulder, hinge);
        Joints[fore] = elbow;
        Turns[fore] = Between(along, restingHinge, wrist - elbow, hinge);

        var restingPalm = Side(left, -Skeleton.BackOfHand);
        var across = Vectors.Cross(along, restingPalm);
        var free = Turns[fore] * Rotation.Around(along, goal.Roll * DEGREE * (left ? 1 : -1))
            * Rotation.Around(across, -goal.Bend * DEGREE);
        Joints[hand] = wrist;
        Turns[hand] = goal.OnBall < .001f ? free : Rotation.Slerp(free, Between(along, restingPalm, goal.Fingers, goal.Palm), goal.OnBall);
        TwistForearm(fore, hand, along);
        Bend(Skeleton.Fingers, goal.Curl);
        Bend(Skeleton.Index, goal.Curl * (1 - goal.Point));
        // The thumb closes over the fingers of a fist.
        var closed = Side(left, Skeleton.AlongArm * .052f - Skeleton.BackOfHand * .042f - Vector3.UnitZ * .012f);
        Attach(Skeleton.Thumb + side, Rotation.Slerp(Rotation.Identity, Swing(Side(left, Skeleton.AlongThumb), closed), Ease.Smooth((goal.Curl - .3f) / .9f)));

        void Bend(int bone, float curl)
        {
            Attach(bone + side, Rotation.Around(across, curl));
            Attach(bone + 1 + side, Rotation.Around(across, curl * 1.3f));
        }
    }

    /// <summary>The collar bone goes along with a hand that is high or far ahead.</summary>
    void LiftCollar(int collar, int upper, Vector3 wrist)
    {
        Attach(collar, Rotation.Identity);
        var reach = ToChest(Vectors.Normalize(wrist - At(collar, Skeleton.Rest[upper])));
        var resting = Vectors.Normalize(Skeleton.Rest[upper] - Skeleton.Rest[collar]);
        var lift = Ease.Smooth(reach.Y) * .62f + Ease.Smooth(reach.Z) * .22f;
        Turns[collar] = Turns[Skeleton.Chest] * Swing(resting, resting + reach * lift);
    }

    /// <summary>
    /// The elbow is below a hand in front, behind a hanging hand, in front of a hand above the head. It turns with the reach
    /// and so never flips.
    /// </summary>
    Vector3 ElbowSide(bool left, Vector3 reach, float outwards)
    {
        var angle = (25 + outwards) * DEGREE;
        var resting = new Vector3(Scalar.Sin(angle), -.87f * Scalar.Cos(angle), -.5f * Scalar.Cos(angle));
        var turned = Vectors.Transform(resting, Swing(new(0, -.5f, .87f), Side(left, reach)));
        return FromChest(Side(left, turned));
    }

    /// <summary>Half of the wrist's twist goes into the forearm.</summary>
    void TwistForearm(int fore, int hand, Vector3 along)
    {
        var wrist = Shortest(Rotation.Conjugate(Turns[fore]) * Turns[hand]);
        var twist = 2 * Scalar.Atan2(Vectors.Dot(wrist.Axis, along), wrist.W);
        Turns[fore] *= Rotation.Around(along, Scalar.WrapAngle(twist) * .55f);
    }

    void SolveLeg(bool left, FootGoal goal)
    {
        var side = left ? 0 : Skeleton.LegStep;
        int thigh = Skeleton.Thigh + side, shin = Skeleton.Shin + side, foot = Skeleton.Foot + side;
        var hip = Joints[thigh] = At(Skeleton.Pelvis, Skeleton.Rest[thigh]);
        var pitch = goal.Planted ? LiftHeel(left, hip, goal.Place, goal.Yaw, goal.Pitch, out _) : goal.Pitch;
        var ankle = Ankle(left, goal.Place, goal.Yaw, pitch);

        // The knee points where the foot points, and up when the leg is ahead.
        var reach = Vectors.Transform(Vectors.Normalize(ankle - hip), Rotation.Conjugate(Turns[Skeleton.Pelvis]));
        var yaw = (goal.Yaw - PelvisTurn.Y) * DEGREE * .75f;
        var ahead = Vectors.Transform(new(Scalar.Sin(yaw), 0, Scalar.Cos(yaw)), Swing(-Vector3.UnitY, reach));
        var along = Side(left, Skeleton.AlongLeg);
        var knee = Reach(hip, ref ankle, Skeleton.ThighLength, Skeleton.ShinLength,
            Vectors.Transform(ahead, Turns[Skeleton.Pelvis]), goal.Planted ? 0 : .03f, out var bend);
        var hinge = Vectors.Cross(bend, Vectors.Normalize(ankle - hip));
        var restingHinge = Vectors.Cross(Vector3.UnitZ, along);
        Turns[thigh] = Between(along, restingHinge, knee - hip, hinge);
        Joints[shin] = knee;
        Turns[shin] = Between(along, restingHinge, ankle - knee, hinge);
        Joints[foot] = ankle;
        Turns[foot] = Rotation.Around(Vector3.UnitY, goal.Yaw * DEGREE) * Rotation.Around(Vector3.UnitX, pitch * DEGREE);
        Attach(Skeleton.Toes + side, Rotation.Around(Vector3.UnitX, -(goal.Planted ? Math.Clamp(pitch, 0, 70) : goal.Toes) * DEGREE));
    }

    /// <summary>Where the ankle is when the foot stands there with its heel lifted: around the toes, or around the heel when the toes are up.</summary>
    public static Vector3 Ankle(bool left, Vector3 place, float yaw, float pitch)
    {
        var ankle = Skeleton.Rest[Skeleton.Foot];
        var sole = Side(left, new(ankle.X, 0, ankle.Z));
        var pivot = sole + (pitch > 0 ? new Vector3(0, .035f, .135f) : new(0, 0, -.06f));
        var turn = Rotation.Around(Vector3.UnitY, yaw * DEGREE);
        return place + Vectors.Transform(pivot - sole, turn)
            + Vectors.Transform(Side(left, ankle) - pivot, turn * Rotation.Around(Vector3.UnitX, pitch * DEGREE));
    }

    /// <summary>A planted foot never slides: its heel lifts until the leg reaches. Far says how much is missing even then.</summary>
    public static float LiftHeel(bool left, Vector3 hip, Vector3 place, float yaw, float pitch, out float far)
    {
        const float longest = (Skeleton.ThighLength + Skeleton.ShinLength) * .990f;
        float best = pitch, before = far = Missing(pitch);
        if (far <= 0)
            return pitch;
        for (var angle = Math.Max(0, pitch) + 3; angle <= 78; angle += 3)
        {
            var missing = Missing(angle);
            if (missing <= 0)
            {
                far = 0;
                return angle - 3 * missing / (missing - before);
            }
            if (missing < far)
                (far, best) = (missing, angle);
            before = missing;
        }
        return best;

        float Missing(float angle) => (Ankle(left, place, yaw, angle) - hip).Magnitude() - longest;
    }

    /// <summary>Two bones reach for a goal. The last few per cent of the reach are given back softly, else knees and elbows snap straight.</summary>
    /// <returns>The joint between them.</returns>
    static Vector3 Reach(Vector3 from, ref Vector3 goal, float a, float b, Vector3 pole, float soft, out Vector3 side)
    {
        var way = Vectors.Normalize(goal - from);
        float distance = (goal - from).Magnitude(), longest = (a + b) * .998f, start = longest * (1 - soft);
        var reached = distance <= start ? distance
            : soft > 0 ? start + (longest - start) * (1 - Scalar.Exp(-(distance - start) / (longest - start)))
            : longest;
        reached = Math.Max(reached, MathF.Sqrt(a * a + b * b - 2 * a * b * TIGHTEST_FOLD));
        if (reached != distance)
            goal = from + way * reached;
        side = Vectors.Normalize(pole - way * Vectors.Dot(pole, way));
        var along = (a * a - b * b + reached * reached) / (2 * reached);
        return from + way * along + side * MathF.Sqrt(Math.Max(0, a * a - along * along));
    }

    static Vector3 Side(bool left, Vector3 v) => left ? v : Skeleton.Mirror(v);

    static Rotation Turn(Vector3 degrees) =>
        Rotation.Around(Vector3.UnitY, degrees.Y * DEGREE) * Rotation.Around(Vector3.UnitX, degrees.X * DEGREE)
        * Rotation.Around(Vector3.UnitZ, -degrees.Z * DEGREE);

    /// <summary>The turn that brings X to a direction, and Y as near as it gets to another.</summary>
    public static Rotation Facing(Vector3 x, Vector3 y)
    {
        x = Vectors.Normalize(x);
        y = Vectors.Normalize(y - x * Vectors.Dot(y, x));
        var z = Vectors.Cross(x, y);
        return Rotation.FromAxes(x, y, z);
    }

    static Rotation Between(Vector3 x0, Vector3 y0, Vector3 x1, Vector3 y1) => Facing(x1, y1) * Rotation.Conjugate(Facing(x0, y0));

    /// <summary>The shortest turn from one direction to another.</summary>
    static Rotation Swing(Vector3 from, Vector3 to)
    {
        (from, to) = (Vectors.Normalize(from), Vectors.Normalize(to));
        return Rotation.Normalize(new(Vectors.Cross(from, to), 1 + Vectors.Dot(from, to)));
    }

    static Rotation Shortest(Rotation q) => q.W < 0 ? -q : q;
}
