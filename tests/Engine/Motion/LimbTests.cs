namespace Courtlark.Engine.Tests.Motion;

public class LimbTests : EngineTest
{
    /// <summary>An upper arm of 0.3 m, a forearm of 0.25 m, and the hand.</summary>
    static SceneObject Arm()
    {
        SceneObject shoulder = new("shoulder") { Position = new(0, 1.4f, 0) };
        SceneObject elbow = new("elbow") { Parent = shoulder, LocalPosition = new(0, -0.3f, 0) };
        return new("hand") { Parent = elbow, LocalPosition = new(0, -0.2f, 0.15f) };
    }

    [Theory]
    [InlineData(0.3f, 1.5f, 0.1f, 0)]
    [InlineData(0, 2.4f, 0, 0.45f)]
    [InlineData(0, 1.4f, 0, 0.07f)]
    public void The_end_reaches_the_goal_or_comes_as_near_as_the_limb_allows(float x, float y, float z, float missing)
    {
        var hand = Arm();
        Limb.Reach(hand, new(x, y, z));
        Assert.InRange(Vector3.Distance(hand.Position, new(x, y, z)), missing - 0.01f, missing + 0.01f);
    }
}
