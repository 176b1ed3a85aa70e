using System.Numerics;

namespace Courtlark.Client.Tests;

public sealed class CameraFrameTests
{
    const float LENS = 31, ASPECT = 16 / 9f;

    static readonly Vector3 place = new(0, 7, -5);

    public static TheoryData<Vector3, Vector3> Pairs => new()
    {
        { new(-1, 0, 11), new(1, 2, 12) },
        { new(-7, 0, 9), new(7, 2, 10) },
        { new(0, 0, 4), new(0, 4, 13) },
        { new(5, 0, 6), new(6.5f, 5, 12) },
    };

    /// <summary>Where a point is in the picture; its edges are at 1 and -1.</summary>
    static Vector2 Seen(Vector3 point, Vector3 from, Quaternion rotation)
    {
        var way = Vector3.Transform(point - from, Quaternion.Conjugate(rotation));
        var half = MathF.Tan(LENS * MathF.PI / 360) * way.Z;
        return new(way.X / half / ASPECT, way.Y / half);
    }

    [Theory]
    [MemberData(nameof(Pairs))]
    public void Everybody_is_seen_and_nobody_smaller_than_need_be(Vector3 one, Vector3 other)
    {
        Vector3[] group = [one, other];
        var rotation = Turn.By(22, 0, 0);
        CameraFrame frame = new(rotation, LENS, ASPECT);
        foreach (var point in group)
            frame.Add(point);
        var nearest = frame.Nearest(place, 40);
        Assert.All(group, point => Assert.True(Vector2.Abs(Seen(point, nearest, rotation)) is { X: < 1, Y: < 1 }));

        var nearer = nearest + Vector3.Transform(Vector3.UnitZ, rotation);
        var spread = group.Select(point => Seen(point, nearer, rotation)).ToList();
        Assert.True(spread.Max(seen => seen.X) - spread.Min(seen => seen.X) > 1.9f || spread.Max(seen => seen.Y) - spread.Min(seen => seen.Y) > 1.64f);
    }

    [Fact]
    public void It_goes_no_farther_than_it_may()
    {
        CameraFrame frame = new(Quaternion.Identity, LENS, ASPECT);
        frame.Add(new(0, 1, 12));
        Assert.Equal(place.Z + 3, frame.Nearest(place, 3).Z, 3);
    }

    [Fact]
    public void It_rests_while_all_stay_in_view_and_goes_no_farther_than_it_must()
    {
        var held = Frame(3).Nearest(place, 40);
        Assert.Equal(held, Frame(2.8f).Hold(held, 2, 1, place, 40), Near);

        // Somebody leaves, and they come together again.
        var wide = Frame(4).Hold(held, 2, 1, place, 40);
        Assert.Equal(Frame(4).Nearest(place, 40).Z, wide.Z, 3);
        Assert.Equal(Frame(1).Nearest(place, 40).Z - 2, Frame(1).Hold(wide, 2, 1, place, 40).Z, 3);

        // All go to one side.
        Assert.Equal(4, Frame(1, around: 5).Hold(held, 4, 1, place, 40).X, 3);

        static CameraFrame Frame(float reach, float around = 0)
        {
            CameraFrame frame = new(Quaternion.Identity, LENS, ASPECT);
            frame.Add(new(around - reach, 7, 12));
            frame.Add(new(around + reach, 7, 12));
            return frame;
        }

        static bool Near(Vector3 one, Vector3 other) => Vector3.Distance(one, other) < 0.001f;
    }
}
