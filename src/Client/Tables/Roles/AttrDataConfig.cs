/*
 * Reads the RobotAttr table into a flat list of computer players. Fixed columns are read by name,
 * while skills and attributes are gathered by walking the cells of the row. A row joins the list
 * only if no earlier one has the same level range, winning streak and position.
 */
namespace Courtlark.Client;

/// <summary>A row of RobotAttr: a ready-made computer player for a range of account levels, a winning streak and a position.</summary>
public sealed class RobotAttrData
{
    public uint min_level;
    public uint max_level;
    public uint winning_streak;
    public PositionType position;
    public AttrData? attrData;
}

/// <summary>Ready-made computer players by the account's level. Matches take theirs from <see cref="NPCDataConfig"/>.</summary>
public sealed class AttrDataConfig : ConfigBase
{
    /// <summary>
    /// Column titles that are copied into attrs under the same name. A column that is neither
    /// listed here nor read by name is skipped silently, so a new attribute needs an entry.
    /// </summary>
    static readonly string[] attributes =
    [
        "shoot_near", "shoot_middle", "shoot_far", "dunk_near", "dunk_middle", "layup_near", "layup_middle", "anti_disturb",
        "shoot_far_dist", "bodythrowcatch_distance", "bodythrowcatch_prob", "pass", "control", "block", "anti_block", "steal",
        "disturb", "rebound", "rebound_height", "speed", "cross_speed", "strength", "interception", "ph", "feintdent", "withballdent",
    ];

    public readonly List<RobotAttrData> robotAttrDatas = [];

    public AttrDataConfig() => RegisterTable("RobotAttr", row =>
    {
        var robot = new RobotAttrData
        {
            min_level = row.UInt("min_level"),
            max_level = row.UInt("max_level"),
            winning_streak = row.UInt("winning_streak"),
            position = (PositionType)row.UInt("position"),
            attrData = new()
            {
                bias = row.UInt("bias"),
                quality = row.UInt("quality"),
                level = row.UInt("level"),
                talent = row.UInt("talent"),
            },
        };
        // Both skill columns append to the one skills list, in the order of the cells, so the list
        // itself doesn't tell passive skills from active ones.
        foreach (var (title, text) in row.Cells)
            if (title is "passive_skill" or "active_skill")
                robot.attrData.skills.AddRange(row.UInts(title, '&', parsedOnly: true));
            else if (attributes.Contains(title))
                robot.attrData.attrs.Add(title, TableCell.UInt(text));

        // The first row of a key stays and a repeat is logged and dropped. Only equal bounds count
        // as a repeat: levels 1 to 10 and 5 to 15 with the same streak and position are both kept,
        // so ranges may overlap.
        if (robotAttrDatas.Exists(other => other.min_level == robot.min_level && other.max_level == robot.max_level
            && other.winning_streak == robot.winning_streak && other.position == robot.position))
            Debug.LogErrorFormat("Robot attr config repeating. min_level:{0} max_level:{1} winning_streak:{2} position:{3}",
                robot.min_level, robot.max_level, robot.winning_streak, robot.position);
        else
            robotAttrDatas.Add(robot);
    }, TableOptions.EmptyLines | TableOptions.MayBeEmpty);
}
