namespace Courtlark.Client;

/// <summary>A row of FreeLimit: a card that lends a role for some days, and its price.</summary>
public sealed class ExperienceRoleData
{
    public uint id;
    public string? experience_card_name;
    public uint role_id;
    public uint days_count;
    public uint money_type;
    public uint money_count;
}

/// <summary>Cards that lend a role for some days, and their prices.</summary>
public sealed class ExperienceRoleConfig : ConfigBase
{
    public readonly OrderedDictionary<uint, ExperienceRoleData> experienceRoleDataConfig = [];

    public ExperienceRoleConfig() => RegisterTable("FreeLimit", row => experienceRoleDataConfig.Add(row.UInt("experienceCardID"), new()
    {
        id = row.UInt("experienceCardID"),
        experience_card_name = row.TextOrNull("experienceCardName"),
        role_id = row.UInt("roleID"),
        days_count = row.UInt("daysCount"),
        money_type = row.UInt("moneyType"),
        money_count = row.UInt("moneyCount"),
    }), TableOptions.NoSurplusCells, () => Log.Info(" ExperienceRoleConfig 配置读取完成"));

    public ExperienceRoleData? GetConfig(uint card_id) => experienceRoleDataConfig.GetValueOrDefault(card_id);
}
