namespace Courtlark.Client;

/// <summary>A row of MatchMsg: a quick message without alternatives and goods.</summary>
public sealed class MatchMsg
{
    /// <summary>Who says it; set when it is said.</summary>
    public uint playerId;
    public uint id;
    public List<uint> conds = [];
    public uint menu_type;
    public uint cd;
    public string desc = "";
    public string audio_src = "";
    public string pop_text = "";
    public MatchMsgRecvType recvType;
    public int action_type;
}

/// <summary>Quick messages without alternatives and goods. Not registered: the game reads <see cref="MatchCustomMsgConfig"/>.</summary>
public sealed class MatchMsgConfig : ConfigBase
{
    public List<MatchMsg> matchMsgs { get; set; } = [];

    public MatchMsgConfig() => RegisterTable("MatchMsg", row => matchMsgs.Add(new()
    {
        id = row.UInt("ID"),
        conds = row.UInts("Conditions", '&', parsedOnly: true),
        menu_type = row.UInt("MenuType"),
        cd = row.UInt("CD"),
        desc = row.Text("Desc"),
        audio_src = row.Text("AudioSrc"),
        pop_text = row.Text("PopText"),
        recvType = (MatchMsgRecvType)row.Int("RecvType"),
        action_type = row.Int("ActionType"),
    }), TableOptions.EmptyLines | TableOptions.NoSurplusCells | TableOptions.MayBeEmpty);
}
