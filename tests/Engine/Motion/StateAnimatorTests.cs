namespace Courtlark.Engine.Tests.Motion;

public class StateAnimatorTests : EngineTest
{
    [Fact]
    public void States_follow_triggers_values_and_ends()
    {
        var part = new SceneObject("Part");
        new SceneObject("Gem", part);
        var animator = part.Add<StateAnimator>();
        animator.Machine = "Outfit/Gem";
        var left = new List<string>();
        animator.Left = left.Add;
        Step();
        Assert.Equal("Idle", animator.State);
        Assert.Equal(["Idle", "EventAnim"], animator.Clips.Select(clip => clip.Name));

        animator.Trigger("EventTrigger");
        Step();
        Assert.Equal("EventAnim", animator.State);
        Assert.True(animator.InTransition);
        Step(30);
        Assert.Equal("Idle", animator.State);

        animator.Set("IsOpen", 1);
        Step(2);
        Assert.Equal("Open", animator.State);
        Assert.Equal(["Idle", "EventAnim", "Idle"], left);
    }

    [Fact]
    public void A_state_shows_in_the_frame_in_which_it_is_played()
    {
        var part = new SceneObject("Part");
        var gem = new SceneObject("Gem", part);
        var animator = part.Add<StateAnimator>();
        animator.Machine = "Outfit/Gem";
        animator.Instead["Idle"] = ClipReader.Read("Gem at 0:7 1:8", "Own.clip");
        animator.Play("Idle");
        animator.Advance(0);
        Assert.Equal(7, gem.LocalPosition.X);

        animator.Play("Dance");
        Assert.Contains("Outfit/Gem.states has no state 'Dance'", Assert.Single(Lines));
    }
}
