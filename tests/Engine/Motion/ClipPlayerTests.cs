namespace Courtlark.Engine.Tests.Motion;

public class ClipPlayerTests : EngineTest
{
    readonly SceneObject top = new("Top");
    readonly SceneObject hips, chest, hand;
    readonly ClipPlayer player;
    readonly Witness witness;

    public ClipPlayerTests()
    {
        hips = new("Hips", top);
        chest = new("Chest", hips);
        hand = new("Hand", chest);
        player = top.Add<ClipPlayer>();
        witness = top.Add<Witness>();
    }

    sealed class Witness : Component
    {
        public List<string> Calls { get; } = [];
        public void OnStep() => Calls.Add("step");
        public void OnShout(string text) => Calls.Add(text);
    }

    [Theory]
    [InlineData(1, 0.5f, 5)]
    [InlineData(2, 0.25f, 5)]
    [InlineData(0, 0.5f, 0)]
    [InlineData(-1, 0.25f, 7.5f)]
    [InlineData(1, 3, 10)]
    public void A_clip_plays_at_its_speed(float speed, float seconds, float at)
    {
        player.Add(Walk()).Speed = speed;
        Assert.True(player.Play("Walk"));
        Step(50, seconds / 50);

        Assert.Equal(at, hips.LocalPosition.X, 1e-3);
        Assert.Equal(at < 10, player.Playing);
    }

    [Theory]
    [InlineData(Wrap.Loop, 2.5f, 5)]
    [InlineData(Wrap.PingPong, 1.25f, 7.5f)]
    [InlineData(Wrap.Once, 2.5f, 10)]
    public void A_clip_repeats_as_it_is_told(Wrap wrap, float time, float at)
    {
        var state = player.Add(Walk());
        state.Wrap = wrap;
        player.Play("Walk");
        state.Time = time;
        player.Sample();
        Assert.Equal(at, hips.LocalPosition.X, 1e-3);
    }

    [Fact]
    public void A_fade_goes_from_pose_to_pose()
    {
        player.Add(Hold("Low", 0));
        player.Add(Hold("High", 4));
        player.Play("Low");
        Step();
        player.Fade("High", 0.2f);
        var heights = new List<float>();
        for (var i = 0; i < 12; i++)
        {
            Step();
            heights.Add(hips.LocalPosition.Y);
        }

        Assert.Equal([0.4f, 0.8f, 1.2f, 1.6f, 2, 2.4f, 2.8f, 3.2f, 3.6f, 4, 4, 4], heights.Select(height => MathF.Round(height, 3)));
        Assert.False(player.IsPlaying("Low"));
    }

    [Fact]
    public void A_clip_fades_into_its_own_beginning()
    {
        var walk = player.Add(Walk());
        player.Play("Walk");
        Step(25);
        player.Fade("Walk", 0.2f);
        walk.Time = 0;
        Step(5);
        Assert.Equal((6 + 1) / 2f, hips.LocalPosition.X, 1e-3);
        Step(5);
        Assert.Equal(2, hips.LocalPosition.X, 1e-3);
        Assert.Equal(["Walk"], player.States.Select(state => state.Name));
    }

    [Fact]
    public void An_ended_clip_keeps_its_pose_for_the_next_fade_but_leaves_the_object_alone()
    {
        player.Add(Walk());
        player.Add(Hold("Low", 0));
        player.Play("Walk");
        Step(60);
        Assert.False(player.Playing);
        hips.LocalPosition = new(3, 3, 3);
        Step();
        Assert.Equal(new(3, 3, 3), hips.LocalPosition);

        player.Fade("Low", 0.2f);
        Step(5);
        Assert.Equal(5, hips.LocalPosition.X, 1e-3);
    }

    [Fact]
    public void An_upper_layer_moves_only_its_bones()
    {
        player.Add(Hold("Run", 1));
        var pass = player.Add(Hold("Pass", 5), "Pass_mixing");
        pass.Layer = 1;
        pass.Only.Add(chest);
        player.Play("Run");
        player.Play("Pass_mixing");
        Step(20);

        Assert.Equal(1, hips.LocalPosition.Y, 1e-3);
        Assert.Equal(5, chest.LocalPosition.Y, 1e-3);
        Assert.Equal(5, hand.LocalPosition.Y, 1e-3);
        Step(60);
        Assert.Equal(1, hand.LocalPosition.Y, 1e-3);
    }

    [Fact]
    public void Events_fire_once_each_time_they_are_passed()
    {
        var clip = Walk();
        clip.Wrap = Wrap.Loop;
        clip.Events.AddRange([new(0, "OnShout", "go"), new(0.5f, "OnStep"), new(0.6f, "NobodyHearsThis")]);
        player.Add(clip);
        player.Play("Walk");
        Step(110);
        Assert.Equal(["go", "step", "go", "step", "go"], witness.Calls);
    }

    [Fact]
    public void A_clip_that_fades_out_sends_no_more_events()
    {
        var clip = Walk();
        clip.Events.Add(new(0.5f, "OnStep"));
        player.Add(clip);
        player.Add(Hold("Pass", 5));
        player.Play("Walk");
        Step(20);
        player.Fade("Pass", 0.3f);
        Step(10);
        Assert.Empty(witness.Calls);
    }

    [Fact]
    public void A_copy_of_a_clip_has_its_own_events()
    {
        var clip = Walk();
        var copy = player.Add(clip, "Copy");
        copy.Clip.Events.Add(new(0.1f, "OnStep"));
        Assert.Empty(clip.Events);
        Assert.Equal("Copy", copy.Name);
    }

    [Fact]
    public void Posing_allocates_nothing()
    {
        player.Add(Walk()).Wrap = Wrap.Loop;
        var other = player.Add(Hold("Pass", 5));
        (other.Layer, other.Wrap) = (1, Wrap.Loop);
        other.Only.Add(chest);
        player.Play("Walk");
        player.Play("Pass");
        Step(50);
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 100; i++)
            player.Advance();
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
    }

    [Fact]
    public void Bones_that_nobody_sees_rest()
    {
        player.Add(Walk()).Wrap = Wrap.Loop;
        player.Play("Walk");
        player.LastSeen = Clock.Frame;
        Step(20);
        Assert.InRange(hips.LocalPosition.X, 0, 1);

        player.AlwaysAnimate = true;
        Step();
        Assert.Equal(4.2f, hips.LocalPosition.X, 1e-3);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void An_arm_that_is_raised_while_it_swings_goes_up_in_one_arc(int layer)
    {
        player.Add(Arm("Swing", -110, -70));
        player.Add(Arm("Raise", 90, 90)).Layer = layer;
        player.Play("Swing");
        Step(15);
        player.Fade("Raise", 0.4f);
        for (var i = 0; i < 20; i++)
        {
            var before = hand.Forward;
            Step();
            Assert.InRange(Turn.Angle(before, hand.Forward), 0, 20);
        }
        Assert.Equal(90, Turn.Angle(hand.Forward, Vector3.UnitZ), 0.1);
    }

    [Fact]
    public void A_clip_for_a_screen_is_text()
    {
        var clip = ClipReader.Read("""
            # A window rolls in.
            .      at     0:-1280,0  0.4:0,0
            Hips   scale  0:0  0.2:1
            0.4    !OnShout done
            Hips   sparkle  0:1
            """, "Roll.clip");
        player.Add(clip, "Roll");
        player.Play("Roll");
        Step(10);
        Assert.Equal(-640, top.LocalPosition.X, 1e-2);
        Assert.Equal(1, hips.Scale.X, 1e-5);
        Step(15);
        Assert.Equal(Vector3.Zero, top.LocalPosition);
        Assert.Equal(["done"], witness.Calls);
        Assert.Contains("Roll.clip line 5", Assert.Single(Lines));
    }

    /// <summary>Ten metres in a second.</summary>
    static Clip Walk() => new(new(1, 1, [new("Hips", Channel.At, [default, new(10, 0, 0, 0)])])) { Name = "Walk" };

    /// <summary>Swings between two angles, in degrees from the pose in which the body was made.</summary>
    static Clip Arm(string name, float from, float to)
    {
        Vector4[] values = [.. new[] { from, to }.Select(angle => Turn.By(angle, 0, 0)).Select(turn => new Vector4(turn.X, turn.Y, turn.Z, turn.W))];
        return new(new(1, 1, [new("Hips/Chest/Hand", Channel.Rotation, values)])) { Name = name };
    }

    static Clip Hold(string name, float height)
    {
        Vector4[] values = [new(0, height, 0, 0), new(0, height, 0, 0)];
        return new(new(1, 1, [new("Hips", Channel.At, values), new("Hips/Chest", Channel.At, values), new("Hips/Chest/Hand", Channel.At, values)])) { Name = name };
    }
}
