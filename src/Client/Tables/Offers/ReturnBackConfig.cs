namespace Courtlark.Client;

/// <summary>A row of ReturnActivity: a task for returning players.</summary>
public sealed class ReturnBackActivity
{
    public uint id;
    public uint condition_id;
    public uint condition_need;

    /// <summary>The ids of its awards.</summary>
    public List<uint> awake_id = [];
}

/// <summary>A row of ReturnLevel: a band of levels of returning players.</summary>
public sealed class ReturnLevel
{
    public uint id;
    public uint startTime;
    public uint endTime;
}

/// <summary>A row of InvitePlayer: the rewards for a kind of invitation.</summary>
public sealed class InvitePlayerData
{
    public uint typeID;
    public uint inviteNew;
    public uint inviteReturn;
    public uint newReach;
    public uint newAward;
    public uint returnReach;
    public uint returnAward;
    public uint newReachNum;
    public uint returnReachNum;
    public string? describeNew;
    public string? describeReturn;
}

/// <summary>Tasks for returning players, and the rewards for inviting friends. The types of invitation must run from 1 without gaps.</summary>
public sealed class ReturnBackConfig : ConfigBase
{
    public List<ReturnBackActivity> ReturnBackActivityConfig = [];
    public List<ReturnLevel> ReturnLevelConfig = [];
    public OrderedDictionary<uint, InvitePlayerData> InviteFriendConfig = [];

    public ReturnBackConfig()
    {
        RegisterTable("ReturnActivity", ReadTask, TableOptions.NoSurplusCells, () => Log.Info(" ReturnBackActivity 配置读取完成"));
        RegisterTable("ReturnLevel", ReadLevel, TableOptions.NoSurplusCells);
        RegisterTable("InvitePlayer", ReadInvitation, TableOptions.NoSurplusCells);
    }

    void ReadTask(TableRow row)
    {
        var task = new ReturnBackActivity { id = row.UInt("id"), condition_id = row.UInt("condition_id"), condition_need = row.UInt("condition_value") };
        foreach (var award in row.List("award_id", '&'))
        {
            var (kind, id) = TableCells.Halves(award);
            // The kind is only checked.
            row.Strict.ToInt(kind);
            task.awake_id.Add(row.Strict.ToUInt(id));
        }
        ReturnBackActivityConfig.Add(task);
    }

    void ReadLevel(TableRow row) => ReturnLevelConfig.Add(new() { id = row.UInt("id"), startTime = row.UInt("start"), endTime = row.UInt("end") });

    void ReadInvitation(TableRow row) => InviteFriendConfig[row.UInt("type")] = new()
    {
        typeID = row.UInt("type"),
        inviteNew = row.UInt("invite_new"),
        inviteReturn = row.UInt("invite_return"),
        newReach = row.UInt("new_reach"),
        newAward = row.UInt("new_reach_awards"),
        returnReach = row.UInt("return_reach"),
        returnAward = row.UInt("return_reach_awards"),
        newReachNum = row.UInt("new_need_num"),
        returnReachNum = row.UInt("return_need_num"),
        describeNew = row.TextOrNull("describe_new"),
        describeReturn = row.TextOrNull("describe_return"),
    };

    public InvitePlayerData? GetInviteConfigByType(uint type) => Checked(InviteFriendConfig).Find(type);

    public OrderedDictionary<uint, InvitePlayerData> GetAllInviteConfig() => InviteFriendConfig;

    public static LuaTable GetReturnBackActivityConfig() => LuaTool.toLuaToTable(GameSystem.Instance.returnBackConfig.ReturnBackActivityConfig);
}
