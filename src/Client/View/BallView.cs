namespace Courtlark.Client;

public sealed class BallView(UBasketball ball, SceneView sceneView) : ViewBase(0)
{
    public override string name => $"BallView({ball.m_id})";
    public UBasketball ball { get; } = ball;
    public SceneObject? gameObject { get; private set; }
    readonly MatchView _matchView = sceneView.matchView;

    public void SetShadow(bool isOpen) { }
}
