/*
 * Carries one row of FansPower; desc is filled from the column "des".
 */
namespace Courtlark.Client;

public sealed class PartnerNewPowerInfo
{
    public uint id;
    public string? name;
    public string? desc;
}
