/*
 * Holds one grade, filed by RoleGradeConfig under the joined digits of id and grade.
 */
namespace Courtlark.Client;

public sealed class RoleGradeData
{
    public uint id;
    public uint grade;
    public string? name;
    public string? icon;
    public uint proficiency;
    public uint awardpack_id;
}
