namespace Courtlark.Match;

/// <content>Which of its actions a skill is used with. Each action stands for a clip and the inputs that call for it.</content>
public sealed partial class SkillSystem
{
    /// <summary>How far the search for a skill has come, as traces write it.</summary>
    enum Step
    {
        Asked = 0,
        WrongInput = 8,
        Matched = 9,
        NoneDrawn = 10,
        NoneFound = 11,
        Skill = 100,
        Actions = 101,
        Action = 102,
        ActionInput = 103,
        InputFits = 104,
        NoInputFits = 105,
        Interrupts = 106,
        Interrupt = 107,
        WindowClosed = 108,
        NoSkillPlays = 109,
        PersistentSkillPlays = 110,
        JoinsSkill = 111,
        Candidates = 112,
        Input = 1100,
    }

    /// <summary>The kind of an interrupt that needs no open window in the clip that plays.</summary>
    const int AT_ANY_TIME = 3;

    readonly List<SkillAction> fittingActions = new(32);

    /// <summary>
    /// Draws the skill's action for an input. An action that interrupts others needs an open window in the clip that plays;
    /// each open window is one more chance for it.
    /// </summary>
    public bool MatchAction(SkillInput input, SkillInstance instance, bool isCollaborateSkill)
    {
        var command = (Command)instance.skill.action_type;
        Trace(command, Step.Skill, (int)instance.skill.id);
        Trace(command, Step.Input, (int)input.cmd, (int)input.moveDir);
        Trace(command, Step.Actions, instance.skill.actions.Count);
        fittingActions.Clear();
        var matchedKey = 0;
        foreach (var action in instance.skill.actions)
        {
            if (command == Command.BoxoutTurnRound)
                Match.tracer.Log(TraceType.BoxoutTurnRound, (int)Step.Action, action.action_id, (Number)action.inputs.Count);
            var key = FindInput(action, input, command);
            Trace(command, key < 0 ? Step.NoInputFits : Step.InputFits);
            if (key < 0)
                continue;
            matchedKey = key;
            Trace(command, Step.Interrupts, action.interrupts.Count);
            if (action.interrupts.Count > 0)
                AddForOpenWindows(action, command);
            else
                AddWhenFree(action, command, isCollaborateSkill);
        }
        Trace(command, Step.Candidates, fittingActions.Count);
        if (fittingActions.Count == 0)
            return false;
        instance.curActionId = fittingActions[Match.m_random.Range(0, fittingActions.Count)].id;
        instance.matchedKeyIdx = matchedKey;
        return true;
    }

    /// <summary>-1 when the action has no such input.</summary>
    int FindInput(SkillAction action, SkillInput input, Command command)
    {
        for (var i = 0; i < action.inputs.Count; i++)
        {
            Trace(command, Step.ActionInput, i, (int)action.inputs[i].cmd, ((Number)(int)action.inputs[i].moveDir).raw);
            if (action.inputs[i] == input)
                return i;
        }
        return -1;
    }

    /// <summary>A skill plays that others have to wait for, unless they may cut it short.</summary>
    bool IsBusy => player.m_StateMachine.m_curState is PlayerState_Skill { m_bPersistent: false };

    bool IsOpen(SkillInterrupt interrupt) =>
        interrupt.type == AT_ANY_TIME || player.m_StateMachine.m_curState?.IsInCombo(interrupt.id) == true;

    /// <summary>An action that interrupts nothing waits for the end of the skill that plays, unless it belongs to it.</summary>
    void AddWhenFree(SkillAction action, Command command, bool isCollaborateSkill)
    {
        if (IsBusy && !isCollaborateSkill)
            return;
        var playing = player.m_StateMachine.m_curState as PlayerState_Skill;
        Trace(command, playing == null ? Step.NoSkillPlays : playing.m_bPersistent ? Step.PersistentSkillPlays : Step.JoinsSkill);
        fittingActions.Add(action);
    }

    void AddForOpenWindows(SkillAction action, Command command)
    {
        for (var i = 0; i < action.interrupts.Count; i++)
        {
            var interrupt = action.interrupts[i];
            Trace(command, Step.Interrupt, i, interrupt.id, ((Number)interrupt.type).raw);
            if (!IsOpen(interrupt))
            {
                Trace(command, Step.WindowClosed);
                continue;
            }
            Debug.LogFormat("Interrupt action: {0} , action id: {1}", command, action.id);
            fittingActions.Add(action);
        }
    }

    /// <summary>Only the box-out turn-round is traced step by step.</summary>
    void Trace(Command command, Step step, params ReadOnlySpan<TraceValue> values)
    {
        if (command == Command.BoxoutTurnRound && Match.tracer.enabled)
            Match.tracer.Log(TraceType.BoxoutTurnRound, [(int)step, .. values]);
    }
}
