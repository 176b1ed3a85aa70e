namespace Courtlark.Client.Tests;

public sealed class StormDisplayTests : ClientTest
{
    static T Wake<T>(string template) where T : Component => Assets.Load<SceneObject>($"Prefab/GUI/{template}")!.Copy().GetBelow<T>()!;

    /// <summary>The places of the row from the left: "-" for an empty one, "/" for the separator.</summary>
    static string Row(UIMatchBlockStorm display) => string.Concat(display.Object.AllBelow<Sprite>()
        .Where(place => place.Name.StartsWith("Digit")).OrderBy(place => place.Object.LocalPosition.X)
        .Select(place => place.Image switch { "" => "-", "gameInterface_figure_blackSprit" => "/", var image => image }));

    [Fact]
    public void A_block_storm_shows_the_score_and_the_next_stars()
    {
        var display = Wake<UIMatchBlockStorm>("UIMatchBlockStorm");
        foreach (var (score, target, row) in (ReadOnlySpan<(int, int, string)>)
            [(5, 20, "--s_5/t_2t_0"), (1234, 900, "s_1s_2s_3s_4/t_9t_0t_0"), (60, 90, "-s_6s_0/t_9t_0")])
        {
            (display.score, display.maxScore) = (score, target);
            Step();
            Assert.Equal(row, Row(display));
        }
        display.starNum = 2;
        display.starNum = 1;
        Assert.Equal([true, true, false], from star in (string[])["star1", "star2", "star3"] select display.Object.Need($"Star3/{star}").Active);
    }

    [Fact]
    public void A_rebound_storm_shows_four_digits_of_each_score()
    {
        var display = Wake<UIMatchReboundStorm>("UIMatchReboundStorm");
        (display.leftScore, display.rightScore) = (12345, 7);
        Step();
        Assert.Equal("2345 0007", string.Join(' ', from side in (string[])["LeftScore", "RightScore"]
                                                   select string.Concat(from place in (string[])["Thousands", "Hundreds", "Tens", "Units"]
                                                                        select display.Object.Need<Sprite>($"{side}/{place}").Image[^1])));
        display.ShowMsg(UIMatch.MSGType.eCheckBall, false);
        Assert.Throws<NotImplementedException>(() => display.ShowMsg(UIMatch.MSGType.eCheckBall, true));
    }

    [Fact]
    public void Balls_queue_at_the_exit_and_move_up()
    {
        ConveyorBall.Clear();
        ConveyorBall.firstBall = Wake<ConveyorBall>("BallConveyor");
        var balls = ConveyorBall.firstBall.Object.Parent!;
        foreach (var isSpecial in (bool[])[false, true, false])
            ConveyorBall.AddNewBall(isSpecial);
        Step(250);
        float[] waiting = [.. balls.Children.Select(ball => ball.LocalPosition.Y)];
        Assert.True(waiting[0] < waiting[1] && waiting[1] < waiting[2]);
        Assert.Equal(["storm_ball", "storm_special", "storm_ball"], balls.Children.Select(ball => ball.Need<Sprite>().Image));

        ConveyorBall.DestroyFront();
        Step(250);
        Assert.Equal(waiting[..2], balls.Children.Select(ball => ball.LocalPosition.Y), (a, b) => Math.Abs(a - b) < 3);
    }
}
