namespace Courtlark.Client;

/// <summary>Makes a label jump out in another colour, once for each change of what it shows.</summary>
public sealed class LabelFlashAnimation : Component
{
    /// <summary>Seconds there, and the same back.</summary>
    const float HALF = 0.2f;

    static readonly Vector3 large = new(3, 3, 1);

    Label? targetLabel;
    Color orgColor;
    Color targetColor;
    bool isPlaying;
    bool hasChanged;
    Action? finishCB;

    protected override void OnStarted()
    {
        targetLabel = Object.Get<Label>();
        if (targetLabel == null)
            Log.Error("此动画只能用于Label");
        else
            orgColor = targetLabel.Color;
    }

    public void SetChanged(bool value) => hasChanged = value;

    public void Play(Color color, Action? callback)
    {
        if (!hasChanged)
            return;
        targetColor = color;
        finishCB = callback;
        if (isPlaying || targetLabel == null)
            return;
        isPlaying = true;
        Turn(large, targetColor, () => Turn(Vector3.One, orgColor, End));
    }

    void Turn(Vector3 scale, Color color, Action then)
    {
        ColorTween.Start(Object, HALF, color);
        ScaleTween.Start(Object, HALF, scale).Finished = then;
    }

    void End()
    {
        isPlaying = false;
        hasChanged = false;
        finishCB?.Invoke();
    }
}
