using System.Globalization;
using AnimEvent = Courtlark.Match.PlayerActionEventHandler.AnimEvent;
using State = Courtlark.Match.PlayerState.State;

namespace Courtlark.Match;

/// <summary>Shoots better in a part of the court; his screens slow the defender who runs into them.</summary>
[Kind(BName.Tolbrand, starts: BState.Active), Gives(To.Rivals)]
public sealed class TalentBuff_Tolbrand(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    public static readonly SharedParameter ValidTime = new(TalentConditionParamID.ValidTime);

    readonly (Number pos_min_x, Number pos_max_x, Number pos_min_z, Number pos_max_z) area = Area(new TalentRow(talentId));

    protected override bool? ActiveWhile => area.pos_min_x < m_player.position.x && m_player.position.x < area.pos_max_x
        && area.pos_min_z < m_player.position.z && m_player.position.z < area.pos_max_z;

    public void ActiveTalent(Player? player) => player?.Buff<FeedBack_Tolbrand>()?.SetState(BState.Active, ValidTime);

    /// <summary>Reads "x*x,z*z".</summary>
    static (Number, Number, Number, Number) Area(TalentRow row)
    {
        if (row.Text(TalentConditionParamID.MultCondition, TalentRow.ERROR) is not { } text)
            return default;
        var numbers = text.Split(',', '*').Select(Number.Parse).ToArray();
        return (numbers[0], numbers[1], numbers[2], numbers[3]);
    }
}

/// <summary>Reads the row whose id is its kind.</summary>
[Kind(BName.FeedBack_Tolbrand, starts: BState.None, timed: true)]
public sealed class FeedBack_Tolbrand(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor)
{
    SpecialParameters specials;

    public override PrecNumber ApplyFeedBackTalent(SkillSpecParam param, PrecNumber value, int index, int stackCount)
    {
        if (!IsActive || specials.Find(param, (uint)m_name, index) is not { } spec)
            return value;
        var result = Changed(value, spec) * m_fixed;
        Trace(param, spec, value, result);
        return result;
    }
}

/// <summary>Active for a while after a screen that has stopped a defender.</summary>
[Kind(BName.NewGrummet, starts: BState.InActive, timed: true)]
public sealed class TalentBuff_NewGrummet(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    public static readonly SharedParameter ValidTime = new(TalentConditionParamID.ValidTime);

    public void ActiveTalent(Player player) => player.Buff<TalentBuff_NewGrummet>()?.SetState(BState.Active, ValidTime);
}

/// <summary>A team-mate's screen near the holder helps his shots, as long as he attacks with the ball.</summary>
[Kind(BName.NewHolvin, starts: BState.InActive, timed: true), Gives(To.Mates)]
public sealed class TalentBuff_NewHolvin(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    public static readonly SharedParameter ValidTime = new(TalentConditionParamID.ValidTime);
    public static readonly SharedParameter workDistance = new(TalentConditionParamID.DistToPlayer, Number.max);

    protected override bool? ActiveWhile => Attacks && m_player.m_bWithBall ? null : false;

    public void ActiveTalent(Player? holder, Player screener)
    {
        if (holder?.Buff<TalentBuff_NewHolvin>() is { } talent && holder.GetDistToOther(screener) < workDistance)
            talent.SetState(BState.Active, ValidTime);
    }
}

/// <summary>Marks the players whose screens count.</summary>
[Kind(BName.FeedBack_NewHolvin, starts: BState.Active)]
public sealed class FeedBack_NewHolvin(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor);

/// <summary>Active for a while after the holder's pass.</summary>
[Kind(BName.ReverseBlockade_One, starts: BState.InActive, timed: true)]
public sealed class TalentBuff_ReverseBlockade_One(Player player, uint talentId, Number factor)
    : TimedTalent<TalentBuff_ReverseBlockade_One>(player, talentId, factor)
{
    public bool CheckTalentActive() => IsActive;

    public override void OnEnterState(PlayerState? last, PlayerState state)
    {
        if (state.m_eState == State.ePass)
            ActiveTalent();
    }
}

/// <summary>Active after a team-mate has scored near the holder, until the attack clock has run out.</summary>
[Kind(BName.ReverseBlockade_Two, starts: BState.InActive)]
public sealed class TalentBuff_ReverseBlockade_Two(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    public static readonly SharedParameter workDistance = new(TalentConditionParamID.DistToPlayer, Number.max);

    protected override bool? ActiveWhile => match.m_gameTime._count24TimeSec <= Number.zero ? false : null;

    /// <summary>Each goal that counts starts the effect anew.</summary>
    public override void OnGoal(UBasket basket, UBasketball ball)
    {
        SetState(BState.InActive);
        if (ball.m_actor is { } scorer && scorer != m_player && scorer.m_team == m_player.m_team && m_player.GetDistToOther(scorer) <= workDistance)
            SetState(BState.Active);
    }
}

/// <summary>A block may throw the attacker back.</summary>
[Kind(BName.RuthlessBlockade, starts: BState.Active), Gives(To.Rivals)]
public sealed class TalentBuff_RuthlessBlockade(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    readonly SkillRates skill = new(player, talentId, GameConst.RUTHLESS_BLOCKADE);

    public void TryActiveFeedBackBuff(Player attacker)
    {
        Debug.LogFormat("-----TryActiveFeedBackBuff 激活等级: {0} 概率： {1} 强化等级 ：{2}  强化概率: {3}", skill.Level, skill.Rate, skill.StrengthLevel,
            skill.ExtraRate);
        if (skill.Total < match.m_random.value || !skill.IsLearned)
            return;
        ActiveTalent(m_player, attacker, m_buffID);
        ActiveFeedBackBuff(attacker);
    }

    void ActiveFeedBackBuff(Player attacker)
    {
        attacker.Buff<FeedBack_RuthlessBlockade>()?.SetTalentState();
        attacker.m_StateMachine.SetState(State.eBackDown);
        m_player.eventHandler.NotifyOnEvent(PlayerActionEventHandler.AnimEvent.eRuthlessBlockade, m_player);
    }
}

[Kind(BName.FeedBack_RuthlessBlockade, starts: BState.None, timed: true)]
public sealed class FeedBack_RuthlessBlockade(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor)
{
    readonly Number _validTime = new TalentRow(talentId).Value(TalentConditionParamID.ValidTime);

    public void SetTalentState()
    {
        SetState(BState.Active, _validTime);
        ActiveTalent(m_player, m_player, buffID);
    }
}

/// <summary>After his pass the holder may leap, once, to a screen in front of the player who had passed to him.</summary>
[Kind(BName.JumpsPickAndRoll, starts: BState.InActive, timed: true)]
public sealed class TalentBuff_JumpsPickAndRoll(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor)
{
    readonly Number _validTime = new TalentRow(talentId).Value(TalentConditionParamID.ValidTime, Number.one);
    readonly Number _maxAngle = new TalentRow(talentId).Value(TalentConditionParamID.MaxAngle, Number.one);
    readonly Number _distToPlayer = new TalentRow(talentId).Value(TalentConditionParamID.DistToPlayer, Number.one);

    /// <summary>The speed of the leap.</summary>
    readonly Number _multCondition = new TalentRow(talentId).Value(TalentConditionParamID.MultCondition);

    Player? _passPlayer;
    bool _canUse;

    public override void OnEnterState(PlayerState? last, PlayerState state)
    {
        if (state.m_eState != State.ePass)
            return;
        _canUse = true;
        _passPlayer = match.mCurScene.mBall?.m_passer;
        if (_passPlayer != null)
            SetState(BState.Active, _validTime);
    }

    public bool CheckBuffValid()
    {
        if (!IsActive || _passPlayer == null)
            return false;
        var angle = Vector3.Angle(m_player.forward, m_player.GetDirToOther(_passPlayer));
        Debug.LogFormat("----TalentBuff_JumpsPickAndRoll angle: {0}  maxAngle: {1}  m_player: {2}", angle, _maxAngle, _passPlayer.m_name);
        return _maxAngle >= angle && _canUse;
    }

    public Vector3? GetTargetPos() => _passPlayer is { } passer ? passer.position + passer.dirToBasket * _distToPlayer : null;

    public Vector3 GetTargetSpeed() => m_player.forward * _multCondition;

    public void BanUseBuff() => _canUse = false;

    public override void OnExitState(PlayerState state)
    {
        if (state.m_eState != State.ePickAndRoll || !IsActive || _canUse)
            return;
        SetState(BState.InActive);
        _passPlayer = null;
    }
}

/// <summary>May tip a rebound to a team-mate, with a chance that depends on an attribute. Other values change with the score difference.</summary>
[Kind(BName.ReboundingPassAndBoxout, starts: BState.Active)]
public sealed class TalentBuff_ReboundingPassAndBoxout : TalentBuff
{
    public static readonly SharedParameter workDistance = new(TalentConditionParamID.DistToPlayer);

    readonly uint AttrID;

    /// <summary>The chance, by the least value of the attribute that it needs.</summary>
    readonly OrderedDictionary<uint, Number> strengthCondition = [];

    /// <summary>The changes at a lead (above zero) or a deficit (below) of at least so many points.</summary>
    readonly OrderedDictionary<int, OrderedDictionary<uint, Amount>> scoreCondition = [];

    /// <summary>Reads "attribute+least_rate-least_rate*points_parameter-value+parameter-value|points_...".</summary>
    public TalentBuff_ReboundingPassAndBoxout(Player player, uint talentId, Number factor) : base(player, talentId, factor)
    {
        if (new TalentRow(talentId).Pieces(TalentConditionParamID.MultCondition, TalentRow.ERROR_CN) is not [var strength, var scores, ..])
            return;

        var (attribute, thresholds) = Cut(strength, '+');
        AttrID = UInt(attribute);
        foreach (var item in thresholds.Split('-'))
        {
            var (least, rate) = Cut(item, '_');
            strengthCondition[UInt(least)] = Number.Parse(rate);
        }
        foreach (var item in scores.Split('|'))
        {
            var (points, changes) = Cut(item, '_');
            OrderedDictionary<uint, Amount> amounts = [];
            foreach (var change in changes.Split('+'))
            {
                var (param, amount) = Cut(change, '-');
                amounts[UInt(param)] = Amount.Parse(amount);
            }
            scoreCondition[int.Parse(points, CultureInfo.InvariantCulture)] = amounts;
        }
    }

    static uint UInt(string text) => uint.Parse(text, CultureInfo.InvariantCulture);

    static (string, string) Cut(string text, char separator)
    {
        var at = text.IndexOf(separator);
        return (text[..at], text[(at + 1)..]);
    }

    public Number GetReboundingBallRate()
    {
        var attribute = AttributeById(AttrID);
        var found = Number.zero;
        foreach (var (least, rate) in strengthCondition)
            if (attribute >= least)
                found = rate;
        return found;
    }

    /// <summary>The team-mate who gets the ball.</summary>
    public Player? CheckDefender() => FindNearest(m_player.m_team);

    /// <summary>A rival near by who boxes out.</summary>
    public Player? CheckBoxoutAround()
    {
        foreach (var rival in m_player.rivalTeam)
            if (rival.CurState() == State.eBoxout
                && MatchUtils.HorizonalDistance(m_player.position, rival.position) < workDistance)
                return rival;
        return null;
    }

    public override PrecNumber ApplyTalent(SkillSpecParam param, uint talentId, PrecNumber value, int index)
    {
        if (param == SkillSpecParam.eReboundingBallPassStamina)
            return base.ApplyTalent(param, talentId, value, index);
        if (!IsActive)
            return value;

        var lead = match.GetSideScore(m_player.m_team.m_side) - match.GetSideScore(m_player.rivalTeam.m_side);
        Amount change = default;
        foreach (var (points, amounts) in scoreCondition)
            if ((points < 0 ? lead <= points : points > 0 && lead >= points) && amounts.TryGetValue((uint)param, out var amount))
                change = amount;
        return change.Apply(value);
    }
}

/// <summary>Protects the ball for a while after a rebound, except at the tip-off.</summary>
[Kind(BName.ProtectBallUnderBasket, starts: BState.None, timed: true)]
public sealed class TalentBuff_ProtectBallUnderBasket(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor)
{
    readonly Number validTime = new TalentRow(talentId).Value(TalentConditionParamID.ValidTime, Number.one);
    MatchState.State enterState;

    public override void OnEnterState(PlayerState? last, PlayerState state) => enterState = MatchPhase;

    public override void OnExitState(PlayerState state)
    {
        if (state.m_eState == State.eRebound && enterState != MatchState.State.eTipOff)
            SetState(m_player.m_bWithBall ? BState.Active : BState.InActive, validTime);
    }
}

/// <summary>A steal from in front that succeeds by chance and costs stamina.</summary>
[Kind(BName.MagicBreak, starts: BState.None, timed: true)]
public sealed class TalentBuff_MagicBreak(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    public static readonly SharedParameter _stamina = new(SkillSpecParam.eMagicBreakStamina, Number.one);
    static readonly PerMatch<HedgingHelper> _stealMagicHedging = new(() => new("StealMagic"));

    readonly SkillRates skill = new(player, talentId, GameConst.MAGIC_BREAK);
    readonly PrecNumber _stealMagicPara = ConfigManager.Instance.GetConfig<HedgingConfig>().GetAttribute("para", "StealMagicPara");
    readonly Number _validTime = new TalentRow(talentId).Value(TalentConditionParamID.ValidTime, Number.one);
    readonly Number _maxDist = new TalentRow(talentId).Value(TalentConditionParamID.DistToPlayer, Number.one);

    public bool TryActiveBuff(Player owner, Action<Player>? callback)
    {
        if (!owner.m_bWithBall || owner.CurState() == State.ePass || !IsNearEnough(owner)
            || match.m_random.value > Chance(owner) + skill.Total || !skill.IsLearned)
            return false;
        SetState(BState.Active, _validTime);
        ActiveTalent(m_player, owner, m_buffID);
        owner.m_isMagicBreaked = true;
        callback?.Invoke(owner);
        m_player.m_stamina.ConsumeStamina(_stamina);
        return true;
    }

    bool IsNearEnough(Player owner)
    {
        Debug.LogFormat("当前体力：{0}, 需要消耗的体力：{1}", m_player.m_stamina.m_curStamina, _stamina.Value);
        if (m_player.m_stamina.m_curStamina < _stamina)
            return false;
        var facing = Vector3.Dot(m_player.forward, owner.forward);
        Debug.LogFormat("-----TryActiveBuff buffName {0} angle: {1} ", m_name, facing);
        if (facing > Number.zero)
            return false;
        var distance = MatchUtils.HorizonalDistance(m_player.position, owner.position);
        Debug.LogFormat("-----TryActiveBuff buffName {0} 距离: {1} 最远距离 ：{2} ", m_name, distance, _maxDist);
        return distance <= _maxDist;
    }

    /// <summary>The chance of the steal: the holder's steal attribute against the ball owner's control.</summary>
    PrecNumber Chance(Player owner)
    {
        var control = AttrHelper.GetControlNumber(owner, (uint)owner.Attribute("control", "addn_control"));
        var contest = _stealMagicHedging.Value;
        var rate = _stealMagicPara * (PrecNumber)(m_player.Attribute("steal", "addn_steal") - (int)control);
        return Math.Max(Math.Min(rate, contest.resultMax), contest.resultMin);
    }
}

[Kind(BName.NoBallPush, starts: BState.Active, resets: false)]
public sealed class TalentBuff_NoBallPush(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);

/// <summary>Adds what the skill's own level says, when the role has the skill in a slot.</summary>
[Kind(BName.SwampPickAndRoll, starts: BState.Active)]
public sealed class TalentBuff_SwampPickAndRoll(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    public override PrecNumber ApplyTalent(SkillSpecParam param, uint talentId, PrecNumber value, int index)
    {
        if (!IsActive)
            return value;
        var skill = m_player.m_skillSystem.GetRoleInfoSkillInstanceById(GameConst.SWAMP_PICK_AND_ROLL, m_player.m_roleInfo);
        return skill != null && Player.GetSkillSpecialAttribute(param, skill) is { } spec
            ? value + spec.value
            : base.ApplyTalent(param, talentId, value, index);
    }
}

[Kind(BName.Teamgeist, starts: BState.Active), Gives(To.Mates, credited: true)]
public sealed class TalentBuff_Teamgeist(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    public static readonly SharedParameter workDistance = new(TalentConditionParamID.DistToPlayer, Number.two);
}

/// <summary>One better attempt after the screen of a team-mate near by.</summary>
[Kind(BName.FeedBack_Teamgeist, starts: BState.None)]
public sealed class FeedBackBuff_Teamgeist(Player player, uint talentId, Number factor) : OneUseFeedback(player, talentId, factor)
{
    public override void OnEvent(AnimEvent animEvent, Player sender, object? context)
    {
        if (animEvent == AnimEvent.ePickAndRoll && sender != m_player && sender.m_team == m_player.m_team
            && sender.IsActive(BName.Teamgeist))
            SetActive(m_player.GetDistToOther(sender) < TalentBuff_Teamgeist.workDistance);
    }

    public override PrecNumber ApplyFeedBackTalent(SkillSpecParam param, PrecNumber value, int index, int stackCount)
    {
        var result = base.ApplyFeedBackTalent(param, value, index, stackCount);
        m_player.hasTeamgeistValue = result != value;
        return result;
    }
}
