namespace Courtlark.Match;

public class AI_Positioning : AIState
{
    public bool arriveFirstTarget, makePolicyImmediately, unreasonable, positionForPR, lastWithBall, iscollided;

    public AI_Positioning(AISystem owner) : base(owner) => m_eType = Type.ePositioning;
}

public class AI_FakeShoot : AIState
{
    public int lastGameUpdateID { get; set; }

    public AI_FakeShoot(AISystem owner) : base(owner) => m_eType = Type.eFakeShoot;
}

public class AI_Pass : AIState
{
    public Player? m_toPass;
    public bool noPassSkill;

    public AI_Pass(AISystem owner) : base(owner) => m_eType = Type.ePass;
}

public class AI_TraceBall : AIState
{
    public bool disableBodyThrowCatch;

    public AI_TraceBall(AISystem owner) : base(owner) => m_eType = Type.eTraceBall;
}

public class AI_Steal : AIState
{
    public bool bypass;

    public AI_Steal(AISystem owner) : base(owner) => m_eType = Type.eSteal;
}
