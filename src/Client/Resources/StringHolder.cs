namespace Courtlark.Client;

/// <summary>A list of resources and bundles, and what each depends on. The game only carries it as data.</summary>
public sealed class StringHolder
{
    public string[] content = [];
    public List<DependItem> dependencies = [];
    public List<string> ResourceList = [];
    public List<string> AssetBundleList = [];
}
