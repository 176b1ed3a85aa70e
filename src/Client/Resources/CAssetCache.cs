namespace Loader;

/// <summary>The cache entry of a resource path: its asset, all assets of its bundle, or the open bundle.</summary>
public sealed class CAssetCache(ResourceTag tag)
{
    public EngineObject? Asset { get; set; }
    public EngineObject[]? AllAssets { get; set; }
    public Bundle? Ab { get; set; }
    public ResourceTag Tag { get; set; } = tag;
}
