namespace Courtlark.Engine;

/// <summary>
/// One moment of the frame, with the components that have it, in the order of their enabling.
/// Components enabled during a pass wait for the next one; disabled ones are skipped at once.
/// </summary>
sealed class Pass(Action<Component> moment)
{
    static readonly List<Entry> newcomers = [];

    readonly List<Entry> entries = [];

    public bool Any => entries.Count > 0;

    public static void Enter(Component component)
    {
        var entry = new Entry(component, component.Enabling);
        if (!component.Started)
            newcomers.Add(entry);
        var moments = component.Kind.Moments;
        if (moments == Moments.None)
            return;
        if (moments.HasFlag(Moments.FixedStep))
            Component.FixedSteps.entries.Add(entry);
        if (moments.HasFlag(Moments.Frame))
            Component.Frames.entries.Add(entry);
        if (moments.HasFlag(Moments.LateFrame))
            Component.LateFrames.entries.Add(entry);
        if (moments.HasFlag(Moments.Overlay))
            Component.Overlays.entries.Add(entry);
    }

    /// <summary>Starts all new components, including those that appear meanwhile.</summary>
    public static void StartNewcomers()
    {
        for (var i = 0; i < newcomers.Count; i++)
            if (newcomers[i].IsMeant)
                newcomers[i].Component.Start();
        newcomers.Clear();
    }

    public void Run()
    {
        var end = entries.Count;
        var kept = 0;
        for (var i = 0; i < end; i++)
        {
            var entry = entries[i];
            if (!entry.IsMeant)
                continue;
            entries[kept++] = entry;
            if (entry.Component.Started)
                entry.Component.Tell(moment);
        }
        entries.RemoveRange(kept, end - kept);
    }

    readonly record struct Entry(Component Component, int Enabling)
    {
        public bool IsMeant => Component.Running && Component.Enabling == Enabling;
    }
}
