namespace Courtlark.Client;

/// <summary>
/// The screenshot transition: the last frame of a phase dissolves over the next one. It is quick, as the countdown is already running.
/// </summary>
public partial class MatchView
{
    const float DISSOLVE_TIME = 0.25f;

    /// <summary>Captured when a goal or foul ends, since the next state moves the players before its view is entered.</summary>
    Texture? lastMoment;

    /// <summary>Null while no picture dissolves.</summary>
    Texture? textrue2D;
    Picture? screenShotTexture;

    void KeepLastMoment() => KeepLastMoment(m_cam?.Object.Get<Camera>());

    public void KeepLastMoment(Camera? camera)
    {
        if (enabled && EnableOpeningShow && EnableScreenShotAnim && textrue2D == null && lastMoment == null && camera != null)
            lastMoment = ScreenShotUtil.Screenshot(camera);
    }

    void ForgetLastMoment()
    {
        if (lastMoment != null)
            RenderCache.Instance.FreeTexture(lastMoment);
        lastMoment = null;
    }

    /// <param name="camera">Needed only if the last frame wasn't kept.</param>
    public void ShowScreenShotAmination(Camera? camera)
    {
        if (!EnableOpeningShow || textrue2D != null || m_screenPanel == null || m_screenNode == null)
            return;
        textrue2D = lastMoment ?? (camera == null ? null : ScreenShotUtil.Screenshot(camera));
        lastMoment = null;
        if (textrue2D == null)
            return;
        screenShotTexture = m_screenNode.Add<Picture>();
        screenShotTexture.Height = UIManager.Instance?.m_uiRoot?.Height ?? textrue2D.Height;
        screenShotTexture.Width = screenShotTexture.Height * textrue2D.Width / textrue2D.Height;
        screenShotTexture.Texture = textrue2D;
        AlphaTween.Start(m_screenNode, DISSOLVE_TIME, 0).Finished = TweenFinished;
    }

    void TweenFinished()
    {
        if (m_screenNode != null && screenShotTexture != null)
            m_screenNode.Remove(screenShotTexture);
        if (textrue2D != null)
            RenderCache.Instance.FreeTexture(textrue2D);
        screenShotTexture = null;
        textrue2D = null;
    }
}
