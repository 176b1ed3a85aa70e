namespace Courtlark.Match;

/// <summary>Finds the loose ball that a player touches, and how the player picks it up.</summary>
public sealed class PickupDetector
{
    static readonly Number TOUCH_DISTANCE = new(0, 650);
    static readonly AnimType[] clipTypes = [AnimType.B_TYPE_0, AnimType.B_TYPE_1, AnimType.B_TYPE_2, AnimType.B_TYPE_3];

    public bool m_enable;
    public readonly Player m_owner;

    /// <summary>How high the ball is when a pick-up clip takes it, from the highest clip to the one with the foot.</summary>
    public readonly Number[] m_heightLvl = new Number[clipTypes.Length];

    public PickupDetector(Player owner)
    {
        m_owner = owner;
        if (owner.m_StateMachine.GetState(PlayerState.State.ePickup) is not { } state)
            return;
        for (var i = 0; i < clipTypes.Length; i++)
        {
            if (state.m_mapAnimType.TryGetValue(clipTypes[i], out var clip))
                m_heightLvl[i] = FindBallHeight(clip);
        }
    }

    public void Update(Number fDeltTime)
    {
        if (!m_enable)
            return;
        foreach (var ball in m_owner.match.mCurScene.balls)
        {
            if (!IsTouching(ball, fDeltTime, out var type))
                continue;
            PickUp(ball, type);
            return;
        }
    }

    Number FindBallHeight(string clip)
    {
        if (!m_owner.m_animAttributes.m_pickup.TryGetValue(clip, out var attr))
        {
            Debug.LogErrorFormat("Unable to get anim:{0}", clip);
            return Number.zero;
        }
        if (attr.GetKeyFrame("OnPickUp") is not { } key)
        {
            Debug.LogErrorFormat("Unable to get anim key OnPickUp in anim:{0}", clip);
            return Number.zero;
        }
        m_owner.GetNodePosition(SampleNode.Ball, clip, key.frame / m_owner.animMgr.GetFrameRate(clip), out var position);
        return position.y;
    }

    bool IsTouching(UBasketball ball, Number deltaTime, out AnimType type)
    {
        type = AnimType.B_TYPE_0;
        if (!ball.m_pickable || ball.m_picker != null || ball.m_owner != null
            || ball.m_ballState is not (BallState.eLoseBall or BallState.eRebound)
            || !CanPickUp() || ball.m_loseBallSimulator is not { } simulator)
            return false;

        var next = simulator.DoSimulate(ball.position, ball.curVel, deltaTime - m_owner.match.deltaTime, deltaTime).vecPos;
        if (MatchUtils.HorizonalDistance(m_owner.position, next) > TOUCH_DISTANCE || next.y > m_heightLvl[0])
            return false;

        if (next.y > m_heightLvl[1])
            return true;
        if (next.y > m_heightLvl[2])
            type = AnimType.B_TYPE_1;
        else
            type = m_owner.match.m_random.value < GetFootRate() ? AnimType.B_TYPE_3 : AnimType.B_TYPE_2;
        return true;
    }

    bool CanPickUp() =>
        !m_owner.m_bWithBall && m_owner.m_enableAction && m_owner.m_enableMovement && !m_owner.m_alwaysForbiddenPickup
        && m_owner.m_StateMachine.m_curState?.m_eState is PlayerState.State.eStand or PlayerState.State.eRun
            or PlayerState.State.eRush or PlayerState.State.eDefense or PlayerState.State.eBlocked;

    /// <summary>Small players like to take a low ball with the foot.</summary>
    Number GetFootRate() => m_owner.m_position switch
    {
        PositionType.PT_C => new(0, 300),
        PositionType.PT_PF or PositionType.PT_SF => new(0, 500),
        _ => new(0, 800),
    };

    void PickUp(UBasketball ball, AnimType type)
    {
        if (m_owner.m_StateMachine.GetState(PlayerState.State.ePickup) is PlayerState_Pickup state)
        {
            state.m_animType = type;
            state.m_ballToPickup = ball;
        }
        ball.m_picker = m_owner;
        if (type == AnimType.B_TYPE_3)
            m_owner.m_StateMachine.SetState(PlayerState.State.ePickup);
        else
            m_owner.m_StateMachine.SetParallalState(PlayerState.State.ePickup);
    }
}
