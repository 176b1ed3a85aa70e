/*
 * Carries one row of Fans to scripts as plain values; PartnerNewConfig fills it and files it by
 * id, keeping the first row of an id.
 */
namespace Courtlark.Client;

/// <summary>A fan who follows the player as a partner.</summary>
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
