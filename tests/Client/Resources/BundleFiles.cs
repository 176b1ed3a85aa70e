using System.IO.Compression;
using Loader;

namespace Courtlark.Client.Tests;

static class BundleFiles
{
    /// <summary>Writes a bundle to where the client looks for them.</summary>
    public static void Pack(string name, params (string Name, string Text)[] files)
    {
        var path = CCommonPath.GetAbFullPath(name);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        using var zip = ZipFile.Open(path, ZipArchiveMode.Create);
        foreach (var (file, text) in files)
        {
            using var writer = new StreamWriter(zip.CreateEntry(file).Open());
            writer.Write(text);
        }
    }
}
