namespace Courtlark.Client;

/// <summary>Starts and ends the effects that go with a player's skills and buffs.</summary>
public sealed class SkillView : ViewBase, PlayerStateMachine.IListener, Player.IListener
{
    readonly SkillSystem _skillSystem;
    readonly PlayerView _playerView;

    public SkillView(SkillSystem skillSystem, PlayerView playerView) : base(0)
    {
        (_skillSystem, _playerView) = (skillSystem, playerView);
        if (!LuaHelper.MatchPlayerEffectEnable)
            return;
        OrderedDictionary<string, int> effects = [];
        foreach (var skills in _skillSystem.m_cachedSkillList.Values.Concat(_skillSystem.m_basicMatchedSkills.Values))
            Gather(skills, effects);
        ObjectPoolManager.Instance.Instantiate(effects);
    }

    public override string name => $"SkillView({_playerView.player})";

    static void Gather(List<SkillInstance> skills, OrderedDictionary<string, int> effects)
    {
        var copies = Math.Max(1, GameSystem.Instance.mClient?.mCurMatch?.playerMgr.GetPlayerCount() ?? 0);
        var table = GameSystem.Instance.SkillConfig.skillEffectItems;
        foreach (var action in skills.SelectMany(instance => instance.skill.actions))
            foreach (var id in action.skillEffects)
                if (table.TryGetValue(id, out var effect))
                    effects.TryAdd($"prefab/effect/{effect.effectRes}", copies);
                else
                    Log.Error($"Can not find skill effect: {id} in skill: {action.id}");
    }

    protected override void RegisterListeners()
    {
        _playerView.player.m_StateMachine.AddListener(this, 0);
        _playerView.player.AddListener(this);
    }

    protected override void UnregisterListeners()
    {
        _playerView.player.m_StateMachine.RemoveListener(this);
        _playerView.player.RemoveListener(this);
    }

    void PlayerStateMachine.IListener.OnEnterState(PlayerState? lastState, PlayerState state)
    {
        if (state is PlayerState_Skill skill)
            _playerView.m_skillEffectSystem?.GenerateEffects(skill.m_curExecSkill, skill.curAction);
    }

    void PlayerStateMachine.IListener.OnActionDone() => _playerView.m_skillEffectSystem?.ClearEffects(false);
    void PlayerStateMachine.IListener.OnExitState(PlayerState state) => _playerView.m_skillEffectSystem?.ClearEffects(false);

    void Player.IListener.OnBuffStateChanged(SkillBuff buff) => _playerView.m_skillEffectSystem?.GenerateEffects(buff);
}
