/*
 * Describes a bet on a grade cup match, with its odds, maximum, charge and price.
 */
namespace Courtlark.Client;

public sealed class GradeCupBet
{
    public uint id;
    public uint win_way;
    public uint win_score_range;
    public double odds;
    public uint service_charge;
    public uint bet_max;
    public uint bet_money_type;
    public string? desc;
    public uint single_price;
}
