using System.IO.Compression;
using System.Text;

namespace Courtlark.Client.Tests;

static class Packages
{
    public static byte[] Zip(params IEnumerable<(string Name, byte[] Bytes)> files)
    {
        using var bytes = new MemoryStream();
        using (var zip = new ZipArchive(bytes, ZipArchiveMode.Create))
            foreach (var (name, content) in files)
            {
                using var entry = zip.CreateEntry(name).Open();
                entry.Write(content);
            }
        return bytes.ToArray();
    }

    public static (string Name, byte[] Bytes) Text(string name, string text = "") => (name, Encoding.UTF8.GetBytes(text));

    public static void Write(string file, byte[] bytes) => SafeFiles.Replace(file, stream => stream.Write(bytes));
}
