namespace Courtlark.Client.Tests;

/// <summary>A test of tables: the shipped ones, or one that is made from a few rows.</summary>
public abstract class TableTest : ClientTest
{
    sealed class Rows((string File, string Text)[] files) : ConfigBase.IConfigLoader
    {
        public (string? Text, string? MD5) LoadText(string filename) =>
            (Array.Find(files, file => file.File == filename).Text?.Replace('|', '\t').Replace(" / ", "\r\n"), null);

        public (byte[]? Bytes, string? MD5) LoadBytes(string filename) => default;
        public void Clear() { }
    }

    protected TableTest()
    {
        Debug.logger = new LoggerCoreAdapter();

        // A test that signed in has left the server's time behind.
        GameSystem.mTime = 0;
    }

    protected static IEnumerable<EnumConfigGroup> Groups => Enum.GetValues<EnumConfigGroup>().Where(group => group != EnumConfigGroup.Count);

    /// <summary>Warnings and worse, but for the quality level, which is announced as a warning once all tables are read.</summary>
    protected List<string> Complaints => Lines.FindAll(line => line.Split(':')[0] is "Error" or "Warning" or "Exception" && !line.Contains("QualityLevel="));

    protected static void LoadShipped(ConfigManager.ICustomizer? customizer = null)
    {
        ConfigManager.Instance.Initialize(customizer ?? new ClientConfigCustomizer());
        foreach (var group in Groups)
            ConfigManager.Instance.ParseGroupSync(group);
    }

    /// <summary>"|" stands for a tab and " / " for the end of a line.</summary>
    protected static T Table<T>(params (string File, string Text)[] files) where T : ConfigBase, new() => Read(new T(), files);

    protected static T Read<T>(T table, params (string File, string Text)[] files) where T : ConfigBase
    {
        table.loader = new Rows(files);
        table.Parse();
        return table;
    }

    public override void Dispose()
    {
        GameSystem.mTime = 0;
        CoreConst.IsAppraisalServer = false;
        base.Dispose();
    }
}
