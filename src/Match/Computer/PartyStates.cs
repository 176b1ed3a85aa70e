namespace Courtlark.Match;

public class AI_BullFight_Positioning : AIState
{
    public delegate void Delegate(AI_BullFight_Positioning state);

    public Vector3 moveTarget;
    public bool arrived;
    public Delegate? onArrive;

    public AI_BullFight_Positioning(AISystem owner) : base(owner) => m_eType = Type.eBullFight_Positioning;
}

public class AI_GrabZone_Shoot : AIState
{
    public int shootingZone { get; set; }

    public AI_GrabZone_Shoot(AISystem owner) : base(owner) => m_eType = Type.eGrabZone_Shoot;
}
