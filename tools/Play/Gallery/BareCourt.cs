using Courtlark.Client;
using Courtlark.Engine;

namespace Courtlark.Play;

/// <summary>A match without its displays, the marks at the players, and the music.</summary>
sealed class BareCourt : Component
{
    protected override void OnStarted()
    {
        UIManager.Instance?.m_uiCamera?.Object.Get<Camera>()?.Sees = 0;
        AudioManager.Instance.m_BgmChannel?.mute = true;
    }

    protected override void OnLateFrame()
    {
        if (GameSystem.Instance.mClient is not { mCurMatch: { } match, mCurMatchView: { } view })
            return;
        foreach (var player in match.playerMgr.m_Players)
        {
            if (view.GetPlayerView(player.index) is not { } shown)
                continue;
            shown.HideIndicator();
            shown.ShowBallOwnerIndicator(false);
            shown.ShowBallTargetIndicator(false);
            shown.infoVisualizer?.SetActive(false);
        }
    }
}
