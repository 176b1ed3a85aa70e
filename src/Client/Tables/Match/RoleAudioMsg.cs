namespace Courtlark.Client;

/// <summary>How a voice says a quick message.</summary>
public sealed class RoleAudioMsg
{
    /// <summary>The voice set.</summary>
    public uint roleId;
    public uint matchMsgId;
    public string? audio_src;
}
