namespace Courtlark.Match.Tests;

/// <summary>The game's own tables and clips.</summary>
public class PlayTables : OwnTables
{
    protected override string? Text(string filename) => File.Exists(PathOf(filename + ".txt")) ? File.ReadAllText(PathOf(filename + ".txt")) : null;

    public override (byte[]? Bytes, string? MD5) LoadBytes(string filename) => (File.ReadAllBytes(PathOf(filename + ".bytes")), "");

    static string PathOf(string filename) => Path.Combine(AppContext.BaseDirectory, "content", "Config", filename);
}
