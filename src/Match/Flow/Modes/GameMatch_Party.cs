namespace Courtlark.Match;

/// <summary>
/// What the party modes have in common: play starts from fixed places, goals don't interrupt it, nobody takes the ball
/// out, and the match ends with its time.
/// </summary>
public abstract class GameMatch_Party : GameMatch
{
    protected GameMatch_Party(Config config, uint maxBallCount) : base(config) => m_maxBallCount = maxBallCount;

    protected Player? HomePlayer => m_homeTeam.GetMember(0);
    protected Player? AwayPlayer => m_awayTeam.GetMember(0);

    public override bool HasRules => true;
    public override bool HasAttackClock => false;
    public override bool PlayersCollide => false;
    public override bool HasPracticeRecord => false;

    public override void OnReady() => m_stateMachine.SetState(MatchState.State.eBegin);
    public override bool EnableGoalState() => false;
    public override bool EnableSpecialGoal() => false;
    public override bool EnableSwitchRole() => false;
    public override bool EnableCheckBall() => false;
    public override void SetCloseupPos() => ResetPlayerPos();
    public override void MatchTimeUp() => GameOver();

    public override void ConstrainMovementOnBegin(Number fCurTime)
    {
        if (fCurTime <= m_ruler.prepareTime)
            ResetPlayerPos();
    }

    public override bool IsCommandValid(Command command) =>
        IsInState(MatchState.State.ePlaying) ? IsPlayCommand(command) : base.IsCommandValid(command);

    /// <summary>All other commands do nothing while the ball is in play.</summary>
    public virtual bool IsPlayCommand(Command command) =>
        !m_gameTime.m_bTimeUp && command is Command.Rush or Command.Shoot or Command.Layup or Command.Dunk;

    /// <summary>These modes have none of the clips for holding a ball back.</summary>
    protected void SetUpPlayers(bool forbidPickup)
    {
        foreach (var player in playerMgr.m_Players)
        {
            var states = player.m_StateMachine;
            states.ReplaceState(new PlayerState_Stand_Simple(states, this));
            states.ReplaceState(new PlayerState_Knocked_NoHold(states, this));
            player.operMode = player.isNPC ? Player.OperMode.AI : Player.OperMode.Input;
            states.SetState(PlayerState.State.eStand, true);
            player.m_alwaysForbiddenPickup = forbidPickup;
        }
    }

    /// <summary>In the career the rules come first.</summary>
    protected void EnterFirstPhase() =>
        m_stateMachine.SetState(leagueType == LeagueType.LT_CAREER ? MatchState.State.eShowRule : MatchState.State.eOpening);

    protected static void Place(Player? player, Vector3 position, Vector3 forward)
    {
        if (player == null)
            return;
        player.position = position;
        player.forward = forward;
    }

    /// <summary>The points with the bonus for this many successes in a row.</summary>
    protected int AddComboBonus(int points, uint combo) =>
        (int)((ConfigManager.Instance.GetConfig<GameModeConfig>().GetComboBonus(matchType, combo) + 1) * points);
}
