namespace Courtlark.Match.Tests;

/// <summary>Tables from texts in a test, without the program's registry.</summary>
sealed class Tables(params (string File, string Text)[] files) : ConfigBase.IConfigLoader
{
    public (string? Text, string? MD5) LoadText(string filename)
    {
        var (name, text) = files.FirstOrDefault(file => file.File == filename);
        return name == null ? (null, null) : (text.ReplaceLineEndings("\r\n"), "md5 of " + name);
    }

    public (byte[]? Bytes, string? MD5) LoadBytes(string filename) => (null, null);

    public void Clear()
    {
    }

    /// <summary>A table read from the given files; the others are missing.</summary>
    public static T Read<T>(params (string File, string Text)[] files) where T : ConfigBase, new()
    {
        var table = new T { loader = new Tables(files) };
        table.Parse();
        return table;
    }
}
