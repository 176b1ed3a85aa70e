namespace Courtlark.Client;

/// <summary>What screens and scripts need everywhere.</summary>
public static partial class CommonFunction
{
    /// <summary>Tells the scripts that the player is in.</summary>
    public static void EnterGame()
    {
        try
        {
            if (LuaScriptMgr.Instance?.CallLuaFunction("LuaEnterGame") == null)
                Log.Error("Cant find Global LuaFunction LuaEnterGame!Check whether its required in common.lua  and file exists!");
        }
        catch (Exception error)
        {
            Log.Exception(error);
        }
    }

    /// <summary>Forgets the account on this device's side.</summary>
    public static void Logout()
    {
        SocketTCP.ClearSendPacks();
        ResendPack.Clear();
        CustomPlayerPrefs.Reset();
        MainPlayer.Instance.OnLogout();
        LuaScriptMgr.Instance?.CallLuaFunction("Logout");
    }

    public static void SaveResVersion() => SafeFiles.Replace($"{GlobalConst.PersistentDataPath}/{GlobalConst.GamePlatPath}/{GlobalConst.ResVersionFileName}",
        file => file.Write(System.Text.Encoding.ASCII.GetBytes($"{GlobalConst.ResVersion}")));

    /// <summary>Opens a web page in the system's browser. Servers name these addresses, so nothing else is opened.</summary>
    public static void OpenURL(string? address)
    {
        Log.Info($"VersionUpdateScript::OpenURL >{address}");
        if (Uri.TryCreate(address, UriKind.Absolute, out var page) && page.Scheme is "http" or "https")
            App.OpenAddress(page.AbsoluteUri);
    }

    /// <summary>Only of an object with a grid. The children go at once, so that they take no cell when it is filled again.</summary>
    public static void ClearGridChild(SceneObject grid)
    {
        if (grid.Get<Grid>() == null)
            return;
        foreach (var child in grid.Children.ToArray())
            child.DestroyNow();
    }

    /// <summary>The text of that name; a name without one shows as it is.</summary>
    public static string GetConstString(string key) =>
        (ConfigManager.Instance.TryGetConfig<ConstStringConfig>(out var texts) ? texts.GetInfoByName(key) : key).Replace("\\n", "\n");

    public static void ClearChild(SceneObject? what)
    {
        if (what == null)
            return;
        foreach (var child in what.Children.ToArray())
            child.Destroy();
    }

    /// <summary>The units come first; zeros fill it up to <paramref name="minimum"/>.</summary>
    public static uint[] GetDigits(uint number, uint minimum)
    {
        List<uint> digits = [];
        do
            digits.Add(number % 10);
        while ((number /= 10) > 0);
        while (digits.Count < minimum)
            digits.Add(0);
        return [.. digits];
    }

    public static string GetErrorMessage(ErrorID code)
    {
        var message = ErrorMessage.Instance.GetMessage(code);
        return string.IsNullOrEmpty(message) ? string.Format(GetConstString(code.ToString()), code) : message;
    }
}
