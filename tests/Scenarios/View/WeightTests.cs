namespace Courtlark.Client.Tests;

public sealed class WeightTests : PlayTest
{
    [Fact]
    public void Whoever_turns_back_brakes_first_and_comes_to_his_exact_place()
    {
        const float Frame = 1 / 60f, Pace = 4.5f;
        BeginGame();
        TurnUntil(() => Match.IsInState(MatchState.State.ePlaying));
        var player = Own.m_team.m_members.Find(member => member != Own)!;
        var root = Client.mCurMatchView!.GetPlayerView(player.index)!.model!.root!;
        (player.position, player.velocity) = (new(-7, 0, 1), Number.one * 9 / 2);
        Step(60, Frame);

        var (before, pace, hardest) = (root.Position.X, 0f, 0f);
        for (var frame = 0; frame < 60; frame++)
        {
            player.position += new IM.Vector3((frame / 20 % 2 == 0 ? 1 : -1) * Number.one * 9 / 120, 0, 0);
            Step(1, Frame);
            var next = (root.Position.X - before) / Frame;
            hardest = Math.Max(hardest, MathF.Abs(next - pace));
            (before, pace) = (root.Position.X, next);
        }
        Assert.InRange(hardest, 0.5f, Pace);

        Step(90, Frame);
        Assert.Equal((float)player.position.x, root.Position.X, 0.01f);
    }
}
