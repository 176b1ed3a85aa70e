namespace Courtlark.Client.Tests;

public sealed class StormMatchTests : PlayTest
{
    [Theory]
    [InlineData(MatchType.MT_REBOUND_STORM, 2, 0u)]
    [InlineData(MatchType.MT_BLOCK_STORM, 1, 3u)]
    public void The_conveyor_holds_the_balls_to_come_and_the_pause_key_holds_the_match(MatchType type, int rivals, uint mode)
    {
        EnterParty(type, rivals, mode);
        var storm = (GameMatch_Storm)Match;
        for (var turn = 0; turn < 1000 && storm.currBall?.m_id != 2; turn++)
            Turn();
        Assert.Equal(2u, storm.currBall?.m_id);
        Assert.Equal(from ball in storm.mCurScene.balls.Skip(1) select ball.m_special ? "storm_special" : "storm_ball",
            from waiting in Client.mCurMatchView!.m_uiMatch!.displayObject.AllBelow<ConveyorBall>() select waiting.Object.Need<Sprite>().Image);
        foreach (var held in (bool[])[true, false, true, false])
        {
            Press(Key.PadStart, held: 1, after: 10);
            Assert.Equal(held, Client.pause);
        }
    }
}
