namespace Courtlark.Client;

/// <summary>The screenshot transition: the last frame of a phase shrinks away over the next phase.</summary>
public partial class MatchView
{
    const float SHRINK_TIME = 0.7f;

    /// <summary>Units of the full-sized picture.</summary>
    const int EDGE = 24;

    /// <summary>Captured when a goal or foul ends, since the next state moves the players before its view is entered.</summary>
    Texture? lastMoment;

    /// <summary>None while no picture shrinks.</summary>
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

    /// <param name="camera">Needed only where the last moment was not kept.</param>
    public void ShowScreenShotAmination(Camera? camera)
    {
        if (!EnableOpeningShow || textrue2D != null || m_screenPanel == null || m_screenNode == null)
            return;
        textrue2D = lastMoment ?? (camera == null ? null : ScreenShotUtil.Screenshot(camera));
        lastMoment = null;
        if (textrue2D == null)
            return;
        screenShotTexture = m_screenNode.Add<Picture>();
        screenShotTexture.Width = textrue2D.Width;
        screenShotTexture.Height = textrue2D.Height;
        screenShotTexture.Texture = textrue2D;
        m_screenNode.Scale = Vector3.One;
        Frame(screenShotTexture);
        var shrinking = ScaleTween.Start(m_screenNode, SHRINK_TIME, new(0.1f, 0.1f, 1));
        shrinking.Ease = Ease.In;
        shrinking.Finished = TweenFinished;
    }

    /// <summary>White edges, as a printed photograph has them; they come into sight as it shrinks.</summary>
    static void Frame(Picture picture)
    {
        var edge = new SceneObject("Frame", picture.Object) { Layer = picture.Object.Layer }.Add<Shape>();
        (edge.Width, edge.Height, edge.Depth) = (picture.Width + EDGE * 2, picture.Height + EDGE * 2, picture.Depth - 1);
        (edge.Radius, edge.Shadow) = (EDGE, EDGE);
    }

    void TweenFinished()
    {
        m_screenNode?.Find("Frame")?.DestroyNow();
        if (m_screenNode != null && screenShotTexture != null)
            m_screenNode.Remove(screenShotTexture);
        if (textrue2D != null)
            RenderCache.Instance.FreeTexture(textrue2D);
        screenShotTexture = null;
        textrue2D = null;
    }
}
