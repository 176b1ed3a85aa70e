namespace Courtlark.Client;

/// <summary>Spaces the nodes of a camera's path evenly, so that the camera keeps its speed.</summary>
public sealed class ConstantSpeedPath : Component
{
    /// <summary>Samples taken along the path.</summary>
    [Setting] public int amount = 100;

    /// <summary>Metres between the new nodes, at least.</summary>
    [Setting] public float distance = 2;
    public Route? path;
    public Vector3[] position = [];
    public List<Vector3> nodes = [Vector3.Zero];

    protected override void OnStarted()
    {
        path = Object.Get<Route>();
        if (path is not { Nodes.Length: > 0 })
            return;
        var origin = Object.Position;
        position = path.Points;
        nodes[0] = position[0] - origin;
        for (var i = 0; i < amount; i++)
        {
            var node = Route.Between(position, (float)i / amount) - origin;
            if (Vector3.Distance(nodes[^1], node) > distance)
                nodes.Add(node);
        }
        nodes.Add(position[^1] - origin);
        path.Nodes = [.. nodes];
    }
}
