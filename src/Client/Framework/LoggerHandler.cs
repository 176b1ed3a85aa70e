namespace Courtlark.Client;

/// <summary>What the client does with log lines.</summary>
public static class LoggerHandler
{
    public static void Init() { }

    public static void CloseStreamWriter() { }

    /// <summary>A row that a table lacks.</summary>
    public static void PrintConfigError(string configPath, int config_id) => Log.Error($"【配置错误】{configPath} 没有找到 config_id={config_id}");
}
