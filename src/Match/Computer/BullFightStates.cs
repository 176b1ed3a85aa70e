namespace Courtlark.Match;

/// <summary>Ordinary play, except while both players walk to their places.</summary>
public class AI_BullFight_Idle(AISystem owner) : AI_Idle(owner)
{
    public override void OnTick()
    {
        if (m_match is GameMatch_BullFight { m_inPositioning: true })
            Propose(Type.eBullFight_Positioning);
        else
            base.OnTick();
    }
}

/// <summary>Walks to the place where the next possession starts. The mode sets the target and waits for both players.</summary>
public class AI_BullFight_Positioning(AISystem owner) : AIState(owner, AIState.Type.eBullFight_Positioning)
{
    public delegate void Delegate(AI_BullFight_Positioning state);

    public Vector3 moveTarget;
    public bool arrived;
    public Delegate? onArrive;

    public override void OnEnter(AIState? lastState) => arrived = false;

    public override void Update(Number fDeltaTime)
    {
        base.Update(fDeltaTime);
        PlayerTryMoveToTarget(moveTarget);
    }

    public override void ArriveAtMoveTarget()
    {
        arrived = true;
        onArrive?.Invoke(this);
    }
}
