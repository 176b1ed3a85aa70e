namespace Courtlark.Protocol;

/// <summary>What scripts need to speak the protocol themselves.</summary>
public static class ScriptSchema
{
    /// <summary>The schema's files, such as "login.proto" or "config/goods.proto".</summary>
    public static IReadOnlyList<string> Files { get; } = typeof(ScriptSchema).Assembly.GetManifestResourceNames();

    /// <summary>The text of a schema file; none when there is no such file.</summary>
    public static string? Text(string file)
    {
        using var stream = typeof(ScriptSchema).Assembly.GetManifestResourceStream(file);
        return stream == null ? null : new StreamReader(stream).ReadToEnd();
    }
}
