namespace Courtlark.Client;

/// <summary>What players without the ball do on the run: a defender keeps a hand in his opponent's way, and a free attacker calls for the ball.</summary>
sealed class OffBall(PlayerView view)
{
    public const string CALL = "callBall";

    /// <summary>Metres to an opponent at which he begins to run beside him, and at which he stops.</summary>
    const float SHADOWING = 2.4f, LEFT_ALONE = 3.1f;

    /// <summary>Metres to the nearest defender beyond which he is free, and the least and greatest distance to the ball holder for a call.</summary>
    const float FREE = 2.4f, NEAREST_PASS = 2.5f, FARTHEST_PASS = 10;

    /// <summary>Seconds that he has to be free before he calls.</summary>
    const float PATIENCE = 0.5f;

    /// <summary>Sideways part of the direction to his opponent, 0 to 1, above which his side is clear.</summary>
    const float CLEARLY = 0.3f;

    readonly Player player = view.player;
    float freeFor;

    /// <summary>The side of the opponent beside whom he runs: -1 for left, 1 for right, 0 for none.</summary>
    public int ShadowedSide { get; private set; }

    public void Update(float deltaTime)
    {
        if (view.animView is not { } animation)
            return;
        var holder = IsRunning ? player.match.mCurScene.mBall?.m_owner : null;
        var rival = holder == null ? null : MatchView.NearestRival(player);
        var isAttacking = holder?.m_team == player.m_team;
        ShadowedSide = rival == null || isAttacking ? 0 : SideOf(rival, ShadowedSide);
        freeFor = rival != null && isAttacking && IsFree(rival, holder!) ? freeFor + deltaTime : 0;
        if (freeFor >= PATIENCE && view.matchView.Ensemble.MayCall)
            Call(animation);
    }

    bool IsRunning => view.FollowsMatch && !player.m_bWithBall && player.CurState() is PlayerState.State.eRun or PlayerState.State.eDefense && player.match.IsInState(MatchState.State.ePlaying);

    bool IsFree(Player guard, Player holder) =>
        (float)player.GetDistToOther(guard) > FREE && (float)player.GetDistToOther(holder) is > NEAREST_PASS and < FARTHEST_PASS;

    void Call(AnimationView animation)
    {
        view.matchView.Ensemble.Call();
        freeFor = -Ensemble.PAUSE;
        animation.Gesture(CALL);
    }

    /// <returns>1: he is to the right, -1: to the left, 0: too far away.</returns>
    int SideOf(Player rival, int before)
    {
        if ((float)player.GetDistToOther(rival) > (before == 0 ? SHADOWING : LEFT_ALONE) || view.matchView.ViewOf(rival) is not { } other)
            return 0;
        var (way, ahead) = (Vector3.Normalize((other.Feet - view.Feet) with { Y = 0 }), view.AheadAt(view.model!.root!.Rotation));
        var right = ahead.Z * way.X - ahead.X * way.Z;
        return before != 0 && MathF.Abs(right) < CLEARLY ? before : right > 0 ? 1 : -1;
    }
}
