using AnimEvent = Courtlark.Match.PlayerActionEventHandler.AnimEvent;
using State = Courtlark.Match.PlayerState.State;

namespace Courtlark.Match;

/// <summary>During his screen the holder unsettles the rivals who face him from in front or behind.</summary>
[Kind(BName.IronCurtain, starts: BState.InActive), Gives(To.Rivals)]
public sealed class TalentBuff_IronCurtain(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    readonly SkillRates skill = new(player, talentId, GameConst.IRON_CURTAIN);

    readonly (Number FrontAngle, Number FrontDistance, Number RearAngle, Number RearDistance) sectors =
        new TalentRow(talentId).Numbers(TalentConditionParamID.MultCondition) is [var frontAngle, var frontDistance, var rearAngle, var rearDistance, ..]
            ? (frontAngle, frontDistance, rearAngle, rearDistance)
            : default;

    public override void OnEnterState(PlayerState? last, PlayerState state)
    {
        if (state.m_eState == State.ePickAndRoll)
            SetState(BState.Active);
    }

    public override void OnExitState(PlayerState state)
    {
        if (state.m_eState == State.ePickAndRoll)
            SetState(BState.InActive);
    }

    public override void GameUpdate(Number dt)
    {
        base.GameUpdate(dt);
        if (IsActive)
            FindEnemiesInSector();
    }

    void FindEnemiesInSector()
    {
        foreach (var rival in m_player.rivalTeam)
        {
            var distance = m_player.GetDistToOther(rival);
            var direction = m_player.GetDirToOther(rival);
            var front = distance <= sectors.FrontDistance && Vector3.Angle(m_player.forward, direction) <= sectors.FrontAngle;
            var rear = distance <= sectors.RearDistance && Vector3.Angle(-m_player.forward, direction) <= sectors.RearAngle;
            if ((front || rear) && Vector3.Angle(rival.forward, -direction) <= Math.QTR_CIRCLE)
                rival.Buff<FeedBackBuff_IronCurtain>()?.SetTalentState(front, skill.Total, this);
        }
    }

    /// <summary>One of the rivals has felt it.</summary>
    internal void ActiveCallback(Player target) => ActiveTalent(m_player, target, m_buffID);
}

/// <summary>In front of the screen a rival disturbs shots worse, behind it he blocks worse. While it is active, every query makes a draw.</summary>
[Kind(BName.FeedBackBuff_IronCurtain, starts: BState.None, timed: true)]
public sealed class FeedBackBuff_IronCurtain(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor)
{
    readonly Number _validTime = new TalentRow(talentId).Value(TalentConditionParamID.ValidTime);
    Number _extraRates;
    bool _isFrontOrRear;
    TalentBuff_IronCurtain? screener;

    public void SetTalentState(bool isFrontOrRear, Number extraRates, TalentBuff_IronCurtain by)
    {
        _isFrontOrRear = isFrontOrRear;
        _extraRates = extraRates;
        screener = by;
        SetState(BState.Active, _validTime);
    }

    public override PrecNumber ApplyFeedBackTalent(SkillSpecParam param, PrecNumber value, int index, int stackCount)
    {
        if (!IsActive || match.m_random.value > _extraRates
            || param != (_isFrontOrRear ? SkillSpecParam.eDisturb : SkillSpecParam.eBlock_rate))
            return value;
        screener?.ActiveCallback(m_player);
        return base.ApplyFeedBackTalent(param, value, 0, 1);
    }
}

/// <summary>The holder's screens help team-mates near him.</summary>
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

/// <summary>After a screen that has stopped a defender, the holder runs faster, rebounds better and dunks from further out for a while.</summary>
[Kind(BName.NewGrummet, starts: BState.InActive, timed: true)]
public sealed class TalentBuff_NewGrummet(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    public static readonly SharedParameter ValidTime = new(TalentConditionParamID.ValidTime);

    public void ActiveTalent(Player player) => player.Buff<TalentBuff_NewGrummet>()?.SetState(BState.Active, ValidTime);
}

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

/// <summary>Slows who has run into the screen. Reads the row whose id is its kind.</summary>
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

/// <summary>Misses from the middle distance in a row raise the holder's next ones. His screen gives the ball handler a burst of speed.</summary>
[Kind(BName.Ostrel, starts: BState.Active), Gives(To.Rivals | To.Team)]
public sealed class TalentBuff_Ostrel : AffectTalentBuff
{
    public static readonly SharedParameter workDistance = new(TalentConditionParamID.DistToPlayer, Number.max);

    readonly int overlyCount;
    int falidCount;
    SpecialParameters specials;

    public TalentBuff_Ostrel(Player player, uint talentId, Number factor) : base(player, talentId, factor)
    {
        var row = new TalentRow(talentId);
        overlyCount = row.OverlyingCount;
        foreach (var skillId in row.Ids(TalentConditionParamID.MultCondition, TalentRow.ERROR))
        {
            if (player.m_skillSystem.GetSkillInstanceById(skillId) is not { } skill)
                continue;
            player.VerticalReboundSkill = skill;
            break;
        }
    }

    public bool CalPlayersDis(Number distance) => distance <= workDistance;

    public override void OnEvent(AnimEvent animEvent, Player sender, object? context)
    {
        if (animEvent == AnimEvent.eShoot && sender.area == Area.eMiddle && Attempt.Scores(animEvent, context) is { } scores)
            falidCount = scores ? 0 : Math.Min(falidCount + 1, overlyCount);
    }

    /// <summary>For shots from the middle distance, the row whose id is the kind applies, and its number is always added.</summary>
    public override PrecNumber ApplyTalent(SkillSpecParam param, uint talentId, PrecNumber value, int index)
    {
        if (param != SkillSpecParam.eShoot_rate || m_player.area != Area.eMiddle)
            return base.ApplyTalent(param, talentId, value, index);
        if (!IsActive || specials.List((uint)m_name, 0) is not { } list)
            return value;
        if (list.TryGetValue((uint)param, out var spec))
            value += spec.value * falidCount;
        return value * m_fixed;
    }
}

/// <summary>The first list of its row counts during the burst of speed, the second always.</summary>
[Kind(BName.FeedBack_Ostrel, starts: BState.Active)]
public sealed class FeedBack_Ostrel(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor)
{
    public static readonly SharedParameter ValidTime = new(TalentConditionParamID.ValidTime);

    /// <summary>One countdown for all players; each one who is speeding up lowers it.</summary>
    static readonly PerMatch<Number> ValidTime_s = new(Number.zero);

    SpecialParameters specials;
    bool inUpSpeed;

    public void SetBuffActive(bool on)
    {
        inUpSpeed = on;
        ValidTime_s.Value = ValidTime;
    }

    public override void GameUpdate(Number dt)
    {
        base.GameUpdate(dt);
        if (!inUpSpeed)
            return;
        ValidTime_s.Value -= dt;
        inUpSpeed = ValidTime_s.Value > Number.zero;
    }

    public override PrecNumber ApplyFeedBackTalent(SkillSpecParam param, PrecNumber value, int index, int stackCount) =>
        IsActive && (index != 0 || inUpSpeed) && specials.Find(param, buffID, index) is { } spec ? Changed(value, spec) * m_fixed : value;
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

/// <summary>Defenders run into the holder's screen at a wider angle, and fall more easily. The skill's own level says by how much, when the role has it in a slot.</summary>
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

/// <summary>For a while after his pass the holder's screens reach further, and the body block takes their place if he has learned it.</summary>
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
