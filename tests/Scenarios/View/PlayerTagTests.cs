namespace Courtlark.Client.Tests;

public sealed class PlayerTagTests : PlayTest
{
    [Fact]
    public void Everybody_has_his_whole_name_and_room_for_a_mark()
    {
        EnterCourt();
        var view = Client.mCurMatchView!;
        foreach (var player in view.match.playerMgr.m_Players)
        {
            var tag = view.GetPlayerView(player.index)!.infoVisualizer!;
            Assert.Equal(player.m_name, tag.goPlayerInfo!.Need<Label>("Name").Text);
            Assert.Equal((90, 120), (tag.goState!.Need<Sprite>("sprite").Width, tag.goState!.Need<Sprite>("sprite").Height));
        }
    }
}
