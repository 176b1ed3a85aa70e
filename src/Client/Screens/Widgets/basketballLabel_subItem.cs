namespace Courtlark.Client;

/// <summary>One panel of a <see cref="basketballLabel_sender"/>.</summary>
public sealed class basketballLabel_subItem : Component
{
    /// <summary>Units a frame, so the ticker's pace follows the frame rate.</summary>
    [Setting] public float _speed = 1;

    public void setPosition(float x, float y) => Object.LocalPosition = new(x, y, 0);

    protected override void OnFrame() => Object.LocalPosition -= new Vector3(_speed, 0, 0);
}
