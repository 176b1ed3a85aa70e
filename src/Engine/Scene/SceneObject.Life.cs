namespace Courtlark.Engine;

/// <summary>Waking, sleeping and leaving, and in which order the components hear of it.</summary>
public sealed partial class SceneObject
{
    static readonly List<Component> walk = [];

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
}
