namespace Courtlark.Client;

public sealed class TeamLevelData
{
    public uint award_id;
    public short flag;

    /// <summary>The experience that fills this level.</summary>
    public uint exp;
    public uint max_hp;
    public uint add_hp;
    public uint max_role_quality;
    public uint max_tattoo;
    public uint max_train;
    public uint max_passive_skill;
    public List<string> unlock_icon = [];
    public List<string> unlock_describe = [];

    /// <summary>Screen links, and at the same positions their sub ids.</summary>
    public List<uint> link = [], subId = [];
}
