namespace Courtlark.Match;

public class AI_Assist_Init : AIState
{
    public Type nextState = Type.eAssistInit;

    public AI_Assist_Init(AISystem owner) : base(owner) => m_eType = Type.eAssistInit;
}

public class AI_Assist_Steal : AIState
{
    public AI_Assist_Steal(AISystem owner) : base(owner) => m_eType = Type.eAssistSteal;

    public static bool InAutoPosition(Player player, UBasketball ball) => false;
}

public class AI_Assist_Defense : AIState
{
    public AI_Assist_Defense(AISystem owner) : base(owner) => m_eType = Type.eAssistDefense;
}

public class AI_Assist_TraceBall : AIState
{
    public AI_Assist_TraceBall(AISystem owner) : base(owner) => m_eType = Type.eAssistTraceBall;
}
