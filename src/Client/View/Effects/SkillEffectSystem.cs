namespace Courtlark.Client;

/// <summary>Shows the effects that the tables list for a player's skills and buffs.</summary>
public sealed class SkillEffectSystem(PlayerView m_playerView)
{
    const int COPIES = 2;

    readonly List<SkillEffect> m_skillEffects = [];
    readonly OrderedDictionary<uint, List<SkillEffect>> m_buffEffects = [];

    /// <summary>Seconds since the skill action began.</summary>
    float m_time;
    Number m_actionFramerate = 30;

    /// <summary>Indexed by what the effect sticks to; 0 is nothing.</summary>
    readonly SkillEffectGenerator?[] generators = [null, new SEBoneGenerator(), new SEBasketGenerator(), new SEBallGenerator()];

    static SkillConfig Table => GameSystem.Instance.SkillConfig;

    public void GenerateEffects(SkillInstance? skill, string? actionName)
    {
        if (skill == null || !LuaHelper.MatchPlayerEffectEnable || string.IsNullOrEmpty(actionName))
            return;
        m_actionFramerate = m_playerView.player.animMgr.GetFrameRate(actionName);
        m_time = 0;
        var command = (Command)skill.skill.action_type;
        ClearEffects(command is Command.Shoot or Command.Layup or Command.Dunk);
        if (skill.curAction is not { } action)
            return;
        foreach (var id in action.skillEffects)
            if (Table.skillEffectItems.TryGetValue(id, out var data))
                m_skillEffects.Add(Prepare(data, command));
            else
                Log.Info($"Can not find skill effect: {id} in skill: {action.id}");
    }

    SkillEffect Prepare(SkillEffectData data, Command command)
    {
        var view = m_playerView.matchView;
        return new(data, view, view.sceneView?.GetBallViewByOwner(m_playerView.player), command);
    }

    /// <summary>Effects that wait for a shot to score or miss outlive the action that made them, unless all are cleared.</summary>
    public void ClearEffects(bool clearAll)
    {
        if (clearAll)
            m_skillEffects.Clear();
        else
            m_skillEffects.RemoveAll(effect => effect.data is not { tagPointOwner: SkillEffect.ON_BASKET, tagPoints: ["1" or "2", ..] });
    }

    public void GenerateEffects(SkillBuff buff)
    {
        if (!LuaHelper.MatchPlayerEffectEnable)
            return;
        if (buff.m_state != SkillBuff.BState.Active)
        {
            ClearBuffEffects(buff);
            return;
        }
        if (m_buffEffects.ContainsKey(buff.m_buffID) || GameSystem.Instance.talentConfig.GetConfigData(buff.m_buffID) is not { } talent)
            return;
        List<SkillEffect> effects = [];
        if (buff.m_name == SkillBuff.BName.CardSage)
        {
            Log.Info($"2206 当前buff 特效-- {buff.m_effectId}");
            AddBuffEffect(effects, buff, (uint)buff.m_effectId);
            Log.Info($"2206: 挂上buff:{buff.m_effectId}");
        }
        else
            foreach (var id in talent.effects_id)
                AddBuffEffect(effects, buff, id);
        m_buffEffects[buff.m_buffID] = effects;
    }

    void AddBuffEffect(List<SkillEffect> effects, SkillBuff buff, uint id)
    {
        if (!Table.skillEffectItems.TryGetValue(id, out var data))
        {
            Log.Info($"Can not find buff effect: {id} in buff: {buff.m_buffID}");
            return;
        }
        var effect = Prepare(data, Command.None);
        effect.isApplyToBuff = true;
        effects.Add(effect);
    }

    public void ClearBuffEffects(SkillBuff buff)
    {
        if (!m_buffEffects.TryGetValue(buff.m_buffID, out var effects))
            return;
        foreach (var effect in effects)
        {
            foreach (var end in effect.destoryTools)
                if (!end.IsDestory)
                    end.DoDestory();
            effect.destoryTools.Clear();
        }
        m_buffEffects.Remove(buff.m_buffID);
    }

    public void ViewUpdate()
    {
        m_time += Clock.Delta;
        for (var i = 0; i < m_skillEffects.Count; i++)
            Step(m_skillEffects[i]);
        for (var i = 0; i < m_buffEffects.Count; i++)
            foreach (var effect in m_buffEffects.GetAt(i).Value)
                Step(effect);
    }

    void Step(SkillEffect effect)
    {
        if (!effect.spawned)
            Generate(effect);
        if (effect.data.tagPointOwner == SkillEffect.ON_BONE)
            effect.ViewUpdate();
    }

    void Generate(SkillEffect effect)
    {
        switch (effect.data.tagPointOwner)
        {
            case SkillEffect.ON_BONE:
                GenerateOnBones(effect);
                break;
            case SkillEffect.ON_BASKET when m_playerView.matchView.sceneView?.basketView is { } basket:
                if (IsState(effect, (int)basket.basket.state))
                    effect.spawned = generators[SkillEffect.ON_BASKET]!.Generate(m_playerView, basket.gameObject, effect);
                if (basket.basket.state == BasketState.eShootNoGoal && effect.scmd != Command.FollowingDunk)
                    effect.spawned = true;
                break;
            case SkillEffect.ON_BALL when effect.ballView is { } ball:
                if (IsState(effect, (int)ball.ball.m_ballState))
                {
                    effect.spawned = generators[SkillEffect.ON_BALL]!.Generate(m_playerView, ball.gameObject, effect);
                    effect.m_ball = ball;
                }
                break;
        }
    }

    void GenerateOnBones(SkillEffect effect)
    {
        if (!effect.isApplyToBuff && m_time <= effect.data.startFrame / (float)m_actionFramerate)
            return;
        foreach (var name in effect.data.tagPoints)
            if (m_playerView.gameObject is { } body)
                effect.spawned |= generators[SkillEffect.ON_BONE]!.Generate(m_playerView, GameUtils.FindChildRecursive(body, name), effect);
    }

    static bool IsState(SkillEffect effect, int state) =>
        effect.data.tagPoints is [var wanted, ..] && int.TryParse(wanted, out var number) && number == state;

    /// <summary>Prepares copies of all effects that the skills may show.</summary>
    public void Init(List<SkillInstance> skills)
    {
        OrderedDictionary<string, int> paths = [];
        foreach (var skill in skills)
            foreach (var action in skill.skill.actions)
                foreach (var id in action.skillEffects)
                    if (Table.skillEffectItems.TryGetValue(id, out var data))
                        paths[$"prefab/effect/{data.effectRes}"] = COPIES;
                    else
                        Log.Info($"Can not find skill effect: {id} in skill: {action.id}");
        ObjectPoolManager.Instance.Instantiate(paths);
    }
}
