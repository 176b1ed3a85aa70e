namespace Courtlark.Match;

public partial class Player
{
    /// <summary>Distance to every player by index, as the last late step measured it.</summary>
    public readonly Number[] distToOthers = new Number[MAX_COUNT];

    /// <summary>Horizontal unit direction to every player by index, as the last late step measured it.</summary>
    public readonly Vector3[] dirToOthers = new Vector3[MAX_COUNT];

    /// <summary>One step of the match. The order of the parts is the same on every device.</summary>
    public void GameUpdate(Number fDeltaTime)
    {
        prevVelocity = velocity;
        velocity = Number.zero;

        ProfileTool.Begin("m_collider.Update");
        m_collider.Update(fDeltaTime);
        ProfileTool.End();
        ProfileTool.Begin("m_pickupDetector.Update");
        m_pickupDetector.Update(fDeltaTime);
        ProfileTool.End();
        ProfileTool.Begin("_UpdatePickUp");
        m_pickupDetector.m_enable = CanPickUp();
        ProfileTool.End();
        ProfileTool.Begin("m_stamina.RecoverStamina");
        m_stamina?.RecoverStamina(fDeltaTime);
        ProfileTool.End();
        ProfileTool.Begin("shootStrength.Update");
        shootStrength?.Update(fDeltaTime);
        ProfileTool.End();
        if (!m_bWithBall)
            m_bMovedWithBall = false;
        ProfileTool.Begin("m_catchHelper.Update");
        m_catchHelper.Update(fDeltaTime);
        ProfileTool.End();
        m_buffSystem.Update(fDeltaTime);

        if (!m_enableAction)
            _FilterOutAllExclusiveOper(true, true);
        if (!m_enableMovement)
            moveDirection = Vector3.zero;
        ProfileTool.Begin("MoveHelper.Update");
        m_moveHelper.Update(fDeltaTime);
        ProfileTool.End();
        ProfileTool.Begin("m_StateMachine.Update");
        m_StateMachine.Update(fDeltaTime);
        ProfileTool.End();
        HandleRotation(fDeltaTime);
        m_moveHelper.CheckArrive();

        m_toSkillInstance = m_cachedSkillInstance;
        m_cachedSkillInstance = null;
        WithBallWatch(fDeltaTime);
        PickUpTimes(fDeltaTime);
    }

    /// <summary>What follows once every player and the ball have made their step.</summary>
    public void GameLateUpdate(Number deltaTime)
    {
        ProfileTool.Begin("Player.GameLateUpdate");
        animMgr.Update(deltaTime);
        m_StateMachine.m_curState?.LateUpdate(deltaTime);
        match.mCurScene.mGround.BoundInZone(ref _position, false);

        ProfileTool.Begin("Player.GameLateUpdate.DistDirToOthers");
        MeasureOthers();
        ProfileTool.End();
        SetDirToBasket(_position);
        m_AOD.GameUpdate(deltaTime);
        area = match.mCurScene.mGround.GetArea(this);
        velocity = (velocity + prevVelocity) / 2;
        if (lastGrabReboundDuration != Number.max)
            lastGrabReboundDuration += deltaTime;
        ProfileTool.End();
    }

    bool CanPickUp() =>
        m_StateMachine.m_curState?.m_eState is PlayerState.State.eStand or PlayerState.State.eDefense
            or PlayerState.State.eRun or PlayerState.State.eRush
        && !m_bWithBall && m_enablePickupDetector && !m_alwaysForbiddenPickup;

    /// <summary>A pair is measured once, by the player with the lower index, for both.</summary>
    void MeasureOthers()
    {
        var players = match.playerMgr.m_Players;
        for (var i = index + 1; i < players.Count; i++)
        {
            var other = players[i];
            var way = other._position - _position;
            way.y = Number.zero;
            var distance = way.magnitude;
            var direction = way / distance;
            distToOthers[i] = distance;
            dirToOthers[i] = direction;
            other.distToOthers[index] = distance;
            other.dirToOthers[index] = -direction;
        }
    }
}
