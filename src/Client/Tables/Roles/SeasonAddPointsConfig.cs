namespace Courtlark.Client;

/// <summary>The season bonus tables as scripts see them. It has no file: the rows are those of <see cref="SeasonAddPointsMatchCoreConfig"/>.</summary>
public sealed class SeasonAddPointsConfig : ConfigBase
{
    static SeasonAddPointsMatchCoreConfig Tables => ConfigManager.Instance.GetConfig<SeasonAddPointsMatchCoreConfig>();

    public LuaTable? GetGetSeasonAddAwardsConfig() => Export(Tables.GetGetSeasonAddAwardsConfig());
    public LuaTable? GetSeasonAddAwardsTimeDataConfig() => Export(Tables.GetSeasonAddAwardsTimeDataConfig());
    public LuaTable? GetSeasonAddChallengeDataConfig() => Export(Tables.GetSeasonAddChallengeDataConfig());
    public LuaTable? GetSeasonAddAttributeDataConfig() => Export(Tables.GetSeasonAddAttributeDataConfig());
    public LuaTable? GetSeasonAddGeneralDataConfig() => Export(Tables.GetSeasonAddGeneralDataConfig());

    /// <summary>The skill of the career's last skill node; 0 for none.</summary>
    public uint GetCurEnableSkillID(uint careerId) => Tables.GetCurEnableSkillID(careerId);

    /// <summary>Attribute id to value, summed over the career's nodes in the list.</summary>
    public OrderedDictionary<uint, uint> GetAddValueByFreeNodes(uint careerId, List<uint> freenodes) => Tables.GetAddValueByFreeNodes(careerId, freenodes, general: []);

    static LuaTable? Export<T>(OrderedDictionary<uint, T>? rows)
    {
        Log.Info($"{typeof(T).Name}: {rows?.Count ?? 0} rows");
        return TableExport.ToLuaArray(rows?.Values.ToList() ?? []);
    }
}
