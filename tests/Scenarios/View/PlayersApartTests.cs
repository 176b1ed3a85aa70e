namespace Courtlark.Client.Tests;

public sealed class PlayersApartTests : PlayTest
{
    [Fact]
    public void Four_behind_each_other_are_seen_beside_each_other_and_the_one_with_the_ball_stays()
    {
        BeginGame();
        TurnUntil(() => Match.IsInState(MatchState.State.ePlaying));
        foreach (var player in Match.playerMgr.m_Players)
            player.operMode = Player.OperMode.None;
        var holder = Match.mCurScene.mBall!.m_owner!;
        Player[] row = [holder, .. Match.playerMgr.m_Players.Where(player => player != holder).Take(3)];

        foreach (var (i, player) in row.Index())
            player.position = new(0, 0, 9 + Number.half * i);
        Step(90);

        Assert.Equal(0, Across(holder), 0.01f);
        var places = row.Select(Across).Order().ToArray();
        for (var i = 1; i < places.Length; i++)
            Assert.InRange(places[i] - places[i - 1], 0.25f, 1.25f);

        float Across(Player player) => Client.mCurMatchView!.GetPlayerView(player.index)!.Sidestep.Aside;
    }

    [Fact]
    public void Two_in_the_same_place_are_seen_side_by_side_and_go_back_when_it_is_free()
    {
        BeginGame();
        TurnUntil(() => Match.IsInState(MatchState.State.ePlaying));
        var view = Client.mCurMatchView!;
        var mate = Own.m_team.m_members.Find(member => member != Own)!;
        var rival = Own.rivalTeam.m_members[0];
        foreach (var player in Match.playerMgr.m_Players)
            player.operMode = Player.OperMode.None;

        Put(mate, new(-5, 0, 2));
        Put(rival, new(-5, 0, 2));
        Step(60);
        Assert.InRange(Vector3.Distance(Seen(mate), Seen(rival)), 0.55f, 1.3f);
        Assert.Equal(mate.position, rival.position);

        // A pose begins at its own place, without the offset by which he had stepped aside.
        mate.m_StateMachine.SetState(PlayerState.State.eNone);
        view.GetPlayerView(mate.index)!.PlayPose(new SceneObject("Pose") { Position = new(-5, 0, 2) }.Add<UResultPose>());
        Step();
        Assert.Equal(0, Vector3.Distance(Seen(mate), new(-5, 0, 2)), 0.03f);
        mate.m_StateMachine.SetState(PlayerState.State.eStand);

        Put(rival, new(5, 0, 2));
        Step(120);
        Assert.Equal(0, Vector3.Distance(Seen(mate), new(-5, 0, 2)), 0.03f);

        // Nobody makes room for a hidden player.
        view.GetPlayerView(rival.index)!.Hide();
        Put(rival, new(-5, 0, 2));
        Step(60);
        Assert.Equal(0, Vector3.Distance(Seen(mate), new(-5, 0, 2)), 0.03f);

        Vector3 Seen(Player player) => view.GetPlayerView(player.index)!.model!.root!.Position with { Y = 0 };

        static void Put(Player player, IM.Vector3 place) => player.position = place;
    }

    [Fact]
    public void Two_who_jump_at_each_other_land_on_the_sides_from_which_they_came()
    {
        BeginGame();
        TurnUntil(() => Match.IsInState(MatchState.State.ePlaying));
        var (jumper, rival) = (Own.m_team.m_members.Find(member => member != Own)!, Own.rivalTeam.m_members[0]);
        foreach (var player in Match.playerMgr.m_Players)
            player.operMode = Player.OperMode.None;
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
        Assert.InRange(Seen(rival) - Seen(jumper), 0.5f, 0.8f);

        // Back on their feet, they go around each other to their places in the match.
        jumper.m_bOnGround = rival.m_bOnGround = true;
        Step(120);
        Assert.True(Seen(rival) < Seen(jumper));

        float Seen(Player player) => Client.mCurMatchView!.GetPlayerView(player.index)!.model!.root!.Position.X;
    }
}
