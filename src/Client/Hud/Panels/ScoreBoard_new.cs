namespace Courtlark.Client;

/// <summary>The score of one side, in digits that flip.</summary>
public sealed class ScoreBoard_new : Component
{
    const float SPREAD_TIME = 0.3f;

    int m_curScore;
    int m_scoreWidth;

    /// <summary>From the units upwards.</summary>
    readonly List<UScore> m_digits = [];

    /// <summary>The display sets these fields; the board itself only uses the digit count.</summary>
    public string spritePrefix = "gameInterface_figure_black";
    public int winScore;
    public int gap;
    public bool isLeft;
    public int digitCount = 2;

    public void Initialize()
    {
        var template = ResourceLoadManager.Instance.LoadPrefab("Prefab/GUI/E_Score", ResourceTag.etGameMatch);
        for (var i = m_digits.Count; i < digitCount; i++)
        {
            if (CommonFunction.InstantiateObject(template, Object) is not { } digit || digit.Get<UScore>() is not { } score)
                return;
            digit.LocalPosition = Vector3.Zero;
            m_scoreWidth = digit.Get<Widget>("BG")?.Width ?? 0;
            m_digits.Add(score);
        }
        for (var i = 0; i < m_digits.Count; i++)
            MoveTween.Start(m_digits[i].Object, SPREAD_TIME, new(((m_digits.Count - 1) / 2f - i) * m_scoreWidth, 0, 0));
    }

    public void Refresh(int score)
    {
        if (score == m_curScore)
            return;
        m_curScore = score;
        foreach (var digit in m_digits)
        {
            digit.SetScore((uint)(score % 10));
            score /= 10;
        }
    }

    /// <summary>Shows a score that nobody has just made: the digits don't flip, so this works while the game is paused, too.</summary>
    public void Put(int score)
    {
        m_curScore = score;
        foreach (var digit in m_digits)
        {
            digit.Put((uint)(score % 10));
            score /= 10;
        }
    }
}
