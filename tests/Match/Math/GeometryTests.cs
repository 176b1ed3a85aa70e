namespace Courtlark.Match.Tests;

public class GeometryTests
{
    static Number N(int raw) => new(raw);
    static Vector3 V(int x, int y, int z) => new(N(x), N(y), N(z));

    [Fact]
    public void Products_lengths_and_quotients()
    {
        Assert.Equal(Number.zero, Vector3.Dot(V(1, 0, 0), V(1, 0, 0)));
        Assert.Equal((Number)3, Vector3.Dot(Vector3.one, Vector3.one));
        Assert.Equal((Number)5, new Vector3(3, 4, 0).magnitude);
        Assert.Equal(Vector3.zero, Vector3.zero.normalized);
        Assert.Equal(V(10, 10, 60), V(10, 20, 30) / V(1024, 2048, 512));
        Assert.Equal(-10035, Vector3.gravity.y.raw);
    }

    [Fact]
    public void Angles_and_turns()
    {
        Assert.Equal(0, Vector3.AngleRad(Vector3.up, Vector3.up).raw);
        Assert.Equal(1608, Vector3.AngleRad(Vector3.up, Vector3.right).raw);
        Assert.Equal(1608, Vector3.AngleRad(Vector3.zero, Vector3.right).raw);
        Assert.Equal(92131, Vector3.FromToAngle(Vector3.forward, Vector3.right).raw);
        Assert.Equal(276509, Vector3.FromToAngle(Vector3.forward, Vector3.left).raw);
        // Halfway from front to back lies the right side.
        Assert.Equal(Vector3.right, Vector3.Slerp(Vector3.forward, Vector3.back, Math.HALF_PI));
        Assert.Equal(Vector3.right, Vector3.Slerp(Vector3.forward, Vector3.right, Math.PI));
        Assert.Equal(Math.Sin(N(804)), Vector3.Slerp(Vector3.forward, Vector3.right, N(804)).x);
    }

    [Fact]
    public void Rotations()
    {
        Assert.Equal(Quaternion.identity, Quaternion.Euler(0, 0, 0));
        Assert.Equal(new Quaternion(0, N(724), 0, N(724)), Quaternion.Euler(0, 90, 0));
        Assert.Equal(Quaternion.identity, Quaternion.LookRotation(Vector3.forward));
        Assert.Equal(Quaternion.identity, new Quaternion(0, 0, 0, 0).normalized);
        Assert.Equal(new Quaternion(0, N(-724), 0, N(724)), new Quaternion(0, N(-724), 0, N(724)).normalized);

        // Each way of looking takes another branch; all of them must turn "forward" there.
        Vector3[] directions = [Vector3.right, Vector3.left, Vector3.back, new(1, 0, 1), new(-1, 0, -2), new(1, 1, -1)];
        foreach (var direction in directions)
        {
            var turned = Quaternion.LookRotation(direction) * Vector3.forward;
            Assert.True((turned - direction.normalized).magnitude < new Number(0, 60), $"{direction}: {turned}");
        }
        foreach (var angle in new[] { 30, 60, 300 })
            Assert.True(Number.Approximately(Quaternion.Euler(angle, 0, 0).eulerAngles.x, angle, Number.one));
    }

    [Fact]
    public void Text()
    {
        Assert.Equal(new Vector3(1, 2, 3), Vector3.Parse("(1, 2, 3)"));
        Assert.Equal(new Vector3(1, 2, 3), Vector3.Parse("1 2 3"));
        Assert.Equal("The input text must contains 3 elements.", Assert.Throws<FormatException>(() => Vector3.Parse("(1, 2)")).Message);
        Assert.Equal(Quaternion.identity, Quaternion.Parse("(0,0,0,1)"));
        Assert.Equal("The input text must contains 4 elements.", Assert.Throws<FormatException>(() => Quaternion.Parse("1 2 3")).Message);
        Assert.Equal("(1, 0, 1.5)", new Vector3(1, 0, N(1536)).ToString());
    }

    sealed class Mover : IRootMotionTarget
    {
        public Vector3 Movement;
        public Quaternion Rotation;

        public void ResetRoot() { }
        public void Apply(Vector3 movement, Quaternion rotation) => (Movement, Rotation) = (movement, rotation);
        public Quaternion GetInitialRotation() => Quaternion.LookRotation(Vector3.right);
        public Vector3 GetInitialPosition() => Vector3.zero;
    }

    [Fact]
    public void Root_motion_goes_the_way_the_target_faced_unless_told_otherwise()
    {
        var mover = new Mover();
        var motion = new RootMotion(mover);
        motion.Reset();

        motion.Apply(new(0, 0, 2), 90, Number.half);
        Assert.True((mover.Movement - Vector3.right).magnitude < new Number(0, 20), $"{mover.Movement}");
        Assert.Equal(Quaternion.Euler(0, 90, 0), mover.Rotation);

        motion.dirMove = Vector3.forward;
        motion.Apply(new(0, 0, 3), 90, Number.one);
        Assert.Equal(Vector3.forward, mover.Movement);
        Assert.Equal(Quaternion.identity, mover.Rotation);

        motion.scale = Vector3.zero;
        motion.Apply(new(0, 0, 9), 60, Number.one);
        Assert.Equal(Vector3.zero, mover.Movement);
        Assert.Equal(Quaternion.Euler(0, -30, 0), mover.Rotation);
    }
}
