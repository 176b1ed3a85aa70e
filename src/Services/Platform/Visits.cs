namespace Courtlark.Services;

/// <summary>Tells the host's console who comes and goes.</summary>
sealed class Visits(Users users, ServiceOptions options)
{
    /// <summary>Whoever connects anew meanwhile has not left.</summary>
    static readonly TimeSpan patience = TimeSpan.FromSeconds(10);

    /// <summary>By player id.</summary>
    readonly Dictionary<string, (string Name, DateTimeOffset SeenAt)> visitors = [];

    public void Step()
    {
        var now = options.Time.GetUtcNow();
        foreach (var (id, name) in users.Present)
        {
            var isNew = !visitors.ContainsKey(id);
            visitors[id] = (name, now);
            if (isNew)
                Tell($"{name} is here");
        }
        foreach (var (id, (name, seenAt)) in visitors)
            if (now - seenAt >= patience && visitors.Remove(id))
                Tell($"{name} has left");
    }

    void Tell(string news) => options.Log($"{news} ({visitors.Count} online)");
}
