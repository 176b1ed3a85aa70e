using System.Globalization;
using AnimEvent = Courtlark.Match.PlayerActionEventHandler.AnimEvent;
using BState = Courtlark.Match.SkillBuff.BState;
using State = Courtlark.Match.PlayerState.State;

namespace Courtlark.Match;

/// <summary>How far from the rim and for how many seconds an alley-oop may be asked for.</summary>
static class AlleyoopRules
{
    public static Number Radius => ConfigManager.Instance.GetConfig<CommonConfig>().GetNumber("AlleyoopRadius");
    public static Number Duration => ConfigManager.Instance.GetConfig<CommonConfig>().GetNumber("BuffDuration");

    /// <summary>The last of the player's team-mates who is asking for an alley-oop.</summary>
    public static Player? FindAsking(Player player)
    {
        Player? asking = null;
        foreach (var mate in player.m_team)
            if (mate != player && mate.Buff<TalentBuff_RequireAlleyoop>() is { m_state: not BState.None })
                asking = mate;
        return asking;
    }
}

/// <summary>With the ball in the middle area, the holder can throw an alley-oop to a team-mate who asks for it in front of the rim.</summary>
[Kind(BName.AlleyoopPass, starts: BState.None, timed: true)]
public sealed class TalentBuff_PassAlleyoop(Player player) : SkillBuff(player, 0, Number.one)
{
    readonly Number ALLEY_OOP_RADIUS = AlleyoopRules.Radius;

    public override void GameUpdate(Number dt)
    {
        base.GameUpdate(dt);
        if (match.mCurScene.mBall?.m_owner != m_player)
            return;
        if (AlleyoopRules.FindAsking(m_player) is not { } receiver)
            SetState(BState.None);
        else if (m_player.area == Area.eMiddle && isCorrectInsideArea(receiver))
            SetState(BState.Active, receiver.Buff<TalentBuff_RequireAlleyoop>()!.m_remaintime);
        else
            SetState(BState.InActive);
    }

    public bool isCorrectInsideArea(Player player)
    {
        var rim = match.mCurScene.mBasket.m_rim.center;
        return Vector3.Angle(player.dirToBasket, new Vector3(rim.x, 0, rim.z).normalized) < Math.QTR_CIRCLE
            && MatchUtils.HorizonalDistance(player.position, rim) <= ALLEY_OOP_RADIUS;
    }
}

/// <summary>The holder asks for an alley-oop.</summary>
[Kind(BName.AlleyoopRequire, starts: BState.None, timed: true)]
public sealed class TalentBuff_RequireAlleyoop(Player player) : SkillBuff(player, 0, Number.one)
{
    readonly Number BUFF_DURATION = AlleyoopRules.Duration;

    /// <summary>The request has just started.</summary>
    bool EnterRequireBall;

    bool MustCheckBall => match.m_ruler.m_toCheckBallTeam == m_player.m_team;

    public override void OnEnterState(PlayerState? last, PlayerState state)
    {
        if (state is PlayerState_Skill { m_eState: State.eRequireBall, m_curExecSkill.skill.action_type: (uint)Command.RequireAlleyoop })
            EnterRequireBall = true;
    }

    public override void GameUpdate(Number dt)
    {
        base.GameUpdate(dt);
        if (match.mCurScene.mBall is not { } ball || ball.m_owner == m_player)
            return;
        var asked = EnterRequireBall;
        EnterRequireBall = false;
        if (asked && InsidePlayerMatchCondition(m_player))
        {
            if (IsActive)
                SetDuration(BUFF_DURATION);
            else
                SetState(BState.Active, BUFF_DURATION);
        }
        else if (MustCheckBall)
        {
            SetState(BState.None);
        }
    }

    /// <summary>Whether the player may ask now: nobody else does, he is near enough, and a team-mate with the ball can throw.</summary>
    public bool InsidePlayerMatchCondition(Player player)
    {
        if (match.m_ruler.m_toCheckBallTeam == player.m_team || AlleyoopRules.FindAsking(player) != null || player.area is not (Area.eMiddle or Area.eNear))
            return false;
        Debug.Log("InsidePlayerMatchCondition22 ");
        if (match.mCurScene.mBall is { } ball)
            foreach (var mate in player.m_team)
                if (mate != player && ball.m_owner == mate && mate.Buff<TalentBuff_PassAlleyoop>() != null
                    && (mate.Buff<TalentBuff_TopBattle>()?.HasHighestMvpSkill() ?? true))
                    return true;
        Debug.Log("InsidePlayerMatchCondition33");
        return false;
    }
}

[Kind(BName.PassAfterBlock, starts: BState.Active)]
public sealed class TalentBuff_PassAfterBlock(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor)
{
    /// <summary>The chance of a pass right after a block.</summary>
    public readonly Number skillActiveReate = new TalentRow(talentId).Value(TalentConditionParamID.SkillActiveRate);
}

/// <summary>A call for the ball near a team-mate starts a sprint that costs stamina. Each position has its own.</summary>
[Kind(BName.RequireBallRush, starts: BState.InActive, timed: true)]
public sealed class TalentBuff_RequireBallRush(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor)
{
    public static readonly SharedParameter workDistance = new(TalentConditionParamID.DistToPlayer);

    sealed record RequireBallRushData(Number rushTime, Number staminaCost, Amount rushSpeed);

    readonly Dictionary<PositionType, RequireBallRushData> rushCondition = Rushes(talentId);

    public void ActiveTalent(PositionType position)
    {
        foreach (var mate in m_player.m_team)
        {
            if (mate == m_player || MatchUtils.HorizonalDistance(m_player.position, mate.position) >= workDistance)
                continue;
            if (rushCondition.GetValueOrDefault(position) is { } rush && m_player.m_stamina.m_curStamina >= rush.staminaCost)
            {
                SetState(BState.Active, rush.rushTime);
                m_player.m_stamina.ConsumeStamina(rush.staminaCost);
            }
            return;
        }
    }

    public override PrecNumber ApplyTalent(SkillSpecParam param, uint talentId, PrecNumber value, int index) =>
        IsActive && rushCondition.GetValueOrDefault(m_player.m_position) is { } rush ? rush.rushSpeed.Apply(value) : value;

    /// <summary>Reads "position_seconds-stamina-speed*position_...".</summary>
    static Dictionary<PositionType, RequireBallRushData> Rushes(uint talentId)
    {
        Dictionary<PositionType, RequireBallRushData> rushes = [];
        foreach (var piece in new TalentRow(talentId).Pieces(TalentConditionParamID.MultCondition, TalentRow.ERROR_CN))
        {
            var parts = piece.Split('_');
            var numbers = parts[1].Split('-');
            rushes[(PositionType)uint.Parse(parts[0], CultureInfo.InvariantCulture)] =
                new(Number.Parse(numbers[0]), Number.Parse(numbers[1]), Amount.Parse(numbers[2]));
        }
        return rushes;
    }
}

[Kind(BName.Corvalt, starts: BState.Active), Gives(To.Team)]
public sealed class TalentBuff_Corvalt(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor);

/// <summary>Changes one number of a player who has caught a holder's pass.</summary>
[Kind(BName.FeedBack_Corvalt, starts: BState.None)]
public sealed class FeedBackBuff_Corvalt(Player player, uint talentId, Number factor) : OneUseFeedback(player, talentId, factor)
{
    public override void OnEvent(AnimEvent animEvent, Player sender, object? context)
    {
        if (animEvent == AnimEvent.ePass && m_player.IsActive(BName.FeedBack_AddShootRateByPass))
            SetState(BState.None);
        else if (animEvent == AnimEvent.eCatchPassBall && match.mCurScene.mBall?.m_passer is { } passer
            && passer.m_team == m_player.m_team && passer.IsActive(BName.Corvalt))
            SetState(BState.Active);
    }
}

[Kind(BName.OppositesAttract, starts: BState.Active), Gives(To.Team)]
public sealed class TalentBuff_OppositesAttract(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    public static readonly SharedParameter ValidTime = new(TalentConditionParamID.ValidTime);
}

/// <summary>
/// A crossover of the talent's holder, or a team-mate's pass to him, changes the next number that is asked for. Which value
/// of the row applies depends on the event, not on that number: one for the crossover, or one by the passer's gender.
/// </summary>
[Kind(BName.FeedBack_OppositesAttract, starts: BState.None, timed: true)]
public sealed class FeedBackBuff_OppositesAttract(Player player, uint talentId, Number factor) : OneUseFeedback(player, talentId, factor)
{
    SkillSpecParam bonus = SkillSpecParam.eShoot_rate;

    public override void OnEvent(AnimEvent animEvent, Player sender, object? context)
    {
        if (animEvent == AnimEvent.ePass && IsActive)
            SetState(BState.None);
        else if (animEvent == AnimEvent.eCrossOver && sender == m_player)
            Start(SkillSpecParam.eCrossAddShootRate);
        else if (animEvent == AnimEvent.eCatchPassBall && match.mCurScene.mBall?.m_passer is { } passer && passer.m_team == m_player.m_team)
            Start(passer.m_gender == GenderType.GT_FEMALE ? SkillSpecParam.eShoot_rate : SkillSpecParam.eAnti_disturb);
    }

    void Start(SkillSpecParam param)
    {
        bonus = param;
        if (m_player.IsActive(BName.OppositesAttract))
            SetState(BState.Active, TalentBuff_OppositesAttract.ValidTime);
    }

    public override PrecNumber ApplyFeedBackTalent(SkillSpecParam param, PrecNumber value, int index, int stackCount) =>
        base.ApplyFeedBackTalent(bonus, value, index, stackCount);
}

/// <summary>Active while the holder attacks without the ball.</summary>
[Kind(BName.Durrowen, starts: BState.InActive)]
public sealed class TalentBuff_Durrowen(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    protected override bool? ActiveWhile => Attacks && !m_player.m_bWithBall;
}

[Kind(BName.ReduceBallOwnerSpeed, starts: BState.Active, resets: false), Gives(To.Rivals)]
public sealed class TalentBuff_ReduceBallOwnerSpeed(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    public static readonly SharedParameter workDistance = new(TalentConditionParamID.DistToBallOwner, Number.two);
}

[Kind(BName.FeedBack_ReduceBallOwnerSpeed, starts: BState.None)]
public sealed class FeedBackBuff_ReduceBallOwnerSpeed(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor)
{
    protected override bool? ActiveWhile =>
        m_player.m_bWithBall && FindRival<TalentBuff_ReduceBallOwnerSpeed>(TalentBuff_ReduceBallOwnerSpeed.workDistance) != null;
}

[Kind(BName.ReducePlayerSpeed), Gives(To.Rivals)]
public sealed class TalentBuff_ReducePlayerSpeed : AffectTalentBuff
{
    public static readonly SharedParameter workDistance = new(TalentConditionParamID.DistToPlayer, Number.two);

    /// <summary>Clears the row's id before anybody hears of the buff, so that no effect is shown for it.</summary>
    public TalentBuff_ReducePlayerSpeed(Player player, uint talentId, Number factor) : base(player, talentId, factor)
    {
        m_buffID = 0;
        SetState(BState.Active);
    }
}

[Kind(BName.FeedBack_ReducePlayerSpeed, starts: BState.None)]
public sealed class FeedBackBuff_ReducePlayerSpeed(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor)
{
    protected override bool? ActiveWhile => FindRival<TalentBuff_ReducePlayerSpeed>(TalentBuff_ReducePlayerSpeed.workDistance) != null;
}

/// <summary>Active for a while after certain skills, as long as the holder has the ball.</summary>
[Kind(BName.RetreatCrossBuff, starts: BState.InActive, timed: true)]
public sealed class TalentBuff_RetreatCrossBuff(Player player, uint talentId, Number factor)
    : TimedTalent<TalentBuff_RetreatCrossBuff>(player, talentId, factor)
{
    readonly List<uint> conditionParams = new TalentRow(talentId).Ids(TalentConditionParamID.MultCondition, TalentRow.ERROR);

    protected override bool? ActiveWhile => m_player.m_bWithBall ? null : false;

    public override void OnEnterState(PlayerState? last, PlayerState state)
    {
        if (m_player.m_toSkillInstance is { } pending && conditionParams.Contains(pending.skill.id))
            ActiveTalent();
    }
}

/// <summary>After each crossover, a draw decides whether it starts.</summary>
[Kind(BName.InstantCrossOver, starts: BState.None, timed: true)]
public sealed class TalentBuff_InstantCrossOver(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    readonly SkillRates skill = new(player, talentId, GameConst.INSTANT_CROSS_OVER);
    readonly Number _validTime = new TalentRow(talentId).Value(TalentConditionParamID.ValidTime);

    public bool TryActiveBuff(Player? target, Action<Player>? callback)
    {
        var random = match.m_random.value;
        Debug.LogFormat("-----TryActiveBuff buffName {0} 激活等级: {1} 概率： {2}   curRetes: {3}  强化等级 ：{4}  强化概率: {5}", m_name, skill.Level,
            skill.Rate, random, skill.StrengthLevel, skill.ExtraRate);
        if (skill.Total < random || !skill.IsLearned)
            return false;
        SetState(BState.Active, _validTime);
        ActiveTalent(m_player, target, m_buffID);
        if (target != null)
            callback?.Invoke(target);
        return true;
    }
}

[Kind(BName.ReduceBlockRateAfterCrossOver, starts: BState.None, timed: true)]
public sealed class TalentBuff_ReduceBlockRateAfterCrossOver(Player player, uint talentId, Number factor)
    : TimedTalent<TalentBuff_ReduceBlockRateAfterCrossOver>(player, talentId, factor);
