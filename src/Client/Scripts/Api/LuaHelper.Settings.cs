/*
 * Reads and changes the choices that the player's account object holds in memory. Setters find the
 * entry for their key and add it when missing, creating the list too where it may be null, so
 * scripts needn't prepare anything.
 */
using System.Globalization;
using static Courtlark.Client.Records;

namespace Courtlark.Client;

/// <summary>What the player chose in the hall. Scripts change it here; they send it to the server themselves.</summary>
public static partial class LuaHelper
{
    public static bool isOpenMic;
    public static bool isOpenBlueTooth;

    public static LuaTable GetPlayerSetting() => Keyed(Me.playerSetting, setting => setting.key, setting => setting.value);

    public static void SetPlayerSetting(string key, string value) =>
        (Me.playerSetting ??= []).FirstOrAdded(setting => setting.key == key, () => new() { key = key }).value = value;

    /// <summary>
    /// An entry that is missing reads as 0, just like one that was set to 0.
    /// </summary>
    public static uint GetPrivacySetting(uint key) => Me.PrivacySettings.Find(setting => setting.id == key)?.value ?? 0;

    public static void SetPrivacySetting(uint key, uint value) =>
        Me.PrivacySettings.FirstOrAdded(setting => setting.id == key, () => new() { id = key }).value = value;

    public static LuaTable GetPrePositionInfo() => ListOf(Me.PreRolePostions, chosen => new { leagueType = chosen.league_type, posInfo = ListOf(chosen.pos) });

    /// <summary>
    /// Replaces the whole choice for a league type instead of merging it. The positions are copied,
    /// so later changes to curposition don't reach the account.
    /// </summary>
    public static void SetPrePositionInfo(List<uint> curposition, int leagueType)
    {
        var chosen = new PrePositionInfo { league_type = (LeagueType)leagueType };
        chosen.pos.AddRange(curposition);
        (Me.PreRolePostions ??= []).ReplaceOrAdd(chosen, held => held.league_type == chosen.league_type);
    }

    /// <summary>The values of a list, as texts.</summary>
    public static List<string> ToList(LuaTable table) =>
        [.. Enumerable.Range(1, table.Values.Count()).Select(key => Convert.ToString(table[key], CultureInfo.InvariantCulture) ?? "")];

    public static void ClearSeasonAddPointAttrData() => Me.SeasonAddPointsInfo?.attrs.Clear();

    /// <summary>
    /// Adds an entry without looking for one with the same careerId; ClearSeasonAddPointAttrData
    /// empties the list before a new set.
    /// </summary>
    public static void SetSeasonAddPointAttrData(uint careerId, uint skillEnable, LuaTable freenode)
    {
        var points = new CompetitionAttribute { career_id = careerId, skill_enable = skillEnable };
        points.free_nodes.AddRange(ToList(freenode).Select(TableCell.UInt));
        (Me.SeasonAddPointsInfo ??= new()).attrs.Add(points);
    }
}
