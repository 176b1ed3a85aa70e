namespace Courtlark.Client;

/// <summary>A player guarding a shot raises his hands, even if he just stands there in the match. This is only visual.</summary>
sealed class Contest(PlayerView view)
{
    /// <summary>Metres to the shooter within which he raises his hands.</summary>
    const float REACH = 2.2f;

    /// <summary>Metres to a dunker within which he shows that he is beaten.</summary>
    const float FLOWN_PAST = 2;

    /// <summary>Seconds into a dunk after which he shows that. A block still counts then, so the controlled player doesn't do it by himself.</summary>
    const float TOO_LATE = 0.2f;

    /// <summary>Seconds into a shot at which he reacts, so that his hands are up when the ball leaves.</summary>
    const float ANSWER_TIME = 0.1f;

    readonly Player player = view.player;

    public void Update()
    {
        if (view.animView is not { } animation)
            return;
        animation.WatchesShot = IsWatchingShot;
        var isBeaten = !view.IsOnErrand && view.IsFreeToContest && player.CurState() != PlayerState.State.eRun && (animation.IsBeaten || IsFlownPast);
        if (isBeaten != animation.IsBeaten)
            animation.IsBeaten = isBeaten;
        var shooter = view.IsFreeToContest ? Shooter : null;
        if (!view.IsFreeToContest || shooter != null && IsPast(shooter))
            animation.LowerHands();
        else if (shooter != null && Guard(shooter) == player)
            animation.RaiseHands(hops: player.CurState() != PlayerState.State.eRun && shooter.CurState() != PlayerState.State.eLayup);
    }

    bool IsFlownPast => !view.IsMainRole && player.match.mCurScene.mBall?.m_owner is { animMgr.curPlayInfo: { } playing } dunker && dunker.m_team != player.m_team
        && dunker.CurState() == PlayerState.State.eDunk && (float)playing.realTime > TOO_LATE && (float)player.GetDistToOther(dunker) < FLOWN_PAST;

    /// <summary>He stands where he landed, and his jump shot is still on its way.</summary>
    bool IsWatchingShot => player.m_bOnGround && player.CurState() is PlayerState.State.eShoot or PlayerState.State.eStand
        && player.match.mCurScene.mBall is { m_owner: null, m_isLayup: false, m_ballState: BallState.eUseBall_Shoot } ball && ball.m_actor == player;

    /// <summary>The opponent who is about to release a shot.</summary>
    Player? Shooter => player.match.mCurScene.mBall?.m_owner is { animMgr.curPlayInfo: { } playing } holder && holder.m_team != player.m_team
        && (float)playing.realTime > ANSWER_TIME && holder.CurState() is PlayerState.State.ePrepareToShoot or PlayerState.State.eShoot or PlayerState.State.eLayup ? holder : null;

    /// <summary>In a layup the shooter has already left this player behind.</summary>
    bool IsPast(Player shooter) => shooter.CurState() == PlayerState.State.eLayup && view.matchView.ViewOf(shooter) is { gameObject: not null } other
        && GameUtils.HorizonalDistance(other.Place, view.matchView.Ring) < GameUtils.HorizonalDistance(view.Place, view.matchView.Ring);

    /// <summary>The nearest defender in range who is free to raise his hands.</summary>
    Player? Guard(Player shooter)
    {
        Player? nearest = null;
        foreach (var one in player.m_team.members)
            if (view.matchView.GetPlayerView(one.index) is { IsFreeToContest: true } && (float)one.GetDistToOther(shooter) < REACH
                && (nearest == null || one.GetDistToOther(shooter) < nearest.GetDistToOther(shooter)))
                nearest = one;
        return nearest;
    }
}
