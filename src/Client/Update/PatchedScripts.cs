using Loader;

namespace Courtlark.Client;

/// <summary>The scripts that a patch has brought, with the protocol descriptions and tables that belong to them.</summary>
static class PatchedScripts
{
    public static bool AreUsed => LuaScriptMgr.luaBundle != null;

    /// <summary>A file that exists while the scripts start. If it is left over from the last run, they never finished starting.</summary>
    static string Trial => CCommonPath.GetBundlePath("lua.ab.trial", persistent: true);

    /// <summary>To be called before they are loaded.</summary>
    public static void Check()
    {
        if (File.Exists(Trial))
            SetAside(new TimeoutException("They did not come to an end the last time."));
    }

    public static void BeginTrial()
    {
        if (!AreUsed)
            return;
        TryOn(Trial, file => File.WriteAllBytes(file, []));
        App.Quitting += EndTrial;
    }

    /// <summary>Called once they have started, or when the player quits before that.</summary>
    public static void EndTrial()
    {
        App.Quitting -= EndTrial;
        if (File.Exists(Trial))
            TryOn(Trial, File.Delete);
    }

    /// <summary>They have failed: the files stay for whoever made them, and the shipped ones are used from now on.</summary>
    public static void SetAside(Exception error)
    {
        Log.Error($"The downloaded scripts have failed, so the game goes on with its own: {error.Message}");
        LuaScriptMgr.Instance?.Destroy();
        LuaHelper.ReleaseBundle();
        ClientConfigCustomizer.configBundle?.Close(destroyLoaded: true);
        ClientConfigCustomizer.configBundle = null;
        foreach (var name in (string[])["lua.ab", "proto.ab", "config.ab"])
            TryOn(CCommonPath.GetBundlePath(name, persistent: true), file =>
            {
                if (File.Exists(file))
                    File.Move(file, $"{file}.failed", overwrite: true);
            });
        EndTrial();
    }

    static void TryOn(string file, Action<string> change)
    {
        try
        {
            change(file);
        }
        catch (Exception trouble) when (SafeFiles.IsFileError(trouble))
        {
            Log.Warning($"{file} cannot be changed: {trouble.Message}");
        }
    }
}
