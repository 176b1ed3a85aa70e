namespace Courtlark.Client;

/// <summary>Takes the place of the play bar when a replay is over: once more, or back.</summary>
public sealed class UIReplayEnd : Component
{
    public static void Show()
    {
        // Also while it is hidden: the viewer may show the controls again.
        GameSystem.Instance.mClient?.mCurMatchView?.m_uiMatch?.displayObject.GetBelow<UIWatchPlayBar>(inactive: true)?.Object.Active = false;
        UIManager.Instance?.CreateUI("Prefab/GUI/ReplayEnd", null, ResourceTag.etGameMatch);
    }

    protected override void OnCreated()
    {
        Object.Need("Bottom/Bar/Again").On.Click = _ => Leave(MatchReplayer.Instance.PlayAgain);
        Object.Need("Bottom/Bar/Leave").On.Click = _ => Leave(() => MatchMsgCenter.BackToHallByMatch(MatchMsgCenter.match));
    }

    void Leave(Action goOn)
    {
        Object.Destroy();
        goOn();
    }
}
