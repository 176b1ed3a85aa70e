namespace com.quorvane.httpdns;

/// <summary>Turns a host name into the address to connect to. A name service could stand behind it; here every host resolves to itself.</summary>
public static class HttpDns
{
    const string NO_ADDRESS = "0";

    public static void Init() { }

    /// <summary>Two addresses, separated by a semicolon.</summary>
    public static string GetHostByName(string domain)
    {
        if (Courtlark.Client.EngineFramework.isMainThread)
            Log.Warning("GetHostByName is not suggested to be called in main thread!");
        return $"{domain};{NO_ADDRESS}";
    }

    public static string ParseHost(string host)
    {
        var answer = GetHostByName(host);
        Log.Info($"ParseHost, {host} -> {answer}");
        return answer.Split(';') switch
        {
            [not NO_ADDRESS and var first, ..] => first,
            [_, not NO_ADDRESS and var second] => second,
            _ => host,
        };
    }
}
