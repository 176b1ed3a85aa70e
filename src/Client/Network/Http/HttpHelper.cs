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

    static readonly WebClient client = new(() => new());

    /// <summary>Decodes the text as Content-Encoding names it, and without a name as UTF-8.</summary>
    public AsyncOp GetResponseAsync(string url) => Begin(url, async (op, body) =>
    {
        var encoding = body.Headers.ContentEncoding.FirstOrDefault() is { } name ? Encoding.GetEncoding(name) : Encoding.UTF8;
        using var reader = new StreamReader(await body.ReadAsStreamAsync(), encoding);
        op.Content = await reader.ReadToEndAsync();
    });

    public AsyncOp GetResponseBufferAsync(string url) => Begin(url, async (op, body) =>
    {
        if (!body.Headers.Contains("Content-Length"))
            throw new InvalidDataException($"{url} doesn't say how long its reply is.");
        op.Buffer = await body.ReadAsByteArrayAsync();
    });

    AsyncOp Begin(string url, Func<AsyncOp, HttpContent, Task> read)
    {
        var op = new AsyncOp();
        _ = Task.Run(async () =>
        {
            try
            {
                using var reply = (await client.Send(new(HttpMethod.Get, url))).EnsureSuccessStatusCode();
                await read(op, reply.Content);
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
