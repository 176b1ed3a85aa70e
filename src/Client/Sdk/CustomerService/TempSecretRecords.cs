namespace Courtlark.Client;

/// <summary>Asks for the secret that signs one opening of the feedback centre. Names and order are those of the JSON members.</summary>
public sealed record TempSecretRequest(string playerId, string gameId, string gameServerId, string timestamp);

public sealed class TempSecretResponse
{
    public bool success;
    public TempSecretData? data;
    public ErrorInfo? error;

    public sealed class ErrorInfo
    {
        public string code = "", message = "";
    }
}

public sealed class TempSecretData
{
    /// <summary>Signs one opening of the page. It is never logged.</summary>
    public string secret = "";
    public long expiresAt, validDuration, serverTime;
    public string tokenId = "";
}
