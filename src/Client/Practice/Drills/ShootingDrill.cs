namespace Courtlark.Client;

/// <summary>A drill of jump shots: no fakes, no luck, and no goal unless the player himself lets go.</summary>
public abstract class ShootingDrill : Drill
{
    public Action? onTutorialOver;

    /// <summary>The player has released a shot whose outcome is open.</summary>
    protected bool shooting;

    public override Team.Side GetNPCSide() => Team.Side.eHome;
    public override AIState.Type GetInitialAIState() => AIState.Type.ePractiseShoot_Idle;

    protected override void OnMatchSetted()
    {
        MainRole.m_StateMachine.ReplaceState(new PlayerState_PrepareToShoot_ForceShoot(MainRole.m_StateMachine, match));
        MainRole.shootStrength?.mode = ShootStrength.Mode.Absolute;
        var basket = match.mCurScene.mBasket;
        basket.onGoal += (_, ball) => EndShot(ball, shooting);
        basket.onNoGoal += (_, ball) => EndShot(ball, false);
    }

    protected void Reset()
    {
        shooting = false;
        BeginPlay();
        match.m_stateMachine.SetState(MatchState.State.ePlaying);
    }

    protected void OnRelease()
    {
        shooting = true;
        matchView.HighlightButton(Command.Shoot, false);
    }

    void EndShot(UBasketball ball, bool scored)
    {
        OnShootOver(ball, scored);
        shooting = false;
    }

    protected abstract void OnShootOver(UBasketball ball, bool scored);

    public override void GameUpdate(Number deltaTime)
    {
        base.GameUpdate(deltaTime);
        Highlight(Command.Shoot, MainRole.m_bWithBall);
    }
}
