namespace Courtlark.Client;

/// <summary>Each thing that happens to the ball gives it a new spin, and often a new flight.</summary>
public sealed partial class BallView
{
    /// <summary>Metres that a ball knocked out of a player's hands springs away, and that it hops.</summary>
    const float KNOCKED = 0.8f, KNOCKED_HOP = 0.3f;

    /// <summary>Metres: the ball's speed on the rim, divided by this, gives its spin.</summary>
    static readonly Number RIM_RADIUS = new(0, 123);

    /// <summary>Metres from the ball to its hit effect: towards the camera, clear of bodies and the backboard, and for a steal away from it.</summary>
    const float BEFORE_BALL = 0.6f, BEHIND_THIEF = 1.1f;

    /// <summary>Size of the burst when the ball is only touched, beside the one for a steal.</summary>
    const float TOUCH_SIZE = 0.5f;

    /// <summary>Metres above the floor at which the whole effect is visible.</summary>
    const float ABOVE_FLOOR = 0.6f;

    /// <summary>Metres: a ball that was drawn farther from where it is now has been repositioned, and doesn't fly there.</summary>
    const float FARTHEST_GRAB = 2;

    /// <summary>Seconds from a block until the blocker has the ball in his hands, and metres that it flies up and before him meanwhile.</summary>
    const float SLAPPED_TIME = 0.5f, SLAPPED_RISE = 0.7f, SLAPPED_AHEAD = 0.6f;

    void Spin(Vector3 axis, float speed) => (_rotateAxis, _angleSpeed) = (axis, speed);

    void Fall()
    {
        if (!isFetched)
            flight = new Loose(this);
    }

    static Vector3 Rolling(Vector3 way) => Vector3.Cross(way, Vector3.UnitY);

    void UBasketball.IListener.OnShoot(Player shooter)
    {
        if (gameObject != null && BallNodeOf(_ball.m_actor) is { } hand)
            gameObject.Position = hand.Position;
        RefreshBallSkinEffectShow(shooter);
        if (_matchView.IsTense)
            _matchView.HoldBreath();
        if (_ball.m_shootSolution is not { } solution)
            return;
        Spin(Rolling(IM.Utils.Convert(Basket.m_rim.center - solution.m_vStartPos)), (float)solution.m_vInitVel.magnitude);
    }

    void UBasketball.IListener.OnDunk()
    {
        if (_ball.m_bGoal)
            _matchView.m_cam?.Shake();
        else
        {
            Log.Warning("OnDunk");
            Spin(Rolling(-IM.Utils.Convert(_ball.initVel)), (float)_ball.initVel.magnitude);
        }
        Fall();
    }

    void UBasketball.IListener.OnHitGround(int bounceCount)
    {
        if (_angleSpeed * 0.5f > 1.5f)
            _angleSpeed *= 0.5f;
    }

    void UBasketball.IListener.OnRimCollision(IM.Vector3 vecDelta) => Spin(Rolling(IM.Utils.Convert(vecDelta)), 0.5f * SpeedOfShot(vecDelta));

    void UBasketball.IListener.OnBackboardCollision(IM.Vector3 vecDelta)
    {
        Log.Warning("OnBackboardCollision");
        Spin(Rolling(IM.Utils.Convert(vecDelta)), SpeedOfShot(vecDelta));
    }

    /// <summary>A dunk that hits the rim has no shot solution.</summary>
    float SpeedOfShot(IM.Vector3 otherwise) => (float)(_ball.m_shootSolution?.m_vInitVel ?? otherwise).magnitude;

    void UBasketball.IListener.OnRimCircle(IM.Vector3 vecDelta, ShootSolution.CurveType circleType)
    {
        _matchView.ShowRoll();
        var (axis, factor) = circleType switch
        {
            ShootSolution.CurveType.Circle => (-Rolling(IM.Utils.Convert(vecDelta)), 0.5f),
            ShootSolution.CurveType.CentrifugalCircle1 => (-Vector3.UnitY, 0.25f),
            _ => (Vector3.UnitY, 0.25f),
        };
        Spin(axis, (float)(vecDelta.magnitude / RIM_RADIUS) * factor);
    }

    void UBasketball.IListener.OnPass()
    {
        gameObject?.Position = seenAt;
        flight = _ball.m_ballState == BallState.eUseBall_Alleyoop ? new Lob(this) : new Pass(this);
        if (_ball is { m_passer: { } passer, m_catcher: { } catcher })
            _rotateAxis = -Rolling(IM.Utils.Convert(MatchUtils.HorizonalNormalized(catcher.position, passer.position)));
        _angleSpeed = 0.5f * (float)_ball.m_passSpeed;
    }

    void UBasketball.IListener.OnCatch() => SettleInHand(_ball.m_owner);
    void UBasketball.IListener.OnGrab() => SettleInHand(_ball.m_owner);

    /// <summary>Undoes the holder's scale: the ball is the same size in all hands.</summary>
    void SettleInHand(Player? holder)
    {
        _angleSpeed = 0;
        if (holder != null)
            gameObject?.Scale = Vector3.One / IM.Utils.Convert(holder.scale) * SIZE;
    }

    void UBasketball.IListener.OnLoseBall()
    {
        Spin(-Rolling(IM.Utils.Convert(_ball.initVel.normalized)), 2 * (float)_ball.initVel.magnitude);
        Fall();
        if (LastOwner?.CurState() != PlayerState.State.eFallLostBall)
            return;
        _matchView.ShowKnockedLoose(LastOwner);
        SpringAway(KNOCKED * FindFreeWay(new((float)_ball.initVel.x, 0, -1)), KNOCKED_HOP);
    }

    void UBasketball.IListener.OnLoseBallStop() => _angleSpeed = 0;

    void UBasketball.IListener.OnTipoff() => Fall();
    void UBasketball.IListener.OnMissCatch() => Fall();

    void UBasketball.IListener.OnInterception()
    {
        if (!isFetched)
            flight = new Tipped(this);
    }

    /// <summary>A ball that a block has just sent up already has its flight.</summary>
    void UBasketball.IListener.OnReboundingBall()
    {
        if (flight is not Struck { IsNew: true })
            Fall();
    }

    /// <summary>Without a solution the shot's curves are over, and the ball falls on.</summary>
    void UBasketball.IListener.OnShootSolutionAssigned() => flight = _ball.m_shootSolution switch
    {
        null => new Loose(this),
        { m_type: ShootSolution.Type.Layup } => new Layup(this),
        _ => new Shot(this),
    };

    void UBasketball.IListener.OnPositioned()
    {
        // Whoever falls is about to lose the ball, and the match already has it where it will start; until then it stays in his hands.
        if (!isFetched && flight is not Pass && _ball.m_owner?.CurState() != PlayerState.State.eFallLostBall)
            gameObject?.Position = IM.Utils.Convert(_ball.position);
    }

    void UBasketball.IListener.OnDrop() => Detach();

    void UBasketball.IListener.OnReset()
    {
        Log.Info("BallView.Reset");
        Detach();
        if (_matchView.match.IsInState(MatchState.State.eOver))
            gameObject?.Active = false;
    }

    /// <summary>After a basket a player carries the ball to the next play, while in the match it lies on the floor.</summary>
    public void GiveTo(PlayerView carrier)
    {
        if (_ball.m_owner != null || carrier.model?.ball is not { } hand)
            return;
        isFetched = true;
        flight = null;
        ObjectPoolManager.ResetParent(gameObject, hand, Vector3.Zero, Vector3.One);
        SettleInHand(carrier.player);
    }

    /// <summary>Takes it from him again, and hides it until the match goes on.</summary>
    public void TakeBack()
    {
        Detach();
        gameObject?.Active = false;
    }

    bool isFetched;

    /// <summary>In the match its holder still has the ball, but he is shown giving it away for a moment.</summary>
    public bool IsLent => flight is Lent;

    /// <param name="place">Where the ball is meanwhile; null returns it to its holder.</param>
    public void Lend(Func<Vector3>? place)
    {
        if (gameObject is not { } shown || BallNodeOf(_ball.m_owner) is not { } hand)
            return;
        flight = place == null ? null : new Lent(this, place);
        ObjectPoolManager.ResetParent(shown, place == null ? hand : null, place == null ? Vector3.Zero : shown.Position, Vector3.One * SIZE);
        if (place == null)
            SettleInHand(_ball.m_owner);
    }

    /// <summary>Draws a ball that nobody has yet somewhere else until it flies.</summary>
    public void ShowAt(Func<Vector3> place) => flight = new Lent(this, place);

    void Detach()
    {
        isFetched = false;
        flight = null;
        if (gameObject is not { Parent: not null } shown)
            return;
        shown.Parent = null;
        shown.Scale = new(SIZE);
        shown.LocalPosition = Vector3.Zero;
        shown.LocalRotation = Quaternion.Identity;
    }

    void UBasketball.IListener.OnRebound() { }

    void UBasketball.IListener.OnOwnerChanged(Player? prevOwner, Player? curOwner, bool bCatchBall)
    {
        MarkOwner(prevOwner, curOwner);
        if (curOwner == null)
            LastOwner = prevOwner;
        else
            PutInHands(curOwner, bCatchBall);
    }

    /// <summary>Shows who has the ball, and to the mates of whoever plays here that he has it.</summary>
    void MarkOwner(Player? before, Player? now)
    {
        if (before != null)
        {
            _matchView.GetPlayerView(before.index)?.ShowBallOwnerIndicator(false);
            foreach (var mate in before.m_team.m_members)
                _matchView.GetPlayerView(mate.index)?.SetBallOwner(null);
        }
        if (now == null)
            return;
        _matchView.GetPlayerView(now.index)?.ShowBallOwnerIndicator(true);
        if (now.accountInfo?.acc_id == MainPlayer.Instance.AccountID)
            foreach (var mate in now.m_team.m_members)
                if (mate != now)
                    _matchView.GetPlayerView(mate.index)?.SetBallOwner(now);
    }

    void PutInHands(Player owner, bool catches)
    {
        _angleSpeed = 0;
        var model = _matchView.GetPlayerView(owner.index)?.model;
        if ((catches ? model?.catchBall : model?.ball) is not { } hands)
            return;
        ObjectPoolManager.ResetParent(gameObject, hands, Vector3.Zero, Vector3.One);
        var isStolen = flight == null && LastOwner?.m_team == owner.rivalTeam;
        flight = _matchView.match.m_stateMachine.m_curState?.m_eState is MatchState.State.ePlaying or MatchState.State.eTipOff
            && Vector3.Distance(seenAt, hands.Position) <= FARTHEST_GRAB ? new IntoHands(this, hands, seenAt, isStolen ? MatchView.HIT_TIME : 0) : null;
    }

    void UBasketball.IListener.OnBlock(Player blocker)
    {
        if (blocker.m_StateMachine.GetState(PlayerState.State.eBlock) is not PlayerState_Block block)
            return;
        // The blocking hand has followed the visible ball, which a dunker may hold elsewhere than the match expected.
        var place = seenAt;
        // A blocker who catches the ball slaps it up first.
        if (_ball.m_owner == blocker && gameObject?.Parent is { } hands)
            flight = new IntoHands(this, hands, place, MatchView.HIT_TIME, SLAPPED_TIME, SLAPPED_RISE * Vector3.UnitY + SLAPPED_AHEAD * IM.Utils.Convert(blocker.forward));
        else if (_ball.m_owner == null)
        {
            flight = new Struck(this, place);
            gameObject?.Position = place;
        }
        if (!block.m_success)
            return;
        ShowHit(place);
        _matchView.ShowBlock(blocker, _ball.m_actor ?? LastOwner, place);
    }

    void UBasketball.IListener.OnStrongerSanctionsBall(Player loser, Player winner)
    {
        gameObject?.Position = IM.Utils.Convert(_ball.position);
        if (gameObject != null && loser.m_StateMachine.GetState(PlayerState.State.eRebound) is PlayerState_Rebound { canStrongerSanctionsBall: true })
            ShowHit(gameObject.Position);
        if (winner.CurState() == PlayerState.State.eFallGround)
            _matchView.ShowKnockedLoose(winner);
    }

    void ShowHit(Vector3 place)
    {
        GameSystem.Instance.mClient?.mInputManager.SetGamepadShake();
        ShowBlow(HIT, place);
    }

    /// <summary>Behind the thief, so that the effect doesn't hide him.</summary>
    public void ShowSteal() => ShowBlow(STEAL, seenAt, -BEHIND_THIEF);

    /// <summary>The same, but small: nobody has won the ball yet.</summary>
    public void ShowTouch() => ShowBlow(STEAL, seenAt, -BEHIND_THIEF, TOUCH_SIZE);

    void ShowBlow(string effect, Vector3 place, float towardsCamera = BEFORE_BALL, float size = 1)
    {
        if (Camera.Main is { } camera)
            place += Vector3.Normalize(camera.Object.Position - place) * towardsCamera * Math.Clamp(place.Y, 0.3f, 1);
        place.Y = Math.Max(place.Y, ABOVE_FLOOR);
        if (_matchView.ShowEffect(effect, place) is not { } blow)
            return;
        blow.Scale = new(size);
        blow.GetBelow<Particles>()?.Play();
    }

    /// <summary>Nobody has it, and the match shows something else.</summary>
    public bool IsHidden => _ball.m_owner == null && _matchView.match.m_stateMachine.m_curState is { } state && HidesFreeBall(state);

    static bool HidesFreeBall(MatchState state) => state.m_eState is MatchState.State.eOpening or MatchState.State.eShowRule
        or MatchState.State.ePlayerCloseUp or MatchState.State.eOverTime;

    void MatchStateMachine.IListener.OnEnterState(MatchState? last, MatchState state)
    {
        if (IsHidden)
            gameObject?.Active = false;
    }

    void MatchStateMachine.IListener.OnExitState(MatchState state)
    {
        if (HidesFreeBall(state) || state.m_eState == MatchState.State.eOver)
            gameObject?.Active = true;
    }
}
