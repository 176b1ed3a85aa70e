namespace Courtlark.Match;

public partial class UBasketball
{
    const string CatchKey = "OnCatch";
    const string CatchToDunkKey = "OnCatchBall";

    static readonly Number GravitySize = new(9, 800);

    /// <summary>How long a free ball stays claimed by somebody who doesn't take it.</summary>
    static readonly Number ClaimLimit = Number.one;

    /// <summary>How high a ball starts or ends that would lie on the floor.</summary>
    static readonly Number HandHeight = new(1, 500);

    static readonly Number PlacementHeight = Number.Raw(10);

    bool IsFree => ballState is BallState.eLoseBall or BallState.eRebound;

    public void GameUpdate(Number deltaTime)
    {
        UpdateClaim(deltaTime);
        switch (ballState)
        {
            case BallState.eUseBall_Alleyoop:
                _PassToTarget(AlleyoopTarget(), deltaTime);
                return;
            case BallState.eUseBall_Pass:
                if (PassTarget() is { } target)
                    _PassToTarget(target, deltaTime);
                return;
            case BallState.eUseBall_Shoot:
                break;
            default:
                m_bReachMaxHeight = false;
                break;
        }
        if (ballState == BallState.eLoseBall && curVel == Vector3.zero)
            return;

        m_fPrevTime = m_fTime;
        m_fTime += deltaTime;
        if (_owner != null && (_shootSolution != null || !m_isStrongerSanctions))
            FollowOwner(_owner);
        else if (_shootSolution != null)
            FollowSolution(_shootSolution);
        else if (IsFree && m_loseBallSimulator != null && _initVel != Vector3.zero)
            FlyFree(m_loseBallSimulator);
        else if (ballState == BallState.eUseBall && m_isStrongerSanctions)
        {
            position = BallPosRebound;
            m_fTime = Number.zero;
        }
    }

    void UpdateClaim(Number deltaTime)
    {
        if (m_picker == null)
            m_fPickSaverTime = Number.zero;
        else if (_owner == null)
            m_fPickSaverTime += deltaTime;
        if (m_fPickSaverTime > ClaimLimit)
            m_picker = null;
    }

    void FollowOwner(Player owner)
    {
        _position = owner.position;
        m_fTime = Number.zero;
    }

    void FlyFree(LoseBallSimulator simulator)
    {
        var result = simulator.DoSimulate(_initPos, _initVel, m_fPrevTime, m_fTime);
        // Listeners may simulate as well, into the same result.
        var pos = result.vecPos;
        var velocity = result.vecVel;
        var contacts = result.events.Count;
        var stopped = result.bStop;
        if (_owner != null)
        {
            position = BallPosRebound == Vector3.zero ? _owner.position : BallPosRebound;
            m_fTime = Number.zero;
        }
        else
        {
            position = pos;
        }
        if (stopped)
            foreach (var listener in _listeners)
                listener.OnLoseBallStop();
        curVel = velocity;
        for (var i = 0; i < contacts; i++)
        {
            m_bounceCnt++;
            ballState = BallState.eLoseBall;
            m_bGoal = false;
            m_pickable = true;
            onHitGround?.Invoke(this);
            foreach (var listener in _listeners)
                listener.OnHitGround(m_bounceCnt);
            _CalcReboundPlacementPos(velocity, pos);
        }
    }

    void FollowSolution(ShootSolution solution)
    {
        m_bReachMaxHeight = m_fTime > solution.m_vInitVel.y / GravitySize;
        RaiseFlightEvent(solution);
        if (_shootSolution != solution)
            return;
        if (!solution.GetPosition(m_fTime, out var pos))
        {
            EndSolution(solution);
            return;
        }
        position = pos;
        if (solution.m_ShootCurveList.Count >= 2 && m_fTime >= solution.m_ShootCurveList[0].GetfTime())
            m_ballState = BallState.eOnBasket;
    }

    /// <summary>At most one event is told in a step.</summary>
    void RaiseFlightEvent(ShootSolution solution)
    {
        for (var i = 0; solution.GetEvent(out var ballEvent, out var delta, out var circleType, this, match.mCurScene.mBasket, m_fPrevTime, m_fTime, i); i++)
        {
            switch (ballEvent)
            {
                case BallEvent.eGoal or BallEvent.eRimGoal:
                    RaiseGoalEvent(ballEvent, delta);
                    return;
                case BallEvent.eCollBoard:
                    onBackboardCollision?.Invoke(this);
                    foreach (var listener in _listeners)
                        listener.OnBackboardCollision(delta);
                    return;
                case BallEvent.eCollRim:
                    RaiseRimCollision(delta);
                    return;
                case BallEvent.eCirlceRim:
                    foreach (var listener in _listeners)
                        listener.OnRimCircle(delta, circleType);
                    return;
            }
        }
    }

    /// <summary>A goal off the rim counts for the basket at once, a clean one when the flight has ended.</summary>
    void RaiseGoalEvent(BallEvent goal, Vector3 delta)
    {
        if (goal == BallEvent.eRimGoal)
        {
            RaiseRimCollision(delta);
            m_bGoal = true;
            onShootGoal?.Invoke(this);
        }
        if (m_castedSkill != null && m_actor != null)
            m_actor.mStatistics.SkillUsageSuccess(m_castedSkill.skill.id, true);
        Debug.Log("Goal.");
    }

    /// <summary>The ball flies on freely, with the time already spent past the end of the solution.</summary>
    void EndSolution(ShootSolution solution)
    {
        m_fTime -= solution.m_fTime;
        initPos = solution.m_vFinPos;
        initVel = solution.m_vFinVel;
        if (solution.m_bSuccess)
        {
            var told = solution.m_BounceIn && m_bGoal;
            m_bGoal = true;
            if (!told)
                onShootGoal?.Invoke(this);
            ballState = BallState.eLoseBall;
        }
        else
        {
            ballState = BallState.eRebound;
            m_bGoal = false;
            onRebound?.Invoke(this);
            if (curForcedShootPlayer is { isForcedShoot: true } shooter)
            {
                shooter.mStatistics.data.forced_shoot++;
                shooter.isForcedShoot = false;
                shooter.UpdatePlayerMVPScore(shooter);
            }
        }
        m_shootSolution = null;
        _CalcReboundPlacementPos(_initVel, _initPos);
    }

    /// <summary>Where the ball will be at a flight time that counts like <see cref="m_fTime"/>.</summary>
    public bool GetPositionInAir(Number fTime, out Vector3 pos)
    {
        if (ballState is BallState.eNone or BallState.eLoseBall && curVel == Vector3.zero)
            pos = _position;
        else if (_shootSolution == null)
            pos = CompleteLastCurve().GetPosition(fTime);
        else if (!_shootSolution.GetPosition(fTime, out pos))
            pos = CompleteLastCurve().GetPosition(fTime - _shootSolution.m_fTime);
        return true;
    }

    /// <summary>The free arc that continues the current flight down to the floor.</summary>
    public ShootSolution.SShootCurve CompleteLastCurve()
    {
        var curve = new ShootSolution.SShootCurve();
        if (_shootSolution != null)
            ShootSimulation.CalculateShootCurve(ref curve, _shootSolution.m_vFinPos, _shootSolution.m_vFinVel);
        else
            ShootSimulation.CalculateShootCurve(ref curve, _initPos, _initVel);

        // A ball that starts below its own radius has no root.
        var root = Math.Sqrt(Math.Max(curve.fY_b * curve.fY_b - 4 * curve.fY_a * (curve.fY_c - m_ballRadius), Number.zero));
        curve.fTime = (-curve.fY_b + root) * Number.half / curve.fY_a;
        if (curve.fTime < Number.zero)
            curve.fTime = (-curve.fY_b - root) * Number.half / curve.fY_a;
        return curve;
    }

    /// <summary>Who wants to intercept a pass has to know its speed before it leaves the hands.</summary>
    public void SetPassSpeed(Player passer, SkillInstance? skill) =>
        m_passSpeed = Player.GetSkillSpecialAttribute(SkillSpecParam.ePass_speed, skill)?.value ?? passer.m_speedPassBall;

    public void OnPass(Player passer, Player catcher, Vector3 vInterceptedPos, Player? interceptor, SkillInstance? skill, BallState ballState, bool passNormal)
    {
        if (catcher.m_StateMachine.m_curState?._CheckOpenShoot() == true)
            skill = passer.m_skillSystem.GetSkillList(Command.Pass).Find(pass => pass.skill.id == addSpeedAfterCatchBall) ?? skill;
        passSkill = skill;
        m_passType = Player.GetSkillSpecialAttribute(SkillSpecParam.ePass_type, skill) is { } type ? (PassType)(int)type.value : PassType.Parabola;
        SetPassSpeed(passer, skill);
        var height = Player.GetSkillSpecialAttribute(SkillSpecParam.ePass_height, skill)?.value ?? Number.zero;
        m_castedSkill = skill;
        m_actor = passer;
        m_passer = passer;
        m_catcher = catcher;
        m_ballState = ballState;
        m_interceptor = interceptor;
        m_interceptedPos = vInterceptedPos;
        if (passNormal && ballState == BallState.eUseBall_Pass)
            catcher.m_catchHelper.OnPass(this, false);
        m_gravity = Vector3.gravity.y;
        var destruction = passer.m_buffSystem.GetSkillBuff(SkillBuff.BName.DestructionPass) as TalentBuff_DestructionPass;
        isOnDestructionPass = destruction?.GetTalentActive() == true;

        passer.GetNodeCurWorldPos(SampleNode.Ball, out var start);
        var target = Vector3.zero;
        var hitTime = Number.zero;
        if (!passNormal && isOnDestructionPass && interceptor != null)
            AimAtDefender(destruction!, out target, out hitTime);
        else if (!passNormal && isOnDestructionPass)
            AimBehindDefender(destruction!, catcher, out start, out target, out hitTime);
        else if (!passNormal || ballState == BallState.eUseBall_Alleyoop)
            AimAtDunker(catcher, out target, out hitTime);
        else if (ballState == BallState.eUseBall_Pass)
            AimAtCatcher(catcher, out target, out hitTime);
        else
            Debug.LogError("不存在的传球状态,请检查逻辑的正确性");

        var distance = MatchUtils.HorizonalDistance(start, target);
        var time = distance / m_passSpeed;
        if (!isOnDestructionPass && (!passNormal || ballState == BallState.eUseBall_Alleyoop))
        {
            if (time <= hitTime)
            {
                m_passSpeed = distance / hitTime;
                time = hitTime;
            }
            if (AlleyoopDunk(catcher) is { } dunk)
                dunk.PassTimeFromPasser = time;
        }

        if (isOnDestructionPass || passNormal && (time > hitTime || ballState != BallState.eUseBall_Pass))
            SetArc(start, target, time, height);
        else
            m_verticalVel = m_gravity = Number.zero;
        position = start;
        foreach (var listener in _listeners)
            listener.OnPass();
    }

    /// <summary>The first leg of a pass that knocks a defender down.</summary>
    void AimAtDefender(TalentBuff_DestructionPass talent, out Vector3 target, out Number hitTime)
    {
        _hitDefender = talent.hitDefender;
        hitTime = talent.hitTime;
        _hitDefender?.m_catchHelper.OnPass(this, true);
        m_passType = PassType.Parabola;
        target = OffTheFloor(_hitDefender?.position ?? m_interceptedPos);
        m_interceptedPos = target;
    }

    /// <summary>Its second leg: from the defender on to the catcher.</summary>
    void AimBehindDefender(TalentBuff_DestructionPass talent, Player catcher, out Vector3 start, out Vector3 target, out Number hitTime)
    {
        catcher.m_bToCatch = true;
        catcher.m_catchHelper.OnPass(this, false);
        AimAtCatcher(catcher, out target, out hitTime);
        start = OffTheFloor(_position);
        m_passType = PassType.Parabola;
        talent.SetTalentActive(false);
        _hitDefender = null;
    }

    static Vector3 OffTheFloor(Vector3 pos)
    {
        if (pos.y <= Number.zero)
            pos.y += HandHeight;
        return pos;
    }

    static void AimAtCatcher(Player catcher, out Vector3 target, out Number hitTime)
    {
        target = Vector3.zero;
        hitTime = Number.zero;
        if (CatchClip(catcher) is not { } clip)
            return;
        hitTime = catcher.GetAnimKeyFrameTime(PlayerState.State.eCatch, catcher.animMgr.GetSpecialAction(clip), CatchKey);
        catcher.animMgr.GetWorldNodePos(SampleNode.Ball, catcher.animMgr.GetPlayInfo(clip), hitTime, out target);
    }

    static void AimAtDunker(Player dunker, out Vector3 target, out Number hitTime)
    {
        target = Vector3.zero;
        hitTime = Number.zero;
        if (AlleyoopDunk(dunker) is not { } dunk)
            return;
        var clip = dunk.MatchDunkAction();
        hitTime = AlleyoopCatchTime(dunk, clip);
        dunker.animMgr.GetWorldNodePos(SampleNode.Ball, dunker.animMgr.GetPlayInfo(clip), hitTime, out target);
    }

    static PlayerState_AlleyoopDunk? AlleyoopDunk(Player dunker) =>
        dunker.m_StateMachine.GetState(PlayerState.State.aAlleyoopDunk) as PlayerState_AlleyoopDunk;

    static Number AlleyoopCatchTime(PlayerState_AlleyoopDunk dunk, string clip) => dunk.CatchBallSucess
        ? dunk.m_player.GetAnimKeyFrameTime(PlayerState.State.aAlleyoopDunk, clip, CatchToDunkKey)
        : dunk.m_player.GetAnimKeyFrameTime(PlayerState.State.eCatch, clip, CatchKey);

    static string? CatchClip(Player catcher) =>
        catcher.m_StateMachine.GetState(PlayerState.State.eCatch)?.m_mapAnimType.GetValueOrDefault(catcher.m_catchHelper.catchAnimType);

    /// <summary>Lets the pass arrive after its time. A height that reaches both ends is the top of the arc.</summary>
    void SetArc(Vector3 start, Vector3 target, Number time, Number height)
    {
        switch (m_passType)
        {
            case PassType.Parabola when height >= target.y && height >= start.y:
                var rise = height - start.y;
                var climb = target.y - start.y;
                m_verticalVel = (Number.one + Math.Sqrt(Number.one - climb / rise)) / time * Number.two * rise;
                m_gravity = -m_verticalVel * m_verticalVel / (Number.two * rise);
                break;
            case PassType.Parabola:
                m_verticalVel = (target.y - start.y) / time - Number.half * m_gravity * time;
                break;
            case PassType.Ground:
                var half = time * Number.half;
                m_verticalVel = -(start.y - m_ballRadius) / half - Number.half * m_gravity * half;
                break;
            default:
                m_verticalVel = Number.zero;
                break;
        }
    }

    Vector3 AlleyoopTarget()
    {
        var target = Vector3.zero;
        if (m_catcher != null && AlleyoopDunk(m_catcher) is { } dunk)
            m_catcher.animMgr.GetWorldNodePos(SampleNode.Ball, AlleyoopCatchTime(dunk, dunk.curAction), out target);
        return target;
    }

    Vector3? PassTarget()
    {
        if (m_interceptor != null)
            return m_interceptedPos;
        if (m_catcher != null && CatchClip(m_catcher) is { } clip && m_catcher.m_catchHelper.GetCatchAnimBeginPos(clip, out var target, out _))
            return target;
        return null;
    }

    void _PassToTarget(Vector3 target, Number deltaTime)
    {
        var way = target - _position;
        var distance = way.magnitude;
        var direction = way / distance;
        var speed = Math.Min(distance / deltaTime, m_passSpeed);
        if (MatchUtils.HorizonalDistance(target, _position) <= m_passSpeed * deltaTime * Number.two)
        {
            // Tuned for less than two steps, gravity would throw the ball far past the hands: it goes straight there and waits.
            m_verticalVel = m_gravity = Number.zero;
            position = _position + direction * speed * deltaTime;
            return;
        }
        var velocity = new Vector3(direction.x * speed, m_verticalVel, direction.z * speed);
        var gravity = new Vector3(Number.zero, m_gravity, Number.zero);
        var next = _position + (velocity * deltaTime + Number.half * gravity * deltaTime * deltaTime);
        next.y = Math.Max(next.y, Number.zero);
        position = next;
        if (_position.y + m_verticalVel * deltaTime <= Number.zero && m_verticalVel <= Number.zero)
            m_verticalVel = -m_verticalVel;
        if (m_passType == PassType.Parabola && m_verticalVel <= Number.zero || m_passType == PassType.Ground && m_verticalVel >= Number.zero)
            m_gravity = FineTuneGravity(target);
        m_verticalVel += m_gravity * deltaTime;
    }

    /// <summary>The gravity that brings the ball to the target's height when it arrives.</summary>
    Number FineTuneGravity(Vector3 target)
    {
        var time = MatchUtils.HorizonalDistance(target, _position) / m_passSpeed;
        if (Number.Approximately(time * time, Number.zero))
            return Number.zero;
        return (target.y - _position.y - m_verticalVel * time) * Number.two / (time * time);
    }

    /// <summary>Where a free flight will come down, with full gravity.</summary>
    void _CalcReboundPlacementPos(Vector3 vInitVel, Vector3 vInitPos)
    {
        MatchUtils.CalcSolutionQuadraticFunc(out var first, out var second, Number.half * Vector3.gravity.y, vInitVel.y, vInitPos.y - m_ballRadius);
        var time = second > m_fTime ? second : first;
        var landing = Vector3.gravity * (Number.half * time * time) + vInitVel * time + vInitPos;
        if (IsFree)
            match.mCurScene.mGround.BoundInZone(ref landing, true);
        m_reboundPlacement = new Vector3(landing.x, PlacementHeight, landing.z);
    }
}
