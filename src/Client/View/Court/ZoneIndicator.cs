namespace Courtlark.Client;

/// <summary>The zones of the court, as marks on its floor that are hidden at first.</summary>
public sealed class ZoneIndicator
{
    const float HEIGHT = 0.001f;

    /// <summary>By the zone's number, from 1.</summary>
    readonly MeshRenderer?[] zoneRenderer;

    /// <param name="marks">Its children are named by the zones' numbers.</param>
    public ZoneIndicator(SceneObject marks, int count)
    {
        Object = marks;
        marks.Active = true;
        zoneRenderer = new MeshRenderer?[count + 1];
        for (var zone = 1; zone <= count; zone++)
        {
            if (marks.Get<MeshRenderer>($"{zone}") is not { } renderer)
                continue;
            renderer.Object.Position += new Vector3(0, HEIGHT, 0);
            renderer.SharedMaterial?.Queue = RenderQueue.Zone;
            renderer.Enabled = false;
            zoneRenderer[zone] = renderer;
        }
    }

    public SceneObject Object { get; }
    public Material? matSelf { get; } = LoadColour("Prefab/Indicator/Zone_Self");
    public Material? matRival { get; } = LoadColour("Prefab/Indicator/Zone_Rival");

    public MeshRenderer? this[int zone] => zoneRenderer.ElementAtOrDefault(zone);

    static Material? LoadColour(string path)
    {
        var material = Loader.CLoaderHelper.Instance.LoadAsset<Material>(path, ResourceTag.etGameMatch);
        material?.Queue = RenderQueue.TakenZone;
        return material;
    }
}
