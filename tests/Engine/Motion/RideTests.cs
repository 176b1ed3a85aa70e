namespace Courtlark.Engine.Tests.Motion;

public class RideTests : EngineTest
{
    readonly SceneObject camera = new("Camera");

    [Fact]
    public void A_ride_reaches_its_end_looks_ahead_and_tells_it()
    {
        var ended = 0;
        Ride.Start(camera, [default, new(0, 0, 5), new(5, 0, 5)], 1, delay: 0.2f, done: () => ended++);
        Step(10);
        Assert.Equal(0, camera.Position.Length(), 0.2f);
        Step(25);
        Assert.Equal(0, (camera.Position - new Vector3(0, 0, 5)).Length(), 0.2f);
        Assert.Equal(0, ended);
        Step(26);

        Assert.Equal(0, (camera.Position - new Vector3(5, 0, 5)).Length(), 1e-4f);
        Assert.True(camera.Forward.X > 0.9f);
        Assert.Equal(1, ended);
        Assert.Null(camera.Get<Ride>());
    }

    [Fact]
    public void A_ride_keeps_its_target_in_view_until_it_is_stopped()
    {
        var target = new SceneObject("Target") { Position = new(0, 0, -9) };
        Ride.Start(camera, [default, new(8, 0, 0)], 1, lookAt: target);
        Step(25);
        Assert.Equal(0, Turn.Angle(camera.Forward, target.Position - camera.Position), 0.1f);

        Ride.StopAll();
        var place = camera.Position;
        Step(5);
        Assert.Equal(place, camera.Position);
    }

    [Fact]
    public void A_route_passes_its_nodes_wherever_its_object_stands_and_faces()
    {
        var path = new SceneObject("Path") { Position = new(1, 0, 0), Rotation = Quaternion.CreateFromYawPitchRoll(1, 0, 0), Scale = new(2) };
        var route = path.Add<Route>();
        route.Nodes = [default, new(0, 2, 0), new(0, 2, 6)];
        Assert.Equal(0, (Route.Between(route.Points, 0.5f) - new Vector3(1, 2, 0)).Length(), 1e-4f);
        Assert.Equal(0, (Route.Between(route.Points, 1) - new Vector3(1, 2, 6)).Length(), 1e-4f);
    }
}
