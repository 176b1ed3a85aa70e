/*
 * Checks where GoalShot puts the camera by projecting points of the scene through a real Camera.
 * Each test builds a shot for a scorer's spot, moves the camera object to its Eye and Forward, and
 * asks WorldToView where feet, head or ring fall. Results are fractions of the picture's width and
 * height, which the limits are given in.
 */
namespace Courtlark.Client.Tests;

public sealed class GoalShotTests : ClientTest
{
    [Fact]
    public void From_wherever_the_basket_was_made_the_whole_scorer_is_in_the_picture_and_the_ring_beside_him()
    {
        Vector3 ring = new(0, 3.05f, 12.45f);
        var eye = new SceneObject("Camera");
        var camera = eye.Add<Camera>();
        camera.FieldOfView = 31;
        // The sideways limits below depend on this shape of the picture as well as on the field of
        // view.
        Assert.Equal(16 / 9f, camera.PixelWidth / (float)camera.PixelHeight, 0.01f);
        foreach (var framing in (GoalFraming[])[GoalFraming.Front, GoalFraming.Low])
            for (var x = -7; x <= 7; x++)
                for (var z = 1; z <= 13; z++)
                {
                    GoalShot shot = new(new(x, 0, z), ring, framing);
                    (eye.Position, eye.Forward) = (shot.Eye, shot.Forward);
                    Vector2 shoes = See(shot.Scorer), head = See(shot.Scorer + 2 * Vector3.UnitY), net = See(ring);
                    Assert.All([shoes, head, net], seen => Assert.True(seen is { X: > 0.1f and < 0.9f, Y: > 0.03f and < 0.95f }, $"{framing} {x},{z}: {seen}"));
                    // More than 6 percent of the width must lie between head and ring, on either
                    // side.
                    Assert.True(MathF.Abs(head.X - net.X) > 0.06f, $"{framing} {x},{z}: the ring is behind his head");
                }

        Vector2 See(Vector3 place) => camera.WorldToView(place) is var seen ? new(seen.X, seen.Y) : default;
    }

    [Fact]
    public void Friends_beside_the_scorer_are_in_the_picture_and_equally_far_from_him_in_it_however_far_back_they_stand()
    {
        var eye = new SceneObject("Camera");
        var camera = eye.Add<Camera>();
        camera.FieldOfView = 31;
        foreach (var framing in (GoalFraming[])[GoalFraming.Front, GoalFraming.Low, GoalFraming.Side, GoalFraming.Near])
            foreach (var x in (int[])[-6, 0, 6])
            {
                GoalShot shot = new(new(x, 0, 9), new(0, 3.05f, 12.45f), framing);
                (eye.Position, eye.Forward) = (shot.Eye, shot.Forward);
                foreach (var metres in (float[])[-1.15f, 1.15f])
                {
                    // The same sideways distance is tried at 0.9 and 1.6; with plain perspective
                    // the friend farther back would appear closer to the scorer.
                    float near = See(shot.Beside(metres, 0.9f)), far = See(shot.Beside(metres, 1.6f));
                    Assert.InRange(near, 0.1f, 0.9f);
                    Assert.Equal(near, far, 0.02f);
                }
            }

        float See(Vector3 feet) => camera.WorldToView(feet + 1.7f * Vector3.UnitY).X;
    }
}
