namespace HalvexSDK;

/// <summary>What the Apple button needs of a platform that has Sign in with Apple. Callbacks come inside <see cref="Update"/>.</summary>
public interface IAppleSignIn
{
    void Update();
    void OnRevoked(Action<string> reason);
    void GetCredentialState(string userId, Action<AppleCredentialState> known, AppleErrorHandler failed);

    /// <summary>Asks for the full name and the e-mail address as well.</summary>
    void SignIn(Action<string> userId, AppleErrorHandler failed);

    /// <summary>Without a dialog. The user id is null for a credential that is no Apple ID.</summary>
    void QuickSignIn(Action<string?> userId, AppleErrorHandler failed);
}

public delegate void AppleErrorHandler(int code, string text);

public enum AppleCredentialState
{
    Revoked,
    Authorized,
    NotFound,
    Transferred,
}
