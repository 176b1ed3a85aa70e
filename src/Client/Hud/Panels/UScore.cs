namespace Courtlark.Client;

/// <summary>A digit of a score; a new one flips over the old one in two halves.</summary>
public sealed class UScore : Component
{
    uint m_curScore;
    Sprite[] oldDigit = [];
    Sprite[] newDigit = [];
    StateAnimator? m_uiAnimator;

    protected override void OnCreated()
    {
        oldDigit = [Object.Need<Sprite>("S1up"), Object.Need<Sprite>("S1down")];
        newDigit = [Object.Need<Sprite>("S2up"), Object.Need<Sprite>("S2down")];
        Show(oldDigit, 0);
        Show(newDigit, 0);
        m_uiAnimator = Object.Get<StateAnimator>();
    }

    static void Show(Sprite[] halves, uint digit)
    {
        foreach (var half in halves)
            half.Image = $"s_{digit}";
    }

    public void SetScore(uint score)
    {
        if (score == m_curScore)
            return;
        Show(oldDigit, m_curScore);
        Show(newDigit, score);
        m_uiAnimator?.Play("E_Score");
        m_uiAnimator?.Advance(0);
        m_curScore = score;
    }

    /// <summary>Shows a digit without a flip.</summary>
    public void Put(uint score)
    {
        m_curScore = score;
        OnAnimFinish();
    }

    /// <summary>Called by the clip at its end.</summary>
    public void OnAnimFinish()
    {
        Show(oldDigit, m_curScore);
        Show(newDigit, m_curScore);
    }
}
