namespace Courtlark.Client;

/// <summary>The view of block storm: one blocks as many shots as he can; stars reward him.</summary>
public sealed class MatchView_BlockStorm : MatchView_Storm, Player.IListener
{
    readonly GameMatch_BlockStorm _match;
    UIMatchBlockStorm? uiMatch;

    public MatchView_BlockStorm(GameMatch_BlockStorm match) : base(match)
    {
        _match = match;
        m_bShowGoalUIEffect = false;
    }

    protected override string DisplayPath => "Prefab/GUI/UIMatchBlockStorm";

    protected override void CreateCustomGUI()
    {
        uiMatch = CreateDisplay<UIMatchBlockStorm>();
        if (uiMatch == null)
            return;
        uiMatch.maxScore = _match.oneStarScore;
        CreateConveyor();
    }

    void Player.IListener.OnGrabBall(UBasketball ball, bool bCatch)
    {
        if (ball.m_owner == null || ball.m_owner != _match.npc)
            return;
        Safely(() =>
        {
            if (ball.m_special)
                StartCoroutine(ShowOpportunity(ball));
            TakeFromConveyor(ball);
        });
    }

    IEnumerator<Wait> ShowOpportunity(UBasketball ball)
    {
        tipView?.ShowOpportunity();
        while (ball.m_owner != null && !_match.destroyed)
            yield return Wait.Frame;
        tipView?.HideOpportunity();
    }

    protected override void OnGoal(UBasketball ball) => HideCombo();

    protected override void OnScoreChanged(bool isHome, int delta)
    {
        if (!isHome || uiMatch == null)
            return;
        var score = uiMatch.score = _match.m_homeScore;
        if (score >= _match.threeStarScore)
            (uiMatch.starNum, uiMatch.maxScore) = (3, _match.threeStarScore);
        else if (score >= _match.twoStarScore)
            (uiMatch.starNum, uiMatch.maxScore) = (2, _match.threeStarScore);
        else if (score >= _match.oneStarScore)
            (uiMatch.starNum, uiMatch.maxScore) = (1, _match.twoStarScore);
        if (_match.myCombo >= 2)
            ShowCombo(_match.myCombo);
    }
}
