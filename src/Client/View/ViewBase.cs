namespace Courtlark.Client;

public abstract class ViewBase
{
    public bool enabled { get; set; }

    public virtual void Update(float deltaTime) { }
    public virtual void LateUpdate(float deltaTime) { }
    public virtual void Destroy() { }
    public virtual void DrawGizmos() { }
}
