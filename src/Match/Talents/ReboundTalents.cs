/*
 * Extends or shortens the reach for rebounds and settles what happens to the ball and its holder
 * afterwards. State callbacks switch buffs on and off around the rebound state; ApplyTalent and
 * ApplyFeedBackTalent then change a value when it is asked for. Where a talent works on rivals,
 * the holder's buff keeps the shared parameter and the feedback buff on the rival reads it.
 * Several buffs leave out the tip-off, and some remember the match phase at the start of a state
 * for that purpose. Classes without a body leave all the work to their base.
 */
using System.Globalization;
using AnimEvent = Courtlark.Match.PlayerActionEventHandler.AnimEvent;
using State = Courtlark.Match.PlayerState.State;

namespace Courtlark.Match;

/// <summary>A higher reach for the rebounds of the own team's shots.</summary>
[Kind(BName.AddReboundByShoot, starts: BState.None)]
public sealed class TalentBuff_AddReboundByShoot(Player player, uint talentId, Number factor) : OneUseTalent(player, talentId, factor)
{
    public override void OnPreEnterState(PlayerState? last, PlayerState state)
    {
        if (state.m_eState != State.eRebound)
            SetState(BState.InActive);
        else if (match.mCurScene.mBall is { } ball)
            SetActive(ball.m_actor?.m_team == m_player.m_team);
    }
}

/// <summary>Higher rebounds in defence.</summary>
[Kind(BName.AddReboundDefend, starts: BState.None)]
public sealed class TalentBuff_AddReboundDefend(Player player, uint talentId, Number factor) : OneUseTalent(player, talentId, factor)
{
    /// <summary>
    /// Entering any other state switches it off again, so the bonus doesn't carry over into the
    /// next action.
    /// </summary>
    public override void OnPreEnterState(PlayerState? last, PlayerState state) => SetActive(state.m_eState == State.eRebound && Defends);
}

[Kind(BName.EnlargeReboundHeight, starts: BState.Active, resets: false)]
public sealed class TalentBuff_EnlargeRebounH(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);

/// <summary>A longer and higher reach for rebounds.</summary>
[Kind(BName.EnlargeReboundArea, starts: BState.Active, resets: false), Gives(To.Self)]
public sealed class TalentBuff_EnlargeReboundArea(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor);

/// <summary>After his own rebound the holder shoots better until he scores.</summary>
[Kind(BName.FeedBack_EnlargeReboundArea, starts: BState.None)]
public sealed class FeedBackBuff_EnlargeReboundArea(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor)
{
    MatchState.State matchState;

    /// <summary>
    /// OnEvent needs the phase in which the current state began: a jump that started at the tip-off
    /// must not count, even if the phase has moved on by the time of the event.
    /// </summary>
    public override void OnEnterState(PlayerState? last, PlayerState state) => matchState = MatchPhase;

    public override void OnEvent(AnimEvent animEvent, Player sender, object? context)
    {
        if (animEvent == AnimEvent.eRebound && matchState != MatchState.State.eTipOff)
            SetState(BState.Active);
    }

    /// <summary>
    /// A goal by anyone else leaves the bonus running.
    /// </summary>
    public override void OnGoal(UBasket basket, UBasketball ball)
    {
        if (ball.m_actor != m_player)
            return;
        m_player.m_buffSystem.ApplyTalentBuffCout(m_name);
        SetState(BState.InActive);
    }
}

/// <summary>A longer and higher reach for rebounds that the holder tips instead of catching them.</summary>
[Kind(BName.EnlargeReboundingArea, starts: BState.Active, resets: false)]
public sealed class TalentBuff_EnlargeReboundingArea(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);

/// <summary>
/// The holder's half of the talent: its presence marks him as one who dominates, and it keeps the
/// distance that FeedBackBuff_DominateRebound checks on the rivals' side.
/// </summary>
[Kind(BName.DominateRebound, starts: BState.Active, greeting: "--2201-----buff 初始话"), Gives(To.Rivals)]
public sealed class TalentBuff_DominateRebound(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    public static readonly SharedParameter workDistanceReduceRebound = new(TalentConditionParamID.DistToPlayer, Number.two);
}

/// <summary>A shorter reach for rebounds near a rival who dominates them, except at the tip-off.</summary>
[Kind(BName.FeedBackBuff_DominateRebound, starts: BState.Active)]
public sealed class FeedBackBuff_DominateRebound(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor)
{
    public override PrecNumber ApplyFeedBackTalent(SkillSpecParam param, PrecNumber value, int index, int stackCount)
    {
        if (param != SkillSpecParam.eRebound_dist || MatchPhase == MatchState.State.eTipOff || !IsDominated)
            return value;
        Debug.LogFormat("---------2201生效的前的篮板距离：{0}", value);
        // Index and stack count are fixed, and IsDominated stops at the first match, so two
        // dominating rivals near by shorten the reach no more than one.
        var result = base.ApplyFeedBackTalent(param, value, 0, 1);
        Debug.LogFormat("---------2201生效的后的篮板距离：{0}", result);
        return result;
    }

    /// <summary>
    /// It is enough that the rival has the buff; its state isn't asked. A rival at exactly the
    /// distance still counts.
    /// </summary>
    bool IsDominated
    {
        get
        {
            foreach (var rival in m_player.rivalTeam)
                if (rival.Buff<TalentBuff_DominateRebound>() != null
                    && m_player.GetDistToOther(rival) <= TalentBuff_DominateRebound.workDistanceReduceRebound)
                    return true;
            return false;
        }
    }
}

/// <summary>Tears a lost rebound from the hands of the winner.</summary>
[Kind(BName.StrongerSanctions, starts: BState.InActive)]
public sealed class TalentBuff_StrongerSanctions(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    static readonly PerMatch<HedgingHelper> _strongerSanctionsHedging = new(() => new("StrongerSanctionsRate"));

    readonly SkillRates skill = new(player, talentId, GameConst.STRONGER_SANCTIONS);
    readonly Number _distToPlayer = new TalentRow(talentId).Value(TalentConditionParamID.DistToPlayer);
    readonly Number _strongerSanctionsPara = ConfigManager.Instance.GetConfig<HedgingConfig>().GetAttribute("para", "StrongerSanctionsPara");

    /// <summary>
    /// Switched on here and off in OnExitState, so that GetActiveRate admits only a holder who is
    /// going for the rebound himself.
    /// </summary>
    public override void OnEnterState(PlayerState? last, PlayerState state)
    {
        if (state.m_eState == State.eRebound && MatchPhase != MatchState.State.eTipOff)
            SetState(BState.Active);
    }

    public override void OnExitState(PlayerState state)
    {
        if (state.m_eState == State.eRebound)
            SetState(BState.InActive);
    }

    /// <summary>
    /// Expects the player who won the rebound, who must be a rival. The ball may be no farther from
    /// the holder than the row's distance, and a winner who is tipping the ball or following up
    /// with a layup or dunk is spared.
    /// </summary>
    public bool GetActiveRate(Player winner, UBasketball ball)
    {
        if (!IsActive || winner.m_team == m_player.m_team
            || winner.CurState() is State.eReboundingBall or State.eFollowingLayup or State.eFollowingDunk
            || MatchUtils.HorizonalDistance(m_player.position, ball.position) > _distToPlayer)
            return false;

        Number advantage = m_player.Attribute("rebound", "addn_rebound") - winner.Attribute("rebound", "addn_rebound");
        // A draw below the sum succeeds: with a bounded advantage of 0.1 and a skill total of 0.2,
        // a draw of 0.29 wins and 0.3 doesn't. The draw comes before the check for a learned
        // skill, so it is made either way; swapping the two would shift the match's later draws.
        if (match.m_random.value >= Bounded(advantage * _strongerSanctionsPara, _strongerSanctionsHedging) + skill.Total || !skill.IsLearned)
            return false;
        ActiveTalent(m_player, null, m_buffID);
        return true;
    }

    /// <summary>Whether the holder keeps the ball that he has torn away. This needs the fully strengthened skill.</summary>
    public bool IsGrabBall()
    {
        if (skill.Skill is not { } sanctions || sanctions.strengthLevel < sanctions.skill.maxLevel)
            return false;
        // Starting from zero lets the talent supply the whole chance. Unlike in GetActiveRate, a
        // draw equal to the rate succeeds.
        var rate = ApplyTalent(SkillSpecParam.eStrongerSanctionsGrabBallRate, m_buffID, PrecNumber.zero, 0);
        var random = match.m_random.value;
        Debug.LogFormat("---- IsGrabBall rate{0}  curRate {1}", rate, random);
        return rate >= random;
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
        // Without both pieces the tables stay empty, and GetReboundingBallRate gives zero.
        if (new TalentRow(talentId).Pieces(TalentConditionParamID.MultCondition, TalentRow.ERROR_CN) is not [var strength, var scores, ..])
            return;

        var (attribute, thresholds) = Cut(strength, '+');
        AttrID = UInt(attribute);
        // "7+100_0.1-200_0.2" makes the chance depend on attribute 7: 0.1 from 100 on, 0.2 from
        // 200 on.
        foreach (var item in thresholds.Split('-'))
        {
            var (least, rate) = Cut(item, '_');
            strengthCondition[UInt(least)] = Number.Parse(rate);
        }
        foreach (var item in scores.Split('|'))
        {
            // Cutting at the first separator only lets a minus sign survive: "-3_40--5" is a
            // deficit of 3, parameter 40 and the amount "-5".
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

    /// <summary>
    /// Throws if the separator is missing, because IndexOf then gives -1.
    /// </summary>
    static (string, string) Cut(string text, char separator)
    {
        var at = text.IndexOf(separator);
        return (text[..at], text[(at + 1)..]);
    }

    public Number GetReboundingBallRate()
    {
        var attribute = AttributeById(AttrID);
        var found = Number.zero;
        // The last threshold reached wins, so the row must list them in rising order. An attribute
        // of 250 passes both 100 and 200 and takes the rate of 200; listed the other way round, it
        // would get that of 100. Below them all the chance is zero.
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
        // Takes the first match in team order, which need not be the nearest.
        foreach (var rival in m_player.rivalTeam)
            if (rival.CurState() == State.eBoxout
                && MatchUtils.HorizonalDistance(m_player.position, rival.position) < workDistance)
                return rival;
        return null;
    }

    public override PrecNumber ApplyTalent(SkillSpecParam param, uint talentId, PrecNumber value, int index)
    {
        // The stamina for the pass comes from the row through the base method, whatever the score,
        // so it must be handled before the score table.
        if (param == SkillSpecParam.eReboundingBallPassStamina)
            return base.ApplyTalent(param, talentId, value, index);
        if (!IsActive)
            return value;

        var lead = match.GetSideScore(m_player.m_team.m_side) - match.GetSideScore(m_player.rivalTeam.m_side);
        Amount change = default;
        // The last matching entry that names the parameter wins, so entries must go from small
        // margins to large: at a lead of 7 those for 3 and 6 both match, and 6 counts. Deficits
        // mirror this, -6 matching at -6 and below. An entry for 0 never matches.
        foreach (var (points, amounts) in scoreCondition)
            if ((points < 0 ? lead <= points : points > 0 && lead >= points) && amounts.TryGetValue((uint)param, out var amount))
                change = amount;
        return change.Apply(value);
    }
}

/// <summary>For a while after his rebound nobody can steal the ball from the holder or intercept his pass. The tip-off doesn't count.</summary>
[Kind(BName.ProtectBallUnderBasket, starts: BState.None, timed: true)]
public sealed class TalentBuff_ProtectBallUnderBasket(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor)
{
    readonly Number validTime = new TalentRow(talentId).Value(TalentConditionParamID.ValidTime, Number.one);
    MatchState.State enterState;

    /// <summary>
    /// Stored at entry because the phase may have changed by the time the rebound ends. This relies
    /// on the old state's OnExitState running before the next state's OnEnterState, which
    /// overwrites the value.
    /// </summary>
    public override void OnEnterState(PlayerState? last, PlayerState state) => enterState = MatchPhase;

    public override void OnExitState(PlayerState state)
    {
        // Leaving the rebound without the ball also ends a protection still running from an
        // earlier one.
        if (state.m_eState == State.eRebound && enterState != MatchState.State.eTipOff)
            SetState(m_player.m_bWithBall ? BState.Active : BState.InActive, validTime);
    }
}
