using Loader;

namespace Courtlark.Client;

/// <summary>The scripts that a patch has brought, with the protocol descriptions and tables that belong to them.</summary>
static class PatchedScripts
{
    public static bool AreUsed => LuaScriptMgr.luaBundle != null;

    /// <summary>They have failed: the files stay for whoever made them, and the shipped ones are used from now on.</summary>
    public static void SetAside(Exception error)
    {
        Log.Error($"The downloaded scripts have failed, so the game goes on with its own: {error.Message}");
        LuaScriptMgr.Instance?.Destroy();
        LuaHelper.ReleaseBundle();
        ClientConfigCustomizer.configBundle?.Close(destroyLoaded: true);
        ClientConfigCustomizer.configBundle = null;
        foreach (var name in (string[])["lua.ab", "proto.ab", "config.ab"])
        {
            var file = CCommonPath.GetBundlePath(name, persistent: true);
            try
            {
                if (File.Exists(file))
                    File.Move(file, $"{file}.failed", overwrite: true);
            }
            catch (Exception trouble) when (SafeFiles.IsFileError(trouble))
            {
                Log.Warning($"{file} cannot be set aside: {trouble.Message}");
            }
        }
    }
}
