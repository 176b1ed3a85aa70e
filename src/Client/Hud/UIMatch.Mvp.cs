using System.Globalization;

namespace Courtlark.Client;

/// <summary>What the followed player is worth: a score with its grade, and by how much it has just changed.</summary>
public sealed partial class UIMatch
{
    /// <summary>Seconds.</summary>
    const float CHANGE_STAYS = 3, CHANGE_GROWS = 0.2f;

    static readonly Vector3 largeChange = new(2.5f, 2.5f, 1);

    OrderedDictionary<string, MVPGradData> mvpGradeData = [];
    MVPGradData? mvpMaxGrade;
    SceneObject? mvpInfo;
    Label? mvpAddValue, mvpCurScroeValue;
    Sprite? mvpLevelValue;

    /// <summary>Nobody counts scores in such a match.</summary>
    bool isEntertainment;
    Number mvpbase, curMvpTotleScore;
    float fadeTime = CHANGE_STAYS;

    /// <summary>The change is shown, and the score waits for its end.</summary>
    bool fadeValueTimer;

    public Number lastScore { get; set; }

    void InitMvp()
    {
        mvpInfo = Object.Need("NormalUINode/TL_Board/Board/MVPInfo");
        mvpAddValue = mvpInfo.Need<Label>("ValueLabel");
        mvpLevelValue = mvpInfo.Need<Sprite>("LevelLabel");
        mvpCurScroeValue = mvpInfo.Need<Label>("CurScroe/Label");
        mvpAddValue.Object.Active = false;
        mvpGradeData = GameSystem.Instance.MVPConfig.GetMVPGradeConfig();
        foreach (var grade in mvpGradeData.Values)
            if (mvpGradeData.Values.Any(other => other.maxScore < grade.maxScore))
                mvpMaxGrade = grade;
        lastScore = mvpbase = GameSystem.Instance.CommonConfig.GetUInt("gMVPBaseValue");
        UpdateProgressValue(mvpbase);
        mvpCurScroeValue.Text = Written(mvpbase);
    }

    static string Written(Number score) => score.ToString("f1", CultureInfo.InvariantCulture);

    public void UpdateMVPScore(Number curMVPScore, Player sender)
    {
        if (isEntertainment || _matchView?.mainRole is not { } role || sender != role || curMVPScore == lastScore && !fadeValueTimer)
            return;
        ShowMvpChange(curMVPScore - lastScore);
        lastScore = curMvpTotleScore = curMVPScore;
        StepMvpChange(Clock.Delta);
        UpdateProgressValue(curMvpTotleScore);
        if (HasTopBattle(role))
            ShowTalentTopBattle();
    }

    void ShowMvpChange(Number change)
    {
        if (change == Number.zero || mvpAddValue == null)
            return;
        var label = mvpAddValue.Object;
        mvpAddValue.Text = change > Number.zero ? $"[00FF0CFF]+{Written(change)}[-]" : $"[FF1818FF]{Written(change)}[-]";
        label.Active = true;
        ScaleTween.Start(label, CHANGE_GROWS, largeChange).Finished = () => ScaleTween.Start(label, CHANGE_GROWS, Vector3.One).Finished = null;
        fadeTime = CHANGE_STAYS;
        fadeValueTimer = true;
    }

    /// <summary>The score follows once the change has been seen.</summary>
    void StepMvpChange(float seconds)
    {
        if (!fadeValueTimer || (fadeTime -= seconds) > 0)
            return;
        fadeValueTimer = false;
        mvpAddValue?.Object.Active = false;
        curMvpTotleScore = IM.Math.Max(curMvpTotleScore, Number.zero);
        mvpCurScroeValue?.Text = Written(curMvpTotleScore);
    }

    /// <summary>Between two grades the last one stays.</summary>
    public void UpdateProgressValue(Number curScore)
    {
        var grade = mvpMaxGrade != null && curScore >= mvpMaxGrade.maxScore ? mvpMaxGrade
            : mvpGradeData.Values.FirstOrDefault(grade => grade.minScore <= curScore && curScore <= grade.maxScore);
        if (grade?.showFontSprite.Split('@') is not [var atlas, var image, ..] || mvpLevelValue == null || mvpLevelValue.Image == image)
            return;
        mvpLevelValue.Atlas = ResourceLoadManager.Instance.GetAtlas(atlas);
        mvpLevelValue.Image = image;
    }
}
