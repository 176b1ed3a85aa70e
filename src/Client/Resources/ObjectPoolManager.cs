/*
 * Lends out copies of prefabs and takes them back, so that they need not be created anew each
 * time. TryGetObject finds or builds the pool of a path and marks one copy as used; Release marks
 * it idle and parks it below the pool's object or, for the GUI layer, below subObjectGUI. There is
 * one set of pools per PoolLifeTime, and a scene load, Clear or ClearAll empties the sets
 * concerned. Templates come from ResourceLoadManager and are released by tag, separately from the
 * copies.
 */
namespace Courtlark.Client;

public enum PoolLifeTime
{
    /// <summary>
    /// Survives scene changes as long as DoNotDestroy is true; ClearAll ends it.
    /// </summary>
    GameTime,
    /// <summary>
    /// Emptied when a scene replaces the current one, but not by Clear or by an additive load.
    /// </summary>
    OneScene,

    /// <summary>Until the next scene, or <see cref="ObjectPoolManager.Clear"/>.</summary>
    Free,
}

/// <summary>
/// Pools instances of templates by the template's path. An instance is handed out inactive; the caller places and activates it.
/// Instances that their users have destroyed are dropped when the pool meets them.
/// </summary>
public sealed class ObjectPoolManager : Component
{
    sealed class Cell(SceneObject gameObject)
    {
        public readonly SceneObject gameObject = gameObject;
        /// <summary>
        /// Set when Take hands the copy out and reset by Park.
        /// </summary>
        public bool inUse;
    }

    /// <summary>
    /// Larger counts are only warned about, not cut.
    /// </summary>
    const int MANY = 10;

    static ObjectPoolManager? _instance;
    static int guiLayer, uiLayer;

    SceneObject? subObjectGUI;
    /// <summary>
    /// The three sets are separate, so a copy must be released with the lifetime it was taken with.
    /// Under another one it is not found and gets destroyed.
    /// </summary>
    readonly OrderedDictionary<string, List<Cell>> GameTimeObjectCache = [];
    readonly OrderedDictionary<string, List<Cell>> OneSceneObjectCache = [];
    readonly OrderedDictionary<string, List<Cell>> FreeControlObjectCache = [];
    Routine? poolCo;

    public static ObjectPoolManager Instance
    {
        get
        {
            if (_instance == null)
            {
                _instance = new SceneObject("ObjectPoolManagerUI") { Tag = "CrossScene", SurvivesScenes = true }.Add<ObjectPoolManager>();
                // Must exist before PlaceHolder runs, which does nothing without it.
                _instance.subObjectGUI = new("ObjectPoolManagerGUI") { Tag = "CrossScene", SurvivesScenes = true };
                _instance.PlaceHolder();
            }
            return _instance;
        }
    }

    /// <summary>False: the pool ends with the scene, and releases everything that it holds.</summary>
    public bool DoNotDestroy
    {
        get;
        set => Object.SurvivesScenes = field = value;
    } = true;

    public static bool isLoadingScene => SceneManager.Instance.IsLoading;

    protected override void OnCreated()
    {
        guiLayer = Layers.Number("GUI");
        uiLayer = Layers.Number("UI");
        Scenes.Loaded += OnSceneLoaded;
    }

    protected override void OnDestroyed()
    {
        Scenes.Loaded -= OnSceneLoaded;
        if (DoNotDestroy)
            return;
        foreach (var time in Enum.GetValues<PoolLifeTime>())
            Empty(PoolsOf(time));
        ReleaseTemplates();
        subObjectGUI?.Destroy();
    }

    /// <summary>Only makes sure that the pool exists early.</summary>
    public void init() { }

    /// <summary><paramref name="isCreate"/>: prepares <paramref name="count"/> copies and takes none.</summary>
    public SceneObject? TryGetObject(string vPath, PoolLifeTime time = PoolLifeTime.GameTime, int count = 1, bool isCreate = false)
    {
        // The count applies only to the first request for a path. With count 3 and isCreate false,
        // three copies are made, the first is returned as used and two stay idle.
        var pools = PoolsOf(time);
        if (!pools.TryGetValue(vPath, out var pool))
            pools.Add(vPath, pool = CreatePool(vPath, count, isCreate));
        return Take(pool, vPath, isCreate);
    }

    List<Cell> CreatePool(string path, int count, bool isCreate)
    {
        List<Cell> pool = [];
        if (count > MANY)
            Log.Warning($"Cache Of Same Object Count Bigger than 10({count})!");
        // If the template cannot be loaded, the empty pool is still registered, and Take tries to
        // load it again on this and each later request.
        if (ResourceLoadManager.Instance.LoadPrefab(path, ResourceTag.etPoolCache) is { } template)
            for (var i = 0; i < count; i++)
                AddCopy(pool, template, isCreate);
        else
            Log.Info($"target {path} can not be loaded successfully!");
        return pool;
    }

    SceneObject? Take(List<Cell> pool, string path, bool isCreate)
    {
        for (var i = 0; i < pool.Count;)
        {
            var cell = pool[i];
            if (cell.gameObject == null)
            {
                // Removal moves the next cell to index i, so i advances only past cells that are
                // kept.
                pool.RemoveAt(i);
                continue;
            }
            if (!cell.inUse)
            {
                // A prepared copy is returned but stays idle, so a later request can receive the
                // same one.
                cell.inUse = !isCreate;
                return cell.gameObject;
            }
            i++;
        }
        // All are in use: the first instance is copied in its current state.
        var like = pool.Count > 0 ? pool[0].gameObject : ResourceLoadManager.Instance.LoadPrefab(path, ResourceTag.etPoolCache);
        if (like == null)
            return null;
        var made = AddCopy(pool, like, isCreate);
        made.inUse = !isCreate;
        return made.gameObject;
    }

    Cell AddCopy(List<Cell> pool, SceneObject like, bool parked)
    {
        var copy = like.Copy();
        // A copy that is not parked gets no parent here, as the caller is going to place it.
        if (parked)
            copy.Parent = ParentOf(copy);
        copy.Active = false;
        pool.Add(new(copy));
        return pool[^1];
    }

    /// <summary>Returns an instance; an unknown one is destroyed. Null returns all instances of the path.</summary>
    public void Release(SceneObject? obj, string? vPath = null, PoolLifeTime time = PoolLifeTime.GameTime)
    {
        var pools = PoolsOf(time);
        if (string.IsNullOrEmpty(vPath))
            Log.Warning("强烈建议不要传入空目录,这样会增加cpu开销!");
        else if (pools.TryGetValue(vPath, out var pool))
        {
            // Destroyed copies go first, so that Park does not touch one.
            pool.RemoveAll(cell => cell.gameObject == null);
            if (obj is null)
                pool.ForEach(Park);
            else if (!ParkIn(pool, obj) && obj != null)
                DestroyUnknown(obj, "object");
            // With a known path the search ends here. Only an empty or unknown path leads to the
            // slower search through all pools of the lifetime.
            return;
        }
        if (obj != null && !pools.Values.Any(pool => ParkIn(pool, obj)))
            DestroyUnknown(obj, "Object");
    }

    bool ParkIn(List<Cell> pool, SceneObject obj)
    {
        if (pool.Find(cell => ReferenceEquals(cell.gameObject, obj)) is not { } found)
            return false;
        Park(found);
        return true;
    }

    void Park(Cell cell)
    {
        cell.inUse = false;
        // Only parent and activity are reset. Position, scale and other state stay as the user
        // left them.
        cell.gameObject.Parent = ParentOf(cell.gameObject);
        cell.gameObject.Active = false;
    }

    static void DestroyUnknown(SceneObject obj, string kind)
    {
        Log.Info($"Destroy Release {kind} {obj.Name}");
        obj.Destroy();
    }

    /// <summary>Prepares copies, one path a frame.</summary>
    public void Instantiate(IEnumerable<KeyValuePair<string, int>> vPaths, Action<string, SceneObject?>? action = null) => Run(Prepare(vPaths, action));

    IEnumerator<Wait> Prepare(IEnumerable<KeyValuePair<string, int>> paths, Action<string, SceneObject?>? action)
    {
        foreach (var (path, count) in paths)
        {
            // Copies are not made while a scene is loading.
            while (isLoadingScene)
                yield return Wait.Frame;
            // The count has no effect if the path already has a Free pool. The object given to the
            // action is not reserved for it.
            var made = TryGetObject(path, PoolLifeTime.Free, count, isCreate: true);
            if (made == null)
                Log.Error($"ObjectPoolManager: Unable to create resource: {path}");
            action?.Invoke(path, made);
            yield return Wait.Frame;
        }
    }

    public void Clear()
    {
        Empty(FreeControlObjectCache);
        // The templates of all lifetimes are loaded with this tag. Remaining pools can do without
        // them, since Take copies an existing instance when it has one.
        ResourceLoadManager.Instance.UnLoadResource(ResourceTag.etPoolCache);
    }

    public void ClearAll()
    {
        ReleaseTemplates();
        // A clearing that is still running is stopped, so that only one walks the pools at a time.
        poolCo?.Stop();
        poolCo = Run(AsynClear());
    }

    static void ReleaseTemplates()
    {
        ResourceLoadManager.Instance.UnLoadResource(ResourceTag.etPoolCache);
        ResourceLoadManager.Instance.UnLoadResource(ResourceTag.etPoolOnScene);
        ResourceLoadManager.Instance.UnLoadResource(ResourceTag.etPoolGameTime);
    }

    IEnumerator<Wait> AsynClear()
    {
        foreach (var pools in (OrderedDictionary<string, List<Cell>>[])[GameTimeObjectCache, OneSceneObjectCache, FreeControlObjectCache])
        {
            // The loop can pause for frames while other code adds pools, so it walks a copy of the
            // list.
            foreach (var pool in pools.Values.ToArray())
            {
                while (isLoadingScene)
                    yield return Wait.Frame;
                Empty(pool);
            }
            pools.Clear();
            yield return Wait.Frame;
        }
    }

    static void Empty(OrderedDictionary<string, List<Cell>> pools)
    {
        foreach (var pool in pools.Values)
            Empty(pool);
        pools.Clear();
    }

    static void Empty(List<Cell> pool)
    {
        // The cells stay in the list. Take drops them as destroyed if the pool is asked before its
        // dictionary is cleared.
        foreach (var cell in pool)
            if (cell.gameObject != null)
                cell.gameObject.Destroy();
    }

    void OnSceneLoaded(string name, bool added)
    {
        Log.Info($"LoadSceneMode {(added ? "Additive" : "Single")}");
        if (added)
            return;
        Empty(OneSceneObjectCache);
        Empty(FreeControlObjectCache);
        if (DoNotDestroy)
            PlaceHolder();
        else
            subObjectGUI?.Destroy();
    }

    /// <summary>Free instances of the GUI layer are parked below the interface root, so that they keep its scale.</summary>
    void PlaceHolder()
    {
        // Without an interface root nothing is attached; the next scene load tries again.
        if (subObjectGUI == null || UIManager.Instance?.m_uiRoot is not { } root || root == null)
            return;
        subObjectGUI.Parent = root.Object;
        subObjectGUI.LocalPosition = Vector3.Zero;
        subObjectGUI.Scale = Vector3.One;
        subObjectGUI.Layer = root.Object.Layer;
    }

    SceneObject ParentOf(SceneObject copy) => copy.Layer == guiLayer && subObjectGUI != null ? subObjectGUI : Object;

    OrderedDictionary<string, List<Cell>> PoolsOf(PoolLifeTime time) => time switch
    {
        PoolLifeTime.OneScene => OneSceneObjectCache,
        PoolLifeTime.Free => FreeControlObjectCache,
        _ => GameTimeObjectCache,
    };

    /// <summary>Reparents the child, and moves it to its new parent's layer.</summary>
    public static void ResetParent(SceneObject? child, SceneObject? parent)
    {
        if (child == null)
            return;
        child.Parent = parent;
        // Below a GUI parent the child's whole subtree changes layer, unless the child is already
        // on it. Below any other parent only the child itself does. Without a parent, a GUI child
        // goes below the interface's base panel if there is one, and anything else moves to the UI
        // layer with its subtree.
        if (parent != null)
        {
            if (parent.Layer == guiLayer && child.Layer != guiLayer)
                ResetChild(child, guiLayer);
            else if (parent.Layer != guiLayer)
                child.Layer = parent.Layer;
        }
        else if (child.Layer == guiLayer)
        {
            if (UIManager.Instance?.m_uiRootBasePanel is { } panel)
                child.Parent = panel;
            ResetChild(child, guiLayer);
        }
        else
            ResetChild(child, uiLayer);
    }

    public static void ResetParent(SceneObject? child, SceneObject? parent, Vector3 position, Vector3 scale)
    {
        ResetParent(child, parent);
        if (child == null)
            return;
        // Set after the parent, because the local position is relative to it.
        child.Scale = scale;
        child.LocalPosition = position;
    }

    public static void ResetChild(SceneObject child, int layer)
    {
        child.Layer = layer;
        foreach (var below in child.Children)
            ResetChild(below, layer);
    }
}
