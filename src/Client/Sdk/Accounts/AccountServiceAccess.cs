namespace Courtlark.Client;

/// <summary>Address and keys of the account service of this run. No key ships with the game: the program sets them before the launch scene.</summary>
public sealed class AccountServiceAccess
{
    /// <summary>Without a slash at its end.</summary>
    public required string Url { get; init; }
    public required string AppId { get; init; }

    /// <summary>Base64 of a DER SubjectPublicKeyInfo.</summary>
    public required string PublicKey { get; init; }
    public required string Secret { get; init; }
    public string RealNameAppId { get; init; } = "";
    public string RealNameSecret { get; init; } = "";

    /// <summary>Null: the built-in settings hold as they are.</summary>
    public static AccountServiceAccess? Current
    {
        get;
        set
        {
            field = value;
            (OtherSDKConfig.Url, OtherSDKConfig.AppId) = (value?.Url ?? "", value?.AppId ?? "1");
            (OtherSDKConfig.PublicKey, OtherSDKConfig.Secret) = (value?.PublicKey ?? "", value?.Secret ?? "");
        }
    }
}
