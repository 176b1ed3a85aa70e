namespace Courtlark.Client;

/// <summary>The rules course: the guided course's machine on a step table of its own, under the clocks and the score of a real match.</summary>
public sealed class PractiseBehaviourRuleGuide : PractiseBehaviourGuide
{
    const int MATCH_SECONDS = 120;

    protected override PractiseStep? GetFirstStep() => GameSystem.Instance.PractiseStepConfig.GetRuleFirstStep();
    protected override PractiseStep? GetStep(uint ID) => GameSystem.Instance.PractiseStepConfig.GetRuleStep(ID);
    protected override IEnumerator<Wait> Step_Over() => ReportPassed();

    public override bool EnableMatchUI() => true;
    public override bool EnablePractiseUI() => false;
    public override void OnCreateUIMatch() => matchView.m_uiMatch?.enableBack = false;

    protected override void OnMatchSetted()
    {
        base.OnMatchSetted();
        match.mCurScene.mBasket.onGoal += OnGoal;
        var clock = match.m_gameTime;
        clock.remainingTime = clock.matchTime = MATCH_SECONDS;
        clock.m_count24Time = clock.MAX_COUNT24_TIME;
    }

    /// <summary>The match adds points only in its goal phase, which most steps leave out.</summary>
    void OnGoal(UBasket basket, UBasketball ball)
    {
        if (!EnableGoalState() && ball.m_actor is { } shooter)
            match.AddSideScore(shooter.m_team.m_side, ball.m_shootArea == Core.Area.eFar ? 3 : 2);
    }
}
