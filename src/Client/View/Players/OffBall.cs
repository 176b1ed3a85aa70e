namespace Courtlark.Client;

/// <summary>What people without the ball do while they run: a guard keeps a hand on the way of his man, and whoever is free calls for the ball.</summary>
sealed class OffBall(PlayerView view)
{
    public const string CALL = "callBall";

    /// <summary>Metres to a rival at which he begins to run along with him, and ends it.</summary>
    const float SHADOWING = 2.4f, LEFT_ALONE = 3.1f;

    /// <summary>Metres to his nearest guard from which on he is free, and to who has the ball.</summary>
    const float FREE = 2.4f, NEAREST_PASS = 2.5f, FARTHEST_PASS = 10;

    /// <summary>Seconds that he is free before he says so, and until the next one of all players does.</summary>
    const float PATIENCE = 0.5f, PAUSE = 2.2f;

    /// <summary>Of the way to his man, from which on he is clearly at that side.</summary>
    const float CLEARLY = 0.3f;

    readonly Player player = view.player;
    float freeFor;

    /// <summary>Where the man is beside whom he runs: -1 at the left, 1 at the right, 0 nowhere.</summary>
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
        if (freeFor >= PATIENCE && Clock.Now - view.matchView.CalledForBallAt >= PAUSE)
            Call(animation);
    }

    bool IsRunning => view.FollowsMatch && !player.m_bWithBall && player.CurState() is PlayerState.State.eRun or PlayerState.State.eDefense && player.match.IsInState(MatchState.State.ePlaying);

    bool IsFree(Player guard, Player holder) =>
        (float)player.GetDistToOther(guard) > FREE && (float)player.GetDistToOther(holder) is > NEAREST_PASS and < FARTHEST_PASS;

    void Call(AnimationView animation)
    {
        view.matchView.CalledForBallAt = Clock.Now;
        freeFor = -PAUSE;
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
