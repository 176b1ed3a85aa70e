using System.Numerics;

namespace Courtlark.Engine;

public sealed class SceneObject : EngineObject
{
    public SceneObject(string name = "", SceneObject? parent = null) { }
    public string Tag { get; set; } = default!;
    public int Layer { get; set; } = default!;
    public bool SurvivesScenes { get; set; } = default!;
    public bool Active { get; set; } = default!;
    public bool ActiveInScene => default!;
    public SceneObject? Parent { get; set; } = default!;
    public void SetParent(SceneObject? parent, bool keepWorld) { }
    public IReadOnlyList<SceneObject> Children => default!;
    public int Index { get; set; } = default!;
    public Vector3 Position { get; set; } = default!;
    public Vector3 LocalPosition { get; set; } = default!;
    public Vector3 LocalAngles { get; set; } = default!;
    public Vector3 Scale { get; set; } = default!;
    public Vector3 Forward { get; set; } = default!;
    public Quaternion Rotation { get; set; } = default!;
    public Quaternion LocalRotation { get; set; } = default!;
    public Vector3 Up => default!;
    public Vector3 Right => default!;
    public Matrix4x4 ToWorld => default!;
    public Vector3 FromWorld(Vector3 point) => default!;
    public SceneObject? Find(string path) => default!;
    public T? Get<T>(string path = "") where T : class => default!;
    public SceneObject Need(string path) => default!;
    public T Need<T>(string path = "") where T : Component, new() => default!;
    public T Add<T>() where T : Component, new() => default!;
    public T GetOrAdd<T>() where T : Component, new() => default!;
    public void Remove(Component component) { }
    public T? GetBelow<T>(bool inactive = false) where T : class => default!;
    public T? GetAbove<T>() where T : class => default!;
    public List<T> AllBelow<T>(bool inactive = false) where T : class => default!;
    public IReadOnlyList<Component> Components => default!;
    public SceneObject Copy(SceneObject? parent = null) => default!;
    public void Destroy() { }
    public void DestroyAfter(float seconds) { }
    public void DestroyNow() { }
    public void Send(string method, object? argument = null) { }
    public PointerEvents On => default!;
}
