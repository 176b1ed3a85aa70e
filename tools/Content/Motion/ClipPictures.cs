using System.Numerics;
using Courtlark.Content.Pictures;
using Courtlark.Content.Portable;

namespace Courtlark.Content.Motion;

/// <summary>Strips of clips to judge movement by: the phases side by side; for single clips also where they happen, seen from the side.</summary>
static class ClipPictures
{
    const int Phases = 10, PhaseWidth = 126, RowHeight = 190, RowsOnSheet = 5, Ground = 14;

    /// <summary>Dots for a metre.</summary>
    const float MostScale = 66;

    const int Skin = 0xD8A07A, Shirt = 0xC9C4E8, Shorts = 0x5566B0, LeftSide = 0xE06030, Shoe = 0xF0F0F0, Ball = 0xF08020;

    /// <summary>Bones of the left side: their thickness at both ends, in centimetres, and whether cloth covers them.</summary>
    static readonly (int From, int To, float ThickFrom, float ThickTo, int Color)[] limbs =
    [
        (Skeleton.UpperArm, Skeleton.Forearm, 5.5f, 4.2f, Skin), (Skeleton.Forearm, Skeleton.Hand, 4.2f, 3, Skin),
        (Skeleton.Hand, Skeleton.Fingers, 3.6f, 3.8f, Skin), (Skeleton.Fingers, Skeleton.Fingertips, 3, 2, Skin),
        (Skeleton.Thigh, Skeleton.Shin, 9, 6.5f, Shorts), (Skeleton.Shin, Skeleton.Foot, 5.5f, 4, Skin),
    ];

    /// <param name="names">Only these clips; all when there is none.</param>
    public static void Draw(ClipSet clips, string folder, IReadOnlyList<string> names)
    {
        Directory.CreateDirectory(folder);
        var chosen = clips.Lean.Where(clip => names.Count == 0 ? clip.MirrorOf == null : names.Contains(clip.Name));
        var rows = chosen.SelectMany(clip => names.Count is 0 or > RowsOnSheet / 2
            ? (Action<Canvas, int>[])[(canvas, top) => DrawPhases(canvas, clip, top)]
            : [(canvas, top) => DrawPhases(canvas, clip, top), (canvas, top) => DrawWay(canvas, clip, top)]);
        foreach (var (sheet, drawings) in rows.Chunk(RowsOnSheet).Index())
        {
            var canvas = new Canvas(Phases * PhaseWidth, drawings.Length * RowHeight);
            foreach (var (i, draw) in drawings.Index())
                draw(canvas, i * RowHeight);
            canvas.Save(Path.Combine(folder, $"clips-{sheet:00}.png"));
        }
    }

    static void DrawPhases(Canvas canvas, Clip clip, int top)
    {
        DrawPlace(canvas, top, 0xB9C6D6);
        canvas.Write(6, top + 5, clip.Name + (clip.IsLoop ? " - loop" : ""), 0x203050, 3);
        var scale = ScaleOf(clip);
        for (var i = 0; i < Phases; i++)
        {
            var time = TimeOf(clip, i);
            canvas.Write(i * PhaseWidth + 50, top + RowHeight - 12, $"{time:0.00}", 0xFFFFFF);
            var clay = new Clay(canvas, i * PhaseWidth, top, PhaseWidth, RowHeight, scale);
            var moment = clip.At(time);
            var turn = Clip.Facing(clip.View + moment.Heading);
            DrawBody(clay, clip.Build, moment, place => Vectors.Transform(place, turn) + new Vector3(PhaseWidth / 2 / scale, 0, 0));
        }
        foreach (var (i, e) in clip.Events.Where(e => e.Name != "OnStep").Index())
            canvas.Write(6 + i % 6 * 208, top + 24 + i / 6 * 13, $"{e.Time:0.00} {e.Name}", 0x8A3010);
    }

    /// <summary>Everything where it happens, from the body's right side.</summary>
    static void DrawWay(Canvas canvas, Clip clip, int top)
    {
        DrawPlace(canvas, top, 0xCDD6E0);
        var scale = ScaleOf(clip);
        var clay = new Clay(canvas, 0, top, Phases * PhaseWidth, RowHeight, scale);
        var way = clip.At(clip.IsLoop ? clip.Length * .999f : clip.Length).Root.Z;
        var apart = Math.Max(0, Phases * PhaseWidth / scale - 2.5f - way) / Phases;
        for (var i = 0; i < Phases; i++)
        {
            var moment = clip.At(TimeOf(clip, i));
            var start = 1 + apart * i + Math.Max(0, -way);
            DrawBody(clay, clip.Build, moment, place =>
            {
                var world = moment.ToWorld(place);
                return new(world.Z + start, world.Y, -world.X);
            });
        }
    }

    static void DrawPlace(Canvas canvas, int top, int color)
    {
        canvas.Fill(0, top, Phases * PhaseWidth, RowHeight - Ground, color);
        canvas.Fill(0, top + RowHeight - Ground, Phases * PhaseWidth, Ground, 0x7F93AB);
    }

    /// <summary>Small enough for the highest jump to fit in.</summary>
    static float ScaleOf(Clip clip)
    {
        var top = Enumerable.Range(0, Phases).Select(i => clip.At(TimeOf(clip, i))).Max(moment => Math.Max(moment.Pose.Joints.Max(joint => joint.Y), Math.Min(moment.Ball?.Y ?? 0, 3.5f)));
        return Math.Min(MostScale, (RowHeight - Ground) / (top + .25f));
    }

    static float TimeOf(Clip clip, int phase) => clip.Length * phase / (clip.IsLoop ? Phases : Phases - 1);

    static void DrawBody(Clay clay, Build build, Moment moment, Func<Vector3, Vector3> place)
    {
        var pose = moment.Pose;
        var bulk = build == Build.Heavy ? 1.35f : 1;
        foreach (var (from, to, thickFrom, thickTo, color) in limbs)
        {
            var step = from < Skeleton.Thigh ? Skeleton.ArmStep : Skeleton.LegStep;
            Bone(pose.Joints[from], pose.Joints[to], thickFrom, thickTo, color == Shorts ? color : LeftSide);
            Bone(pose.Joints[from + step], pose.Joints[to + step], thickFrom, thickTo, color);
        }
        foreach (var foot in (int[])[Skeleton.Foot, Skeleton.Foot + Skeleton.LegStep])
        {
            var rest = Skeleton.Rest[foot];
            Bone(pose.At(foot, new(rest.X, .035f, rest.Z - .04f)), pose.Joints[foot + 1], 3.5f, 3.8f, Shoe);
            Bone(pose.Joints[foot + 1], pose.At(foot + 1, Skeleton.Rest[foot + 1] + new Vector3(0, -.005f, .07f)), 3.8f, 2.8f, Shoe);
        }
        var across = new Vector3(.07f, 0, 0);
        Bone(pose.At(Skeleton.Pelvis, new Vector3(0, 1, 0) - across), pose.At(Skeleton.Pelvis, new Vector3(0, 1, 0) + across), 11, 11, Shorts);
        Bone(pose.At(Skeleton.Spine, new(0, 1.13f, 0)), pose.At(Skeleton.Spine, new(0, 1.24f, 0)), 11.5f, 12, Shirt);
        Bone(pose.At(Skeleton.Chest, new Vector3(0, 1.38f, 0) - across), pose.At(Skeleton.Chest, new Vector3(0, 1.38f, 0) + across), 12.5f, 12.5f, Shirt);
        Bone(pose.Joints[Skeleton.UpperArm], pose.Joints[Skeleton.UpperArm + Skeleton.ArmStep], 6, 6, Shirt);
        Bone(pose.Joints[Skeleton.Neck], pose.Joints[Skeleton.Head], 5, 5, Skin);
        Bone(pose.At(Skeleton.Head, new(0, 1.72f, .01f)), pose.At(Skeleton.Head, new(0, 1.79f, 0)), 8.5f, 9.5f, Skin);
        Bone(pose.At(Skeleton.Head, new(0, 1.73f, .09f)), pose.At(Skeleton.Head, new(0, 1.72f, .125f)), 2, 1.5f, 0x703020);
        if (moment.Ball is { } ball)
            clay.Stick(place(ball), place(ball), BallFlight.Radius, BallFlight.Radius, Ball);

        void Bone(Vector3 from, Vector3 to, float thickFrom, float thickTo, int color) =>
            clay.Stick(place(from), place(to), thickFrom * bulk / 100, thickTo * bulk / 100, color);
    }
}
