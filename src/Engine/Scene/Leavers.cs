namespace Courtlark.Engine;

/// <summary>Objects to destroy at the end of the frame.</summary>
static class Leavers
{
    static readonly List<SceneObject> waiting = [];

    public static void Add(SceneObject leaver)
    {
        if (!leaver.Gone)
            waiting.Add(leaver);
    }

    public static void Go()
    {
        for (var i = 0; i < waiting.Count; i++)
            waiting[i].DestroyNow();
        waiting.Clear();
    }
}
