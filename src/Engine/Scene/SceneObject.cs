namespace Courtlark.Engine;

/// <summary>A named thing with a place, children and components. Its place is in SceneObject.Place.cs.</summary>
public sealed partial class SceneObject : EngineObject
{
    static readonly List<Component> walk = [];

    readonly Members<SceneObject> children = new();
    readonly Members<Component> components = new();
    SceneObject? parent;
    bool active = true;
    bool asleep;
    bool leaving;

    public SceneObject(string name = "", SceneObject? parent = null)
    {
        Name = name;
        this.parent = parent;
        Siblings.Add(this);
        ActiveInScene = parent is null || parent.ActiveInScene;
    }

    SceneObject(string name, bool asleep)
    {
        Name = name;
        this.asleep = asleep;
    }

    /// <summary>An object outside all scenes: it and what is below it never wake, but can be copied.</summary>
    internal static SceneObject Asleep(string name) => new(name, asleep: true);

    /// <summary>Grows whenever an object gets another parent or leaves: what was looked up above or below may be out of date.</summary>
    internal static int TreeVersion { get; private set; }

    public string Tag { get; set; } = "";
    public int Layer { get; set; }

    /// <summary>Keeps a topmost object, with all below it, when another scene replaces this one.</summary>
    public bool SurvivesScenes { get; set; }

    public bool ActiveInScene { get; private set; }
    public Members<SceneObject> Children => children;
    public Members<Component> Components => components;
    public PointerEvents On => GetOrAdd<PointerEvents>();

    Members<SceneObject> Siblings => parent is null ? Scenes.Roots : parent.children;

    public bool Active
    {
        get => active;
        set
        {
            active = value;
            Refresh();
        }
    }

    public SceneObject? Parent
    {
        get => parent;
        set => SetParent(value, keepWorld: false);
    }

    /// <summary>The place among its siblings, or among the topmost objects.</summary>
    public int Index
    {
        get => Siblings.IndexOf(this);
        set
        {
            if (Index < 0)
                return;
            Siblings.Remove(this);
            Siblings.Insert(Math.Clamp(value, 0, Siblings.Count), this);
            TreeVersion++;
        }
    }

    public void SetParent(SceneObject? parent, bool keepWorld)
    {
        if (Gone || ReferenceEquals(parent, this.parent) && !asleep)
            return;
        if (parent is not null && (parent.Gone || parent.IsBelow(this)))
        {
            Log.Error($"'{Path}' cannot be put under '{parent.Path}', which {(parent.Gone ? "was destroyed" : "is below it")}");
            return;
        }
        var (position, rotation, scale) = keepWorld ? (Position, Rotation, WorldScale) : default;
        Siblings.Remove(this);
        this.parent = parent;
        asleep = false;
        Siblings.Add(this);
        TreeVersion++;
        Moved();
        if (keepWorld)
        {
            Position = position;
            Rotation = rotation;
            WorldScale = scale;
        }
        Refresh();
    }

    /// <summary>The first child of each name along a path such as "Window/OK", inactive ones too.</summary>
    public SceneObject? Find(string path)
    {
        var at = this;
        foreach (var part in path.AsSpan().Split('/'))
        {
            var name = path.AsSpan(part);
            if (name.IsEmpty)
                continue;
            SceneObject? found = null;
            foreach (var child in at.children)
            {
                if (!name.SequenceEqual(child.Name))
                    continue;
                found = child;
                break;
            }
            if (found is null)
                return null;
            at = found;
        }
        return at;
    }

    /// <summary>The first of that name at any depth.</summary>
    internal SceneObject? FindBelow(string name)
    {
        foreach (var child in children)
            if ((child.Name == name ? child : child.FindBelow(name)) is { } found)
                return found;
        return null;
    }

    public T? Get<T>(string path = "") where T : class
    {
        if ((path.Length == 0 ? this : Find(path)) is { } at)
            foreach (var component in at.components)
                if (component is T found)
                    return found;
        return null;
    }

    /// <summary>An object that must be there. When it is missing, a line says so and a sleeping stand-in takes the calls.</summary>
    public SceneObject Need(string path)
    {
        if (Find(path) is { } found)
            return found;
        Log.Error($"'{Path}' needs an object '{path}'; it has {Names(children.Select(child => child.Name))}");
        return Asleep(path);
    }

    /// <summary>A component that must be there, like <see cref="Need(string)"/>.</summary>
    public T Need<T>(string path = "") where T : Component, new()
    {
        if (Get<T>(path) is { } found)
            return found;
        if (Find(path) is { } at)
            Log.Error($"'{at.Path}' needs a component {typeof(T).Name}; it has {Names(at.components.Select(component => component.GetType().Name))}");
        else
            Log.Error($"'{Path}' needs an object '{path}' with a component {typeof(T).Name}; it has {Names(children.Select(child => child.Name))}");
        return Asleep(path).Add<T>();
    }

    public T Add<T>() where T : Component, new()
    {
        var component = new T();
        Add(component);
        return component;
    }

    internal void Add(Component component)
    {
        component.Object = this;
        if (Gone)
        {
            component.Gone = true;
            return;
        }
        components.Add(component);
        component.Create();
        component.Enable();
    }

    public T GetOrAdd<T>() where T : Component, new() => Get<T>() ?? Add<T>();

    /// <summary>Takes a component away at once.</summary>
    public void Remove(Component component)
    {
        if (component.Gone || !ReferenceEquals(component.Object, this))
            return;
        component.Disable();
        component.StopRoutines();
        component.End();
        component.Gone = true;
        components.Remove(component);
    }

    /// <summary>The first component of a type in this object and all below it.</summary>
    public T? GetBelow<T>(bool inactive = false) where T : class => inactive || IsActiveUpwards ? FirstBelow<T>(inactive) : null;

    public T? GetAbove<T>() where T : class
    {
        for (var at = this; at is not null; at = at.parent)
            if (at.Get<T>() is { } found)
                return found;
        return null;
    }

    public List<T> AllBelow<T>(bool inactive = false) where T : class
    {
        List<T> found = [];
        if (inactive || IsActiveUpwards)
            ListBelow(found, inactive);
        return found;
    }

    /// <summary>A copy with all below it, which wakes under its parent. Links within it lead to the copies.</summary>
    public SceneObject Copy(SceneObject? parent = null)
    {
        var copy = CopyAsleep();
        copy.Name += "(Clone)";
        copy.Parent = parent;
        return copy;
    }

    internal SceneObject CopyAsleep()
    {
        try
        {
            var copy = MakeTwin();
            CopySettings();
            return copy;
        }
        finally
        {
            ForgetTwins();
        }
    }

    /// <summary>Calls a method on each component that has it; it may take the argument or none.</summary>
    public void Send(string method, object? argument = null)
    {
        foreach (var component in components)
            component.Kind.Send(component, method, argument);
    }

    /// <summary>At the end of the frame, with the children that it has by then.</summary>
    public void Destroy() => Leavers.Add(this);

    public void DestroyAfter(float seconds) => Timers.Add(this, seconds, Destroy, real: false, again: false);

    public void DestroyNow()
    {
        if (Gone || leaving)
            return;
        leaving = true;
        Refresh();
        var first = walk.Count;
        ListWholeFirst();
        for (int i = first, end = walk.Count; i < end; i++)
            if (!walk[i].Object.ActiveInScene)
                walk[i].End();
        walk.RemoveRange(first, walk.Count - first);
        Siblings.Remove(this);
        TreeVersion++;
        MarkGone();
    }

    /// <summary>The names from the topmost object down to this one, for messages.</summary>
    internal string Path => parent is null ? Name : $"{parent.Path}/{Name}";

    /// <summary>The children of a sleeping scene become topmost objects, and wake together.</summary>
    internal static void Enter(SceneObject scene)
    {
        SceneObject[] tops = [.. scene.children];
        scene.children.Clear();
        foreach (var top in tops)
        {
            top.parent = null;
            Scenes.Roots.Add(top);
            top.Moved();
        }
        TreeVersion++;
        Wake([.. tops.Where(top => top.active)]);
    }

    /// <summary>Wakes objects that have come into the scene together: all are created before the first is enabled.</summary>
    internal static void Wake(params ReadOnlySpan<SceneObject> tops)
    {
        var first = walk.Count;
        foreach (var top in tops)
        {
            top.MarkActive(true);
            top.ListPartsFirst();
        }
        var end = walk.Count;
        for (var i = first; i < end; i++)
            walk[i].Create();
        for (var i = first; i < end; i++)
            walk[i].Enable();
        walk.RemoveRange(first, walk.Count - first);
    }

    bool IsActiveUpwards
    {
        get
        {
            for (var at = this; at is not null; at = at.parent)
                if (!at.active)
                    return false;
            return true;
        }
    }

    bool IsBelow(SceneObject above)
    {
        for (var at = this; at is not null; at = at.parent)
            if (ReferenceEquals(at, above))
                return true;
        return false;
    }

    void Refresh()
    {
        var now = active && !leaving && !Gone && (parent is null ? !asleep : parent.ActiveInScene);
        if (now == ActiveInScene)
            return;
        if (now)
            Wake(this);
        else
            Sleep();
    }

    void Sleep()
    {
        MarkActive(false);
        var first = walk.Count;
        ListWholeFirst();
        for (int i = first, end = walk.Count; i < end; i++)
        {
            if (walk[i].Object.ActiveInScene)
                continue;
            walk[i].Disable();
            walk[i].StopRoutines();
        }
        walk.RemoveRange(first, walk.Count - first);
    }

    void MarkActive(bool now)
    {
        ActiveInScene = now;
        foreach (var child in children)
            if (child.active && !child.leaving)
                child.MarkActive(now);
    }

    void MarkGone()
    {
        foreach (var component in components)
            component.Gone = true;
        foreach (var child in children)
            child.MarkGone();
        components.Clear();
        children.Clear();
        parent = null;
        Gone = true;
    }

    void ListPartsFirst()
    {
        foreach (var child in children)
            if (child.ActiveInScene)
                child.ListPartsFirst();
        foreach (var component in components)
            walk.Add(component);
    }

    void ListWholeFirst()
    {
        foreach (var component in components)
            walk.Add(component);
        foreach (var child in children)
            child.ListWholeFirst();
    }

    T? FirstBelow<T>(bool inactive) where T : class
    {
        if (Get<T>() is { } own)
            return own;
        foreach (var child in children)
            if ((inactive || child.active) && child.FirstBelow<T>(inactive) is { } found)
                return found;
        return null;
    }

    internal void ListBelow<T>(List<T> found, bool inactive) where T : class
    {
        foreach (var component in components)
            if (component is T wanted)
                found.Add(wanted);
        foreach (var child in children)
            if (inactive || child.active)
                child.ListBelow(found, inactive);
    }

    SceneObject MakeTwin()
    {
        var copy = new SceneObject(Name, asleep: true)
        {
            Tag = Tag,
            Layer = Layer,
            SurvivesScenes = SurvivesScenes,
            active = active,
            localPosition = localPosition,
            localRotation = localRotation,
            scale = scale,
        };
        Twin = copy;
        foreach (var component in components)
        {
            var twin = component.Kind.Make();
            component.Twin = twin;
            twin.Object = copy;
            copy.components.Add(twin);
        }
        foreach (var child in children)
        {
            var twin = child.MakeTwin();
            twin.parent = copy;
            twin.asleep = false;
            copy.children.Add(twin);
        }
        return copy;
    }

    void CopySettings()
    {
        foreach (var component in components)
            component.Tell(static original => original.Kind.CopySettings(original, (Component)original.Twin!));
        foreach (var child in children)
            child.CopySettings();
    }

    void ForgetTwins()
    {
        Twin = null;
        foreach (var component in components)
            component.Twin = null;
        foreach (var child in children)
            child.ForgetTwins();
    }

    static string Names(IEnumerable<string> names) => string.Join(", ", names.DefaultIfEmpty("nothing"));
}
