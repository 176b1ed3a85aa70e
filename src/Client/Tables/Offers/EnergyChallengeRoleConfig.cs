namespace Courtlark.Client;

/// <summary>A row of EnergyChallengeRolePool: a role that can be had for the energy challenge, with its skills and price.</summary>
public struct EnergyChallengeRoleData
{
    public int Id;
    public RoleBaseData? PlayerBaseData;
    public List<int>? Badges;
    public List<int>? Skills;
    public List<int>? PassiveSkills;
    public bool IsFree;
    public int PriceType;
    public int PriceNum;
    public int Score;
}

/// <summary>The roles on offer in the energy challenge. It is read after the roles' base data.</summary>
public sealed class EnergyChallengeRoleConfig : ConfigBase
{
    readonly OrderedDictionary<int, EnergyChallengeRoleData> roles = [];
    readonly OrderedDictionary<int, List<EnergyChallengeRoleData>> rolesByPosition = [];

    public EnergyChallengeRoleConfig() => RegisterTable("EnergyChallengeRolePool", Read, EnergyChallengeConfig.OPTIONS);

    void Read(TableRow row)
    {
        var role = new EnergyChallengeRoleData
        {
            Id = row.Int("role_id"),
            Badges = Ids(row, "badge"),
            Skills = Ids(row, "skill"),
            PassiveSkills = Ids(row, "passive_skill"),
            IsFree = row.Has("pay_unlock") && row.Strict.Int("pay_unlock") == 0,
            Score = row.Int("score"),
        };
        if (Utils.IsValidID(row.Text("price")))
        {
            var (type, amount) = TableCells.Halves(row.Text("price"), '_');
            (role.PriceType, role.PriceNum) = (row.ToInt(type), row.ToInt(amount));
        }
        role.PlayerBaseData = GameSystem.Instance.RoleBaseConfigData2.GetConfigData((uint)role.Id);
        if (role.PlayerBaseData == null)
            return;
        roles.TryAdd(role.Id, role);
        rolesByPosition.AddToList(role.PlayerBaseData.position, role);
    }

    static List<int>? Ids(TableRow row, string title) => row.Has(title) ? row.Ints(title, '&', parsedOnly: true) : null;

    /// <summary>A role by its id, in spite of the name that scripts know it by.</summary>
    public EnergyChallengeRoleData? GetEnergyChallengeRankData(int roleId) => roles.TryGetValue(roleId, out var role) ? role : null;

    /// <summary>The roles of a position; 0 means all.</summary>
    public List<EnergyChallengeRoleData>? EnergyChallengeRoleDatasByJobId(int jobId) => jobId == 0 ? [.. roles.Values] : rolesByPosition.Find(jobId);
}
