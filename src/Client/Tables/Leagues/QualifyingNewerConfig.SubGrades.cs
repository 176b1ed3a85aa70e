namespace Courtlark.Client;

/// <summary>A row of QualifyingNewerSubGrade: the scream meter of a ranked sub-grade; it fills during ranked play.</summary>
public sealed class ScreamScore
{
    /// <summary>From this value on, the meter protects against dropping a sub-grade.</summary>
    public uint score_protect;

    /// <summary>The full meter, which earns a star.</summary>
    public uint score_addStar;

    /// <summary>The share card's background as "atlas@sprite"; empty for none.</summary>
    public string stageshare = "";
}

/// <summary>
/// The ranked ladder. This part has what belongs to a sub-grade (the key "grade" is a row's sub_section), and where a grade's effect is shown.
/// </summary>
public sealed partial class QualifyingNewerConfig
{
    public OrderedDictionary<uint, string> inviteRange = [];
    public OrderedDictionary<uint, ScreamScore> screamScores = [];

    public string? GetInviteLimit(uint grade) =>
        inviteRange.Find(grade, "【配置问题】QualifyingNewerConfig grade={0} 没有被找到，配置文件[QualifyingNewerTeamRegular]");

    public uint GetProtectScreamScore(uint grade) => FindScreamScore(grade)?.score_protect ?? 0;
    public uint GetAddStarScreamScore(uint grade) => FindScreamScore(grade)?.score_addStar ?? 0;
    public string GetShareBg(uint grade) => FindScreamScore(grade)?.stageshare ?? "";

    /// <param name="mrt">The player holds the top grade.</param>
    public System.Numerics.Vector3 GetDanEffectPos(uint score, bool mrt, string effectName) =>
        FindVector((mrt ? GetMRTGrade() : GetGrade(score))?.dan_effect_pos, effectName) ?? System.Numerics.Vector3.Zero;

    /// <inheritdoc cref="GetDanEffectPos"/>
    public System.Numerics.Vector3 GetDanEffectScale(uint score, bool mrt, string effectName) =>
        FindVector((mrt ? GetMRTGrade() : GetGrade(score))?.dan_effect_scale, effectName) ?? System.Numerics.Vector3.One;

    ScreamScore? FindScreamScore(uint grade) =>
        screamScores.Find(grade, "【配置问题】无法获取 grade={0} 尖叫指数配置，配置文件[QualifyingNewerTeamRegular]");

    /// <summary>The entries are "name:x,y,z", joined by "&amp;".</summary>
    static System.Numerics.Vector3? FindVector(string? entries, string effectName)
    {
        foreach (var entry in entries?.Split('&') ?? [])
            if (entry.Split(':') is [not "" and var name, var numbers] && name == effectName && numbers.Split(',') is [var x, var y, var z])
                return new(TableCell.Float(x), TableCell.Float(y), TableCell.Float(z));
        return null;
    }

    void ReadInviteLimit(TableRow row)
    {
        var grade = row.Strict.UInt("grade");
        var scream = new ScreamScore
        {
            score_protect = row.Strict.UInt("Screamscore_protect"),
            score_addStar = row.Strict.UInt("Screamscore_addstar"),
            stageshare = row.Text("stageshare") is not "0" and var background ? background : "",
        };
        inviteRange.Add(grade, row.Text("show_grade"));
        screamScores.Add(grade, scream);
    }
}
