/*
 * Loads the ranked ladder and finds its rows by score, section or sub-section. The constructor
 * registers three row readers; the one for grades appends to a list in file order and updates the
 * indexes and limits derived from it in the same pass. Lookups by score walk that list and depend
 * on its ascending order, while the first row of a section or sub-section comes from an index. The
 * last row is treated apart: GetGrade stops short of it, but the searches for a next grade fall
 * back to it.
 */
using RankedGrade = vesk.proto.config.QualifyingNewerConfig;
using RankedSeason = vesk.proto.config.QualifyingNewerSeasonConfig;

namespace Courtlark.Client;

/// <summary>
/// The ranked ladder and its seasons. A row is one star of a grade; the rows must ascend by score. The last row is the top grade,
/// which the server awards and no score reaches.
/// </summary>
public sealed partial class QualifyingNewerConfig : ConfigBase
{
    public List<RankedGrade> grades = [];
    public OrderedDictionary<uint, RankedSeason> seasons = [];

    /// <summary>By section.</summary>
    public OrderedDictionary<uint, uint> maxStarNum = [];

    /// <summary>
    /// Both indexes keep the row that was read first for their key, which is the lowest score as
    /// long as the rows ascend.
    /// </summary>
    readonly OrderedDictionary<uint, RankedGrade> firstGrades = [];
    readonly OrderedDictionary<uint, RankedGrade> firstSubGrades = [];

    /// <summary>
    /// The highest score of the rows read so far, the top grade's included.
    /// </summary>
    public uint MaxScore { get; private set; }
    /// <summary>
    /// Score of the row with section 2, sub-section 2 and star 1; stays 0 if no such row is read.
    /// </summary>
    public uint MinBloodBronzeScore { get; private set; }
    /// <summary>
    /// Taken from the last row and, below, from the first, not by comparing values, so both rely on
    /// the row order; 0 when there are no rows.
    /// </summary>
    public uint MaxSubSection => GetMRTGrade()?.sub_section ?? 0;
    public uint MinSubSection => grades.FirstOrDefault()?.sub_section ?? 0;

    public QualifyingNewerConfig()
    {
        RegisterTable("QualifyingNewer", ReadQualifyingNewData_txt);
        RegisterTable("QualifyingNewerSeason", ReadSeasonData_txt);
        // This reader fills inviteRange and screamScores with Add, so a repeated sub-grade throws
        // instead of replacing the earlier one.
        RegisterTable("QualifyingNewerSubGrade", ReadInviteLimit);
    }

    /// <summary>Never the top grade; a score below all rows has the first.</summary>
    public RankedGrade? GetGrade(uint score)
    {
        var reached = 0;
        // The bound keeps the index at the last row but one: with rows at 0, 10, 20 and 30, a
        // score of 99 stops at 20. An empty table gives null, and a single row is returned as it
        // is.
        while (reached < grades.Count - 2 && grades[reached + 1].score <= score)
            reached++;
        return grades.ElementAtOrDefault(reached);
    }

    /// <summary>The top grade.</summary>
    public RankedGrade? GetMRTGrade() => grades.LastOrDefault();

    /// <summary>
    /// Drops the highest row reached and takes the one before it. Unlike GetGrade, it counts the
    /// last row as reached if the score is high enough. A score that reaches fewer than two rows
    /// finds nothing and ends in OrError.
    /// </summary>
    public RankedGrade? GetPrevGrade(uint score) =>
        grades.TakeWhile(grade => grade.score <= score).SkipLast(1).LastOrDefault().OrError($"【配置问题】未找到对应条件数据 score ： {score}");

    /// <summary>
    /// Strictly greater, so a row's own score leads to the row after it; null only when the table
    /// is empty.
    /// </summary>
    public RankedGrade? GetNextGrade(uint score) => grades.Find(grade => grade.score > score) ?? GetMRTGrade();

    /// <summary>The first row of the next sub-grade, or else the top grade.</summary>
    public RankedGrade? GetNextSubSection(uint score)
    {
        if (GetGrade(score) is not { } current)
            return null;
        // Not null, because a current grade exists and GetNextGrade then falls back to the last
        // row.
        var next = GetNextGrade(current.score)!;
        // Steps over the remaining stars of the same sub-grade. At the last row GetNextGrade
        // returns that row again, so the check for a greater score is what ends the loop.
        while (next.sub_section == current.sub_section && GetNextGrade(next.score) is { } after && after.score > next.score)
            next = after;
        return next;
    }

    /// <summary>Both ends included, in the order in which the score passes them.</summary>
    public LinkedList<RankedGrade> GetGradeBetweenScores(uint pre, uint last)
    {
        // With rows at 0, 10, 20 and 30, going from 25 to 5 selects 10 and 20, and the reversal
        // below gives 20, 10.
        var passed = grades.TakeWhile(grade => grade.score <= Math.Max(pre, last)).Where(grade => grade.score >= Math.Min(pre, last));
        return new(pre < last ? passed : passed.Reverse());
    }

    public RankedGrade? GetGradeBySection(uint section) =>
        grades.Find(grade => grade.section == section).OrError($"排位赛段位配置中不包含此段位，请查看配置,断位为:{section}");

    public RankedGrade? GetGradeBySubSection(uint subSection) =>
        grades.Find(grade => grade.sub_section == subSection).OrError($"排位赛段位配置中不包含此子段位，请查看配置,子断位为:{subSection}");

    /// <summary>
    /// Returns the whole row, not an id: the first of the sub-section, whose award fields the
    /// caller can read.
    /// </summary>
    public RankedGrade? GetAwardIdBySubSec(uint id) =>
        grades.Find(grade => grade.sub_section == id).OrError($"【配置问题】grades中没有找到数据的sub_section属性 == {id}, 配置文件[QualifyingNewer]");

    public RankedGrade? GetFirstGrade(uint section) =>
        firstGrades.Find(section, "【配置问题】QualifyingNewerConfig section={0} 没有被找到, 配置文件[QualifyingNewer]");

    public RankedGrade? GetFirstSubGrade(uint subSection) =>
        firstSubGrades.Find(subSection, "【配置问题】QualifyingNewerConfig subSection={0} 没有被找到, 配置文件[QualifyingNewer]");

    /// <summary>
    /// A section without rows gives 0.
    /// </summary>
    public uint GetMaxStarNum(uint section) => maxStarNum.GetValueOrDefault(section);

    public RankedSeason? GetSeason(uint ID) => seasons.GetValueOrDefault(ID);

    void ReadQualifyingNewData_txt(TableRow row)
    {
        // Some fields have another name than their column: sub_league_icon comes from
        // subsection_name, and dan_word_effect from word_effect.
        var grade = new RankedGrade
        {
            section = row.UInt("section"),
            score = row.UInt("score"),
            title = row.Text("title"),
            star = row.UInt("star"),
            icon = row.Text("icon"),
            icon_small = row.Text("icon_small"),
            upgrade_score = row.UInt("upgrade_score"),
            award_id = row.UInt("award_id"),
            award_icon = row.Text("award_icon"),
            combo = row.UInt("combo"),
            awardpack_id = row.UInt("awardpack_id"),
            sub_section = row.UInt("sub_section"),
            team_ai = row.UInt("team_ai"),
            enemy_ai = row.UInt("enemy_ai"),
            sub_league_icon = row.Text("subsection_name"),
            dan_word_effect = row.Text("word_effect"),
            dan_effect_pos = row.Text("effect_pos"),
            dan_effect_scale = row.Text("effect_scale"),
            show_rule = row.UInt("show_rule"),
            beyond_percent = row.Float("beyond_percent"),
            pre_limit = row.UInt("pre_limit"),
            year_awardpack = row.Strict.UInt("year_awardpack"),
        };
        if (grade is { section: 2, sub_section: 2, star: 1 })
            MinBloodBronzeScore = grade.score;
        grades.Add(grade);
        // TryAdd ignores later rows of the same key, whereas the assignment to maxStarNum lets the
        // last row win: stars 1, 2, 3 leave 3.
        firstGrades.TryAdd(grade.section, grade);
        firstSubGrades.TryAdd(grade.sub_section, grade);
        maxStarNum[grade.section] = grade.star;
        MaxScore = Math.Max(MaxScore, grade.score);
    }

    void ReadSeasonData_txt(TableRow row) => seasons[row.UInt("season")] = new()
    {
        season = row.UInt("season"),
        start_time = row.Text("start_time"),
        end_time = row.Text("end_time"),
        season_award = row.Text("season_award"),
        season_other_award = row.Text("season_other_award"),
        role_show = row.Text("role_show"),
        bg_show = row.Text("bg_show"),
        effect_show = row.Text("effect_show"),
        open_time = row.Text("open_time"),
        role_name_show = row.Text("role_name_show"),
        offset = row.Text("offset"),
        scale = row.Text("scale"),
    };
}
