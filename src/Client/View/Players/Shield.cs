namespace Courtlark.Client;

/// <summary>
/// What a player does with the ball in his hands when a rival goes for it. He turns it away; but if the match lets the rival have it, and
/// the rival's hand can't quite get there, he brings it to that hand.
/// </summary>
sealed class Shield(PlayerView view)
{
    /// <summary>Metres and degrees by which he turns the ball away.</summary>
    const float AWAY = 0.28f, TURN = 30;

    /// <summary>Seconds in which he does so, in which he comes back, and for which he waits after a try that has failed.</summary>
    const float AWAY_TIME = 0.14f, BACK_TIME = 0.35f, WARY = 0.25f;

    /// <summary>Seconds before he loses the ball at which he begins to bring it to the rival's hand, and metres that remain to its palm.</summary>
    const float LOSING_TIME = 0.16f, ON_PALM = 0.13f;

    /// <summary>Most metres that he brings it to a thief; and to a blocker, whom the body of a dunker may keep away.</summary>
    const float TO_THIEF = 0.5f, TO_BLOCKER = 0.75f;

    readonly Player player = view.player;

    /// <summary>Blend weight of turning the ball away, 0 to 1, and the way from the rival.</summary>
    float turning;
    Vector3 fromThief;

    public void Update(float deltaTime)
    {
        if (!player.m_bWithBall || view.model is not { ball: { } ball } model)
        {
            turning = 0;
            return;
        }
        TurnAway(model, ball, deltaTime);
        foreach (var rival in player.rivalTeam.m_members)
            if (view.matchView.GetPlayerView(rival.index) is { } taker && FindTouch(taker) is var (palm, left) && left < LOSING_TIME)
            {
                var way = Move.Towards(palm.Position - ball.Position, Vector3.Zero, ON_PALM) * (1 - left / LOSING_TIME);
                Carry.Bring(model, ball.Position + Move.Towards(Vector3.Zero, way, player.m_bOnGround ? TO_THIEF : TO_BLOCKER), 0);
            }
    }

    /// <summary>The palm that takes the ball from him, and in how many seconds. A shot waits for its blocker instead.</summary>
    (SceneObject Palm, float Left)? FindTouch(PlayerView rival) =>
        !player.m_bOnGround ? view.Release.Time > 0 ? null : rival.Blocking.FindTouch()
        : rival.player.m_StateMachine?.m_curState is DefenseCrossSlide ? rival.Stealing.FindTouch() : null;

    void TurnAway(PlayerModel model, SceneObject ball, float deltaTime)
    {
        var thief = CanTurnAway ? FindThief() : null;
        turning = Move.Towards(turning, thief != null ? 1 : 0, deltaTime / (thief != null ? AWAY_TIME : BACK_TIME));
        if (thief != null)
            fromThief = Vector3.Normalize((view.Feet - thief.Feet) with { Y = 0 });
        if (turning == 0)
            return;
        var share = Move.Smooth(turning);
        var side = MathF.Sign(Vector3.Cross(ball.Position - view.Feet, fromThief).Y);
        Carry.Bring(model, ball.Position + fromThief * AWAY * share, side * TURN * share);
    }

    bool CanTurnAway => player.m_bOnGround && player.CurState() is PlayerState.State.eStand or PlayerState.State.eHold or PlayerState.State.eRun
        or PlayerState.State.eRush or PlayerState.State.eCrossOver or PlayerState.State.ePrepareToShoot;

    PlayerView? FindThief()
    {
        foreach (var rival in player.rivalTeam.m_members)
            if (rival.CurState() == PlayerState.State.eSteal && (float)rival.GetDistToOther(player) < Stealing.DISTANCE
                && view.matchView.GetPlayerView(rival.index) is { gameObject: not null } thief && thief.SecondsToEvent("OnSteal") > -WARY)
                return thief;
        return null;
    }
}
