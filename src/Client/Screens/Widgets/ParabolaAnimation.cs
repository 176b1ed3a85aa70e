namespace Courtlark.Client;

/// <summary>Sits on a receiver, such as a bag's icon: throws a copy of a template to it in an arc, then makes the receiver pulse.</summary>
public sealed class ParabolaAnimation : Component
{
    /// <summary>A drop of this many interface units is flown without gravity.</summary>
    const float WEIGHTLESS_DROP = 720;

    /// <summary>Seconds. For the copy's scale and rotation tweens, a time or a vector of zero keeps the template's value.</summary>
    [Setting] public float translateStart, scaleStart, rotateStart;
    [Setting] public float translateDuration = 0.5f, scaleDuration = 0.2f, rotateDuration = 0.65f;
    [Setting] public Vector3 startScale, endScale, startRotation, endRotation;
    [Setting] public bool doRotation = true, doTranslation = true, doScale = true;

    /// <summary>On arrival the copy is destroyed and the receiver pulses.</summary>
    [Setting] public bool AutoReleaseOnEnd = true;

    /// <summary>The gravity of a level flight, in world units.</summary>
    [Setting] public float factor = 30;
    [Setting] public Vector3 TweenMax, TweenMin;
    [Setting] public float NormalScaleToMaxDuration, MaxScaleToMinDuration, MinScaleToNormalDuration;
    public Vector3 startPosition, endPosition;

    SceneObject? target;
    float gY, VelocityX = 1, VelocityY = -1;
    bool isAnimation;
    float startTime, endTime;

    /// <summary>The number of steps of the pulse that are over.</summary>
    short TweenFlag;
    string UIResPath = "";

    /// <summary>Both positions are in the world. A copy that is still flying is replaced.</summary>
    public void StartAtPosition(Vector3 start, Vector3 end, string path)
    {
        Enabled = true;
        (startPosition, endPosition, UIResPath) = (start, end, path);
        target?.Destroy();
        target = ResourceLoadManager.Instance.LoadPrefab(path, ResourceTag.etUIShortSave)?.Copy(Object);
        isAnimation = target != null;
        if (target == null)
            return;
        Prepare(target.Get<TurnTween>(), doRotation, rotateStart, rotateDuration, startRotation, endRotation);
        Prepare(target.Get<ScaleTween>(), doScale, scaleStart, scaleDuration, startScale, endScale);
        target.Position = start;
        target.LocalPosition = target.LocalPosition with { Z = 0 };
        startTime = Clock.Now + translateStart;
        endTime = startTime + translateDuration;
        Aim(end - start, translateDuration);
        TweenFlag = 0;
    }

    protected override void OnStarted() => Object.GetOrAdd<ScaleTween>().Finished += ScaleOver;

    protected override void OnFrame()
    {
        if (!isAnimation || Clock.Now <= startTime)
            return;
        var before = VelocityY;
        VelocityY += gY * Clock.Delta;
        target!.Position += new Vector3(VelocityX, (before + VelocityY) / 2, 0) * Clock.Delta;
        if (Clock.Now <= endTime)
            return;
        isAnimation = false;
        if (!AutoReleaseOnEnd)
            return;
        target.Destroy();
        Pulse(Vector3.One, TweenMax, NormalScaleToMaxDuration);
    }

    protected override void OnDestroyed()
    {
        ResourceLoadManager.Instance.UnLoadResource(ResourceTag.etUIShortSave);
        ResourceLoadManager.Instance.UnLoadResource(UIResPath);
    }

    static void Prepare(Tween<Vector3>? tween, bool isWanted, float delay, float seconds, Vector3 from, Vector3 to)
    {
        tween?.Enabled = isWanted;
        if (tween == null || !isWanted)
            return;
        tween.Delay = delay > 0 ? delay : tween.Delay;
        tween.Seconds = seconds > 0 ? seconds : tween.Seconds;
        tween.From = from != default ? from : tween.From;
        tween.To = to != default ? to : tween.To;
        tween.Restart();
    }

    void Aim(Vector3 way, float seconds)
    {
        var worldScale = Vector3.TransformNormal(Vector3.UnitY, Object.ToWorld).Length();
        gY = factor * (WEIGHTLESS_DROP + way.Y / worldScale) / -WEIGHTLESS_DROP;
        VelocityX = way.X / seconds;
        VelocityY = (way.Y - 0.5f * gY * seconds * seconds) / seconds;
    }

    void Pulse(Vector3 from, Vector3 to, float seconds)
    {
        var tween = Object.GetOrAdd<ScaleTween>();
        (tween.From, tween.To, tween.Seconds) = (from, to, seconds);
        tween.Restart();
    }

    void ScaleOver()
    {
        switch (TweenFlag++)
        {
            case 0:
                Pulse(TweenMax, TweenMin, MaxScaleToMinDuration);
                break;
            case 1:
                Pulse(TweenMin, Vector3.One, MinScaleToNormalDuration);
                break;
            default:
                Enabled = isAnimation;
                break;
        }
    }
}
