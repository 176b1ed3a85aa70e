namespace Courtlark.Client;

/// <summary>A drill of jump shots: no fakes, no luck, and no goal unless the player himself lets go.</summary>
public abstract class ShootingDrill : Drill
{
    public Action? onTutorialOver;

    /// <summary>The player has released a shot whose outcome is open.</summary>
    protected bool shooting;

    /// <summary>What was wrong with the last shot, should it miss. By then he may hold the next ball.</summary>
    string timing = "";

    bool wasFilling, wasTapped;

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
        timing = TimingOf(MainRole);
        if (!in_tutorial)
            HideTip();
        matchView.HighlightButton(Command.Shoot, false);
    }

    void EndShot(UBasketball ball, bool scored)
    {
        if (shooting && !scored && !in_tutorial)
            ShowTip(timing, arrow: false);
        OnShootOver(ball, scored);
        shooting = false;
    }

    protected abstract void OnShootOver(UBasketball ball, bool scored);

    public override void GameUpdate(Number deltaTime)
    {
        base.GameUpdate(deltaTime);
        Highlight(Command.Shoot, MainRole.m_bWithBall);
        var isFilling = MainRole.shootStrength is { running: true };
        if (isFilling && !wasFilling)
            wasTapped = MainRole.m_inputDispatcher is { cmd: not Command.Shoot };
        wasFilling = isFilling;
    }

    /// <summary>Elsewhere a tap is a fake. Here it is a shot whose meter nobody stops, so that it looks like one held too long.</summary>
    protected override string TimingOf(Player shooter) => wasTapped ? CommonFunction.GetConstString("STR_SHOT_TAPPED") : base.TimingOf(shooter);
}
