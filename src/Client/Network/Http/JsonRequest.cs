using System.Text;

namespace Courtlark.Client;

/// <summary>One HTTP request, GET or POST, as a routine: the transfer runs on the thread pool, the callback on the main thread.</summary>
static class JsonRequest
{
    static readonly WebClient client = new(() => new()
    {
        SslOptions = { RemoteCertificateValidationCallback = (_, _, _, findings) => OtherSDK.HttpsCertificateHandler.ValidateCertificate(findings) },
    });

    /// <param name="body">Null makes it a GET, without headers.</param>
    public static IEnumerator<Wait> Send(string link, string? body, bool isDebug, RequestResult? callback, Action<string> logError)
    {
        var transfer = Transfer(() => Create(link, body, isDebug));
        yield return Wait.Until(transfer);
        var (error, status, reply) = transfer.Result;
        if (error != null)
            logError($"Halvex WWW request link:{link}, error:{error}, response code:{status}, content:{reply?.text}");
        callback?.Invoke(error == null ? reply : null, error == null);
    }

    public static HttpRequestMessage CreatePost(string link, string body) => new(HttpMethod.Post, link)
    {
        Content = new ByteArrayContent(Encoding.UTF8.GetBytes(body)) { Headers = { ContentType = new("application/json") } },
    };

    /// <summary>A malformed address, a network error and an HTTP error status all come back as the error.</summary>
    public static Task<(string? Error, int Status, DownloadHandler? Reply)> Transfer(Func<HttpRequestMessage> create) => Task.Run(() => Exchange(create));

    static HttpRequestMessage Create(string link, string? body, bool isDebug)
    {
        if (body == null)
            return new(HttpMethod.Get, link);
        var request = CreatePost(link, body);
        request.Headers.Add("debug", isDebug ? "1" : "0");
        return request;
    }

    static async Task<(string? Error, int Status, DownloadHandler? Reply)> Exchange(Func<HttpRequestMessage> create)
    {
        try
        {
            using var request = create();
            using var response = await client.Send(request);
            var error = response.IsSuccessStatusCode ? null : response.ReasonPhrase ?? "HTTP error";
            return (error, (int)response.StatusCode, new(await response.Content.ReadAsByteArrayAsync()));
        }
        catch (Exception error) when (error is HttpRequestException or OperationCanceledException or IOException
            or UriFormatException or InvalidOperationException or NotSupportedException)
        {
            return (error.Message, 0, null);
        }
    }
}
