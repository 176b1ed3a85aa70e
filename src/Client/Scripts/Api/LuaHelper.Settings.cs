using System.Globalization;

namespace Courtlark.Client;

/// <summary>What the player chose in the hall. Scripts change it here; sending it is their own affair.</summary>
public static partial class LuaHelper
{
    public static bool isOpenMic;
    public static bool isOpenBlueTooth;

    static MainPlayer Account => MainPlayer.Instance;

    public static LuaTable GetPlayerSetting()
    {
        var table = LuaTool.CreateLuaTable();
        foreach (var setting in Account.playerSetting ?? [])
            table.Set(setting.key, setting.value);
        return table;
    }

    public static void SetPlayerSetting(string key, string value)
    {
        var settings = Account.playerSetting ??= [];
        if (settings.Find(setting => setting.key == key) is { } held)
            held.value = value;
        else
            settings.Add(new() { key = key, value = value });
    }

    public static uint GetPrivacySetting(uint key) => Account.PrivacySettings.Find(setting => setting.id == key)?.value ?? 0;

    public static void SetPrivacySetting(uint key, uint value)
    {
        if (Account.PrivacySettings.Find(setting => setting.id == key) is { } held)
            held.value = value;
        else
            Account.PrivacySettings.Add(new() { id = key, value = value });
    }

    public static LuaTable GetPrePositionInfo() => LuaTool.Number(Account.PreRolePostions ?? [], chosen =>
    {
        var table = LuaTool.CreateLuaTable();
        table.Set("leagueType", chosen.league_type);
        table.Set("posInfo", LuaTool.CreateLuaTable(chosen.pos));
        return table;
    });

    public static void SetPrePositionInfo(List<uint> curposition, int leagueType)
    {
        var chosen = new PrePositionInfo { league_type = (LeagueType)leagueType };
        chosen.pos.AddRange(curposition);
        (Account.PreRolePostions ??= []).ReplaceOrAdd(chosen, held => held.league_type == chosen.league_type);
    }

    /// <summary>The values of a list, as texts.</summary>
    public static List<string> ToList(LuaTable table) =>
        [.. Enumerable.Range(1, table.Values.Count()).Select(key => Convert.ToString(table[key], CultureInfo.InvariantCulture) ?? "")];

    public static void ClearSeasonAddPointAttrData() => Account.SeasonAddPointsInfo?.attrs.Clear();

    public static void SetSeasonAddPointAttrData(uint careerId, uint skillEnable, LuaTable freenode)
    {
        var points = new CompetitionAttribute { career_id = careerId, skill_enable = skillEnable };
        points.free_nodes.AddRange(ToList(freenode).Select(TableCell.UInt));
        (Account.SeasonAddPointsInfo ??= new()).attrs.Add(points);
    }
}
