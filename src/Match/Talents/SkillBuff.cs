namespace Courtlark.Match;

/// <summary>
/// Something that changes the numbers of one player and reacts to the events of the match: a talent, or what another
/// player's talent put on him.
///
/// A kind is a class. Its regular part is declared: <see cref="KindAttribute"/> names the kind, its first state and its
/// timing, <see cref="GivesAttribute"/> who gets its feedback. Left to read is what is special:
/// <list type="bullet">
/// <item><see cref="ActiveWhile"/>: the condition that decides the state after every step;</item>
/// <item>what the talent's row says: fields read with <see cref="TalentRow"/>, <see cref="SharedParameter"/> for a number that
/// all holders share, <see cref="SkillRates"/> for a talent that comes with a skill;</item>
/// <item>a base for what many kinds do: <see cref="TimedTalent{T}"/> starts on call, <see cref="CountingTalent"/> grows with a
/// count, <see cref="OneUseTalent"/> and <see cref="OneUseFeedback"/> answer one question, <see cref="ShotSkillTalent"/> works
/// in certain shots;</item>
/// <item>the hooks below, for the rest. Every buff hears every event, whatever its state.</item>
/// </list>
/// </summary>
public abstract partial class SkillBuff
{
    public enum BState
    {
        None,
        /// <summary>The player has the buff, but it has no effect.</summary>
        InActive,
        Active,
    }

    public enum Type
    {
        Permanent,
        TimeLimit,
    }

    private protected readonly BuffKind kind;

    /// <summary>The order is part of the match: feedback lands on other players before this buff has a name and a state.</summary>
    protected SkillBuff(Player player, uint talentId, Number factor)
    {
        kind = BuffKind.Of(GetType());
        m_player = player;
        m_fixed = factor;

        HandOut(talentId);

        m_name = kind.Name;
        m_buffID = talentId;
        if (kind.Starts is { } state)
            SetState(state);
        foreach (var parameter in kind.SharedParameters)
            parameter.Read(talentId);
        if (kind.Greeting is { } greeting)
            Debug.Log(greeting);
    }

    public Player m_player { get; set; }
    public BState m_state { get; set; }
    public BName m_name { get; private set; }

    /// <summary>The row of the talent table that the buff was built from.</summary>
    public uint m_buffID { get; protected set; }

    /// <summary>Length of the current activation, seconds.</summary>
    public Number m_duration { get; set; }

    /// <summary>Every value that the buff changes is multiplied by it.</summary>
    public Number m_fixed { get; set; }

    protected Number m_time;

    public Number m_remaintime => m_duration - m_time;
    public Type type => kind.Type;

    /// <summary>The effect that is shown for the buff, 0 for none.</summary>
    public int m_effectId { get; private set; }
    public int curEffectId => m_effectId;

    protected GameMatch match => m_player.match;
    protected bool IsActive => m_state == BState.Active;
    protected bool Attacks => m_player.m_team.m_role == GameMatch.MatchRole.eOffense;
    protected bool Defends => m_player.m_team.m_role == GameMatch.MatchRole.eDefense;

    /// <summary>Asked after every step: true makes the buff Active, false InActive, null leaves it as it is.</summary>
    protected virtual bool? ActiveWhile => null;

    private protected virtual void HandOut(uint talentId)
    {
    }

    public virtual void UpdateTime(Number dt)
    {
        if (kind.Type == Type.Permanent || m_state == BState.None)
            return;
        m_time += dt;
        if (m_time > m_duration)
            SetState(BState.None);
    }

    public virtual void GameUpdate(Number dt)
    {
        UpdateTime(dt);
        if (ActiveWhile is { } active)
            SetActive(active);
    }

    public virtual void Reset()
    {
        if (!kind.Resets)
            return;
        m_state = BState.None;
        m_duration = Number.zero;
        m_time = Number.zero;
        m_player.NotifyOnBuffStateChanged(this);
    }

    public virtual void SetState(BState state)
    {
        m_state = state;
        if (state == BState.None)
            Reset();
        else
            m_player.NotifyOnBuffStateChanged(this);
    }

    /// <summary>Puts the buff into the state for some seconds.</summary>
    public virtual void SetState(BState state, Number duration)
    {
        if (state == BState.None)
        {
            Debug.LogError("如果想设置None状态，请使用另一个接口SetState(BState state)");
            return;
        }
        if (duration <= Number.zero)
        {
            Debug.LogError("设置时间小于0为无效操作");
            return;
        }
        m_duration = duration;
        m_time = Number.zero;
        SetState(state);
    }

    /// <summary>Starts the clock anew.</summary>
    public virtual void SetDuration(Number time)
    {
        if (m_state == BState.None)
        {
            Debug.LogError("BUFF不存在的情况下,设置Buff持续时间为无效操作！");
            return;
        }
        m_duration = time;
        m_time = Number.zero;
    }

    /// <summary>Applies the special parameter to the value that many times.</summary>
    protected static PrecNumber Changed(PrecNumber value, SkillSpec spec, int times = 1)
    {
        if (spec.paramOp == SkillSpecParamOp.eAdd)
            return value + spec.value * times;
        if (spec.paramOp == SkillSpecParamOp.eMulti)
            for (var i = 0; i < times; i++)
                value *= spec.value;
        return value;
    }

    /// <summary>Applies the special parameter to the value once, with the parameter's number multiplied by the count.</summary>
    protected static PrecNumber Weighed(PrecNumber value, SkillSpec? spec, int count) => spec?.paramOp switch
    {
        SkillSpecParamOp.eAdd => value + spec.value * count,
        SkillSpecParamOp.eMulti => value * (spec.value * count),
        _ => value,
    };

    protected void Trace(SkillSpecParam param, SkillSpec spec, PrecNumber value, PrecNumber result) =>
        m_player.match.tracer.Log(TraceType.ApplyTalent, m_player.index, (int)param, (int)spec.paramOp, spec.value.raw, value.raw,
            result.raw);

    protected void SetActive(bool active) => SetState(active ? BState.Active : BState.InActive);

    /// <summary>Tells the views that a talent has fired.</summary>
    public void ActiveTalent(Player sender, Player? target, uint talentId) =>
        m_player.NotifyActiveTalent(sender, target, talentId);

    public virtual void OnEnterState(PlayerState? last, PlayerState state)
    {
    }

    public virtual void OnPreEnterState(PlayerState? last, PlayerState state)
    {
    }

    public virtual void OnExitState(PlayerState state)
    {
    }

    public virtual void OnCollided(Player other)
    {
    }

    public virtual void OnEvent(PlayerActionEventHandler.AnimEvent animEvent, Player sender, object? context)
    {
    }

    public virtual void OnPlayerEvent(Player.EventType eventType)
    {
    }

    public virtual void PreEvent(PlayerActionEventHandler.AnimEvent animEvent, Player sender, object? context)
    {
    }

    public virtual void OnGoal(UBasket basket, UBasketball ball)
    {
    }

    public virtual void OnGrabBall(UBasketball ball, bool caught)
    {
    }

    public virtual void OnDropBall(UBasketball ball)
    {
    }

    public virtual void OnNoGoal(UBasket basket, UBasketball ball)
    {
    }

    public virtual void OnRimCollision(UBasket basket, UBasketball ball)
    {
    }

    public virtual void OnAssumeDefendTarget()
    {
    }

    public virtual void OnScoreChanged(bool home, int delta)
    {
    }

    public virtual void OnEnterMatchState(MatchState? last, MatchState state)
    {
    }

    public virtual void OnSetEffectId(int effectId) => m_effectId = effectId;
}
