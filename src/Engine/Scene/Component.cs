namespace Courtlark.Engine;

public abstract class Component : EngineObject
{
    public SceneObject Object => default!;
    public bool Enabled { get; set; } = default!;
    protected virtual void OnCreated() { }
    protected virtual void OnEnabled() { }
    protected virtual void OnStarted() { }
    protected virtual void OnFixedStep() { }
    protected virtual void OnFrame() { }
    protected virtual void OnLateFrame() { }
    protected virtual void OnOverlay() { }
    protected virtual void OnDisabled() { }
    protected virtual void OnDestroyed() { }
    public Routine Run(IEnumerator<Wait> steps) => default!;
    public void StopRoutines() { }
    public void After(float seconds, Action action, bool real = false, bool again = false) { }
}
