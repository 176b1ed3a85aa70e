using Loader;

namespace Courtlark.Client;

/// <summary>What a patch has brought for the scripts' host: scripts, with the protocol descriptions and tables that belong to them.</summary>
static class PatchedScripts
{
    /// <summary>One start alone may have been killed for another reason, and the patch would not come again.</summary>
    const int MOST_UNFINISHED_STARTS = 2;

    /// <summary>Seconds in the hall after which they have proved that they don't hang it. By then <see cref="HallWatch"/> knows whether it is there.</summary>
    const float LONGEST_TRIAL = 10;

    public static bool AreUsed => LuaScriptMgr.luaBundle != null;

    /// <summary>A byte for each start that never got going: the game was killed before the hall had run for a while, or the hall could not be built.</summary>
    static string Trial => CCommonPath.GetBundlePath("lua.ab.trial", persistent: true);

    /// <summary>To be called before they are loaded.</summary>
    public static void Check()
    {
        if (new FileInfo(Trial) is { Exists: true, Length: >= MOST_UNFINISHED_STARTS })
            SetAside(new TimeoutException($"The game did not get going with them {MOST_UNFINISHED_STARTS} times."));
    }

    public static void BeginTrial()
    {
        if (!AreUsed)
            return;
        TryOn(Trial, file => File.AppendAllBytes(file, [0]));
        App.Quitting += EndTrialUnlessHallFailed;
    }

    /// <summary>To be called when the hall has loaded, before its scripts run.</summary>
    public static void EndTrialSoon()
    {
        if (AreUsed)
            Scheduler.Instance.AddUnscaleTimer(LONGEST_TRIAL, false, EndTrialUnlessHallFailed);
    }

    /// <summary>A start whose hall could not be built counts, however it ends.</summary>
    static void EndTrialUnlessHallFailed()
    {
        if (Scenes.First<HallWatch>() is not { Failure: not null })
            EndTrial();
    }

    /// <summary>Starts until now no longer count: the game runs, or other scripts have come.</summary>
    public static void EndTrial()
    {
        App.Quitting -= EndTrialUnlessHallFailed;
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
