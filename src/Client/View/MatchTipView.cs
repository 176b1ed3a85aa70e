namespace Courtlark.Client;

/// <summary>Short tips over heads, over the basket and on the screen.</summary>
public sealed class MatchTipView(MatchView matchView) : ViewBase(0)
{
    readonly MatchView _matchView = matchView;

    public override string name => "MatchTipView";

    public void ShowPlayerTip(Player player, string? tipSprite) { }
    public void ShowHeadTip(PlayerView playerView, string str) { }
    public void ShowTips(Vector3 worldPos, string tips, Color color, bool isShow) { }
    public void ShowAnimTip(string spriteTip) { }
    public void HideAnimTip(string spriteTip) { }
}
