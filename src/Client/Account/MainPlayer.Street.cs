namespace Courtlark.Client;

/// <summary>How the player does in street games against the computer, which decides whom he meets there.</summary>
public sealed partial class MainPlayer
{
    const string STREET_SETTING = "StreetScore";

    /// <summary>Two stars of a ranked grade: here no other feats count.</summary>
    const uint STREET_STEP = 20;

    static QualifyingNewerConfig Grades => GameSystem.Instance.qualifyingNewerConfig;

    /// <summary>Points on the scale of the ranked grades, up to its end. The server keeps them with the settings.</summary>
    public uint StreetScore => uint.TryParse(playerSetting?.Find(setting => setting.key == STREET_SETTING)?.value, out var score) ? score : 0;

    public uint StreetLevel => Grades.GetGrade(StreetScore)?.enemy_ai ?? 0;

    public void CountStreetGame(bool won)
    {
        var score = won ? Math.Min(StreetScore + STREET_STEP, Grades.MaxScore) : StreetScore - Math.Min(StreetScore, STREET_STEP);
        PlatMsgHandler.UpdateClientSettingReq(STREET_SETTING, $"{score}");
    }
}
