using System.Text;

namespace Courtlark.Client;

/// <summary>The body of an HTTP reply.</summary>
public sealed class DownloadHandler(byte[] body)
{
    public byte[] data => body;
    public string text => field ??= Encoding.UTF8.GetString(body);
}

/// <summary>Hears the end of a request, once and on the main thread. A failed request has no reply.</summary>
public delegate void RequestResult(DownloadHandler? reply, bool succeed);
