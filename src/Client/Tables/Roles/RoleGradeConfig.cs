namespace Courtlark.Client;

/// <summary>A row of RoleGrade: a grade of a role, and the proficiency that it takes.</summary>
public sealed class RoleGradeData
{
    public uint id;
    public uint grade;
    public string? name;
    public string? icon;
    public uint proficiency;
    public uint awardpack_id;
}

/// <summary>The grades that a role reaches by proficiency.</summary>
public sealed class RoleGradeConfig : ConfigBase
{
    readonly Dictionary<uint, RoleGradeData> _dataDict = [];

    public RoleGradeConfig() => RegisterTable("RoleGrade", row => _dataDict.Add(TableCell.UInt($"{row.UInt("id")}{row.UInt("grade")}"), new()
    {
        id = row.UInt("id"),
        grade = row.UInt("grade"),
        name = row.TextOrNull("name"),
        icon = row.TextOrNull("icon"),
        proficiency = row.UInt("proficiency"),
        awardpack_id = row.UInt("awardpack_id"),
    }), TableOptions.NoSurplusCells);

    /// <param name="idx">The digits of the id followed by those of the grade: 123 for id 12, grade 3.</param>
    public RoleGradeData? GetConfig(uint idx) => _dataDict.GetValueOrDefault(idx);
}
