namespace Courtlark.Client;

/// <summary>A node of the tree that shows a running match. It reads the match and never changes it.</summary>
public abstract class ViewBase(int childCount) : IOnlooker, IGone
{
    bool _enabled;
    protected bool _listenersRegistered;
    ViewBase?[] _children = new ViewBase?[childCount];
    OrderedDictionary<string, int>? _preloadList;

    public override string ToString() => name;

    public abstract string name { get; }

    /// <summary>A destroyed view ignores events, even from lists that it hasn't left.</summary>
    public bool IsGone { get; private set; }

    protected virtual void OnEnable() { }
    protected virtual void OnDisable() { }
    protected virtual void RegisterListeners() { }
    protected virtual void UnregisterListeners() { }
    protected virtual void OnDrawGizmos() { }
    protected virtual void OnUpdate(float deltaTime) { }
    protected virtual void OnLateUpdate(float deltaTime) { }
    protected virtual void OnLoadingCompleteImpl() { }

    /// <summary>What the pool shall hold for this view: template paths with their counts.</summary>
    protected virtual void InitPreloadList(ref OrderedDictionary<string, int>? list) => list = null;
    protected virtual void OnDestroy() { }

    /// <summary>Listeners join once, when the view is first enabled; disabling keeps them.</summary>
    public bool enabled
    {
        get => _enabled;
        set
        {
            if (value == _enabled)
                return;
            _enabled = value;
            if (value)
            {
                OnEnable();
                if (!_listenersRegistered)
                {
                    RegisterListeners();
                    _listenersRegistered = true;
                }
            }
            else
                OnDisable();
            for (var i = 0; i < _children.Length; i++)
                if (_children[i] is { } child)
                    child.enabled = value;
        }
    }

    protected void SetChild(int index, ViewBase? child)
    {
        if (index < 0 || index >= _children.Length)
        {
            Log.Error($"{name} Illegal index:{index}");
            return;
        }
        if (child != null && _children[index] != null)
        {
            Log.Error($"{name} Child at index {index} already existed.");
            return;
        }
        _children[index] = child;
        if (child != null && child.enabled != _enabled)
            child.enabled = _enabled;
    }

    public bool HasChild(int index) => _children[index] != null;

    /// <summary>Null once the view is destroyed, as routines may still ask a moment later.</summary>
    public T? GetChild<T>(int index) where T : ViewBase => index < _children.Length ? (T?)_children[index] : null;

    public void Update(float deltaTime)
    {
        if (!_enabled)
            return;
        OnUpdate(deltaTime);
        for (var i = 0; i < _children.Length; i++)
            _children[i]?.Update(deltaTime);
    }

    public void LateUpdate(float deltaTime)
    {
        if (!_enabled)
            return;
        OnLateUpdate(deltaTime);
        for (var i = 0; i < _children.Length; i++)
            _children[i]?.LateUpdate(deltaTime);
    }

    public void DrawGizmos()
    {
        if (!_enabled)
            return;
        OnDrawGizmos();
        for (var i = 0; i < _children.Length; i++)
            _children[i]?.DrawGizmos();
    }

    public void OnLoadingComplete()
    {
        OnLoadingCompleteImpl();
        for (var i = 0; i < _children.Length; i++)
            _children[i]?.OnLoadingComplete();
    }

    /// <summary>Fills the pool with what the whole tree needs, a little in each frame, so that the loading screen keeps moving.</summary>
    public IEnumerator<Wait> Preload()
    {
        OrderedDictionary<string, int> paths = [];
        _InitPreloadList(paths);
        yield return Wait.Frame;
        Slice slice = new();
        foreach (var (path, count) in paths)
        {
            if (path == "")
                continue;
            if (slice.IsOver)
            {
                yield return Wait.Frame;
                slice = new();
            }
            Log.Info($"{name} Preload object:{path} count:{count}");
            ObjectPoolManager.Instance.TryGetObject(path, PoolLifeTime.Free, count, isCreate: true);
        }
    }

    void _InitPreloadList(OrderedDictionary<string, int> list)
    {
        InitPreloadList(ref _preloadList);
        foreach (var (path, count) in _preloadList ?? [])
            list[path] = list.GetValueOrDefault(path) + count;
        foreach (var child in _children)
            child?._InitPreloadList(list);
    }

    public SceneObject? TryGetObject(string path) => ObjectPoolManager.Instance.TryGetObject(path, PoolLifeTime.Free);

    /// <summary>Takes a pooled copy and puts it at the origin of a parent; without one, a part of the interface goes under the base panel.</summary>
    public SceneObject? TakePart(string path, SceneObject? parent, bool shown = true)
    {
        var part = TryGetObject(path);
        ObjectPoolManager.ResetParent(part, parent, Vector3.Zero, Vector3.One);
        part?.Active = shown;
        return part;
    }

    public void ReleaseObject(SceneObject? obj, string path) => ObjectPoolManager.Instance.Release(obj, path, PoolLifeTime.Free);

    public void Destroy()
    {
        OnDestroy();
        for (var i = 0; i < _children.Length; i++)
            _children[i]?.Destroy();
        if (_listenersRegistered)
        {
            UnregisterListeners();
            _listenersRegistered = false;
        }
        _children = [];
        IsGone = true;
        foreach (var path in _preloadList?.Keys.Where(path => path != "") ?? [])
        {
            Log.Info($"{name} Release preloaded object:{path}");
            ObjectPoolManager.Instance.Release(null, path, PoolLifeTime.Free);
        }
    }
}
