using System.Globalization;

namespace Courtlark.Client;

/// <summary>The main role's MVP score, its grade badge, and the pop-up of its last change.</summary>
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

    /// <summary>Party modes show no MVP score.</summary>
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
        if (isEntertainment || _matchView?.mainRole is not { } role || sender != role)
            return;
        curMvpTotleScore = curMVPScore;
        ShowMvpScore(curMVPScore);
        if (HasTopBattle(role))
            ShowTalentTopBattle();
    }

    /// <summary>Counts the score from the followed player's statistics, without waiting for the match to tell it.</summary>
    public void UpdateMvpInfo()
    {
        if (_matchView?.mainRole is { } role && GameSystem.Instance.MVPConfig.GetMVPConfigByID((uint)role.m_position) is { } weights)
            ShowMvpScore(role.CountScore(weights, mvpbase));
    }

    void ShowMvpScore(Number score)
    {
        ShowMvpChange(score - lastScore);
        lastScore = score;
        UpdateProgressValue(FadeMvpChange(score));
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

    /// <summary>Counts the pop-up down. When it has faded the label takes the score, which is then raised to 0 if it is negative.</summary>
    Number FadeMvpChange(Number score)
    {
        if (!fadeValueTimer || (fadeTime -= Clock.Delta) > 0)
            return score;
        fadeValueTimer = false;
        mvpAddValue?.Object.Active = false;
        score = IM.Math.Max(score, Number.zero);
        mvpCurScroeValue?.Text = Written(score);
        return score;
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
