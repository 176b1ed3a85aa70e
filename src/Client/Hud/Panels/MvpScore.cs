using System.Globalization;

namespace Courtlark.Client;

/// <summary>The followed player's MVP score, its grade badge, and the pop-up of its last change.</summary>
public sealed class MvpScore : MatchPanel
{
    /// <summary>Seconds.</summary>
    const float CHANGE_STAYS = 3, CHANGE_GROWS = 0.2f;

    static readonly Vector3 largeChange = new(2.5f, 2.5f, 1);

    OrderedDictionary<string, MVPGradData> mvpGradeData = [];
    MVPGradData? mvpMaxGrade;
    Label mvpAddValue = null!, mvpCurScroeValue = null!;
    Sprite mvpLevelValue = null!;

    /// <summary>The last score that the match has reported.</summary>
    Number curMvpTotleScore;
    float fadeTime = CHANGE_STAYS;

    /// <summary>The pop-up is showing, and the score changes at its end.</summary>
    bool fadeValueTimer;

    public Number mvpbase { get; private set; }
    public Number lastScore { get; set; }

    protected override void OnCreated()
    {
        mvpAddValue = Object.Need<Label>("ValueLabel");
        mvpLevelValue = Object.Need<Sprite>("LevelLabel");
        mvpCurScroeValue = Object.Need<Label>("CurScroe/Label");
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

    /// <summary>Returns whether the score is shown: party modes hide this panel, and nobody else's score counts.</summary>
    public bool UpdateMVPScore(Number curMVPScore, Player sender)
    {
        if (!Object.Active || sender != MainRole)
            return false;
        curMvpTotleScore = curMVPScore;
        ShowMvpScore(curMVPScore);
        return true;
    }

    /// <summary>Counts the score from the followed player's statistics, without waiting for the match to tell it.</summary>
    public void UpdateMvpInfo()
    {
        if (MainRole is { } role && GameSystem.Instance.MVPConfig.GetMVPConfigByID((uint)role.m_position) is { } weights)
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
        if (change == Number.zero)
            return;
        var label = mvpAddValue.Object;
        mvpAddValue.Text = change > Number.zero ? $"[00FF0CFF]+{Written(change)}[-]" : $"[FF1818FF]{Written(change)}[-]";
        label.Active = true;
        ScaleTween.Start(label, CHANGE_GROWS, largeChange).Finished = () => ScaleTween.Start(label, CHANGE_GROWS, Vector3.One).Finished = null;
        fadeTime = CHANGE_STAYS;
        fadeValueTimer = true;
    }

    protected override void OnFrame() => curMvpTotleScore = FadeMvpChange(curMvpTotleScore);

    /// <summary>Counts the pop-up down. When it has faded the label takes the score, which is then raised to 0 if it is negative.</summary>
    Number FadeMvpChange(Number score)
    {
        if (!fadeValueTimer || (fadeTime -= Clock.Delta) > 0)
            return score;
        fadeValueTimer = false;
        mvpAddValue.Object.Active = false;
        score = IM.Math.Max(score, Number.zero);
        mvpCurScroeValue.Text = Written(score);
        return score;
    }

    /// <summary>A score between two grades keeps the last badge.</summary>
    public void UpdateProgressValue(Number curScore)
    {
        var grade = mvpMaxGrade != null && curScore >= mvpMaxGrade.maxScore ? mvpMaxGrade
            : mvpGradeData.Values.FirstOrDefault(grade => grade.minScore <= curScore && curScore <= grade.maxScore);
        if (grade?.showFontSprite.Split('@') is not [var atlas, var image, ..] || mvpLevelValue.Image == image)
            return;
        mvpLevelValue.Atlas = ResourceLoadManager.Instance.GetAtlas(atlas);
        mvpLevelValue.Image = image;
    }
}
