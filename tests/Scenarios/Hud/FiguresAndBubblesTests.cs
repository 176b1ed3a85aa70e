namespace Courtlark.Client.Tests;

public sealed class FiguresAndBubblesTests : PlayTest
{
    [Fact]
    public void The_figures_come_down_as_soon_as_one_changes_and_fold_five_seconds_later()
    {
        EnterCourt();
        TurnUntil(() => Match.IsInState(MatchState.State.ePlaying));
        var row = Display.Object.Need("NormalUINode/TL_Board/Board/Board");
        Display.EnableStatisticsVisible(true);
        Display.UpdateStatistics(3, 0, 0, 0, init: true);
        Step(20);
        Assert.False(row.Active);

        Display.UpdateStatistics(3, 0, 0, 1, init: false);
        Step(20);
        Assert.True(row.Active);
        Assert.Equal(-8, row.LocalPosition.Y, 0.01f);
        Assert.Equal("1", row.Need<Label>("Info/Block/Num").Text);

        Step(200);
        Assert.True(row.Active);
        Step(110);
        Assert.False(row.Active);
    }

    [Fact]
    public void A_player_has_one_bubble_at_a_time()
    {
        EnterCourt();
        var bubbles = Display.m_msgHomeBlobs!;
        var place = bubbles.Object.Parent!;
        var others = place.Children.Count;
        IEnumerable<string> Said() => place.Children.Skip(others).Select(bubble => bubble.GetBelow<Label>()!.Text);

        bubbles.AddNewBlob(new() { playerId = 0, pop_text = "Pass!" }, true);
        bubbles.AddNewBlob(new() { playerId = 1, pop_text = "Here!" }, true);
        Step(50);
        Assert.Equal(["Pass!", "Here!"], Said());

        bubbles.AddNewBlob(new() { playerId = 0, pop_text = "Now!" }, true);
        Step(50);
        Assert.Equal(["Now!"], Said());
        bubbles.RemoveCurrnetBlob(Match.playerMgr.GetPlayerByIndex(0)!);
        Step();
        Assert.Empty(Said());
    }

    [Fact]
    public void What_the_player_says_comes_back_to_all_and_then_every_button_rests()
    {
        EnterCourt();
        var messages = Display.Object.GetBelow<QuickMessages>()!;
        messages.ShowAll = true;
        Step();
        var buttons = Display.Object.Need("NormalUINode/RightButton/LeftButton");
        var (mark, talk) = (buttons.Need("Grid2/ButtonMark"), buttons.Need("ButtonTalk"));
        TurnUntil(() => Match.IsInState(MatchState.State.ePlaying));
        messages.OnClickMsg(talk);
        Assert.True(buttons.Need("Grid").Active);
        messages.OnClickMsg(mark);
        Assert.False(buttons.Need("Grid").Active);
        Assert.False(talk.Get<Button>()!.Enabled);
        var places = Display.m_msgHomeBlobs!.Object.Parent!;
        StepUntil(() => places.Children.Any(bubble => bubble.Active && bubble.GetBelow<Label>()?.Text == "Here!"));
        Step(160);
        Assert.True(talk.Get<Button>()!.Enabled);
    }

    [Fact]
    public void The_score_follows_once_its_change_has_been_seen()
    {
        EnterCourt();
        Display.EnableStatisticsVisible(true);
        var pane = Display.Object.Need("NormalUINode/TL_Board/Board/MVPInfo");
        var (score, change) = (pane.Need<Label>("CurScroe/Label"), pane.Need<Label>("ValueLabel"));
        Display.UpdateMVPScore(52, Own);
        Display.UpdateMVPScore(52 + Number.half, Own);
        Assert.Equal(("50.0", "[00FF0CFF]+0.5[-]"), (score.Text, change.Text));
        Step(140);
        Assert.True(change.Object.Active);
        Step(15);
        Assert.False(change.Object.Active);
        Assert.Equal("52.5", score.Text);
        Assert.Equal("grade_c", pane.Need<Sprite>("LevelLabel").Image);
        Display.UpdateMVPScore(-1, Own);
        Step(160);
        Assert.Equal(("0.0", Number.minus_one), (score.Text, pane.Get<MvpScore>()!.lastScore));
    }
}
