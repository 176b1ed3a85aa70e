namespace Courtlark.Client;

/// <summary>The entertainment modes that can be played. They have no file: the platform server sends them after sign-in.</summary>
public sealed class EntertainmentCConfig : ConfigBase
{
    public List<EntertainmentConfig>? allConfigs;

    public void InitConfig(List<EntertainmentConfig> configs)
    {
        allConfigs = configs;
        configs.Sort((a, b) => a.sequence.CompareTo(b.sequence));
    }

    public List<EntertainmentConfig>? GetAllConfig()
    {
        if (allConfigs == null)
            Log.Error("EntertainmentConfig 未初始化");
        return allConfigs;
    }
}
