using static Tovik.eTokenType;

namespace Tovik;

public sealed class TokenRet
{
    /// <summary>One of <see cref="eTokenType"/>.</summary>
    public int type;
    public string value = "";
    public long expiration;
}

/// <summary>The result of a sign-in through one of the publisher's platforms.</summary>
public sealed class LoginRet : CallbackRet
{
    public string open_id = "", user_id = "", pf = "", pf_key = "";
    public List<TokenRet> token = [];

    public static LoginRet ParseJson(string? json) => PublisherJson.Read<LoginRet>(json);

    public string GetTokenByType(int type) => token.Find(one => one.type == type)?.value ?? "";
    public long GetTokenExpireByType(int type) => token.Find(one => one.type == type)?.expiration ?? 0;

    public string GetAccessToken() => (ePlatform)platform switch
    {
        ePlatform.ePlatform_Tolo => GetTokenByType(eToken_Tolo_Access),
        ePlatform.ePlatform_Pim or ePlatform.ePlatform_PimHall => GetTokenByType(eToken_Pim_Access),
        ePlatform.ePlatform_Apple => GetTokenByType(eToken_Apple_Refresh),
        _ => "",
    };

    /// <summary>Without the key and the tokens' values.</summary>
    public string ToLog() => $"desc: {desc}\nopen_id: {open_id}\npf: {pf}\nuser_id: {user_id}\nflag: {flag}\nplatform: {platform}"
        + string.Concat(token.Select(one => $"\n{NameOf(one.type)}:\nexpiration:{one.expiration}"));

    public override string ToString() => ToLog();

    static string NameOf(int type) => typeof(eTokenType).GetFields().FirstOrDefault(constant => type.Equals(constant.GetValue(null)))?.Name ?? "errorType";
}
