namespace Courtlark.Client.Tests;

public sealed class DribblingTests : PlayTest
{
    [Fact]
    public void One_dribble_follows_from_the_other_though_the_match_repeats_itself()
    {
        EnterCourt();
        TurnUntil(() => Match.IsInState(MatchState.State.ePlaying));
        Match.mCurScene.mBall!.m_owner?.DropBall(Match.mCurScene.mBall.position);
        Own.GrabBall(Match.mCurScene.mBall, false);
        var view = Client.mCurMatchView!.GetPlayerView(Own.index)!;
        var before = "";
        for (var dribble = 0; dribble < 8; dribble++)
        {
            var hand = HandWithBall();
            Play("crossoverLR", seconds: 0.55f);
            var drawn = view.animView!.animation!.States.Where(state => view.animView.animation.IsPlaying(state.Name)).MaxBy(state => state.Weight)!.Name;
            Assert.NotEqual(before, drawn);
            // A name ends with the hand that has the ball, or with both when it changes: "jabR", "legsRL".
            if (dribble > 0)
                Assert.Equal(hand, drawn[drawn.TrimEnd('R', 'L').Length]);
            before = drawn;
            Play("runWithBallL", seconds: 0.05f);
        }

        char HandWithBall() => view.model!.palms.MinBy(palm => Vector3.Distance(palm!.Position, view.model.ball!.Position)) == view.model.palms[0] ? 'R' : 'L';

        static void Play(string clip, float seconds)
        {
            Own.animMgr.CrossFade(clip, false);
            for (; seconds > 0; seconds -= 0.01f)
                Step(1, 0.01f);
        }
    }
}
