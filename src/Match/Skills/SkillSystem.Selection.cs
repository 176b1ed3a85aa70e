using BName = Courtlark.Match.SkillBuff.BName;
using BState = Courtlark.Match.SkillBuff.BState;

namespace Courtlark.Match;

/// <content>Turns a command and a stick direction into one skill. The order of the tests and draws is part of the match.</content>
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

    const uint PowerHitRunUp = 5150;
    const uint PowerHitJump = 5151;

    /// <summary>No following dunks for a team that trails by two points or more with so many seconds left.</summary>
    static readonly Number LastAttack = 14;
    static readonly PerMatch<HedgingHelper> m_rencaiHedgingHelper = new(() => new HedgingHelper("RencaiShoot", ""));

    /// <summary>The blocked layup turned into another one; the first that the player has.</summary>
    static readonly uint[] ForcedLayups = [GameConst.FORCE_LAY_UP0, GameConst.FORCE_LAY_UP1, GameConst.FORCE_LAY_UP2];

    readonly List<SkillInstance> filteredSkills = new(16);
    readonly List<SkillInstance> matchedSkills = new(16);
    readonly List<SkillAction> candidates = new(32);

    GameMatch Match => player.match;

    /// <summary>The skill that answers the command here and now, with its action chosen; none when there is no such skill.</summary>
    public SkillInstance? GetValidSkillInMatch(Command curCommand, EDirection dir, Predicate<SkillInstance>? filter = null)
    {
        if (curCommand == Command.None)
            return null;
        Trace(curCommand, Step.Asked);
        var state = player.m_StateMachine.m_curState;
        if (state != null && curCommand != Command.Null && !state.IsCommandValid(curCommand))
            return null;
        // A computer player who wants a certain skill has no stick to call for it.
        var hasStick = !player.m_bIsAI || dir != EDirection.eNone || filter == null;
        var skills = (hasStick ? GetSkillList(curCommand, dir, InputDirType.eBasket) : null) ?? GetSkillList(curCommand);
        if (skills.Count == 0)
            return null;

        matchedSkills.Clear();
        var failedToAttack = false;
        Player? validDefender = null;
        SkillInstance? forcedLayup = null;
        foreach (var instance in _FilterSkills(skills, curCommand)!)
        {
            if (filter?.Invoke(instance) == false || !IsUsable(instance))
                continue;
            if (instance.skill.id == GameConst.FORCE_LAY_UP && player.IsActive(BName.FinalAnswer))
                forcedLayup = instance;
            if (_MatchSkillSpecParam(instance, ref failedToAttack, ref validDefender) && HasStamina(instance)
                && MatchInput(curCommand, dir, instance))
                matchedSkills.Add(instance);
        }
        var matched = matchedSkills.Count;
        var chosen = _MatchSkillByWeight(matchedSkills);
        Trace(curCommand, Step.Matched, matched, failedToAttack ? 1 : 0);
        Trace(curCommand, Step.NoneDrawn, chosen == null ? 1 : 0);

        var command = curCommand;
        if (chosen == null && failedToAttack && Match is not GameMatch_BlockStorm)
        {
            chosen = GetBlockedAttack(validDefender!, forcedLayup);
            if (chosen != null)
                return chosen;
            command = Command.Shoot;
        }
        else if (command == Command.PickAndRoll && GetBodyBoxout() is { } boxout)
        {
            return boxout;
        }
        if (chosen == null && !player.m_bIsAI && state is not PlayerState_Skill)
        {
            if (GetFallbackSkills(ref command) is not { } fallback)
                return null;
            chosen = FindUsable(fallback);
        }
        Trace(curCommand, Step.NoneFound, chosen == null ? 1 : 0);
        return GetPowerHit(command) ?? chosen;
    }

    /// <summary>For the rebound button: a rebound or, from the right place, a dunk that follows up the miss.</summary>
    public SkillInstance? GetVaildSkillInMatchSpecForRebound(EDirection dir)
    {
        if (player.m_StateMachine.m_curState is not { } state
            || !state.IsCommandValid(Command.Rebound) && !state.IsCommandValid(Command.FollowingDunk))
            return null;
        matchedSkills.Clear();
        var failedToAttack = false;
        Player? validDefender = null;
        var rebounds = _FilterSkills(GetSkillList(Command.Rebound, dir, InputDirType.eBasket), Command.Rebound);
        foreach (var instance in rebounds ?? [])
            if (IsUsable(instance) && _MatchSkillSpecParam(instance, ref failedToAttack, ref validDefender) && HasStamina(instance)
                && (player.m_bIsAI || MatchAction(new SkillInput { moveDir = dir, cmd = Command.Rebound }, instance, false)))
                matchedSkills.Add(instance);
        if (!IsInLastAttackBehind() && CanFollowUp(Command.FollowingDunk))
            foreach (var instance in GetSkillList(Command.FollowingDunk, dir, InputDirType.eBasket) ?? [])
                if (_MatchActionCondition(instance) && _MatchSkillSpecParam(instance, ref failedToAttack, ref validDefender))
                    matchedSkills.Add(instance);
        return _MatchSkillByWeight(matchedSkills) ?? FindUsable(GetBasicSkillsByCommand(Command.Rebound));
    }

    public List<SkillInstance>? GetVaildFreeDunkSkills()
    {
        if (player.m_StateMachine.m_curState?.IsCommandValid(Command.Dunk) != true)
            return null;
        var skills = GetSkillList(Command.Dunk).FindAll(IsUsable);
        return skills.Count > 0 ? skills : null;
    }

    public SkillInstance? GetVaildFreeDunkSkill()
    {
        if (GetVaildFreeDunkSkills() is not { } skills)
            return null;
        if (player.m_buffSystem.GetSkillBuff(BName.FightingBloodline_Two) is { m_state: not BState.Active })
            skills.RemoveAll(instance => instance.skill.id is PowerHitRunUp or PowerHitJump);
        if (_MatchSkillByWeight(skills) is not { } dunk)
            return null;
        Debug.LogFormat("finalSkill{0}", dunk.skill.id);
        var failedToAttack = false;
        Player? validDefender = null;
        if (_MatchSkillSpecParam(dunk, ref failedToAttack, ref validDefender) || GetForcedShot() is not { } shot)
            return dunk;
        if (player.HasBuff(BName.Brask) && validDefender != null && !LosesToDefender(validDefender))
            return dunk;
        player.m_bForceShoot = true;
        return shot;
    }

    public SkillInstance? GetVaildFollowLayupSkill()
    {
        if (!CanFollowUp(Command.FollowingLayup))
            return null;
        return _MatchSkillByWeight(GetSkillList(Command.FollowingLayup).FindAll(_MatchActionCondition));
    }

    /// <summary>
    /// Chooses the skill's action for an input. An action that interrupts others needs an open window in the clip that plays;
    /// each open window is one more chance for it.
    /// </summary>
    public bool MatchAction(SkillInput input, SkillInstance instance, bool isCollaborateSkill)
    {
        var skill = instance.skill;
        var command = (Command)skill.action_type;
        var state = player.m_StateMachine.m_curState as PlayerState_Skill;
        candidates.Clear();
        var matchedKey = 0;
        Trace(command, Step.Skill, (int)skill.id);
        Trace(command, Step.Input, (int)input.cmd, (int)input.moveDir);
        Trace(command, Step.Actions, skill.actions.Count);
        foreach (var action in skill.actions)
        {
            if (command == Command.BoxoutTurnRound)
                Match.tracer.Log(TraceType.BoxoutTurnRound, (int)Step.Action, action.action_id, (Number)action.inputs.Count);
            var key = FindInput(action, input);
            if (key < 0)
            {
                Trace(command, Step.NoInputFits);
                continue;
            }
            Trace(command, Step.InputFits);
            matchedKey = key;
            Trace(command, Step.Interrupts, action.interrupts.Count);
            if (action.interrupts.Count == 0)
            {
                if (state != null && !state.m_bPersistent && !isCollaborateSkill)
                    continue;
                Trace(command, state == null ? Step.NoSkillPlays : state.m_bPersistent ? Step.PersistentSkillPlays : Step.JoinsSkill);
                candidates.Add(action);
                continue;
            }
            AddInterrupts(action, command);
        }
        Trace(command, Step.Candidates, candidates.Count);
        if (candidates.Count == 0)
            return false;
        instance.curActionId = candidates[Match.m_random.Range(0, candidates.Count)].id;
        instance.matchedKeyIdx = matchedKey;
        return true;
    }

    /// <summary>Leaves out the skills that only their talents or states call for. The answer is good until the next question.</summary>
    public List<SkillInstance>? _FilterSkills(List<SkillInstance>? list, Command cmd)
    {
        if (list == null || list.Count == 0 || cmd == Command.None)
            return list;
        var skills = filteredSkills;
        skills.Clear();
        foreach (var instance in list)
            if (instance.skill.isFilter != 1)
                skills.Add(instance);
        switch (cmd)
        {
            case Command.Shoot:
                Remove(skills, GameConst.REN_CAI_SHOOT_ID, GameConst.UNYIED_SHOOT, GameConst.PASSIVE_PULL_ROD);
                if (player.Buff<TalentBuff_VollerballPlayer>()?.CheckSkill() != true)
                    Remove(skills, GameConst.JUMP_HAIR_SMASH);
                if (skills.Find(GameConst.MONKEY_BACK_TURNROUND) is not { } turnRound)
                    break;
                if (player.CurState() is PlayerState.State.eBackToBack or PlayerState.State.eBackCompete or PlayerState.State.eBackToBackForward)
                    return [turnRound];
                Remove(skills, GameConst.MONKEY_BACK_TURNROUND);
                break;
            case Command.Rebound:
                if (player.HasBuff(BName.Ostrel) && !KeepsVerticalRebound() && player.VerticalReboundSkill != null)
                    Remove(skills, player.VerticalReboundSkill.skill.id);
                break;
            case Command.Pass:
                Remove(skills, GameConst.REBOUND_AND_PASS, GameConst.TOSS_AND_PASS, GameConst.REBOUNDING_PASS);
                break;
            case Command.PickAndRoll:
                Remove(skills, GameConst.BACK_BODY_BOXOUT);
                break;
            case Command.RequireBall:
                Remove(skills, GameConst.REQUIRE_BALL_RUSH);
                break;
            case Command.BoxoutTurnRound:
                Remove(skills, GameConst.BOXOUT_AROUND);
                break;
        }
        return skills;
    }

    /// <summary>Draws one of the skills by the weights of their levels. A single skill needs no draw.</summary>
    public SkillInstance? _MatchSkillByWeight(List<SkillInstance> list)
    {
        if (list.Count == 1)
            return list[0];
        if (list.Exists(instance => IsSteal(instance) && HasReach(instance, SkillSpecParam.eSteal_flydist)))
        {
            var near = list.FindIndex(instance => IsSteal(instance)
                && HasReach(instance, SkillSpecParam.eSteal_dist) && !HasReach(instance, SkillSpecParam.eSteal_flydist));
            if (near >= 0)
                list.RemoveAt(near);
        }
        var total = Number.zero;
        foreach (var instance in list)
            total += Weight(instance);
        var shares = Number.zero;
        foreach (var instance in list)
            shares += Weight(instance) / total;
        if (Number.Approximately(shares, Number.zero))
            return null;
        var draw = Match.m_random.value;
        var reached = Number.zero;
        foreach (var instance in list)
        {
            reached += Weight(instance) / total / shares;
            if (draw < reached)
                return instance;
        }
        return null;

        static Number Weight(SkillInstance instance) => instance.curLevel?.weight ?? Number.zero;
        static bool IsSteal(SkillInstance instance) => instance.skill.action_type == (uint)Command.Steal;
        static bool HasReach(SkillInstance instance, SkillSpecParam param) => Param(instance, param) > Number.zero;
    }

    /// <summary>Only the box-out turn-round is traced step by step.</summary>
    void Trace(Command command, Step step)
    {
        if (command == Command.BoxoutTurnRound)
            Match.tracer.Log(TraceType.BoxoutTurnRound, (int)step);
    }

    void Trace(Command command, Step step, int value)
    {
        if (command == Command.BoxoutTurnRound)
            Match.tracer.Log(TraceType.BoxoutTurnRound, (int)step, value);
    }

    void Trace(Command command, Step step, int value1, int value2)
    {
        if (command == Command.BoxoutTurnRound)
            Match.tracer.Log(TraceType.BoxoutTurnRound, (int)step, value1, value2);
    }

    void Trace(Command command, Step step, int value1, int value2, int value3)
    {
        if (command == Command.BoxoutTurnRound)
            Match.tracer.Log(TraceType.BoxoutTurnRound, (int)step, value1, value2, (Number)value3);
    }

    static void Remove(List<SkillInstance> skills, params ReadOnlySpan<uint> ids)
    {
        foreach (var id in ids)
        {
            if (skills.Find(id) is { } instance)
                skills.Remove(instance);
        }
    }

    bool IsUsable(SkillInstance instance) =>
        _MatchArea(Match, instance) && _MatchTime(Match, instance) && _MatchActionCondition(instance);

    SkillInstance? FindUsable(List<SkillInstance>? skills)
    {
        foreach (var instance in skills ?? [])
            if (IsUsable(instance) && _MatchStamina(instance))
                return instance;
        return null;
    }

    bool HasStamina(SkillInstance instance)
    {
        if (_MatchStamina(instance))
            return true;
        player.NotifyOnInsufficientStamina();
        return false;
    }

    /// <summary>A computer player without a direction takes the skill with the action it had.</summary>
    bool MatchInput(Command command, EDirection dir, SkillInstance instance)
    {
        if (player.m_bIsAI && dir == EDirection.eNone)
            return true;
        if (MatchAction(new SkillInput { moveDir = dir, cmd = command }, instance, false))
            return true;
        Trace(command, Step.WrongInput);
        return false;
    }

    int FindInput(SkillAction action, SkillInput input)
    {
        for (var i = 0; i < action.inputs.Count; i++)
        {
            Trace(input.cmd, Step.ActionInput, i, (int)action.inputs[i].cmd, (int)action.inputs[i].moveDir);
            if (action.inputs[i] == input)
                return i;
        }
        return -1;
    }

    void AddInterrupts(SkillAction action, Command command)
    {
        for (var i = 0; i < action.interrupts.Count; i++)
        {
            var interrupt = action.interrupts[i];
            Trace(command, Step.Interrupt, i, interrupt.id, interrupt.type);
            if (interrupt.type != 3 && player.m_StateMachine.m_curState?.IsInCombo(interrupt.id) != true)
            {
                Trace(command, Step.WindowClosed);
                continue;
            }
            Debug.LogFormat("Interrupt action: {0} , action id: {1}", command, action.id);
            candidates.Add(action);
        }
    }

    bool KeepsVerticalRebound() =>
        player.m_team.m_role == GameMatch.MatchRole.eDefense
        && Match.m_random.value < player.ApplyBuff(BName.Ostrel, SkillSpecParam.eVertical_Rebound_Rate, Number.zero);

    SkillInstance? GetForcedShot() =>
        GetBasicSkillsByCommand(Command.Shoot).Find(GameConst.REN_CAI_SHOOT_ID);

    /// <summary>A talent's own screen comes before any other.</summary>
    SkillInstance? GetBodyBoxout() =>
        player.IsActive(BName.ReverseBlockade_One)
        && GetSkillInstanceById(GameConst.BACK_BODY_BOXOUT) is { } boxout && _MatchArea(Match, boxout)
            ? boxout
            : null;

    /// <summary>The ball is free after a miss, and the player's team is attacking.</summary>
    bool CanFollowUp(Command command) =>
        Match.IsCommandValid(command) && player.m_team != Match.m_defenseTeam
        && Match.mCurScene.mBall is { m_picker: null, m_ballState: BallState.eRebound };
}
