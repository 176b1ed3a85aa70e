namespace Courtlark.Client;

/// <summary>What screens and scripts need everywhere.</summary>
public static partial class CommonFunction
{
    /// <summary>Tells the scripts that the player is in.</summary>
    public static void EnterGame() => Guarded.Run(() => CallGlobal("LuaEnterGame"));

    /// <summary>Forgets the account on this device's side. Whatever fails here, the caller goes on to the login screen.</summary>
    public static void Logout() => Guarded.Run(() =>
    {
        SocketTCP.ClearSendPacks();
        ResendPack.Clear();
        CustomPlayerPrefs.Reset();
        MainPlayer.Instance.OnLogout();
        CallGlobal("Logout");
    });

    static void CallGlobal(string function)
    {
        if (LuaScriptMgr.Instance?.CallLuaFunction(function) == null)
            Log.Error($"Cant find Global LuaFunction {function}!Check whether its required in common.lua  and file exists!");
    }

    /// <summary>Reports a player to the platform, for one of the reasons 1 to 6.</summary>
    public static void SendReportZek(string accountId, uint reason)
    {
        const uint IN_MATCH = 2;
        if (reason is < 1 or > 6)
            return;
        try
        {
            var report = new SecReportFlow { reportedid = accountId, reportScence = IN_MATCH };
            if (GameSystem.Instance.mClient?.mCurMatch?.m_config.room_id is { } room)
                report.roundid = room;
            _ = reason switch
            {
                1 => report.reason1 = 1,
                2 => report.reason2 = 1,
                3 => report.reason3 = 1,
                4 => report.reason4 = 1,
                5 => report.reason5 = 1,
                _ => report.reason6 = 1,
            };
            GameSystem.Instance.mNetworkManager!.m_platConn!.SendPack(0, report, MsgID.SecReportFlowID);
        }
        catch (Exception error)
        {
            Log.Exception(new InvalidOperationException("SendReportZek Fail,Plat Network Disconnected!", error));
        }
    }

    public static void SetPushInfo(int id, int type, int online, int date, int time, string content)
    {
        if (time >= 0 && content != "")
            GameSystem.Instance.pushConfig.SetPushInfo(id, type, online, date, time, content);
    }

    public static string GetAreaName(uint zoneId) => ServerManager.Instance.GetAreaNameByID(zoneId);

    /// <summary>Type 2 is a list of numbers, 3 of awards, 4 of texts.</summary>
    public static LuaTable? GetListByType(int type, object? list)
    {
        Log.Info($"get list by type {type}");
        return (type, list) is (2, List<uint>) or (3, List<vesk.proto.config.AwardConfig>) or (4, List<string>)
            ? LuaTool.CreateLuaTable((System.Collections.IList)list) : null;
    }

    /// <summary>Writes only a new number. Without it the next start fetches the last patch again, which does no harm.</summary>
    public static void SaveResVersion()
    {
        var (path, version) = ($"{GlobalConst.PersistentDataPath}/{GlobalConst.GamePlatPath}/{GlobalConst.ResVersionFileName}", $"{GlobalConst.ResVersion}");
        try
        {
            if (!File.Exists(path) || File.ReadAllText(path) != version)
                SafeFiles.Replace(path, file => file.Write(System.Text.Encoding.ASCII.GetBytes(version)));
        }
        catch (Exception error) when (SafeFiles.IsFileError(error))
        {
            Log.Warning($"The resource version {version} cannot be saved: {error.Message}");
        }
    }

    /// <summary>Opens a web page in the system's browser. Servers name these addresses, so nothing else is opened.</summary>
    public static void OpenURL(string? address)
    {
        Log.Info($"VersionUpdateScript::OpenURL >{address}");
        if (WebPageAt(address) is { } page)
            App.OpenAddress(page.AbsoluteUri);
    }

    /// <summary>Null unless the address is an absolute http or https one.</summary>
    internal static Uri? WebPageAt(string? address) => Uri.TryCreate(address, UriKind.Absolute, out var page) && page.Scheme is "http" or "https" ? page : null;

    public static string RNGetEncodeUrl(string address) => address;

    public static void DebugLog(object? message, LogKind type)
    {
        if (GlobalConst.IS_OPENORRELEASE && type is LogKind.Error or LogKind.Warning or LogKind.Log)
            Log.Write(type, $"{message}");
    }

    public static bool IsDebugMode() => Log.Enabled && Log.Filter is LogKind.Log or LogKind.Warning;

    public static void Break()
    {
        if (System.Diagnostics.Debugger.IsAttached)
            System.Diagnostics.Debugger.Break();
    }

    public static string GetLoadLevelName() => Scenes.Active;

    public static int GetApplicationPaltform() => (int)Environment.OSVersion.Platform;

    public static string GetDataPath() => App.PackagedFolder;

    /// <summary>No desktop has a pressure-sensitive screen.</summary>
    public static void Check3DtouchSupport() { }

    /// <summary>The text of that name; a name without one shows as it is.</summary>
    public static string GetConstString(string key) =>
        (ConfigManager.Instance.TryGetConfig<ConstStringConfig>(out var texts) ? texts.GetInfoByName(key) : key).Replace("\\n", "\n");

    public static string GetErrorMessage(ErrorID code)
    {
        var message = ErrorMessage.Instance.GetMessage(code);
        return string.IsNullOrEmpty(message) ? string.Format(GetConstString(code.ToString()), code) : message;
    }
}
