namespace Courtlark.Client;

/// <summary>The countdown shown before a tip-off or a possession.</summary>
sealed class BeginCounter
{
    const string PATH = "Prefab/GUI/UIBeginCounter";

    /// <summary>Seconds from setting up a possession to its countdown, so that "GO!" appears just before everybody starts.</summary>
    public const float SET_UP = 0.9f;

    /// <summary>Seconds from its beginning to its last word.</summary>
    const float LAST_WORD = 3;

    /// <summary>Metres above the court, on the pole below the ring: there it hides nobody.</summary>
    const float HEIGHT = 1.1f;

    SceneObject? m_goBeginUI;

    /// <param name="lastWord">The picture that follows the numbers; without it, the template's own.</param>
    /// <param name="from">Seconds into the countdown, for a match that is joined during it.</param>
    public void Show(MatchView view, string? lastWord, float from = 0)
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
            view.IsCountingIn = true;
        }
        Clips?.Restart("counter");
        Clips?.State("counter")?.Time = from;
        Place(view);
    }

    /// <summary>Keeps the count over the court while the camera moves.</summary>
    public void Place(MatchView view)
    {
        if (m_goBeginUI?.Find("Counter") is { } counter)
            MatchTipView.PlaceOver(counter, view.Ring with { Y = HEIGHT });
    }

    /// <summary>Its last word stays over the first steps of play.</summary>
    public void End(MatchView view)
    {
        if (Clips is { Playing: true } clips && clips.State("counter") is { Time: >= LAST_WORD })
            view.StartCoroutine(GiveBackLater(view, clips));
        else
            GiveBack(view);
    }

    IEnumerator<Wait> GiveBackLater(MatchView view, ClipPlayer clips)
    {
        while (clips != null && clips.Playing)
        {
            Place(view);
            yield return Wait.Frame;
        }
        GiveBack(view);
    }

    ClipPlayer? Clips => m_goBeginUI == null ? null : m_goBeginUI.GetBelow<ClipPlayer>(inactive: true);

    public void GiveBack(MatchView view)
    {
        if (m_goBeginUI != null)
            view.ReleaseObject(m_goBeginUI, PATH);
        m_goBeginUI = null;
        view.IsCountingIn = false;
    }
}
