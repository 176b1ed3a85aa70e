namespace Courtlark.Client;

/// <summary>A player guarding a shot raises his hands, even if he just stands there in the match. This is only visual.</summary>
public sealed partial class PlayerView
{
    const string ROBBED = "stolen";

    static readonly string[] applause = ["joyFist", "joyArm", "joyClap"];

    /// <summary>Gestures of a player who has blocked a shot.</summary>
    public static readonly string[] PRIDES = ["shout", "wag"];

    /// <summary>Seconds for which a gesture waits until his arms are free.</summary>
    const float PATIENCE = 1.2f;

    (string Clip, float Left)? owed;

    /// <summary>Metres to the shooter within which he raises his hands.</summary>
    const float CONTEST_DISTANCE = 2.2f;

    /// <summary>Metres to a dunker within which he shows that he is beaten.</summary>
    const float FLOWN_PAST = 2;

    /// <summary>Seconds into a dunk after which he shows that. A block still counts then, so the controlled player doesn't do it by himself.</summary>
    const float TOO_LATE = 0.2f;

    /// <summary>Seconds into a shot at which he reacts, so that his hands are up when the ball leaves.</summary>
    const float ANSWER_TIME = 0.1f;

    /// <summary>The ball or his pass has been stolen: he grabs after it and then holds his head, whatever his legs do.</summary>
    public void Rue()
    {
        Mood.Show(Face.Gasp, MatchView.MOOD_TIME);
        ShowWithArms(ROBBED);
    }

    /// <summary>A teammate has won the ball.</summary>
    public void Applaud()
    {
        Mood.Show(Face.Grin, MatchView.MOOD_TIME);
        // His own block comes first.
        if (owed is not var (clip, _) || !PRIDES.Contains(clip))
            ShowWithArms(_matchView.Ensemble.Next(applause));
    }

    /// <summary>He has blocked a shot, and celebrates once he stands and isn't after the ball.</summary>
    public void Exult()
    {
        Mood.Show(Manner.Joys[0], MatchView.MOOD_TIME);
        ShowWithArms(_matchView.Ensemble.Next(PRIDES));
    }

    /// <summary>Plays a gesture as soon as his arms are free.</summary>
    void ShowWithArms(string clip) => owed = (clip, PATIENCE);

    void ShowOwed(float deltaTime)
    {
        if (owed is not var (clip, left) || IsAfterBall)
            return;
        owed = left > deltaTime ? (clip, left - deltaTime) : null;
        if (_player.m_bOnGround && !_player.m_bWithBall && errand == null
            && _player.CurState() is PlayerState.State.eStand or PlayerState.State.eRun or PlayerState.State.eRush or PlayerState.State.eDefense or PlayerState.State.eCrossOver or PlayerState.State.eKnocked
                or PlayerState.State.eBlock or PlayerState.State.eBlocked or PlayerState.State.eShoot)
        {
            owed = null;
            animView?.Gesture(clip);
        }
    }

    /// <summary>A loose ball is near him, or he is the nearest to it: it matters more than a gesture.</summary>
    bool IsAfterBall => _matchView.ballView is { IsLoose: true, SeenAt: var ball }
        && (GameUtils.HorizonalDistance(Feet, ball) < Waiting.NEAR_LOOSE_BALL || IsNearestTo(ball));

    /// <summary>Ends his gesture, as his next move needs his arms.</summary>
    void EndRue()
    {
        owed = null;
        if (errand == null)
            animView?.Gesture(null);
    }

    void ContestShot()
    {
        if (animView is not { } animation)
            return;
        animation.WatchesShot = IsWatchingShot;
        var isBeaten = errand == null && IsFreeToContest && _player.CurState() != PlayerState.State.eRun && (animation.IsBeaten || IsFlownPast);
        if (isBeaten != animation.IsBeaten)
            animation.IsBeaten = isBeaten;
        var shooter = IsFreeToContest ? Shooter : null;
        if (!IsFreeToContest || shooter != null && IsPast(shooter))
            animation.LowerHands();
        else if (shooter != null && Guard(shooter) == _player)
            animation.RaiseHands(hops: _player.CurState() != PlayerState.State.eRun && shooter.CurState() != PlayerState.State.eLayup);
    }

    bool IsFlownPast => !IsMainRole && _player.match.mCurScene.mBall?.m_owner is { animMgr.curPlayInfo: { } playing } dunker && dunker.m_team != _player.m_team
        && dunker.CurState() == PlayerState.State.eDunk && (float)playing.realTime > TOO_LATE && (float)_player.GetDistToOther(dunker) < FLOWN_PAST;

    /// <summary>He stands where he landed, and his jump shot is still on its way.</summary>
    bool IsWatchingShot => _player.m_bOnGround && _player.CurState() is PlayerState.State.eShoot or PlayerState.State.eStand
        && _player.match.mCurScene.mBall is { m_owner: null, m_isLayup: false, m_ballState: BallState.eUseBall_Shoot } ball && ball.m_actor == _player;

    bool IsFreeToContest => _player.m_bOnGround && !_player.m_bWithBall
        && _player.CurState() is PlayerState.State.eStand or PlayerState.State.eRun or PlayerState.State.eDefense;

    /// <summary>Metres: from his chest to the way of a pass that he grabs for, by which his hand misses the ball, and how far his arm reaches.</summary>
    const float PASSING_BY = 1.4f, MISSED_BY = 0.3f, GRABBING_ARM = 0.56f;

    /// <summary>Seconds before a pass is beside him at which he reaches out, and after it at which he gives up.</summary>
    const float GRAB_EARLY = 0.2f, GRAB_LATE = 0.12f;

    /// <summary>Metres from his chest to a loose ball that he reaches for.</summary>
    const float LOOSE_BY = 2.2f;

    /// <summary>Seconds in which his arm reaches out, and comes back.</summary>
    const float GRAB_TIME = 0.13f, GIVE_UP_TIME = 0.35f;

    /// <summary>Degrees that he bends for a pass at shoulder height, and more for each metre that it is lower.</summary>
    const float GRABBING_BEND = 10, LOW_BEND = 22;

    /// <summary>Blend weight of the arm grabbing for a pass, 0 to 1, and the index of its palm.</summary>
    float grabbing;
    int grabbingHand;

    /// <summary>What he grabs for, or did last.</summary>
    Vector3 grabbed;

    /// <summary>A loose ball, or where a rival's pass goes past him.</summary>
    Vector3? FindGrabbed(Vector3 chest)
    {
        if (errand != null || _matchView.ballView is not { } ball)
            return null;
        if (ball.IsFree)
            return IsFreeToFetch && !fetching.IsReaching && Vector3.Distance(chest, ball.SeenAt) < LOOSE_BY ? ball.SeenAt : null;
        if (!IsFreeToContest || ball.PassingTeam == _player.m_team || PassingBall is not var (place, left)
            || left is <= -GRAB_LATE or >= GRAB_EARLY || Vector3.Distance(chest, place) >= PASSING_BY)
            return null;
        return left > 0 ? place : ball.SeenAt;
    }

    /// <summary>Also in a jump for a rebound that he won't get, and on his way down to the ball.</summary>
    public bool IsFreeToFetch => IsFreeToContest || _player.m_StateMachine?.m_curState is PlayerState_Rebound { m_success: false } or { m_eState: PlayerState.State.eRush }
        or PlayerState_Pickup { m_player.m_bWithBall: false };

    /// <summary>Defenders grab for a pass that flies by, and everybody for a loose ball.</summary>
    void GrabAfterPass(float deltaTime)
    {
        if (model is not { chest: { } chest, palms: [{ } right, { } left] })
            return;
        var found = FindGrabbed(chest.Position);
        var isTrying = found != null;
        grabbed = found ?? grabbed;
        if (isTrying && grabbing == 0)
            grabbingHand = Vector3.Distance(right.Position, grabbed) < Vector3.Distance(left.Position, grabbed) ? 0 : 1;
        grabbing = Move.Towards(grabbing, isTrying ? 1 : 0, deltaTime / (isTrying ? GRAB_TIME : GIVE_UP_TIME));
        if (grabbing <= 0 || model.palms[grabbingHand] is not { Parent: { Parent.Parent: { } arm } hand })
            return;
        var share = Move.Smooth(grabbing);
        var way = (grabbed - chest.Position) with { Y = 0 };
        var bend = GRABBING_BEND + LOW_BEND * Math.Max(arm.Position.Y - grabbed.Y, 0);
        chest.Rotation = Turn.About(Vector3.Cross(Vector3.UnitY, way), bend * share) * chest.Rotation;
        var reached = grabbed - arm.Position;
        var distance = Math.Max(reached.Length(), MISSED_BY);
        var goal = arm.Position + reached * (Math.Min(distance - MISSED_BY, GRABBING_ARM) / distance);
        Limb.Reach(hand, Vector3.Lerp(hand.Position, goal, share));
    }

    /// <summary>The opponent who is about to release a shot.</summary>
    Player? Shooter => _player.match.mCurScene.mBall?.m_owner is { animMgr.curPlayInfo: { } playing } holder && holder.m_team != _player.m_team
        && (float)playing.realTime > ANSWER_TIME && holder.CurState() is PlayerState.State.ePrepareToShoot or PlayerState.State.eShoot or PlayerState.State.eLayup ? holder : null;

    /// <summary>In a layup the shooter has already left this player behind.</summary>
    bool IsPast(Player shooter) => shooter.CurState() == PlayerState.State.eLayup && _matchView.ViewOf(shooter) is { gameObject: not null } other
        && GameUtils.HorizonalDistance(other.Place, _matchView.Ring) < GameUtils.HorizonalDistance(Place, _matchView.Ring);

    /// <summary>The nearest defender in range who is free to raise his hands.</summary>
    Player? Guard(Player shooter)
    {
        Player? nearest = null;
        foreach (var one in _player.m_team.members)
            if (_matchView.GetPlayerView(one.index) is { IsFreeToContest: true } && (float)one.GetDistToOther(shooter) < CONTEST_DISTANCE
                && (nearest == null || one.GetDistToOther(shooter) < nearest.GetDistToOther(shooter)))
                nearest = one;
        return nearest;
    }
}
