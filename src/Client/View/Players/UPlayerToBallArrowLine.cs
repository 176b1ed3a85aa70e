/*
 * Creates an arrow from a prefab under its own object, cancels the parent player's scale at start,
 * and then sets the arrow's length and heading from the player and the ball each late frame.
 */
namespace Courtlark.Client;

/// <summary>Marks a player's way to the ball by an arrow on the floor.</summary>
public sealed class UPlayerToBallArrowLine : Component
{
    const float HEIGHT = 0.1f;

    BallView? m_ballView;
    ArrowLine? m_line;
    SceneObject? m_player;

    protected override void OnCreated()
    {
        var template = ResourceLoadManager.Instance.LoadPrefab("Prefab/Indicator/ArrowIndicator", ResourceTag.etGameMatch);
        if (CommonFunction.InstantiateObject(template, Object) is not { } arrow)
            return;
        m_line = arrow.Get<ArrowLine>();
        arrow.Position += new Vector3(0, HEIGHT, 0);
    }

    protected override void OnStarted()
    {
        m_player = Object.Parent;
        m_ballView = GameSystem.Instance.mClient?.mCurMatchView?.ballView;
        // The parent's scale multiplies into this one: a player at 1.25 under a parent at 2 comes
        // to 2.5, and 1 / 2.5 = 0.4 brings the product back to 1.
        if (m_player != null)
            Object.Scale = Vector3.One / WorldScaleOf(m_player);
        m_line?.Object.Get<Renderer>()?.Material?.Queue = RenderQueue.ArrowToBall;
    }

    /// <summary>The arrow keeps its own size, however large the player is.</summary>
    static Vector3 WorldScaleOf(SceneObject what)
    {
        var scale = what.Scale;
        for (var above = what.Parent; above != null; above = above.Parent)
            scale *= above.Scale;
        return scale;
    }

    protected override void OnLateFrame()
    {
        // Player and ball view are looked up only at start; if either was null then, the arrow
        // never turns or stretches.
        if (m_line == null || m_player == null || m_ballView?.gameObject is not { } ball)
            return;
        m_line.m_length = GameUtils.HorizonalDistance(m_player.Position, ball.Position);
        var way = GameUtils.HorizonalNormalized(ball.Position, m_player.Position);
        // With no direction along the floor, the arrow keeps its last heading.
        if (way != Vector3.Zero)
            m_line.Object.Forward = way;
    }
}
