namespace Courtlark.Client.Tests;

public sealed class PlayersApartTests : PlayTest
{
    void BeginPlay()
    {
        BeginGame();
        TurnUntil(() => Match.IsInState(MatchState.State.ePlaying));
        foreach (var player in Match.playerMgr.m_Players)
            player.operMode = Player.OperMode.None;
    }

    Player Mate => Own.m_team.m_members.Find(member => member != Own)!;
    Player Rival => Own.rivalTeam.m_members[0];

    PlayerView ViewOf(Player player) => Client.mCurMatchView!.GetPlayerView(player.index)!;
    Vector3 Seen(Player player) => ViewOf(player).model!.root!.Position with { Y = 0 };

    [Fact]
    public void Four_behind_each_other_are_seen_beside_each_other_and_the_one_with_the_ball_hardly_moves()
    {
        BeginPlay();
        var holder = Match.mCurScene.mBall!.m_owner!;
        Player[] row = [holder, .. Match.playerMgr.m_Players.Where(player => player != holder).Take(3)];

        foreach (var (i, player) in row.Index())
            player.position = new(0, 0, 9 + Number.half * i);
        Step(90);

        Assert.Equal(0, Seen(holder).X, 0.25f);
        var places = row.Select(player => Seen(player).X).Order().ToArray();
        for (var i = 1; i < places.Length; i++)
            Assert.InRange(places[i] - places[i - 1], 0.25f, 1.25f);
    }

    [Fact]
    public void After_a_skip_everybody_is_in_his_place()
    {
        BeginPlay();
        Rival.position = Mate.position;
        Step(30);
        TurnController.Instance.playMode = TurnController.PlayMode.FastReplay;
        for (var turn = 0; turn < 5; turn++)
            Turn();
        Assert.All(Match.playerMgr.m_Players, player => Assert.Equal(0, ViewOf(player).Footing.Offset.Length(), 0.01f));
    }

    [Fact]
    public void Two_in_the_same_place_are_seen_side_by_side_and_go_back_when_it_is_free()
    {
        BeginPlay();
        var (mate, rival) = (Mate, Rival);

        mate.position = rival.position = new(-5, 0, 2);
        Step(60);
        Assert.InRange(Vector3.Distance(Seen(mate), Seen(rival)), 0.55f, 1.3f);
        Assert.Equal(mate.position, rival.position);

        // A pose begins at its own place, without the offset by which he had stepped aside.
        mate.m_StateMachine.SetState(PlayerState.State.eNone);
        ViewOf(mate).PlayPose(new SceneObject("Pose") { Position = new(-5, 0, 2) }.Add<UResultPose>());
        Step();
        Assert.Equal(0, Vector3.Distance(Seen(mate), new(-5, 0, 2)), 0.03f);
        mate.m_StateMachine.SetState(PlayerState.State.eStand);

        rival.position = new(5, 0, 2);
        Step(120);
        Assert.Equal(0, Vector3.Distance(Seen(mate), new(-5, 0, 2)), 0.03f);

        // Nobody makes room for a hidden player.
        ViewOf(rival).Hide();
        rival.position = new(-5, 0, 2);
        Step(60);
        Assert.Equal(0, Vector3.Distance(Seen(mate), new(-5, 0, 2)), 0.03f);
    }

    [Theory]
    [InlineData(1, 0)]
    [InlineData(0, 1)]
    [InlineData(1, 1)]
    public void A_runner_whom_the_match_sends_through_somebody_goes_round_him(int right, int ahead)
    {
        const float Frame = 1 / 60f;
        BeginPlay();
        var (runner, guard) = (Mate, Rival);
        var way = new IM.Vector3(right, 0, ahead);
        (guard.position, runner.position) = (new(-5, 0, 3), new IM.Vector3(-5, 0, 3) - 2 * way);
        Step(60);

        var (nearest, fastest, before) = (float.MaxValue, 0f, Seen(guard));
        for (var frame = 0; frame < 60; frame++)
        {
            runner.position += way * Number.one / 15;
            Step(1, Frame);
            nearest = Math.Min(nearest, Vector3.Distance(Seen(runner), Seen(guard)));
            fastest = Math.Max(fastest, Vector3.Distance(Seen(guard), before) / Frame);
            before = Seen(guard);
        }
        Assert.True(nearest > 0.5f, $"They came within {nearest} m.");
        Assert.True(fastest < 4, $"The guard was pushed away at {fastest} m/s.");

        var past = Seen(runner) - Seen(guard);
        Assert.True(past.X * right + past.Z * ahead > 1, $"He is still held up: {past}");
    }

    [Fact]
    public void Two_who_jump_at_each_other_land_on_the_sides_from_which_they_came()
    {
        BeginPlay();
        var (jumper, rival) = (Mate, Rival);
        (jumper.position, rival.position) = (new(-5, 0, 2), new(-4, 0, 2));
        Step(60);

        jumper.m_bOnGround = rival.m_bOnGround = false;
        for (var tenths = 0; tenths < 14; tenths++)
        {
            rival.position -= new IM.Vector3(Number.one / 10, 0, 0);
            Step(3);
        }
        Step(30);
        Assert.True(rival.position.x < jumper.position.x);
        Assert.InRange(Seen(rival).X - Seen(jumper).X, 0.5f, 1.2f);
    }
}
