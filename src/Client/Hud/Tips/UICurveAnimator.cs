/*
 * Plays position, scale and alpha curves on the object it is attached to, against one clock kept
 * in mTime. OnStarted stretches the total time over the enabled curves and looks up a missing
 * widget or label; OnFrame then advances the clock, applies the curves, and destroys the object
 * once the time is up.
 */
namespace Courtlark.Client;

/// <summary>Moves a text or an icon of short life along curves, and destroys it at the end.</summary>
public sealed class UICurveAnimator : Component
{
    float mTime;
    [Setting] public float mTotalTime = 1;
    [Setting] public bool mEnableTranslate = true;
    [Setting] public Curve mCurveX = new((0, 0), (1, 0));
    [Setting] public Curve mCurveY = new((0, 0), (1, 0));
    [Setting] public bool mEnableSize = true;
    [Setting] public Curve mCurveSizeX = new((0, 1), (1, 1));
    [Setting] public Curve mCurveSizeY = new((0, 1), (1, 1));
    [Setting] public bool mEnableAlpha = true;
    [Setting] public Curve mCurveAlpha = new((0, 1), (1, 1));

    /// <summary>Destroyed instead of the own object.</summary>
    public SceneObject? mRoot;
    public Widget? mUIWidget;
    public Label? mUILabel;

    public void SetCurTime(float t) => mTime = t;
    public float GetCurTime() => mTime;

    protected override void OnStarted()
    {
        // A curve that is switched off does not prolong the life. With mTotalTime 1 and an enabled
        // mCurveX ending at 2.5, the total becomes 2.5.
        if (mEnableTranslate)
            mTotalTime = Math.Max(mTotalTime, Math.Max(mCurveX.End, mCurveY.End));
        if (mEnableSize)
            mTotalTime = Math.Max(mTotalTime, Math.Max(mCurveSizeX.End, mCurveSizeY.End));
        if (mEnableAlpha)
            mTotalTime = Math.Max(mTotalTime, mCurveAlpha.End);
        if (mUIWidget == null)
            mUIWidget = Object.GetBelow<Widget>(inactive: true);
        if (mUILabel == null)
            mUILabel = Object.GetBelow<Label>(inactive: true);
    }

    protected override void OnFrame()
    {
        mTime += Clock.Delta;
        // The end is tested before the curves are read, so a frame that oversteps the total
        // applies nothing more. Setting a later time with SetCurTime shortens the life.
        if (mTime > mTotalTime)
        {
            (mRoot != null ? mRoot : Object).Destroy();
            return;
        }
        if (mEnableTranslate)
            Object.LocalPosition = new(mCurveX.At(mTime), mCurveY.At(mTime), 0);
        if (mEnableSize)
            Object.Scale = new(mCurveSizeX.At(mTime), mCurveSizeY.At(mTime), 1);
        if (!mEnableAlpha)
            return;
        var alpha = mCurveAlpha.At(mTime);
        mUIWidget?.Color = mUIWidget.Color with { A = alpha };
        mUILabel?.EdgeColor = mUILabel.EdgeColor with { A = alpha };
    }
}
