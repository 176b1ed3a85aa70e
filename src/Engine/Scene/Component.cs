namespace Courtlark.Engine;

/// <summary>One ability of a scene object. A class overrides only the moments that it needs; the others cost nothing.</summary>
public abstract class Component : EngineObject
{
    internal static readonly Pass FixedSteps = new(component => component.OnFixedStep());
    internal static readonly Pass Frames = new(component => component.OnFrame());
    internal static readonly Pass LateFrames = new(component => component.OnLateFrame());
    internal static readonly Pass Overlays = new(component => component.OnOverlay());

    static int enablings;

    ComponentKind? kind;
    bool enabled = true;
    bool created, ended;

    public SceneObject Object { get; internal set; } = null!;

    /// <summary>The name of its object.</summary>
    public override string Name
    {
        get => Object?.Name ?? "";
        set => Object.Name = value;
    }

    [Setting]
    public bool Enabled
    {
        get => enabled;
        set
        {
            enabled = value;
            if (value)
                Enable();
            else
                Disable();
        }
    }

    /// <summary>Once, when the object is first active; children before their parents, so that they are ready.</summary>
    protected virtual void OnCreated() { }
    protected virtual void OnEnabled() { }

    /// <summary>Once, before the first frame.</summary>
    protected virtual void OnStarted() { }
    protected virtual void OnFixedStep() { }
    protected virtual void OnFrame() { }

    /// <summary>After all clips have posed their objects: hands and heads stand where the picture shows them.</summary>
    protected virtual void OnLateFrame() { }
    protected virtual void OnOverlay() { }

    /// <summary>Inside the call that deactivates; parents before their children.</summary>
    protected virtual void OnDisabled() { }

    /// <summary>Parents before their children, which still exist. Not called when it was never created.</summary>
    protected virtual void OnDestroyed() { }

    /// <summary>For the engine's own classes, which others may derive from: they enter the lists of their area here.</summary>
    internal virtual void JoinArea() { }
    internal virtual void LeaveArea() { }

    internal ComponentKind Kind => kind ??= ComponentKind.Of(GetType());

    /// <summary>Between OnEnabled and OnDisabled.</summary>
    internal bool Running { get; private set; }
    internal bool Started { get; private set; }

    /// <summary>A new number each time it is enabled, so that passes can tell outdated entries.</summary>
    internal int Enabling { get; private set; }
    internal int RoutineCount { get; set; }

    /// <summary>Runs steps until they end, or the component goes, or its object is deactivated. The first step runs at once.</summary>
    public Routine Run(IEnumerator<Wait> steps) => Routine.Start(this, steps);

    public void StopRoutines() => Routine.StopAll(this);

    /// <summary>Calls back after game or real time, also while the object is inactive, but not once it is destroyed.</summary>
    public void After(float seconds, Action action, bool real = false, bool again = false) => Timers.Add(this, seconds, action, real, again);

    internal void Create()
    {
        if (created || Gone || !Object.ActiveInScene)
            return;
        created = true;
        Tell(static component => component.OnCreated());
    }

    internal void Enable()
    {
        if (!MayRun)
            return;
        Create();
        if (!MayRun)
            return;
        Running = true;
        Enabling = ++enablings;
        Pass.Enter(this);
        Tell(static component => component.JoinArea());
        Tell(static component => component.OnEnabled());
    }

    internal void Start()
    {
        if (Started)
            return;
        Started = true;
        Tell(static component => component.OnStarted());
    }

    internal void Disable()
    {
        if (!Running)
            return;
        Running = false;
        Tell(static component => component.LeaveArea());
        Tell(static component => component.OnDisabled());
    }

    internal void End()
    {
        if (!created || ended)
            return;
        ended = true;
        Tell(static component => component.OnDestroyed());
    }

    /// <summary>An exception ends only the call that raised it.</summary>
    internal void Tell(Action<Component> moment)
    {
        try
        {
            moment(this);
        }
        catch (Exception error)
        {
            Log.Exception(error);
        }
    }

    bool MayRun => enabled && !Running && !Gone && Object is { ActiveInScene: true };
}
