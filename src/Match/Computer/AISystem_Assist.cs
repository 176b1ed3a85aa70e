namespace Courtlark.Match;

/// <summary>Takes a human's player over for a moment, on the commands to defend and to chase the ball.</summary>
public class AISystem_Assist(GameMatch match, Player player) : AISystem(match, player, AIState.Type.eAssistInit, 0)
{
    bool _enable = true;
    Command _curCommand = Command.None;

    public override bool m_enable
    {
        get => _enable;
        set
        {
            base.m_enable = value;
            _enable = value;
        }
    }

    /// <summary>What the human commands in this step.</summary>
    public Command curCommand
    {
        get => _curCommand;
        set
        {
            if (value == _curCommand)
                return;
            _curCommand = value;
            if (value == Command.Defense)
                Enable(AIState.Type.eAssistDefense);
            else if (value == Command.TraceBall)
                Enable(AIState.Type.eAssistTraceBall);
        }
    }

    public SkillInstance? toSkillInstance { get; private set; }
    public AI_Assist_Init? stateInit => GetState(AIState.Type.eAssistInit) as AI_Assist_Init;

    protected override void _BuildAIState() =>
        Add(new AI_Assist_Init(this), new AI_Assist_Steal(this), new AI_Assist_Defense(this), new AI_Assist_TraceBall(this));

    public override void Update(Number fDeltaTime)
    {
        base.Update(fDeltaTime);
        // Given again in the next step, the command counts again.
        curCommand = Command.None;
    }

    /// <summary>Hands the player to the assist. A steal is not interrupted.</summary>
    public void Enable(AIState.Type state)
    {
        var current = m_curState?.m_eType;
        if (current == AIState.Type.eAssistSteal)
            return;
        if (current != AIState.Type.eAssistInit && current != state)
            Reset();
        stateInit!.nextState = state;
        m_enable = true;
    }

    /// <summary>Gives the player back.</summary>
    public void Disable()
    {
        Reset();
        curCommand = Command.None;
        toSkillInstance = null;
        m_enable = false;
    }
}
