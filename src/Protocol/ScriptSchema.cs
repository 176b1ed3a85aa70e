using vesk.proto.msg;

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

    /// <summary>Lua text that sets the tables MsgID and ErrorID, from name to number.</summary>
    public static string Numbers => Table<MsgID>() + Table<ErrorID>();

    static string Table<T>() where T : struct, Enum =>
        $"{typeof(T).Name} = {{ {string.Join(", ", Enum.GetValues<T>().Select(value => $"{value} = {value:D}"))} }}\n";
}
