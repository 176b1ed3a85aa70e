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
        Assert.Equal(16 / 9f, camera.PixelWidth / (float)camera.PixelHeight, 0.01f);
        foreach (var framing in (GoalFraming[])[GoalFraming.Front, GoalFraming.Low])
            for (var x = -7; x <= 7; x++)
                for (var z = 1; z <= 13; z++)
                {
                    GoalShot shot = new(new(x, 0, z), ring, framing);
                    (eye.Position, eye.Forward) = (shot.Eye, shot.Forward);
                    Vector2 shoes = See(shot.Scorer), head = See(shot.Scorer + 2 * Vector3.UnitY), net = See(ring);
                    Assert.All([shoes, head, net], seen => Assert.True(seen is { X: > 0.1f and < 0.9f, Y: > 0.03f and < 0.95f }, $"{framing} {x},{z}: {seen}"));
                    Assert.True(MathF.Abs(head.X - net.X) > 0.06f, $"{framing} {x},{z}: the ring is behind his head");
                }

        Vector2 See(Vector3 place) => camera.WorldToView(place) is var seen ? new(seen.X, seen.Y) : default;
    }
}
