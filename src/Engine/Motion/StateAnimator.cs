namespace Courtlark.Engine;

/// <summary>Plays the clips of a state machine, moved on by triggers and values.</summary>
public sealed class StateAnimator : Component
{
    static readonly List<ClipEvent> due = [];

    readonly Dictionary<string, float> values = [];
    readonly HashSet<string> triggers = [];
    StateMachine? machine;
    string machinePath = "";
    StateMachine.State? state;
    ClipState? now, before;
    PoseMix? mix;

    /// <summary>The path of a .states file.</summary>
    [Setting] public string Machine { get; set; } = "";
    [Setting] public float Speed { get; set; } = 1;

    public string State => state?.Name ?? "";
    public bool InTransition => before != null;

    /// <summary>Clips that replace the machine's, by their names.</summary>
    public Dictionary<string, Clip> Instead { get; } = [];

    /// <summary>Called when a state is left.</summary>
    public Action<string>? Left { get; set; }

    /// <summary>The clips of the machine's states, as far as they are there.</summary>
    public IReadOnlyList<Clip> Clips => Read()?.States.Select(state => ClipOf(state.Name, false)).OfType<Clip>().ToList() ?? [];

    /// <summary>Stays set until a state takes it.</summary>
    public void Trigger(string name) => triggers.Add(name);

    public void Set(string name, float value) => values[name] = value;
    public float Get(string name) => values.GetValueOrDefault(name);

    /// <param name="at">Seconds from the clip's start.</param>
    public void Play(string state, float at = 0)
    {
        if (Read()?.Find(state) is { } found)
            Enter(found, 0, at);
        else
            Log.Error($"'{Object.Path}': {(machine == null ? "there is no state machine" : Machine + ".states has no state")} '{(machine == null ? Machine : state)}'");
    }

    /// <summary>Begins with the first state again.</summary>
    public void Restart() => (state, before) = (null, null);

    /// <summary>Plays a clip that belongs to no state.</summary>
    public void Play(Clip clip) => Enter(new(clip.Name), clip, 0, 0);

    /// <summary>Advances by some seconds and poses the object at once; 0 shows what has just begun.</summary>
    public void Advance(float seconds)
    {
        if (Read() is { } states)
            MoveOn(states);
        if (now == null)
            return;
        var first = due.Count;
        now.Advance(seconds * Speed, due);
        before?.Advance(seconds * Speed, due);
        if (before is { Weight: <= 0 })
            before = null;
        mix ??= new(Object);
        before?.Pose(mix);
        now.Pose(mix);
        mix.EndLayer();
        mix.Write();
        for (var i = first; i < due.Count; i++)
            Object.Send(due[i].Method, due[i].Text);
        due.RemoveRange(first, due.Count - first);
    }

    internal void Advance() => Advance(Clock.Delta);
    internal override void JoinArea() => Poses.Animators.Add(this);
    internal override void LeaveArea() => Poses.Animators.Remove(this);

    void MoveOn(StateMachine states)
    {
        if (state == null && states.States.Count > 0)
            Enter(states.States[0], 0, 0);
        foreach (var next in states.States)
        {
            if (next.From != null && next.From != State)
                continue;
            if (next.Trigger != null && triggers.Remove(next.Trigger) || next != state && next.Value is { } value && Get(value.Name) == value.Wanted)
            {
                Enter(next, next.Fade, 0);
                return;
            }
        }
        if (now is { HasEnded: true } && state?.Next is { } following && states.Find(following) is { } after)
            Enter(after, after.Fade, 0);
    }

    void Enter(StateMachine.State next, float fade, float at) => Enter(next, ClipOf(next.Name, true), fade, at);

    void Enter(StateMachine.State next, Clip? clip, float fade, float at)
    {
        var left = state?.Name;
        before = fade > 0 ? now : null;
        before?.FadeTo(0, fade);
        state = next;
        now = new(clip ?? new Clip(Tracks.None)) { Speed = next.Speed, Wrap = next.Wrap };
        now.Start(before == null ? 0 : fade);
        now.Time = at;
        if (left != null)
            Left?.Invoke(left);
    }

    Clip? ClipOf(string name, bool isNeeded)
    {
        if (Instead.TryGetValue(name, out var own))
            return own;
        var path = machine is { Folder: not "" } ? $"{machine.Folder}/{name}" : name;
        var clip = Assets.Load<Clip>(path);
        if (clip == null && isNeeded)
            Log.Warning($"'{Object.Path}': the state '{name}' of {Machine}.states has no clip {path}");
        return clip;
    }

    StateMachine? Read()
    {
        if (machinePath == Machine)
            return machine;
        machinePath = Machine;
        machine = Assets.Load<StateMachine>(Machine);
        if (machine == null)
            Log.Error($"'{Object.Path}': there is no state machine {Machine}.states");
        return machine;
    }
}
