namespace Courtlark.Client;

/// <summary>
/// Like the game's sockets it takes no proxy, through which services on this machine could not be reached. At a friend's it asks only his
/// machine, or he could have ours send requests to any other one in the player's network.
/// </summary>
sealed class WebClient(Func<SocketsHttpHandler> createHandler)
{
    const int MOST_REPLY_BYTES = 32 << 20;

    /// <summary>How long the player waits for a service that does not answer, or not to the end.</summary>
    static readonly TimeSpan patience = TimeSpan.FromSeconds(20);

    readonly HttpClient atHome = Create(createHandler(), followsRedirects: true), atFriends = Create(createHandler(), followsRedirects: false);

    public Task<HttpResponseMessage> Send(HttpRequestMessage request)
    {
        if (FriendsGame.Joined == null)
            return atHome.SendAsync(request);
        return request.RequestUri?.Authority == new Uri(ServerAddressGetter.Address).Authority ? atFriends.SendAsync(request)
            : throw new HttpRequestException($"{request.RequestUri} is not your friend's machine.");
    }

    static HttpClient Create(SocketsHttpHandler handler, bool followsRedirects)
    {
        (handler.UseProxy, handler.AllowAutoRedirect) = (false, followsRedirects);
        return new(handler) { MaxResponseContentBufferSize = MOST_REPLY_BYTES, Timeout = patience };
    }
}
