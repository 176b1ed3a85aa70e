namespace Courtlark.Client;

/// <summary>Whose screens show a quick message.</summary>
public enum MatchMsgRecvType
{
    none,
    self,
    oppo,
    all,
}

/// <summary>When a quick message is offered.</summary>
public enum MatchMsgAlternativeType
{
    none,
    attack,
    defense,
    communication,
    all,
}

/// <summary>A row of MatchCustomMsg: a quick message of a match.</summary>
public sealed class MatchCustomMsg
{
    /// <summary>Who says it; set when it is said.</summary>
    public uint playerId;
    public uint id;
    public List<uint> conds = [];
    public MatchMsgRecvType recvType;
    public uint menu_type;
    public uint alternative;
    public MatchMsgAlternativeType alternativeType;
    public string desc = "";
    public uint cd;
    public string pop_text = "";
    public int action_type;
    public string audio_src = "";
    public uint pop_icon;
    public uint GoodsID;

    /// <summary>A copy with the clip of a role's voice line, if that has one.</summary>
    internal MatchCustomMsg Spoken(RoleAudioMsg? voice) => new()
    {
        playerId = playerId,
        id = id,
        conds = conds,
        recvType = recvType,
        menu_type = menu_type,
        alternative = alternative,
        alternativeType = alternativeType,
        desc = desc,
        cd = cd,
        pop_text = pop_text,
        action_type = action_type,
        audio_src = voice is { audio_src.Length: > 0 } ? voice.audio_src : audio_src,
    };
}

/// <summary>The quick messages that players say in a match.</summary>
public sealed class MatchCustomMsgConfig : ConfigBase
{
    public List<MatchCustomMsg> matchMsgs { get; set; } = [];

    public MatchCustomMsgConfig() => RegisterTable("MatchCustomMsg", row => matchMsgs.Add(new()
    {
        id = row.UInt("ID"),
        conds = row.UInts("Conditions", '&', parsedOnly: true),
        recvType = (MatchMsgRecvType)row.Int("RecvType"),
        menu_type = row.UInt("MenuType"),
        alternative = row.UInt("Alternative"),
        alternativeType = (MatchMsgAlternativeType)row.Int("AlternativeType"),
        desc = row.Text("Desc"),
        cd = row.UInt("CD"),
        pop_text = row.Text("PopText"),
        action_type = row.Int("ActionType"),
        audio_src = row.Text("AudioSrc"),
        GoodsID = row.UInt("GoodsID"),
    }), TableOptions.EmptyLines | TableOptions.NoSurplusCells | TableOptions.MayBeEmpty);
}
