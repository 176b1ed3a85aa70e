/*
 * Reads the TeamLevel table and answers questions about one level: its limits, unlocks and award.
 * Read turns a row into a TeamLevelData and files it under the Level column; the object does not
 * carry its level, so the dictionary key is the only record of it. The numeric getters replace a
 * missing level with a fixed default, while GetUnLockdata and GetTeamLevelDataWithReward return
 * null both for a missing level and for one with nothing to give.
 */
namespace Courtlark.Client;

/// <summary>A row of TeamLevel: a level of the player's team.</summary>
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

/// <summary>The levels of the player's team of roles: their limits, what they unlock and what they award.</summary>
public sealed class TeamLevelConfig : ConfigBase
{
    const string MISSING_LEVEL = "【配置问题】没有找到level：{0}对应的数据, 配置文件[TeamLevel]";

    public OrderedDictionary<uint, TeamLevelData> TeamLevelDatas = [];

    public TeamLevelConfig() => RegisterTable("TeamLevel", Read, TableOptions.LineFeeds | TableOptions.MayBeEmpty);

    /// <summary>
    /// A missing level asks for 32767 experience instead of 0, so it does not look already filled.
    /// </summary>
    public uint GetMaxExp(uint level) => TeamLevelDatas.Find(level)?.exp ?? (uint)short.MaxValue;
    public uint GetMaxHP(uint level) => TeamLevelDatas.Find(level)?.max_hp ?? 0;
    public uint GetMaxRoleQuality(uint level) => TeamLevelDatas.Find(level)?.max_role_quality ?? 0;
    /// <summary>
    /// The 1 stands in only for a missing level; a row that holds 0 still returns 0.
    /// </summary>
    public uint GetMaxTattoo(uint level) => TeamLevelDatas.Find(level)?.max_tattoo ?? 1;
    public uint GetMaxTrain(uint level) => TeamLevelDatas.Find(level)?.max_train ?? 1;
    public uint GetMaxPassiveSkill(uint level) => TeamLevelDatas.Find(level)?.max_passive_skill ?? 1;
    /// <summary>
    /// Takes the first row whose limit equals the quality exactly: if levels 5 and 6 both have
    /// limit 3, read in that order, quality 3 gives 5. Without a match, FirstOrDefault yields a
    /// default pair and the result is 0.
    /// </summary>
    public uint GetQualityLimitLevel(uint quality) => TeamLevelDatas.FirstOrDefault(level => level.Value.max_role_quality == quality).Key;
    public uint GetAddHp(uint level) => TeamLevelDatas.Find(level, "没有找到level：{0}对应的数据, from 配置文件[TeamLevel]")?.add_hp ?? 0;

    /// <summary>The level, if it unlocks something.</summary>
    public TeamLevelData? GetUnLockdata(uint level) => TeamLevelDatas.Find(level, MISSING_LEVEL) is { unlock_icon.Count: > 0 } data ? data : null;

    /// <summary>
    /// An award_id of 0 means no award, so such a level gives null just as a missing one does.
    /// </summary>
    public TeamLevelData? GetTeamLevelDataWithReward(uint level) => TeamLevelDatas.Find(level, MISSING_LEVEL) is { award_id: not 0 } data ? data : null;

    void Read(TableRow row)
    {
        var data = new TeamLevelData
        {
            award_id = row.UInt("award_id"),
            flag = row.Short("flag"),
            exp = row.UInt("Exp"),
            max_hp = row.UInt("max_hp"),
            add_hp = row.UInt("add_hp"),
            max_role_quality = row.UInt("role_qua_limit"),
            max_tattoo = row.UInt("tattoo_limit"),
            max_train = row.UInt("train_limit"),
            max_passive_skill = row.UInt("passive_skill_limit"),
            unlock_icon = row.Entries("unlock_icon"),
            unlock_describe = row.Entries("unlock_describe"),
        };
        // Each entry adds to both lists, which keeps their positions matched: "12:3" gives link 12
        // with sub id 3, and "12" gives link 12 with sub id 0.
        foreach (var parts in row.Entries("link").Select(entry => entry.Split(':')))
        {
            data.link.Add(StrictCell.UInt(parts[0]));
            data.subId.Add(parts.Length > 1 ? StrictCell.UInt(parts[1]) : 0);
        }
        // The first row of a level wins; a later one with the same level is dropped.
        TeamLevelDatas.TryAdd(row.UInt("Level"), data);
    }
}
