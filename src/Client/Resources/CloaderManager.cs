namespace Loader;

/// <summary>Drives the loading from bundles; there is none while assets come from plain resources.</summary>
public sealed class CloaderManager : Component
{
    public static CloaderManager? Instance { get; private set; }

    /// <summary>Knows which bundles each one needs.</summary>
    public Bundle? Manifes { get; private set; }

    public static IReadOnlyList<string> NeedsOf(string bundle) => Instance?.Manifes?.NeedsOf(bundle) ?? [];

    protected override void OnCreated()
    {
        Manifes = Bundle.Open(CCommonPath.AB_MANIFEST_PATH);
        if (Manifes == null)
            Log.Error($"{CCommonPath.AB_MANIFEST_PATH} is missing: no bundle will find what it needs.");
        Instance = this;
        Object.SurvivesScenes = true;
        App.Quitting += CLoaderHelper.Instance.OnApplicationQuit;
    }

    protected override void OnFrame() => CLoaderHelper.Instance.OnUpdate();
}
