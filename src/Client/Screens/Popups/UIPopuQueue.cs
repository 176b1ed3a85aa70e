namespace Courtlark.Client;

/// <summary>Popups with this component wait for each other.</summary>
public sealed class UIPopuQueue : Component
{
    static readonly LinkedList<SceneObject> popus = [];

    bool mark;

    protected override void OnStarted()
    {
        DropDestroyed();
        // Hidden before it is marked, or the hiding would advance the queue.
        if (popus.Count > 0)
            Object.Active = false;
        popus.AddLast(Object);
        mark = true;
    }

    protected override void OnDisabled()
    {
        if (!mark || popus.First is not { } first || first.Value != null && first.Value != Object)
            return;
        popus.RemoveFirst();
        DropDestroyed();
        popus.First?.Value.Active = true;
    }

    static void DropDestroyed()
    {
        while (popus.First is { } first && first.Value == null)
            popus.RemoveFirst();
    }
}
