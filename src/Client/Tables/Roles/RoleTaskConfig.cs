/*
 * Reads the RoleTask table into a dictionary by task id and looks single tasks up. The constructor
 * only registers the row reader; GetConfig then serves from what that reader has stored.
 */
namespace Courtlark.Client;

/// <summary>A row of RoleTask: a task, and the proficiency that it gives.</summary>
public sealed class RoleTaskData
{
    public uint id;
    public uint sequence;
    public string? name;
    public uint is_Recommend;
    /// <summary>
    /// Like the two precondition fields and is_jump, kept as the text of its cell and null where
    /// TextOrNull finds none; a user has to parse it.
    /// </summary>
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

/// <summary>The tasks by which a role gains proficiency.</summary>
public sealed class RoleTaskConfig : ConfigBase
{
    readonly Dictionary<uint, RoleTaskData> _dataDict = [];

    /// <summary>
    /// Add throws on a repeated id, so ids must be unique in the file.
    /// </summary>
    public RoleTaskConfig() => RegisterTable("RoleTask", row => _dataDict.Add(row.UInt("id"), new()
    {
        id = row.UInt("id"),
        sequence = row.UInt("sequence"),
        name = row.TextOrNull("name"),
        is_Recommend = row.UInt("is_Recommend"),
        role_id = row.TextOrNull("role_id"),
        precondition_id = row.TextOrNull("precondition_id"),
        precondition_value = row.TextOrNull("precondition_value"),
        condition_id = row.UInt("condition_id"),
        condition_value = row.UInt("condition_value"),
        proficiency = row.UInt("proficiency"),
        progress = row.UInt("progress"),
        is_jump = row.TextOrNull("is_jump"),
    }), TableOptions.NoSurplusCells);

    /// <summary>
    /// Null for an unknown id, so callers must check.
    /// </summary>
    public RoleTaskData? GetConfig(uint task_id) => _dataDict.GetValueOrDefault(task_id);
}
