using AnimEvent = Courtlark.Match.PlayerActionEventHandler.AnimEvent;

namespace Courtlark.Match.Tests;

public class AnimationManagerTests
{
    static readonly Number STEP = new(0, 50);

    sealed class Listener : PlayerActionEventHandler.IListener, AnimationManager.IView
    {
        public readonly List<AnimEvent> Events = [];
        public readonly List<string> Calls = [];

        public void OnEvent(AnimEvent animEvent, Player sender, object? context) => Events.Add(animEvent);
        public void Play(string clip) => Calls.Add($"play {clip}");
        public void CrossFade(string lastClip, string newClip, Number length) => Calls.Add($"fade {lastClip}>{newClip} {length.raw}");
        public void Stop() => Calls.Add("stop");
        public void SetTime(string clip, Number time) { }
        public void SetSpeed(string clip, Number speed) { }
    }

    readonly Player player = TestMatch.Create(TestMatch.Data(MatchType.MT_NORMAL)).playerMgr.m_Players[0];
    readonly Listener listener = new();

    public AnimationManagerTests()
    {
        player.eventHandler.AddListener(listener);
        player.animMgr.AddListener(listener);
    }

    [Fact]
    public void Event_at_the_start_fires_once_on_the_first_advance()
    {
        player.animMgr.Play(TestClips.Walk, false);

        Update(1);
        Assert.Empty(listener.Events);
        Update(1);
        Assert.Equal([AnimEvent.eStep], listener.Events);
        Update(30);
        Assert.Equal([AnimEvent.eStep, AnimEvent.ePlayerGround], listener.Events);
        Assert.Null(player.animMgr.curPlayInfo);
    }

    [Fact]
    public void Loop_fires_its_events_in_each_round()
    {
        var info = player.animMgr.Play(TestClips.Loop, false);
        Update(1 + 50);

        Assert.Equal(2, listener.Events.Count);
        Assert.True(info.time > 2 && info.realTime < 1);
    }

    [Fact]
    public void Cross_fade_takes_weight_from_the_old_clip_and_gives_it_to_the_new()
    {
        var from = player.animMgr.Play(TestClips.Hold, false);
        Update(2);
        var to = player.animMgr.CrossFade(TestClips.Loop, false);
        Assert.Equal($"fade {TestClips.Hold}>{TestClips.Loop} 307", listener.Calls[^1]);

        List<(int, int)> weights = [];
        for (var i = 0; i < 8; i++)
        {
            Update(1);
            weights.Add((from.blendWeight.raw, to.blendWeight.raw));
        }

        // The first step belongs to the start; 0.3 s are used up in the seventh after it.
        Assert.Equal([(307, 0), (256, 51), (205, 102), (154, 153), (103, 204), (52, 255), (1, 306), (0, 307)], weights);
        Assert.False(from.isPlaying);
        Assert.True(to.isPlaying);
    }

    [Fact]
    public void Event_that_turns_the_clip_round_rewinds_it_to_that_moment()
    {
        var info = player.animMgr.Play(TestClips.Walk, false);
        player.eventHandler.AddListener(new Reverser());
        Update(1 + 11);

        Assert.Equal(Number.minus_one, info.speed);
        Assert.Equal(Number.half, info.time);
    }

    sealed class Reverser : PlayerActionEventHandler.IListener
    {
        public void OnEvent(AnimEvent animEvent, Player sender, object? context)
        {
            if (animEvent == AnimEvent.ePlayerGround)
                sender.animMgr.SetSpeed(Number.minus_one);
        }
    }

    [Fact]
    public void Root_moves_the_player_and_overlay_does_not()
    {
        player.position = new(2, 0, 3);
        player.rotation = Quaternion.identity;
        player.animMgr.Play(TestClips.Walk, true).rootMotion!.Reset();
        player.animMgr.Play(TestClips.Hold + "_mixing", true).rootMotion!.Reset();
        Update(1 + 10);

        Assert.Equal(2, player.position.x);
        Assert.True(Math.Abs(player.position.z - new Number(3, 500)) < new Number(0, 20));
    }

    [Fact]
    public void Node_is_where_the_clip_holds_it()
    {
        player.position = new(1, 0, 1);
        player.rotation = Quaternion.identity;
        player.scale = Vector3.one;
        var info = player.animMgr.GetPlayInfo(TestClips.Hold);

        Assert.True(player.animMgr.GetWorldNodePos(SampleNode.Ball, info, Number.one, out var ball));
        Assert.True((ball - new Vector3(new(1, 200), new(1, 200), new(1, 400))).magnitude < new Number(0, 10));
        Assert.False(player.animMgr.GetWorldNodePos(SampleNode.Ball, info, 3, out ball));
        Assert.Equal(Vector3.zero, ball);
    }

    [Fact]
    public void Clip_without_samples_ends_at_once()
    {
        var info = player.animMgr.Play("unknown", true);
        Update(2);

        Assert.False(info.isPlaying);
        Assert.Null(player.animMgr.curPlayInfo);
    }

    [Fact]
    public void Base_clip_plays_on_when_its_own_overlay_ends()
    {
        player.animMgr.Play(TestClips.Hold + "_mixing", false);
        var info = player.animMgr.Play(TestClips.Hold, false);
        Update(2);

        Assert.Same(info, player.animMgr.curPlayInfo);
    }

    void Update(int steps)
    {
        for (var i = 0; i < steps; i++)
            player.animMgr.Update(STEP);
    }
}
