using System.Globalization;
using System.Net;

namespace Courtlark.Client;

/// <summary>Downloads one file over HTTP, and goes on where an earlier attempt was cut. The file gets its name only when it is complete.</summary>
public sealed class Downloader
{
    const int DEFAULT_BUFFER = 10240;

    /// <summary>How long the server may stay silent.</summary>
    static readonly TimeSpan patience = TimeSpan.FromSeconds(20);
    static readonly HttpClient client = new(new SocketsHttpHandler { UseProxy = false }) { Timeout = patience };

    public readonly string url = "";
    public readonly string filePath = "";
    public int bufferSize = DEFAULT_BUFFER;

    /// <summary>As many bytes as were announced: a file that goes on beyond them is given up.</summary>
    public long mostBytes = long.MaxValue;

    /// <summary>Gets the current and the total number of bytes.</summary>
    public Action<long, long>? onDownLoadPeracent;
    public Action<string>? onDownFinished;

    public Downloader(string? url, string directory)
    {
        if (string.IsNullOrEmpty(url))
            Log.Error("url is null or empty!!!");
        else if (SafeFiles.NameIn(url) is not { } fileName)
            Log.Error($"{url} names no file.");
        else
        {
            (this.url, filePath) = (url, Path.Combine(directory, fileName));
            Log.Info($"url:{url}");
            Log.Info($"filePath:{filePath}");
        }
    }

    public long totalSize { get; private set; }
    public long currentSize { get; private set; }
    public bool isFinished { get; private set; }

    public static string GetSizeStr(long bytes) => $"{(bytes / 1024.0 / 1024).ToString("0.00", CultureInfo.InvariantCulture)}MB";

    /// <summary>Blocks. True when the whole file is at <see cref="filePath"/>.</summary>
    public bool Download()
    {
        if (url == "")
            return false;
        if (File.Exists(filePath))
            return true;
        try
        {
            var partial = $"{filePath}.tmp";
            if (!Continue(partial))
                return false;
            File.Move(partial, filePath);
            return true;
        }
        catch (Exception error)
        {
            Log.Error($"{url} cannot be downloaded: {error.Message}");
            return false;
        }
    }

    bool Continue(string partial)
    {
        using var file = new FileStream(partial, FileMode.OpenOrCreate, FileAccess.ReadWrite);
        using var reply = Request(from: file.Length);
        reply.EnsureSuccessStatusCode();
        // A server that knows no ranges sends the whole file.
        if (reply.StatusCode != HttpStatusCode.PartialContent || reply.Content.Headers.ContentRange?.From == 0)
            file.SetLength(0);
        currentSize = file.Seek(0, SeekOrigin.End);
        var length = reply.Content.Headers.ContentLength;
        totalSize = currentSize + (length ?? 0);
        Log.Info($"from:{currentSize}   total size:{totalSize}");
        if (totalSize > mostBytes)
            throw TooLong(file);
        var isComplete = Receive(reply.Content, file) && currentSize >= totalSize;
        if (isComplete || reply.Content.Headers.ContentRange == null)
        {
            Log.Info(length == 0 ? "isFinished 111" : isComplete ? "isFinished 222" : "isFinished 333");
            isFinished = true;
            onDownFinished?.Invoke(url);
        }
        return isComplete;
    }

    /// <summary>Nothing of it is kept: another attempt begins anew.</summary>
    InvalidDataException TooLong(FileStream file)
    {
        file.SetLength(0);
        return new($"It is longer than the announced {mostBytes} bytes.");
    }

    HttpResponseMessage Request(long from)
    {
        using var request = new HttpRequestMessage(HttpMethod.Get, url) { Headers = { Range = new(from, null) } };
        if (url.StartsWith("https", StringComparison.OrdinalIgnoreCase))
            request.Version = HttpVersion.Version10;
        var reply = client.Send(request, HttpCompletionOption.ResponseHeadersRead);
        if (reply.StatusCode != HttpStatusCode.RequestedRangeNotSatisfiable || from == 0)
            return reply;
        // The partial file is as long as the package, or longer: nothing tells whether it is the same file.
        reply.Dispose();
        return Request(from: 0);
    }

    /// <summary>False when the connection breaks or falls silent.</summary>
    bool Receive(HttpContent content, FileStream file)
    {
        var buffer = new byte[bufferSize < 1 ? bufferSize = DEFAULT_BUFFER : bufferSize];
        using var source = content.ReadAsStream();
        try
        {
            while (source.ReadAsync(buffer).AsTask().WaitAsync(patience).GetAwaiter().GetResult() is > 0 and var count)
            {
                currentSize += count;
                if (currentSize > mostBytes)
                    throw TooLong(file);
                file.Write(buffer, 0, count);
                onDownLoadPeracent?.Invoke(currentSize, Math.Max(currentSize, totalSize));
            }
            return true;
        }
        catch (Exception error) when (error is IOException or TimeoutException)
        {
            Log.Warning($"The download of {url} stopped after {currentSize} bytes: {error.Message}");
            return false;
        }
    }
}
