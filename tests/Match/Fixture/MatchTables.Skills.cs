namespace Courtlark.Match.Tests;

public static partial class MatchTables
{
    /// <summary>What every player can do, and a few skills that only single tests give to a player.</summary>
    static class Skills
    {
        /// <summary>Id, subtype, command, areas, 1 with or 2 without the ball, cost, special parameters.</summary>
        static readonly (uint Id, SkillSubType Subtype, Command Command, string Area, int Condition, int Cost, string Parameters)[] all =
        [
            (1001, SkillSubType.BASIC, Command.Shoot, "1&2&3&4", 1, 5, ""),
            (1011, SkillSubType.BASIC, Command.Layup, "2&3&4", 1, 10, "5:0.8&6:4.5"),
            (1021, SkillSubType.BASIC, Command.Dunk, "2&3&4", 1, 16, "9:0.8&10:3.4"),
            (1031, SkillSubType.BASIC, Command.Block, "1&2&3&4", 2, 12, "18:1%&19:1.5&20:2.6"),
            (1041, SkillSubType.BASIC, Command.Rebound, "1&2&3&4", 2, 8, "16:1.6&17:3"),
            (1051, SkillSubType.BASIC, Command.CrossOver, "1&2&3", 1, 12, ""),
            (1061, SkillSubType.BASIC, Command.Pass, "1&2&3&4", 1, 2, "11:11&12:0&13:30"),
            (1071, SkillSubType.BASIC, Command.Steal, "1&2&3&4", 2, 9, "26:1%&27:1.6&28:0.5"),
            (1081, SkillSubType.BASIC, Command.Defense, "1&2&3&4", 2, 0, ""),
            (1091, SkillSubType.BASIC, Command.Boxout, "1&2&3&4", 2, 4, ""),
            (1101, SkillSubType.BASIC, Command.RequireBall, "1&2&3&4", 2, 0, ""),
            (5140, SkillSubType.NORMAL, Command.Dunk, "2&3&4", 1, 16, ""),
            (7003, SkillSubType.BASIC, Command.Shoot, "1&2&3&4", 1, 4, ""),
            (8001, SkillSubType.SPEC, Command.Shoot, "1&2&3&4", 1, 5, ""),
            (8002, SkillSubType.NORMAL, Command.CrossOver, "1&2&3", 1, 12, ""),
            (8003, SkillSubType.NORMAL, Command.CrossOver, "1&2&3", 1, 12, ""),
        ];

        public static string Actions => Table("id|action_id|play_key", skill =>
        {
            var key = (int)skill.Command;
            return $"{skill.Id}|{skill.Command}|{key}/basket&forward+{key}/basket&back+{key}/basket&left+{key}/basket&right+{key}";
        });

        /// <summary>Skill 8001 brings 8002, and that one brings 8003.</summary>
        public static string Attributes => Table(
            "id|name|maxlevel|actions|type|subtype|actiontype|use_area|condition|collaborate_skill|skill_rank_img|skill_rank_tex", skill =>
                $"{skill.Id}|{skill.Command}|1|{skill.Id}|1|{(int)skill.Subtype}|{(int)skill.Command}|{skill.Area}|{skill.Condition}|"
                + $"{(skill.Id is 8001 or 8002 ? skill.Id + 1 : "")}|0|0");

        public static string Levels => Table("id|level|stama|weight|special_parameter|special_hedging_attrs", skill =>
            $"{skill.Id}|1|{skill.Cost}|10|{skill.Parameters}|{(skill.Id == GameConst.WILLFUL_DUNK ? "4:0.5,0.1,0.9" : "")}");

        static string Table(string titles, Func<(uint Id, SkillSubType Subtype, Command Command, string Area, int Condition, int Cost, string Parameters), string> row) =>
            string.Join('\n', all.Select(row).Prepend(titles));
    }
}
