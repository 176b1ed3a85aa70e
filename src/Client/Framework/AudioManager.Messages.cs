namespace Courtlark.Client;

/// <summary>A quick message that players send each other in a match.</summary>
public sealed class MatchCustomMsg
{
    public uint id;
    public uint recvType;
}

public sealed partial class AudioManager
{
    /// <summary>What a role says by itself when it uses a skill.</summary>
    public MatchCustomMsg? GetMatchMsgBySkillType(uint skillactionType, RoleBaseData rd, Player player) => null;
}
