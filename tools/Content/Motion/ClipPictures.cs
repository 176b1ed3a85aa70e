/*
 * Draws contact sheets of lean clips as images, so that movement can be judged without running the
 * match. Draw picks the clips, turns each into one or two row drawings and saves them sheet by
 * sheet. A row samples its clip at ten times from TimeOf, at one scale from ScaleOf, and hands
 * each moment to DrawBody together with a function that carries body coordinates into the row.
 * That function is the only difference in how the two kinds of row pose a body.
 */
using System.Numerics;
using Courtlark.Content.Pictures;
using Courtlark.Content.Portable;

namespace Courtlark.Content.Motion;

/// <summary>Strips of clips to judge movement by: the phases side by side; for single clips also where they happen, seen from the side.</summary>
static class ClipPictures
{
    const int PHASES = 10, PHASE_WIDTH = 126, ROW_HEIGHT = 190, ROWS_ON_SHEET = 5, GROUND = 14;

    /// <summary>Dots for a metre.</summary>
    const float MOST_SCALE = 66;

    /// <summary>
    /// SHORTS is also a marker: DrawBody compares a limb's colour with it to decide whether the
    /// left side keeps its cloth colour, so no bare limb may share its value.
    /// </summary>
    const int SKIN = 0xD8A07A, SHIRT = 0xC9C4E8, SHORTS = 0x5566B0, LEFT_SIDE = 0xE06030, SHOE = 0xF0F0F0, BALL = 0xF08020;

    /// <summary>Bones of the left side: their thickness at both ends, in centimetres, and whether cloth covers them.</summary>
    static readonly (int From, int To, float ThickFrom, float ThickTo, int Color)[] limbs =
    [
        (Skeleton.UpperArm, Skeleton.Forearm, 5.5f, 4.2f, SKIN), (Skeleton.Forearm, Skeleton.Hand, 4.2f, 3, SKIN),
        (Skeleton.Hand, Skeleton.Fingers, 3.6f, 3.8f, SKIN), (Skeleton.Fingers, Skeleton.Fingertips, 3, 2, SKIN),
        (Skeleton.Thigh, Skeleton.Shin, 9, 6.5f, SHORTS), (Skeleton.Shin, Skeleton.Foot, 5.5f, 4, SKIN),
    ];

    /// <param name="names">Only these clips; all when there is none.</param>
    public static void Draw(ClipSet clips, string folder, IReadOnlyList<string> names)
    {
        // An empty list finds no unknown name and passes; a wrong name stops the run before any
        // folder or sheet is made.
        if (names.FirstOrDefault(name => clips.Lean.All(clip => clip.Name != name)) is { } unknown)
            throw new FormatException($"no clip is called {unknown}");
        Directory.CreateDirectory(folder);
        // Without names, mirrored clips are left out; naming one still draws it. Rows follow the
        // order of the clip set, not that of the names.
        var chosen = clips.Lean.Where(clip => names.Count == 0 ? clip.MirrorOf == null : names.Contains(clip.Name));
        // ROWS_ON_SHEET / 2 is 2, so one or two names give two rows each, at most 4 of the 5 on a
        // sheet; from three names on, each clip gets its phases only.
        var rows = chosen.SelectMany(clip => names.Count is 0 or > ROWS_ON_SHEET / 2
            ? (Action<Canvas, int>[])[(canvas, top) => DrawPhases(canvas, clip, top)]
            : [(canvas, top) => DrawPhases(canvas, clip, top), (canvas, top) => DrawWay(canvas, clip, top)]);
        foreach (var (sheet, drawings) in rows.Chunk(ROWS_ON_SHEET).Index())
        {
            var canvas = new Canvas(PHASES * PHASE_WIDTH, drawings.Length * ROW_HEIGHT);
            foreach (var (i, draw) in drawings.Index())
                draw(canvas, i * ROW_HEIGHT);
            canvas.Save(Path.Combine(folder, $"clips-{sheet:00}.png"));
        }
    }

    static void DrawPhases(Canvas canvas, Clip clip, int top)
    {
        DrawPlace(canvas, top, 0xB9C6D6);
        canvas.Write(6, top + 5, clip.Name + (clip.IsLoop ? " - loop" : ""), 0x203050, 3);
        var scale = ScaleOf(clip);
        for (var i = 0; i < PHASES; i++)
        {
            var time = TimeOf(clip, i);
            canvas.Write(i * PHASE_WIDTH + 50, top + ROW_HEIGHT - 12, $"{time:0.00}", 0xFFFFFF);
            var clay = new Clay(canvas, i * PHASE_WIDTH, top, PHASE_WIDTH, ROW_HEIGHT, scale);
            var moment = clip.At(time);
            var turn = Clip.Facing(clip.View + moment.Heading);
            // The root's movement is left out, so a travelling body stays in its column. The shift
            // puts the body's origin in the middle: 63 dots at scale 66 are about .95 m.
            DrawBody(clay, clip.Build, moment, place => Vectors.Transform(place, turn) + new Vector3(PHASE_WIDTH / 2 / scale, 0, 0));
        }
        foreach (var (i, e) in clip.Events.Where(e => e.Name != "OnStep").Index())
            canvas.Write(6 + i % 6 * 208, top + 24 + i / 6 * 13, $"{e.Time:0.00} {e.Name}", 0x8A3010);
    }

    /// <summary>Everything where it happens, from the body's right side.</summary>
    static void DrawWay(Canvas canvas, Clip clip, int top)
    {
        DrawPlace(canvas, top, 0xCDD6E0);
        var scale = ScaleOf(clip);
        var clay = new Clay(canvas, 0, top, PHASES * PHASE_WIDTH, ROW_HEIGHT, scale);
        var way = clip.At(clip.IsLoop ? clip.Length * .999f : clip.Length).Root.Z;
        // Spreads the bodies over the width that the clip's own way leaves free. At scale 66 the
        // row is 19.1 m wide, so a clip on the spot gets (19.1 - 2.5) / 10 = 1.66 m between
        // phases; a very long way gets 0 and is spaced by its movement alone.
        var apart = Math.Max(0, PHASES * PHASE_WIDTH / scale - 2.5f - way) / PHASES;
        for (var i = 0; i < PHASES; i++)
        {
            var moment = clip.At(TimeOf(clip, i));
            // A clip that ends 3 m behind its start begins 3 m further right, so it doesn't run
            // out of the row.
            var start = 1 + apart * i + Math.Max(0, -way);
            DrawBody(clay, clip.Build, moment, place =>
            {
                var world = moment.ToWorld(place);
                // A quarter turn, not a mirroring: ahead becomes right, and the sign of X keeps
                // the coloured left limbs on their true side.
                return new(world.Z + start, world.Y, -world.X);
            });
        }
    }

    static void DrawPlace(Canvas canvas, int top, int color)
    {
        canvas.Fill(0, top, PHASES * PHASE_WIDTH, ROW_HEIGHT - GROUND, color);
        canvas.Fill(0, top + ROW_HEIGHT - GROUND, PHASES * PHASE_WIDTH, GROUND, 0x7F93AB);
    }

    /// <summary>Small enough for the highest jump to fit in.</summary>
    static float ScaleOf(Clip clip)
    {
        // Only the drawn phases count. A ball above 3.5 m is ignored beyond that height, or a high
        // throw would shrink the body too far.
        var top = Enumerable.Range(0, PHASES).Select(i => clip.At(TimeOf(clip, i))).Max(moment => Math.Max(moment.Pose.Joints.Max(joint => joint.Y), Math.Min(moment.Ball?.Y ?? 0, 3.5f)));
        // 176 dots lie above the ground strip, so up to about 2.4 m the full scale holds; a ball
        // at 3.5 m gives 176 / 3.75, about 47.
        return Math.Min(MOST_SCALE, (ROW_HEIGHT - GROUND) / (top + .25f));
    }

    /// <summary>
    /// A loop's end is its start again, so its last phase stops at .9 of the length; other clips
    /// divide by 9 and show their very end.
    /// </summary>
    static float TimeOf(Clip clip, int phase) => clip.Length * phase / (clip.IsLoop ? PHASES : PHASES - 1);

    static void DrawBody(Clay clay, Build build, Moment moment, Func<Vector3, Vector3> place)
    {
        var pose = moment.Pose;
        var bulk = build == Build.Heavy ? 1.35f : 1;
        foreach (var (from, to, thickFrom, thickTo, color) in limbs)
        {
            // The table lists left bones only; the right one lies a fixed number of joints further
            // on, which differs between arms and legs. Arm joints have to be numbered below Thigh
            // for this test.
            var step = from < Skeleton.Thigh ? Skeleton.ArmStep : Skeleton.LegStep;
            Bone(pose.Joints[from], pose.Joints[to], thickFrom, thickTo, color == SHORTS ? color : LEFT_SIDE);
            Bone(pose.Joints[from + step], pose.Joints[to + step], thickFrom, thickTo, color);
        }
        foreach (var foot in (int[])[Skeleton.Foot, Skeleton.Foot + Skeleton.LegStep])
        {
            var rest = Skeleton.Rest[foot];
            // Points passed to pose.At are given as in the resting body, in metres, and move with
            // the joint. The heel is 3.5 cm up with a thickness of 3.5 cm, so at rest it just
            // touches the ground.
            Bone(pose.At(foot, new(rest.X, .035f, rest.Z - .04f)), pose.Joints[foot + 1], 3.5f, 3.8f, SHOE);
            Bone(pose.Joints[foot + 1], pose.At(foot + 1, Skeleton.Rest[foot + 1] + new Vector3(0, -.005f, .07f)), 3.8f, 2.8f, SHOE);
        }
        var across = new Vector3(.07f, 0, 0);
        Bone(pose.At(Skeleton.Pelvis, new Vector3(0, 1, 0) - across), pose.At(Skeleton.Pelvis, new Vector3(0, 1, 0) + across), 11, 11, SHORTS);
        Bone(pose.At(Skeleton.Spine, new(0, 1.13f, 0)), pose.At(Skeleton.Spine, new(0, 1.24f, 0)), 11.5f, 12, SHIRT);
        Bone(pose.At(Skeleton.Chest, new Vector3(0, 1.38f, 0) - across), pose.At(Skeleton.Chest, new Vector3(0, 1.38f, 0) + across), 12.5f, 12.5f, SHIRT);
        Bone(pose.Joints[Skeleton.UpperArm], pose.Joints[Skeleton.UpperArm + Skeleton.ArmStep], 6, 6, SHIRT);
        Bone(pose.Joints[Skeleton.Neck], pose.Joints[Skeleton.Head], 5, 5, SKIN);
        Bone(pose.At(Skeleton.Head, new(0, 1.72f, .01f)), pose.At(Skeleton.Head, new(0, 1.79f, 0)), 8.5f, 9.5f, SKIN);
        Bone(pose.At(Skeleton.Head, new(0, 1.73f, .09f)), pose.At(Skeleton.Head, new(0, 1.72f, .125f)), 2, 1.5f, 0x703020);
        // Both ends coincide, which leaves a round ball; its radius is already in metres and
        // doesn't grow with the build.
        if (moment.Ball is { } ball)
            clay.Stick(place(ball), place(ball), BallFlight.Radius, BallFlight.Radius, BALL);

        void Bone(Vector3 from, Vector3 to, float thickFrom, float thickTo, int color) =>
            clay.Stick(place(from), place(to), thickFrom * bulk / 100, thickTo * bulk / 100, color);
    }
}
