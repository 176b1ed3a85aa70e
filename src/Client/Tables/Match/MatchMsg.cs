namespace Courtlark.Client;

/// <summary>A quick message in the narrower form of "MatchMsg".</summary>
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
