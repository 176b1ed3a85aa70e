namespace Courtlark.Client;

/// <summary>Activities come from the platform, not from a file. The first record of a key stays for the whole run.</summary>
public sealed class ActiveConfig : ConfigBase
{
    public const string name = "OperatingActivity";
    public const string name_script = "OperatingActivityScript";

    public OrderedDictionary<uint, OperatingActivityConfig> configs = [];
    public OrderedDictionary<uint, OperatingActivityScriptConfig> configssub = [];
    public OrderedDictionary<uint, FineOperatingActivityResult> fineConfigs = [];

    public OrderedDictionary<uint, OperatingActivityConfig> GetConfig() => configs;
    public OrderedDictionary<uint, OperatingActivityScriptConfig> GetConfigSub() => configssub;
    public OrderedDictionary<uint, FineOperatingActivityResult> GetFineConfig() => fineConfigs;

    public OperatingActivityScriptConfig? GetConfigById(uint id) => configssub.Find(id);
    public FineOperatingActivityResult? GetFineConfigById(uint id) => fineConfigs.Find(id);

    public OperatingActivityConfig? GetInfoById(uint id)
    {
        var activity = configs.Find(id);
        if (activity == null)
            Log.Info($"{name}.xml 没有找到 ID={id}");
        return activity;
    }

    public List<uint>? GetOperatingActivityValue(uint id, int index) => GetInfoById(id)?.privilege_value.ElementAtOrDefault(index)?.value;

    public void InitActivesConfig(List<OperatingActivityConfig> activities)
    {
        foreach (var activity in activities)
            configs.TryAdd(activity.id, activity);
    }

    public void InitFinActivesConfig(List<FineOperatingActivityResult> results)
    {
        foreach (var result in results)
            fineConfigs.TryAdd(result.event_result_id, result);
    }

    /// <summary>Also fetches the pictures that the records name, so that screens find them in the cache.</summary>
    public void InitActivesScriptConfig(List<OperatingActivityScriptConfig> scripts)
    {
        foreach (var received in scripts)
        {
            var copy = new OperatingActivityScriptConfig { script = received.script, instruction = received.instruction, image = received.image, out_link = received.out_link };
            copy.info.AddRange(received.info);
            configssub.TryAdd(copy.script, copy);
            foreach (var text in copy.info.Select(step => step.condition_need).Append(copy.image))
                if (text.Contains("http"))
                    DownLoadFile(text);
        }
    }

    public static void DownLoadFile(string url) => CDNActiveFileManager.Instance.DownLoadFile(url);
}
