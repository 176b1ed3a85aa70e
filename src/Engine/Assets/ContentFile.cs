using System.Text;

namespace Courtlark.Engine;

/// <summary>A file of a content folder or of a bundle.</summary>
sealed class ContentFile(string path, ContentIndex index, Func<byte[]> read)
{
    /// <summary>In place of an extension: not a file, but all that is in a folder.</summary>
    public const string FOLDER = ".folder";

    Lazy<ModelReader>? ahead;

    /// <summary>With extension, as it is written on disk: messages name the file by it.</summary>
    public string Path => path;
    public string Name { get; } = System.IO.Path.GetFileNameWithoutExtension(path);

    /// <summary>In lower case, with its dot.</summary>
    public string Extension { get; } = System.IO.Path.GetExtension(path).ToLowerInvariant();

    /// <summary>Where it was found; files that it names are looked for there first.</summary>
    public ContentIndex Index => index;

    public byte[] Read() => read();

    /// <summary>Starts to read the model on another thread. An error is raised only when somebody opens it.</summary>
    public void ReadAhead()
    {
        var reading = ahead = new(() => new ModelReader(Read(), Path).Prepared());
        ThreadPool.UnsafeQueueUserWorkItem(_ =>
        {
            try
            {
                _ = reading.Value;
            }
            catch (Exception)
            {
            }
        }, null);
    }

    public ModelReader OpenModel()
    {
        var reading = ahead;
        ahead = null;
        return reading?.Value ?? new(Read(), Path);
    }

    public void ForgetAhead() => ahead = null;

    public string ReadText() => Decode(Read());

    public static string Decode(ReadOnlySpan<byte> bytes) =>
        Encoding.UTF8.GetString(bytes.StartsWith(Encoding.UTF8.Preamble) ? bytes[Encoding.UTF8.Preamble.Length..] : bytes);
}
