/*
 * Carries one row of FansPotential; desc is filled from the column "des".
 */
namespace Courtlark.Client;

public sealed class PartnerNewPotentialInfo
{
    public uint id;
    public uint trigger_condition;
    public uint affect;
    public string? desc;
}
