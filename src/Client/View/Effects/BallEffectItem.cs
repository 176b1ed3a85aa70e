namespace Courtlark.Client;

/// <summary>An effect shown in place of the ball, which turns with it.</summary>
public sealed class BallEffectItem : Component
{
    [Setting] public SceneObject? _ballGo;
    BallView? _ballView;

    public void SetBallView(BallView? ballView) => _ballView = ballView;

    protected override void OnFixedStep() => Follow();

    /// <summary>There are fewer fixed steps than frames, so the effect would stutter without this.</summary>
    protected override void OnLateFrame() => Follow();

    void Follow()
    {
        if (_ballView?.gameObject is not { } ball || ball == null)
            return;
        Object.Position = ball.Position;
        _ballGo?.Rotation = ball.Rotation;
    }
}
