/*
 * Holds troop settings as plain fields, with costs and presents as unparsed text. Numbers start at
 * 0 and text at null, and ToString gives a fixed label without any values.
 */
namespace Courtlark.Client;

/// <summary>The settings of troops, the squads that players found.</summary>
public sealed class RanksConfigData
{
    public uint max_num;
    public string? create_cost;
    public string? create_present;
    public uint exchange_period;
    public uint vote_period;
    public string? change_cost;
    public uint invite_mail;
    public string? icon;
    public string? frame;
    public int iconID;
    public int type;
    public string? iconAtlas;
    public string? des;

    public override string ToString() => "RanksData";
}
