namespace Courtlark.Client;

/// <summary>Calls back when something enters the <see cref="HitBox"/> of its object.</summary>
public sealed class SceneTrigger : Component
{
    /// <returns>True when the trigger has done its job, and its object is to be destroyed.</returns>
    public delegate bool TriggerCallBack(SceneObject source, HitBox collider);

    [Setting] public bool oneShot;
    public bool triggered;
    public bool destroyed;
    public TriggerCallBack? onTrigger;

    protected override void OnCreated() => Object.Need<HitBox>().Entered += OnTriggerEnter;

    void OnTriggerEnter(HitBox collider)
    {
        if (onTrigger == null || oneShot && triggered || destroyed)
            return;
        destroyed = onTrigger(Object, collider);
        triggered = true;
    }

    protected override void OnFrame()
    {
        if (destroyed)
            Object.Destroy();
    }
}
