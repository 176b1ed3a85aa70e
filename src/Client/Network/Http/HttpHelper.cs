using System.Net;
using System.Text;

namespace Courtlark.Client;

/// <summary>One HTTP GET, whose result the caller polls.</summary>
/// <param name="callback">Runs on a worker thread, when the operation has ended.</param>
public sealed class HttpHelper(Action<HttpHelper.AsyncOp>? callback = null)
{
    public sealed class AsyncOp
    {
        /// <summary>Set last: the other fields may be read once it is.</summary>
        public volatile bool IsCompleted;

        /// <summary>Empty after a success.</summary>
        public string? Error;
        public string? Content;
        public byte[]? Buffer;
    }

    /// <summary>How long the player waits for a service that does not answer.</summary>
    internal static readonly TimeSpan Patience = TimeSpan.FromSeconds(20);

    /// <summary>Like the game's sockets it takes no proxy, through which services on this machine could not be reached.</summary>
    static readonly HttpClient client = new(new SocketsHttpHandler { UseProxy = false, AutomaticDecompression = DecompressionMethods.All })
    {
        Timeout = Patience,
    };

    /// <summary>The text is UTF-8, whatever the reply says of itself.</summary>
    public AsyncOp GetResponseAsync(string url) => Begin(async op =>
    {
        using var body = new StreamReader(await client.GetStreamAsync(url), Encoding.UTF8);
        op.Content = await body.ReadToEndAsync();
    });

    public AsyncOp GetResponseBufferAsync(string url) => Begin(async op => op.Buffer = await client.GetByteArrayAsync(url));

    AsyncOp Begin(Func<AsyncOp, Task> fetch)
    {
        var op = new AsyncOp();
        _ = Task.Run(async () =>
        {
            try
            {
                await fetch(op);
                op.Error = "";
            }
            catch (Exception error)
            {
                (op.Error, op.Content, op.Buffer) = (error.ToString(), "", null);
            }
            op.IsCompleted = true;
            callback?.Invoke(op);
        });
        return op;
    }
}
