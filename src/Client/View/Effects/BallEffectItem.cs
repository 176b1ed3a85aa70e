namespace Courtlark.Client;

/// <summary>Shown in place of the ball, and turns with it.</summary>
public sealed class BallEffectItem : Component
{
    [Setting] public SceneObject? _ballGo;
    BallView? _ballView;

    public void SetBallView(BallView? ballView) => _ballView = ballView;

    protected override void OnFixedStep() => Follow();

    /// <summary>Fixed steps alone are fewer than the frames: the ball would stutter.</summary>
    protected override void OnLateFrame() => Follow();

    void Follow()
    {
        if (_ballView?.gameObject is not { } ball || ball == null)
            return;
        Object.Position = ball.Position;
        _ballGo?.Rotation = ball.Rotation;
    }
}
