namespace Courtlark.Client;

/// <summary>What the client keeps of one match of the career: how far the account is with it.</summary>
public sealed class Section
{
    public uint id;
    public bool is_complete;
    public uint challenge_times;
    public uint buy_times;
    public uint medal_rank;
    public string? player_id;
    public uint get_role;
    public uint is_activate;

    public void Init(SectionProto data, string? playerID)
    {
        ChangeData(data);
        player_id = playerID;
        get_role = data.get_role;
        is_activate = data.is_activate;
    }

    public void ChangeData(SectionProto data)
    {
        id = data.id;
        is_complete = data.is_complete == 1;
        challenge_times = data.challenge_times;
        buy_times = data.buy_times;
        medal_rank = data.medal_rank;
    }
}
