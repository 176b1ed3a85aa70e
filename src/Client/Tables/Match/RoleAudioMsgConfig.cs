namespace Courtlark.Client;

/// <summary>A row of RoleAudioMsg: how a voice says a quick message.</summary>
public sealed class RoleAudioMsg
{
    /// <summary>The voice set.</summary>
    public uint roleId;
    public uint matchMsgId;
    public string? audio_src;
}

/// <summary>The voice lines of the quick messages, by voice set.</summary>
public sealed class RoleAudioMsgConfig : ConfigBase
{
    public OrderedDictionary<uint, List<RoleAudioMsg>> roleAudioMsgs { get; set; } = [];

    public RoleAudioMsgConfig() => RegisterTable("RoleAudioMsg", row => roleAudioMsgs.AddToList(row.UInt("ID"), new()
    {
        roleId = row.UInt("ID"),
        matchMsgId = row.UInt("MatchMsgId"),
        audio_src = row.TextOrNull("AudioSrc"),
    }), TableOptions.EmptyLines | TableOptions.NoSurplusCells | TableOptions.MayBeEmpty, LogCounts);

    public List<RoleAudioMsg>? GetRoleAudioMsg(uint roleId) => roleAudioMsgs.GetValueOrDefault(roleId);

    void LogCounts()
    {
        if (GetRoleAudioMsg(1) is { } first)
            Log.Info($"RoleAudioMsgConfig load Finish   roleAudioMsgs.count = {roleAudioMsgs.Count}    roleAudioMsgs[1].count = {first.Count}");
    }
}
