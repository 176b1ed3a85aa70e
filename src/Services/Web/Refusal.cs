namespace Courtlark.Services;

/// <summary>Thrown by the account server where it refuses a request. The player reads the message.</summary>
/// <param name="errorCode">One that the client reacts to, or 1.</param>
sealed class Refusal(string message, int errorCode = 1) : Exception(message)
{
    /// <summary>The client forgets its stored sign-in.</summary>
    public const int BAD_TOKEN = 2016;

    public int ErrorCode => errorCode;
}
