namespace Courtlark.Client;

/// <summary>A developers' component: keys that have table groups read, empty the file cache and write the memory report.</summary>
public sealed class ConfigTest : Component
{
    static readonly (Key Key, EnumConfigGroup Group)[] groupKeys =
        [(Key.P, EnumConfigGroup.Pre), (Key.C, EnumConfigGroup.Common), (Key.H, EnumConfigGroup.Hall), (Key.M, EnumConfigGroup.Match)];

    protected override void OnFrame()
    {
        foreach (var (key, group) in groupKeys)
            if (Input.Down(key))
                ConfigManager.Instance.QueueParseGroupAsync(group);
        if (Input.Down(Key.G))
        {
            Loader.CLoaderHelper.Instance.ClearConfigCache(false, false);
            Assets.Sweep();
        }
        if (Input.Down(Key.O))
        {
            Directory.CreateDirectory(App.DataFolder);
            using var report = File.CreateText(Path.Combine(App.DataFolder, "ConfigMemory.txt"));
            ConfigManager.Instance.PrintMemoryUsage(report);
        }
    }
}
