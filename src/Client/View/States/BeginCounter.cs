namespace Courtlark.Client;

/// <summary>The countdown shown before a tip-off or a possession.</summary>
sealed class BeginCounter
{
    const string PATH = "Prefab/GUI/UIBeginCounter";

    /// <summary>Seconds that a possession is set up before its count begins: "GO!" comes when one may soon move, not a second too early.</summary>
    public const float SET_UP = 0.5f;

    SceneObject? m_goBeginUI;

    /// <param name="lastWord">The picture that follows the numbers; without it, the template's own.</param>
    /// <param name="after">Seconds until it begins.</param>
    public void Show(MatchView view, string? lastWord, float after = 0)
    {
        if (m_goBeginUI == null)
        {
            m_goBeginUI = view.TryGetObject(PATH);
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
            m_goBeginUI.Active = true;
            ObjectPoolManager.ResetParent(m_goBeginUI, UIManager.Instance?.m_uiRootBasePanel, Vector3.Zero, Vector3.One);
            DepthOrder.RaiseAboveParent(m_goBeginUI);
        }
        var clips = m_goBeginUI.GetBelow<ClipPlayer>(inactive: true);
        clips?.Restart("counter");
        clips?.State("counter")?.Time = -after;
    }

    public void GiveBack(MatchView view)
    {
        if (m_goBeginUI != null)
            view.ReleaseObject(m_goBeginUI, PATH);
        m_goBeginUI = null;
    }
}
