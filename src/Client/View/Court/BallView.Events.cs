namespace Courtlark.Client;

/// <summary>Shows a ball. This part answers what happens to it: each event gives it a new spin, and often a new flight.</summary>
public sealed partial class BallView
{
    /// <summary>Metres: the ball's speed on the rim, divided by this, gives its spin.</summary>
    static readonly Number RIM_RADIUS = new(0, 123);

    void Spin(Vector3 axis, float speed) => (_rotateAxis, _angleSpeed) = (axis, speed);

    static Vector3 Rolling(Vector3 way) => Vector3.Cross(way, Vector3.UnitY);

    void UBasketball.IListener.OnShoot(Player shooter)
    {
        if (gameObject != null && BallNodeOf(_ball.m_actor) is { } hand)
            gameObject.Position = hand.Position;
        RefreshBallSkinEffectShow(shooter);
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
        CopyStart();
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
        Leap();
        gameObject?.Position = Settle(IM.Utils.Convert(_ball.position));
        (_vertVel, _gravity) = ((float)_ball.verticalVel, (float)_ball.gravity);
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
        CopyStart();
    }

    void UBasketball.IListener.OnLoseBallStop() => _angleSpeed = 0;

    void UBasketball.IListener.OnTipoff()
    {
        CopyStart();
        _time = 0;
    }

    void UBasketball.IListener.OnMissCatch() => CopyStart();
    void UBasketball.IListener.OnInterception() => CopyStart();

    void UBasketball.IListener.OnReboundingBall()
    {
        _time = _prevTime = 0;
        CopyStart();
    }

    void UBasketball.IListener.OnShootSolutionAssigned() => _time = _prevTime = 0;

    /// <summary>A pass flies to the hands by the view's own clock: the match's steps would make it stutter.</summary>
    void UBasketball.IListener.OnPositioned()
    {
        if (FindHands(out _) == null)
            gameObject?.Position = IM.Utils.Convert(_ball.position);
    }

    void UBasketball.IListener.OnDrop() => Detach();

    void UBasketball.IListener.OnReset()
    {
        Log.Info("BallView.Reset");
        Detach();
    }

    void Detach()
    {
        if (gameObject is not { Parent: not null } shown)
            return;
        shown.Parent = null;
        // As large as it was in the hand.
        shown.Scale = new(SIZE);
        shown.LocalPosition = Vector3.Zero;
        shown.LocalRotation = Quaternion.Identity;
    }

    void UBasketball.IListener.OnOwnerChanged(Player? prevOwner, Player? curOwner, bool bCatchBall)
    {
        MarkOwner(prevOwner, curOwner);
        if (curOwner != null)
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
        Leap();
    }

    void UBasketball.IListener.OnBlock(Player blocker)
    {
        if (blocker.m_StateMachine.GetState(PlayerState.State.eBlock) is not PlayerState_Block block)
            return;
        if (block.m_blockAndGrabBall)
            gameObject?.LocalPosition = Vector3.Zero;
        else
            gameObject?.Position = IM.Utils.Convert(block.m_ballPosOnBlock);
        if (block.m_success)
            ShowHit(IM.Utils.Convert(block.m_blockAndGrabBall ? GrabPlace(blocker, block) : block.m_ballPosOnBlock));
        CopyStart();
    }

    /// <summary>Where the blocker's clip has the ball one frame before his hands close on it.</summary>
    static IM.Vector3 GrabPlace(Player blocker, PlayerState_Block block)
    {
        var (clips, action) = (blocker.animMgr, block.curAction);
        var time = blocker.GetAnimKeyFrameTime(block.m_eState, action, "OnBlock") - Number.one / clips.GetFrameRate(action);
        return clips.GetWorldNodePos(SampleNode.Ball, time, out var place) ? place : block.m_ballPosOnBlock;
    }

    void UBasketball.IListener.OnStrongerSanctionsBall(Player loser, Player winner)
    {
        gameObject?.Position = IM.Utils.Convert(_ball.position);
        if (gameObject != null && loser.m_StateMachine.GetState(PlayerState.State.eRebound) is PlayerState_Rebound { canStrongerSanctionsBall: true })
            ShowHit(gameObject.Position);
    }

    void ShowHit(Vector3 place)
    {
        GameSystem.Instance.mClient?.mInputManager.SetGamepadShake();
        _matchView.ShowEffect(HIT, place)?.GetBelow<Particles>()?.Play();
    }

    /// <summary>States that show something else than the court: a ball that nobody holds is hidden.</summary>
    static bool HidesFreeBall(MatchState state) => state.m_eState is MatchState.State.eOpening or MatchState.State.eOver or MatchState.State.eShowRule
        or MatchState.State.ePlayerCloseUp or MatchState.State.eOverTime;

    void MatchStateMachine.IListener.OnEnterState(MatchState? last, MatchState state)
    {
        isHidden = HidesFreeBall(state) && _ball.m_owner == null;
        if (isHidden)
            gameObject?.Active = false;
    }

    void MatchStateMachine.IListener.OnExitState(MatchState state)
    {
        if (HidesFreeBall(state))
            gameObject?.Active = true;
    }
}
