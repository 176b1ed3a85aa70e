namespace Loader;

/// <summary>The loader host: holds the manifest and pumps the asynchronous queue. It exists only in the bundle layout.</summary>
public sealed class CloaderManager : Component
{
    public static CloaderManager? Instance { get; private set; }

    /// <summary>The manifest, which lists each bundle's dependencies.</summary>
    public Bundle? Manifes { get; private set; }

    public static IReadOnlyList<string> NeedsOf(string bundle) => Instance?.Manifes?.NeedsOf(bundle) ?? [];

    protected override void OnCreated()
    {
        Manifes = Bundle.Open(CCommonPath.AB_MANIFEST_PATH);
        if (Manifes == null)
            Log.Error($"{CCommonPath.AB_MANIFEST_PATH} is missing: dependencies of bundles cannot be loaded.");
        Instance = this;
        Object.SurvivesScenes = true;
        App.Quitting += CLoaderHelper.Instance.OnApplicationQuit;
    }

    protected override void OnDestroyed()
    {
        App.Quitting -= CLoaderHelper.Instance.OnApplicationQuit;
        if (ReferenceEquals(Instance, this))
            Instance = null;
    }

    protected override void OnFrame() => CLoaderHelper.Instance.OnUpdate();
}
