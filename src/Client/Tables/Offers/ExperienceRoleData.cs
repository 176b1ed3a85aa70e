/*
 * Holds one lending card: the role, the days and the price.
 */
namespace Courtlark.Client;

public sealed class ExperienceRoleData
{
    public uint id;
    public string? experience_card_name;
    public uint role_id;
    public uint days_count;
    public uint money_type;
    public uint money_count;
}
