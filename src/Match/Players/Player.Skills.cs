namespace Courtlark.Match;

public partial class Player
{
    readonly OrderedDictionary<string, uint> _finalAttrs = [];

    /// <summary>The attributes that contests use: the scaled copy while the match boosts the player, else the role's own.</summary>
    public OrderedDictionary<string, uint>? m_finalAttrs => _finalAttrs.Count > 0 ? _finalAttrs : m_attrData?.attrs;

    /// <summary>The final attribute; 0 when the player lacks it, and no more than <see cref="PrecNumber"/> can hold.</summary>
    public int Attribute(string name) => (int)System.Math.Min(WholeAttribute(name), PrecNumber.Prec_MAX_INTEGER);

    /// <summary>An attribute that only outfits, badges and the like give: 0 for whoever has none.</summary>
    public int Bonus(string name) => m_finalAttrs?.ContainsKey(name) == true ? Attribute(name) : 0;

    /// <summary>The final attribute without an upper limit, for calculations that do not use <see cref="PrecNumber"/>.</summary>
    public uint WholeAttribute(string name)
    {
        if (m_finalAttrs != null && m_finalAttrs.TryGetValue(name, out var value))
            return value;
        TableGaps.Attribute(m_id, name);
        return 0;
    }

    /// <summary>The final attribute plus what the skill being cast adds to it, with the same upper limit.</summary>
    public int Attribute(string name, string addition) =>
        System.Math.Min(Attribute(name) + Addition(addition), PrecNumber.Prec_MAX_INTEGER);

    /// <summary>What the skill being cast adds to an attribute.</summary>
    public int Addition(string name)
    {
        var added = 0;
        m_skillSystem.HegdingToValue(name, ref added);
        return added;
    }

    /// <summary>What the command does without any special skill.</summary>
    public SkillInstance? FirstBasicSkill(Command command) =>
        m_skillSystem.GetBasicSkillsByCommand(command) is [var first, ..] ? first : null;

    /// <summary>The skill that the player's current state carries out.</summary>
    public SkillInstance? ExecutedSkill() =>
        (m_StateMachine.m_curState as PlayerState_Skill)?.m_curExecSkill;

    public PlayerState.State? CurState() => m_StateMachine.m_curState?.m_eState;

    /// <summary>The clip of a skill that a state without skills of its own plays, for the hand that has the ball.</summary>
    public string ParseAction(SkillInstance skill) =>
        m_StateMachine.GetState(PlayerState.State.ePass) is PlayerState_Skill parser
            ? parser._ParseAction(skill.curAction?.action_id ?? "", skill.matchedKeyIdx)
            : "";

    /// <summary>What a skill adds to the player's attributes at its level.</summary>
    public OrderedDictionary<string, uint>? GetSkillAttribute(SkillInstance? curExcSkill)
    {
        if (curExcSkill == null)
            return null;
        if (curExcSkill.skill.GetSkillLevel(curExcSkill.level)?.additional_attrs is not { } attrs)
        {
            Debug.LogErrorFormat("Can not build player:{0},can not fight skill data by skill id:{1}", m_name, curExcSkill.skill.id);
            return null;
        }
        if (Debug.logEnabled)
        {
            Debug.LogFormat("Skill attr, ID:{0}", curExcSkill.skill.id);
            if (Debugger.Instance.EnableDebugMsg)
            {
                foreach (var (symbol, value) in attrs)
                    Debug.LogFormat("{0}:{1}", symbol, value);
            }
        }
        return attrs;
    }

    /// <summary>A parameter of the skill that the player carries out now.</summary>
    public SkillSpec? GetSkillSpecialAttribute(SkillSpecParam skillSpecParam)
    {
        if (m_StateMachine.m_curState is PlayerState_Skill state)
            return GetSkillSpecialAttribute(skillSpecParam, state.m_curExecSkill);
        Debug.LogErrorFormat("GetSkillSpecialAttribute, not in skill state. {0}", this);
        return null;
    }

    public static SkillSpec? GetSkillSpecialAttribute(SkillSpecParam skillSpecParam, SkillInstance? curExcSkill)
    {
        if (curExcSkill == null)
            return null;
        if (curExcSkill.skill.GetSkillLevel(curExcSkill.level) is not { } level)
        {
            Debug.LogFormat("SkillLevel 配置文件中没有 level={0},id = {1}", curExcSkill.level, curExcSkill.skill.id);
            return null;
        }
        if (level.parameters == null)
        {
            Debug.LogFormat("Skill level parameters is null. Skill:{0} Level:{1}", curExcSkill.skill.id, curExcSkill.level);
            return null;
        }
        return level.parameters.GetValueOrDefault((uint)skillSpecParam);
    }

    /// <summary>Puts a talent of the player in effect, unless one already is.</summary>
    public void EnableTalent(TalentType talentType)
    {
        if (talentSkillSpecs != null || !m_talentId.Contains((uint)talentType))
            return;
        talentSkillSpecs = ConfigManager.Instance.GetConfig<TalentConfig>().GetTalentSpecialAttr((uint)talentType, 0);
        if (talentSkillSpecs == null)
            return;
        Debug.LogFormat("Talent enabled. {0} {1}", this, talentType);
        match.tracer.Log(TraceType.EnableTalent, index, (int)talentType);
    }

    public void DisableTalent(TalentCondition condition)
    {
        if (talentSkillSpecs == null)
            return;
        foreach (var id in m_talentId)
        {
            if (ConfigManager.Instance.GetConfig<TalentConfig>().GetConfigData(id) is not { } talent
                || (talent.disableCondition & (int)condition) == 0)
                continue;
            talentSkillSpecs = null;
            Debug.LogFormat("Talent disabled. {0} {1} Cond:{2}", this, id, condition);
            match.tracer.Log(TraceType.DisableTalent, index, (int)id, (int)condition);
        }
    }

    /// <summary>Ends the talents that last until such an attempt, and after a goal those that last until such a goal.</summary>
    public void EndTalents(TalentCondition attempt, TalentCondition goal, bool made)
    {
        DisableTalent(attempt);
        if (made)
            DisableTalent(goal);
    }

    /// <summary>The value as the enabled talent changes it.</summary>
    public PrecNumber ApplyTalent(SkillSpecParam param, PrecNumber value)
    {
        if (FindSpec(param) is not { } spec)
            return value;
        var result = spec.Adjust(value);
        LogTalent(param, spec, value, result);
        match.tracer.Log(TraceType.ApplyTalentPrec, index, (int)param, (int)spec.paramOp, spec.value.raw, value.raw, result.raw);
        return result;
    }

    public Number ApplyTalent(SkillSpecParam param, Number value)
    {
        if (FindSpec(param) is not { } spec)
            return value;
        var result = spec.Adjust(value);
        LogTalent(param, spec, value, result);
        match.tracer.Log(TraceType.ApplyTalent, index, (int)param, (int)spec.paramOp, spec.value.raw, ((PrecNumber)value).raw, result.raw);
        return result;
    }

    public uint ApplyTalent(SkillSpecParam param, uint value) => (uint)(int)ApplyTalent(param, (Number)value);

    /// <summary>Adds the attributes of the talent for which the team's basket counts.</summary>
    public void CheckTalentAddAttr() => Buff<TalentBuff_BasketExpert>()?.GetAttrAddValue(this);

    /// <summary>Scales the attributes that contests compare. A factor of 1 ends it.</summary>
    public void EnhanceAttr(Number factor)
    {
        Debug.LogFormat("Enhance attribute of {0} , factor: {1}", m_name, factor);
        _finalAttrs.Clear();
        if (factor == Number.one || m_attrData == null)
            return;

        var names = ConfigManager.Instance.GetConfig<AttrNameConfig>();
        foreach (var (symbol, value) in m_attrData.attrs)
        {
            var scales = names.GetAttrData(symbol)?.type == AttributeType.HEDGING;
            _finalAttrs.Add(symbol, scales ? (uint)(int)(value * factor) : value);
        }
    }

    public bool HasSkill(uint id)
    {
        foreach (var slot in m_roleInfo.skill_slot_info)
        {
            if (slot.skill_id == id)
                return true;
        }

        var tables = ConfigManager.Instance;
        if (isNPCDataSource)
            return tables.GetConfig<NPCDataConfig>().GetConfigData(m_id)?.skills.Contains(id) == true;
        var role = m_roleInfo.level < 2
            ? tables.GetConfig<BaseDataConfig>().GetConfigData(m_id)
            : tables.GetConfig<RoleImproveConfig>().GetConfigData(m_id, m_roleInfo.level);
        return role?.training_skill_all.Contains(id) == true;
    }

    public uint GetGrowlBlockHedgingIndex(string? hedging) => hedging switch
    {
        "BlockShootMiddle" => 2,
        "BlockLayupMiddle" => 3,
        "BlockDunkMiddle" => 4,
        "BlockShootNear" => 5,
        "BlockLayupNear" => 6,
        "BlockDunkNear" => 7,
        "BlockShootSpec" => 8,
        "BlockLayupSpec" => 9,
        "BlockDunkSpec" => 10,
        _ => 1,
    };

    /// <summary>The talents that the role hall grants, once the account is of the level that opens it.</summary>
    public List<uint> CheckRoleHallTalent() =>
        accountInfo?.level >= ConfigManager.Instance.GetConfig<CommonConfig>().GetUInt("gCareerThoryOpenLevel")
            && m_roleInfo.new_role_hall is { } hall
            ? AttrHelper.GetRoleHallTalents(m_id, hall)
            : [];

    SkillSpec? FindSpec(SkillSpecParam param) => talentSkillSpecs?.GetValueOrDefault((uint)param);

    void LogTalent<T>(SkillSpecParam param, SkillSpec spec, T value, T result)
    {
        if (Debug.logEnabled)
            Debug.LogFormat("Apply talent, {0} {1} spec:{2},{3} value:{4} -> {5}", this, param, spec.paramOp, spec.value, value, result);
    }
}
