namespace Courtlark.Engine;

/// <summary>A named thing with a place, children and components. Its place is in SceneObject.Place.cs.</summary>
public sealed partial class SceneObject : EngineObject
{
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
    public SceneObject? FindBelow(string name)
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

    /// <summary>Calls a method on each component that has it; it may take the argument or none.</summary>
    public void Send(string method, object? argument = null)
    {
        foreach (var component in components)
            component.Kind.Send(component, method, argument);
    }

    /// <summary>The names from the topmost object down to this one, for messages.</summary>
    internal string Path => parent is null ? Name : $"{parent.Path}/{Name}";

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

    static string Names(IEnumerable<string> names) => string.Join(", ", names.DefaultIfEmpty("nothing"));
}
