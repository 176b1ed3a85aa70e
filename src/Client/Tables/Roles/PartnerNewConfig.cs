/*
 * Loads the Fans, FansPower and FansPotential tables and hands them to Lua scripts. The
 * constructor registers a reader for each table; a reader turns a row into an object and files it
 * by id in that table's own dictionary. The getters pass a dictionary's values to
 * TableExport.ToLuaArray, so scripts receive arrays in the order of reading, not maps by id.
 * Nothing here joins the three tables: whoever needs rows from two of them has to match them
 * itself.
 */
namespace Courtlark.Client;

/// <summary>A row of Fans: a fan who follows the player as a partner.</summary>
public sealed class PartnerNewInfo
{
    public uint id;
    public string? name;
    public string? act_stand;
    public string? act_cheer;
    public string? model;
    public uint power;
    public uint attr1, attr2, attr3, attr4;
    public string? potential_type;
    public string? evolve_cost;
    public string? pic;
    public string? icon;
    public string? output;
    public uint star_max;
}

/// <summary>A row of FansPotential: what a partner adds on a condition, in words.</summary>
public sealed class PartnerNewPotentialInfo
{
    public uint id;
    public uint trigger_condition;
    public uint affect;
    public string? desc;
}

/// <summary>A row of FansPower: a partner's power, in words.</summary>
public sealed class PartnerNewPowerInfo
{
    public uint id;
    public string? name;
    public string? desc;
}

/// <summary>The partners as the hall shows them. What they add in a match is in <see cref="PartnerConfig"/>.</summary>
public sealed class PartnerNewConfig : ConfigBase
{
    public OrderedDictionary<uint, PartnerNewInfo> configs = [];
    public OrderedDictionary<uint, PartnerNewPowerInfo> powerConfigs = [];
    public OrderedDictionary<uint, PartnerNewPotentialInfo> potentialConfigs = [];

    public PartnerNewConfig()
    {
        const TableOptions options = TableOptions.LineFeeds | TableOptions.MayBeEmpty;
        // TryAdd keeps the first row of an id and silently drops later ones: of two rows with id
        // 7, the upper one stays. Cells read with TextOrNull, such as evolve_cost, are stored as
        // text and not parsed here.
        RegisterTable("Fans", row => configs.TryAdd(row.UInt("id"), new()
        {
            id = row.UInt("id"),
            name = row.TextOrNull("name"),
            act_stand = row.TextOrNull("act_stand"),
            act_cheer = row.TextOrNull("act_cheer"),
            model = row.TextOrNull("model"),
            power = row.UInt("power"),
            attr1 = row.UInt("attr1"),
            attr2 = row.UInt("attr2"),
            attr3 = row.UInt("attr3"),
            attr4 = row.UInt("attr4"),
            potential_type = row.TextOrNull("potential_type"),
            evolve_cost = row.TextOrNull("evolve_cost"),
            pic = row.TextOrNull("pic"),
            icon = row.TextOrNull("icon"),
            output = row.TextOrNull("output"),
            star_max = row.UInt("star_max"),
        }), options);
        // The text comes from the column "des", although the field that scripts see is desc.
        RegisterTable("FansPower", row => powerConfigs.TryAdd(row.UInt("id"), new()
        {
            id = row.UInt("id"),
            name = row.TextOrNull("name"),
            desc = row.TextOrNull("des"),
        }), options);
        RegisterTable("FansPotential", row => potentialConfigs.TryAdd(row.UInt("id"), new()
        {
            id = row.UInt("id"),
            trigger_condition = row.UInt("trigger_condition"),
            affect = row.UInt("affect"),
            desc = row.TextOrNull("des"),
        }), options);
    }

    /// <summary>
    /// Ids are not positions: rows with ids 10 and 30 become the first and second entries. Without
    /// rows, ToLuaArray logs an error and this returns null, even though the table is registered
    /// with MayBeEmpty.
    /// </summary>
    public LuaTable? GetPartnerNewConfig() => TableExport.ToLuaArray(configs.Values);
    public LuaTable? GetPartnerNewPowerConfig() => TableExport.ToLuaArray(powerConfigs.Values);
    public LuaTable? GetPartnerNewPotentialConfig() => TableExport.ToLuaArray(potentialConfigs.Values);
}
