/*
 * Loads the tour's grades and seasons from two tables and answers lookups by score, section or
 * season ID. The constructor only registers the row readers; the lookups work on what those
 * readers have stored. Grades stay in file order, and the score lookups build on Reached, which
 * takes the leading rows up to a score.
 */
using TourGrade = vesk.proto.config.QualifyingNewConfig;
using TourSeason = vesk.proto.config.QualifyingNewSeasonConfig;

namespace Courtlark.Client;

/// <summary>The grades and seasons of the tour, the earlier ranked mode. The rows must ascend by score, and a score can reach every one.</summary>
public sealed class QualifyingNewConfig : ConfigBase
{
    public List<TourGrade> grades = [];
    public OrderedDictionary<uint, TourSeason> seasons = [];

    /// <summary>By section.</summary>
    public OrderedDictionary<uint, uint> maxStarNum = [];

    public QualifyingNewConfig()
    {
        RegisterTable("TourNew", ReadQualifyingNewData_txt);
        RegisterTable("TourNewSeason", row => seasons[row.UInt("season")] = new()
        {
            season = row.UInt("season"),
            start_time = row.Text("start_time"),
            end_time = row.Text("end_time"),
        });
    }

    public TourGrade? GetGrade(uint score) => Reached(score).LastOrDefault();
    /// <summary>
    /// With rows at 0, 10 and 20, a score of 15 reaches 0 and 10, so this gives 0; null if fewer
    /// than two rows are reached.
    /// </summary>
    public TourGrade? GetPrevGrade(uint score) => Reached(score).SkipLast(1).LastOrDefault();
    /// <summary>
    /// A score equal to a row's moves on to the row after; past the last row, the last is returned.
    /// </summary>
    public TourGrade? GetNextGrade(uint score) => grades.Find(grade => grade.score > score) ?? grades.LastOrDefault();
    public uint GetMaxStarNum(uint section) => maxStarNum.GetValueOrDefault(section);
    public TourSeason? GetSeason(uint ID) => seasons.Find(ID, "没有找到ID: {0}对应的数据, from 配置文件[TourNewSeason]");
    public TourGrade? getGradeConfigByGrade(int idx) => grades.Find(grade => grade.section == idx).OrError($"no grade data found with section {idx}");

    /// <summary>
    /// Stops at the first row above the score, so a row out of order would hide those after it.
    /// </summary>
    IEnumerable<TourGrade> Reached(uint score) => grades.TakeWhile(grade => grade.score <= score);

    void ReadQualifyingNewData_txt(TableRow row)
    {
        var grade = new TourGrade
        {
            section = row.UInt("section"),
            score = row.UInt("score"),
            title = row.Text("title"),
            star = row.UInt("star"),
            icon = row.Text("icon"),
            icon_small = row.Text("icon_small"),
            upgrade_score = row.UInt("upgrade_score"),
            mail_id = row.UInt("mail_id"),
            award_id = row.UInt("award_id"),
            award_icon = row.Text("award_icon"),
            opponentAI = row.UInt("opponentAI"),
        };
        grades.Add(grade);
        // A later row of the section overwrites the earlier, so the last row's star remains.
        maxStarNum[grade.section] = grade.star;
    }
}
