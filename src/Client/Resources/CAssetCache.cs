namespace Loader;

/// <summary>What is kept of a path's bundle.</summary>
public sealed class CAssetCache(ResourceTag tag)
{
    public EngineObject? Asset { get; set; }
    public EngineObject[]? AllAssets { get; set; }
    public Bundle? Ab { get; set; }
    public ResourceTag Tag { get; set; } = tag;
}
