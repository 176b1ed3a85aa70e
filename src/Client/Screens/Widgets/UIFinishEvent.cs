namespace Courtlark.Client;

/// <summary>Tells in code that a clip or a tween of its object has ended.</summary>
public sealed class UIFinishEvent : Component
{
    public Action? onFinish;

    public void OnFinish() => onFinish?.Invoke();
}
