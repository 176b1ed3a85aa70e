using Courtlark.Services;

namespace Courtlark.Client.Tests;

static class ShortMatches
{
    /// <summary>The shipped modes, with another length of their matches.</summary>
    public static ServiceOptions WithMatchesOf(this ServiceOptions options, int seconds)
    {
        var content = Path.Combine(options.DataFolder, "content");
        foreach (var folder in (string[])["Config", "Services"])
            foreach (var file in Directory.GetFiles(Path.Combine(options.ContentFolder, folder)))
                File.Copy(file, Path.Combine(Directory.CreateDirectory(Path.Combine(content, folder)).FullName, Path.GetFileName(file)), overwrite: true);
        var modes = Path.Combine(content, "Config", "RoomMode.txt");
        var rows = File.ReadAllLines(modes).Select(line => line.Split('\t')).ToList();
        foreach (var row in rows.Skip(1))
            row[Array.IndexOf(rows[0], "seconds")] = $"{seconds}";
        File.WriteAllText(modes, string.Concat(rows.Select(row => string.Join('\t', row) + "\r\n")));
        return options with { ContentFolder = content };
    }
}
