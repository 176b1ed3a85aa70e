using System.Text.Json.Serialization;

namespace HalvexSDK;

/// <summary>The envelope of every reply. Field names are the JSON member names.</summary>
public class HalvexBaseRet
{
    /// <summary>0 is success. Required, so that an empty object does not pass for one.</summary>
    [JsonRequired] public int code;

    /// <summary>For the player, shown as it is.</summary>
    public string msg = "";
}

/// <summary>A reply with a record of its own; one that lacks it has the record's defaults.</summary>
public abstract class HalvexRet<TData> : HalvexBaseRet where TData : new()
{
    public TData data = new();
}

public class HalvexRetDataBase
{
    /// <summary>An <see cref="ErrorCode"/>, or a number to which the client does not react.</summary>
    public int error_code;
    public string error_msg = "";
}

public enum ErrorCode
{
    Success = 0,
    TokenLoseEfficacy = 2016,
    AccountDelete = 2023,
    Paying = 2024,
}
