namespace Courtlark.Client.Tests;

public sealed class FootworkTests : PlayTest
{
    const float FRAME = 1 / 60f;

    [Fact]
    public void Legs_run_on_while_the_match_stops_and_starts_him_and_stand_when_he_gets_nowhere()
    {
        BeginGame();
        TurnUntil(() => Match.IsInState(MatchState.State.ePlaying));
        var player = Own.m_team.m_members.Find(member => member != Own)!;
        var view = Client.mCurMatchView!.GetPlayerView(player.index)!;
        player.position = new(-7, 0, 1);
        player.forward = IM.Vector3.right;

        Go(pace: 4, frames: 30);
        Assert.Equal(30, Go(pace: 4, frames: 30));
        Assert.InRange(Go(pace: 0, frames: 60), 0, 33);

        // Returns the frames in which he is seen to run.
        int Go(int pace, int frames)
        {
            var running = 0;
            for (var frame = 0; frame < frames; frame++)
            {
                if (frame % 5 == 0)
                    player.animMgr.CrossFade(frame % 10 == 0 ? "stand" : "run", false);
                player.position += new IM.Vector3(Number.one * pace / 60, 0, 0);
                Step(1, FRAME);
                running += view.IsWaiting ? 0 : 1;
            }
            return running;
        }
    }
}
