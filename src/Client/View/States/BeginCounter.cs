namespace Courtlark.Client;

/// <summary>The countdown when a phase of the match begins: a tip-off or a possession.</summary>
sealed class BeginCounter
{
    const string PATH = "Prefab/GUI/UIBeginCounter";

    SceneObject? m_goBeginUI;

    /// <param name="lastWord">The picture that follows the numbers; without it, the template's own.</param>
    public void Show(MatchView view, string? lastWord = null)
    {
        if (m_goBeginUI == null)
        {
            m_goBeginUI = view.TakePart(PATH, UIManager.Instance?.m_uiRootBasePanel);
            if (m_goBeginUI == null)
            {
                Log.Error("Error -- can not find ui resource UIBeginCounter");
                return;
            }
            if (lastWord != null && m_goBeginUI.Get<Sprite>("Counter/Begin") is { } word)
            {
                word.Image = lastWord;
                (word.Width, word.Height) = (156, 83);
            }
            DepthOrder.RaiseAboveParent(m_goBeginUI);
        }
        m_goBeginUI.GetBelow<ClipPlayer>(inactive: true)?.Restart("counter");
    }

    public void GiveBack(MatchView view)
    {
        if (m_goBeginUI != null)
            view.ReleaseObject(m_goBeginUI, PATH);
        m_goBeginUI = null;
    }
}
