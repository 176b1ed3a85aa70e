namespace Courtlark.Client;

/// <summary>An effect in the colour of a team. The shaders of its lights animate them by their age.</summary>
public sealed class TeamLight : Component
{
    readonly List<Material> lights = [];
    readonly List<Particles> sparks = [];

    /// <summary>Seconds since it began.</summary>
    float age;

    protected override void OnCreated()
    {
        foreach (var renderer in Object.AllBelow<MeshRenderer>(inactive: true))
            if (renderer.Material is { } light)
                lights.Add(light);
        sparks.AddRange(Object.AllBelow<Particles>(inactive: true));
    }

    public void Begin(Color color)
    {
        age = 0;
        foreach (var light in lights)
        {
            light.Color = color;
            light.Set("_Age", 0);
        }
        foreach (var spark in sparks)
            (spark.From, spark.To) = (color with { A = spark.From.A }, color with { A = spark.To.A });
    }

    protected override void OnFrame()
    {
        age += Clock.Delta;
        foreach (var light in lights)
            light.Set("_Age", age);
    }
}
