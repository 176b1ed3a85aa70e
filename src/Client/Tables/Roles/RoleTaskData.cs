/*
 * Holds one task for RoleTaskConfig, which files it by id; role_id and the precondition fields are
 * text, while the condition fields are numbers.
 */
namespace Courtlark.Client;

public sealed class RoleTaskData
{
    public uint id;
    public uint sequence;
    public string? name;
    public uint is_Recommend;
    public string? role_id;
    public string? precondition_id;
    public string? precondition_value;
    public uint condition_id;
    public uint condition_value;
    public uint proficiency;
    public uint progress;
    public string? is_jump;

    public override string ToString() => "RoleTaskData";
}
