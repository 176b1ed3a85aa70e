namespace Courtlark.Client;

/// <summary>Two shoot from the zones of the court and so take them.</summary>
public sealed class MatchView_GrabZone(GameMatch_GrabZone match) : MatchView(match)
{
    const string ZONES = "Prefab/Indicator/Zone";
    const float HEIGHT = 0.001f;
    const int COLOUR_QUEUE = 2004, ZONE_QUEUE = 2005;

    readonly GameMatch_GrabZone _match = match;
    SceneObject? zoneIndicator;

    /// <summary>By the zone's number, from 1.</summary>
    readonly MeshRenderer?[] zoneRenderer = new MeshRenderer?[GameMatch_GrabZone.ZONE_COUNT + 1];
    Material? matSelf;
    Material? matRival;

    public override bool EnablePlayerTips => false;
    public override bool EnableAssistTips => false;

    protected override void RegisterListeners()
    {
        base.RegisterListeners();
        _match.onTakeOwnership += OnTakeOwnership;
    }

    protected override void UnregisterListeners()
    {
        base.UnregisterListeners();
        _match.onTakeOwnership -= OnTakeOwnership;
    }

    protected override void InitPreloadList(ref OrderedDictionary<string, int>? list)
    {
        base.InitPreloadList(ref list);
        (list ??= [])[ZONES] = 1;
    }

    protected override void OnLoadingCompleteImpl()
    {
        base.OnLoadingCompleteImpl();
        zoneIndicator = TryGetObject(ZONES);
        if (zoneIndicator == null)
            return;
        zoneIndicator.Active = true;
        for (var zone = 1; zone < zoneRenderer.Length; zone++)
        {
            if (zoneIndicator.Get<MeshRenderer>($"{zone}") is not { } renderer)
                continue;
            renderer.Object.Position += new Vector3(0, HEIGHT, 0);
            renderer.SharedMaterial?.Queue = ZONE_QUEUE;
            renderer.Enabled = false;
            zoneRenderer[zone] = renderer;
        }
        matSelf = LoadColour("Prefab/Indicator/Zone_Self");
        matRival = LoadColour("Prefab/Indicator/Zone_Rival");
    }

    static Material? LoadColour(string path)
    {
        var material = Loader.CLoaderHelper.Instance.LoadAsset<Material>(path, ResourceTag.etGameMatch);
        material?.Queue = COLOUR_QUEUE;
        return material;
    }

    void OnTakeOwnership(int zone, int owner) => Safely(() =>
    {
        if (zone < 1 || zone >= zoneRenderer.Length || zoneRenderer[zone] is not { } renderer || owner is < 0 or > 2)
            return;
        if (owner != 0)
            renderer.SharedMaterial = (owner == 1 ? _match.homePlayer : _match.awayPlayer) == mainRole ? matSelf : matRival;
        renderer.Enabled = owner != 0;
    });

    protected override void OnDestroy()
    {
        base.OnDestroy();
        GiveBack(zoneIndicator, ZONES);
    }
}
