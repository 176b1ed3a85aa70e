namespace Courtlark.Client;

/// <summary>Keeps its object and everything below it hidden for a while after it starts.</summary>
public sealed class Delay : Component
{
    /// <summary>Seconds.</summary>
    [Setting] public float delayTime = 1;

    protected override void OnStarted()
    {
        SetActive(Object, false);
        After(delayTime, DelayFunc);
    }

    void DelayFunc() => SetActive(Object, true);

    static void SetActive(SceneObject node, bool active)
    {
        node.Active = active;
        foreach (var child in node.Children)
            SetActive(child, active);
    }
}
