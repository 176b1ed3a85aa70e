/*
 * Holds talents that disturb opponents or reward team play, many of them in pairs: a talent on its
 * holder and a feedback buff on the players it affects. The feedback side either changes its own
 * holder's values, as for Vardun, or gathers something for the talent to use, such as the attempts
 * counted for NewFennit or the block jump reported to NewSkarrow. Several classes read conditions
 * from their talent row while being constructed, so those numbers are fixed from then on.
 * Distances and position lists are static, which lets one half of a pair read what belongs to the
 * other.
 */
using System.Globalization;
using AnimEvent = Courtlark.Match.PlayerActionEventHandler.AnimEvent;
using State = Courtlark.Match.PlayerState.State;

namespace Courtlark.Match;

/// <summary>Active after a miss from the middle distance, until a shot scores.</summary>
[Kind(BName.MiddleShootUngoal, starts: BState.InActive, resets: false)]
public sealed class TalentBuff_MiddleShootUngoal(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor)
{
    /// <summary>The area in which the holder took off.</summary>
    Area currArea;

    public override void OnEvent(AnimEvent animEvent, Player sender, object? context)
    {
        // The area has to be remembered at take-off, since the result arrives with a later event
        // and the shooter may have left the area by then.
        if (animEvent == AnimEvent.eLeaveGround)
            currArea = sender.area;
        else if (animEvent == AnimEvent.eShoot && Attempt.Scores(animEvent, context) is { } scores && (scores || currArea == Area.eMiddle))
            SetActive(!scores);
    }
}

/// <summary>Disturbs shots more strongly the more rivals are near.</summary>
[Kind(BName.MultipleInterfere, starts: BState.Active)]
public sealed class TalentBuff_MultipleInterfere(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    public static readonly SharedParameter workDistance = new(TalentConditionParamID.DistToPlayer, Number.max);

    /// <summary>The number of rivals is squared <c>One</c> - 1 times; <c>Two</c> is the share that each rival after the first adds.</summary>
    readonly (int One, Number Two) pow = new TalentRow(talentId).Pieces(TalentConditionParamID.MultCondition, TalentRow.ERROR) is [var one, var two, ..]
        ? (int.Parse(one, CultureInfo.InvariantCulture), Number.Parse(two))
        : default;

    SpecialParameters specials;

    public override PrecNumber ApplyTalent(SkillSpecParam param, uint talentId, PrecNumber value, int index)
    {
        // Only the disturbance has the formula below; every other parameter takes the normal way
        // through the base class.
        if (param != SkillSpecParam.eDisturb)
            return base.ApplyTalent(param, talentId, value, index);
        // The list is only checked for existence, as the strength comes from pow and not from the
        // row's entries.
        if (!IsActive || specials.List(talentId, index) == null)
            return value;

        var rivals = 0;
        foreach (var rival in m_player.rivalTeam)
            if (m_player.GetDistToOther(rival) <= workDistance)
                rivals++;
        var crowd = rivals;
        // Each round squares the last result, so the exponent doubles: with three rivals, One = 2
        // gives 9 and One = 3 gives 81, not 27. With One at 1 or less the plain number remains.
        for (var i = 1; i < pow.One; i++)
            crowd *= crowd;
        // With three rivals, One = 2 and Two = 0.1 the factor is 1 + 9 * (0.1 * 2) = 2.8. One
        // rival makes the bracket zero, and none makes crowd zero, so in both cases only m_fixed
        // acts.
        return value * (PrecNumber.one + crowd * (pow.Two * (rivals - 1))) * m_fixed;
    }
}

[Kind(BName.NoDisturbOnShoot, starts: BState.Active, resets: false)]
public sealed class TalentBuff_NoDisturbOnShoot(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);

/// <summary>Active near the three-point line.</summary>
[Kind(BName.PowerShooter, starts: BState.InActive)]
public sealed class TalentBuff_PowerShooter(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor)
{
    public static readonly SharedParameter Dis2ThreePoint = new(TalentConditionParamID.DisTo3Point);

    /// <summary>
    /// The distance is at most the limit, so a holder exactly that far from the line still
    /// qualifies.
    /// </summary>
    protected override bool? ActiveWhile => DistanceToThreePointLine <= Dis2ThreePoint;
}

/// <summary>Works only at full stamina.</summary>
[Kind(BName.PowerOfStrength, starts: BState.Active, resets: false)]
public sealed class TalentBuff_PowerOfStrength(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor)
{
    public override PrecNumber ApplyTalent(SkillSpecParam param, uint talentId, PrecNumber value, int index) =>
        m_player.m_stamina.IsFull ? base.ApplyTalent(param, talentId, value, index) : value;
}

[Kind(BName.ReduceShootRate, starts: BState.Active), Gives(To.Rivals)]
public sealed class TalentBuff_ReduceShootRate(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    /// <summary>
    /// Not used in this class; FeedBackBuff_ReduceShootRate on the rivals measures with it.
    /// </summary>
    public static readonly SharedParameter workDistance = new(TalentConditionParamID.DistToPlayer, Number.two);
}

/// <summary>Spoils one attempt that starts near a rival with the talent.</summary>
[Kind(BName.FeedBack_ReduceShootRate, starts: BState.None)]
public sealed class FeedBackBuff_ReduceShootRate(Player player, uint talentId, Number factor) : OneUseFeedback(player, talentId, factor)
{
    /// <summary>
    /// Decides before the attempt begins, so that the state is set by the time the attempt is under
    /// way. The four states listed are the ones that start an attempt; any other gives no rival and
    /// therefore switches the buff off.
    /// </summary>
    public override void OnPreEnterState(PlayerState? last, PlayerState state)
    {
        var rival = state.m_eState is State.eLayup or State.ePrepareToShoot or State.eShoot or State.eDunk
            ? FindRival<TalentBuff_ReduceShootRate>(TalentBuff_ReduceShootRate.workDistance)
            : null;
        // Records whose talent is responsible, under this buff's kind, before the buff becomes
        // active.
        if (rival != null)
            m_player.m_buffSystem.SetAddBuffPlayer(rival, m_name);
        SetActive(rival != null);
    }
}

[Kind(BName.Vardun, starts: BState.Active), Gives(To.Rivals)]
public sealed class TalentBuff_Vardun(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor);

/// <summary>Shots and dunks suffer near a rival only, everything else always.</summary>
[Kind(BName.FeedBack_Vardun, starts: BState.Active)]
public sealed class FeedBack_Vardun(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor)
{
    public static readonly SharedParameter workDistance = new(TalentConditionParamID.DistToPlayer, Number.max);

    /// <summary>
    /// The pattern groups before the &amp;&amp;, so a shot rate or a dunk rate stays unchanged
    /// without a rival in range. Everything else goes to the base class with a count of 1, so
    /// several stacks have no more effect than one.
    /// </summary>
    public override PrecNumber ApplyFeedBackTalent(SkillSpecParam param, PrecNumber value, int index, int stackCount) =>
        param is SkillSpecParam.eShoot_rate or SkillSpecParam.eDunkCastRate && !HasRivalWithin(workDistance)
            ? value
            : base.ApplyFeedBackTalent(param, value, index, 1);
}

/// <summary>Changes values for each attempt that team-mates have scored (its row's first list) or missed (the second). Reads the row whose id is its kind.</summary>
[Kind(BName.NewFennit, starts: BState.Active), Gives(To.Mates)]
public sealed class TalentBuff_NewFennit(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    SpecialParameters specials;

    public override PrecNumber ApplyTalent(SkillSpecParam param, uint talentId, PrecNumber value, int index)
    {
        var row = (uint)m_name;
        // Both lists have to exist, even if only one of them has an entry for this parameter;
        // otherwise the value is returned untouched.
        if (!IsActive || specials.List(row, 0) == null || specials.List(row, 1) == null)
            return value;
        foreach (var mate in m_player.m_team)
        {
            // The holder's own attempts do not count, and a mate without the feedback buff has no
            // numbers to offer.
            if (mate == m_player || mate.Buff<FeedBack_NewFennit>() is not { } attempts)
                continue;
            value = Weighed(value, specials.Find(param, row, 0), attempts.SuccessCount);
            value = Weighed(value, specials.Find(param, row, 1), attempts.FaliedCount);
            // Stands inside the loop, so it is applied once for each mate that was counted and not
            // once at the end. Each mate works on the value the previous one left.
            value *= m_fixed;
        }
        return value;
    }
}

/// <summary>Counts its holder's attempts.</summary>
[Kind(BName.FeedBack_NewFennit, starts: BState.Active, timed: true)]
public sealed class FeedBack_NewFennit(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor)
{
    /// <summary>
    /// Read by TalentBuff_NewFennit on the team-mates; only OnEvent below raises it and the count
    /// of misses.
    /// </summary>
    public int SuccessCount { get; private set; }
    public int FaliedCount { get; private set; }

    public override void OnEvent(AnimEvent animEvent, Player sender, object? context)
    {
        // An event that settles no attempt gives null and must not be taken for a miss.
        if (Attempt.Scores(animEvent, context) is not { } scores)
            return;
        if (scores)
            SuccessCount++;
        else if (!m_player.isBeBlockShoot || !m_player.isBeBlockLayUpDunk)
            FaliedCount++;
    }
}

/// <summary>Once the holder has faked a shot, a defender who jumps for a block near him gives him a bonus, as long as he keeps the ball.</summary>
[Kind(BName.NewSkarrow, starts: BState.InActive, timed: true), Gives(To.Rivals)]
public sealed class TalentBuff_NewSkarrow(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    /// <summary>One countdown for all holders; it starts as soon as one of them has faked a shot.</summary>
    public static readonly SharedParameter ValidTime = new(TalentConditionParamID.ValidTime);
    public static readonly SharedParameter workDistance = new(TalentConditionParamID.DistToPlayer, Number.max);

    /// <summary>
    /// Set by the holder's fake. It lets the countdown run in GameUpdate and is one of the
    /// conditions in ActiveTalent.
    /// </summary>
    bool isFakePrepareShoot;
    bool isvalidateTime;

    /// <summary>
    /// Never answers true: losing the ball or the attack gives false, and otherwise null leaves the
    /// decision to ActiveTalent, which is the one to switch the buff on.
    /// </summary>
    protected override bool? ActiveWhile => Attacks && m_player.m_bWithBall ? null : false;

    public override void OnEvent(AnimEvent animEvent, Player sender, object? context)
    {
        if (animEvent == AnimEvent.eFakePrepareShoot)
            isFakePrepareShoot = true;
    }

    public override void GameUpdate(Number dt)
    {
        if (isFakePrepareShoot)
            ValidTime.Value -= dt;
        isvalidateTime |= ValidTime > Number.zero;
        base.GameUpdate(dt);
    }

    /// <summary>
    /// Called by the feedback buff of a rival who jumps to block. The holder must have faked and
    /// must still be holding the ball on the spot; once he has moved with it, the jump brings him
    /// nothing. The time comes from the caller and is handed on with the state.
    /// </summary>
    public void ActiveTalent(Number validTime)
    {
        if (isFakePrepareShoot && isvalidateTime && !m_player.m_bMovedWithBall && m_player.CurState() == State.eHold)
            SetState(BState.Active, validTime);
    }
}

[Kind(BName.FeedBack_NewSkarrow, starts: BState.Active)]
public sealed class FeedBack_NewSkarrow(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor)
{
    /// <summary>
    /// Separate from the parameter of the same name in TalentBuff_NewSkarrow, which is counted
    /// down; this one is only read, as the time given to the attacker's buff.
    /// </summary>
    public static readonly SharedParameter ValidTime = new(TalentConditionParamID.ValidTime);

    /// <summary>The holder jumps to block the attacker.</summary>
    public void ActiveTalent(Player attacker)
    {
        // The attacker must have the talent and be strictly closer than its workDistance; at
        // exactly that distance the jump gives nothing.
        if (attacker.Buff<TalentBuff_NewSkarrow>() is { } talent && m_player.GetDistToOther(attacker) < TalentBuff_NewSkarrow.workDistance)
            talent.ActiveTalent(ValidTime);
    }
}

/// <summary>Changes skill values once an attribute is high enough.</summary>
[Kind(BName.PlayerAddBuff_One, starts: BState.Active)]
public sealed class TalentBuff_PlayerAddBuff_One(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor)
{
    sealed record ContidionClass(uint attrID, uint attrConditionValue, uint SkillSpecParamID, Amount addValue)
    {
        /// <summary>Reads "attribute_least_parameter_value".</summary>
        public static ContidionClass Parse(string text)
        {
            // A text such as 3_80_12 followed by an amount means: if attribute 3 is at least 80,
            // apply the amount to parameter 12. Fewer than four parts or a part that is no number
            // throws, and as the list is filled by a field initializer, the buff then cannot be
            // constructed.
            var parts = text.Split('_');
            return new(
                uint.Parse(parts[0], CultureInfo.InvariantCulture),
                uint.Parse(parts[1], CultureInfo.InvariantCulture),
                uint.Parse(parts[2], CultureInfo.InvariantCulture),
                Amount.Parse(parts[3]));
        }
    }

    readonly List<ContidionClass> contidionClasses =
        [.. new TalentRow(talentId).Pieces(TalentConditionParamID.MultCondition, TalentRow.ERROR_CN).Select(ContidionClass.Parse)];

    /// <summary>The last condition that holds counts.</summary>
    public override PrecNumber ApplyTalent(SkillSpecParam param, uint talentId, PrecNumber value, int index)
    {
        if (!IsActive)
            return value;
        // Goes backwards and stops at the first hit, so amounts do not add up. If one parameter
        // has conditions at 80 and then at 90, an attribute of 95 gets only the second amount, and
        // 85 only the first. Rows should therefore list higher thresholds later.
        for (var i = contidionClasses.Count - 1; i >= 0; i--)
            if (contidionClasses[i].SkillSpecParamID == (uint)param && AttributeById(contidionClasses[i].attrID) >= contidionClasses[i].attrConditionValue)
                return contidionClasses[i].addValue.Apply(value);
        return value;
    }
}

/// <summary>Active while the holder is about to use certain skills.</summary>
[Kind(BName.PlayerAddBuff_Two, starts: BState.InActive)]
public sealed class TalentBuff_PlayerAddBuff_Two(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor)
{
    readonly List<uint> skillList = new TalentRow(talentId).Ids(TalentConditionParamID.MultCondition, TalentRow.ERROR_CN);

    /// <summary>
    /// Looks at the pending skill at every state entry, so the buff goes off again at the first
    /// entry without a pending skill or with one that is not in the list.
    /// </summary>
    public override void OnEnterState(PlayerState? last, PlayerState state) =>
        SetActive(m_player.m_toSkillInstance is { } pending && skillList.Contains(pending.skill.id));
}

/// <summary>Names two positions whose shots and two whose speed suffer against the holder.</summary>
[Kind(BName.MisalignmentExpert, starts: BState.Active), Gives(To.Rivals)]
public sealed class TalentBuff_MisalignmentExpert : AffectTalentBuff
{
    /// <summary>
    /// Filled by the talent's constructor and read by FeedBackBuff_MisalignmentExpert on the
    /// rivals, so the talent must exist before a rival takes on its holder. An empty array matches
    /// no position.
    /// </summary>
    internal static readonly PerMatch<int[]> _careerParamFirst = new([]);
    internal static readonly PerMatch<int[]> _careerParamSecond = new([]);

    public TalentBuff_MisalignmentExpert(Player player, uint talentId, Number factor) : base(player, talentId, factor)
    {
        // With fewer than two groups in the row neither array is written, so a half-filled row has
        // no effect on them.
        if (new TalentRow(talentId).Pieces(TalentConditionParamID.MultCondition) is not [var first, var second, ..])
            return;
        _careerParamFirst.Value = Positions(first);
        _careerParamSecond.Value = Positions(second);
    }

    /// <summary>
    /// Keeps the first two numbers and drops the rest: 1_3_5 gives 1 and 3. A part that is no whole
    /// number throws.
    /// </summary>
    static int[] Positions(string text) => [.. text.Split('_').Take(2).Select(position => int.Parse(position, CultureInfo.InvariantCulture))];
}

[Kind(BName.FeedBackBuff_MisalignmentExpert, starts: BState.None)]
public sealed class FeedBackBuff_MisalignmentExpert(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor)
{
    /// <summary>
    /// Whether this player's shot rate suffers; the flag after it does the same for his running
    /// speed. Both can be true if his position is in both lists.
    /// </summary>
    bool isActiveFirstPositon;
    bool isActiveSecondPositon;

    /// <summary>
    /// Runs when the player takes on an opponent to defend. If that opponent has the talent, this
    /// player's own position is looked up in the two lists, and the results stay in the flags for
    /// ApplyFeedBackTalent.
    /// </summary>
    public override void OnAssumeDefendTarget()
    {
        if (m_player.m_defenseTarget?.Buff<TalentBuff_MisalignmentExpert>() == null)
            return;
        isActiveFirstPositon = TalentBuff_MisalignmentExpert._careerParamFirst.Value.Contains((int)m_player.m_position);
        isActiveSecondPositon = TalentBuff_MisalignmentExpert._careerParamSecond.Value.Contains((int)m_player.m_position);
        SetState(BState.Active);
    }

    public override PrecNumber ApplyFeedBackTalent(SkillSpecParam param, PrecNumber value, int index, int stackCount)
    {
        // Each flag opens exactly one parameter: a player whose position is only in the first list
        // has his shot rate changed and his running speed returned as it came.
        if (!IsActive || !(param == SkillSpecParam.eShoot_rate && isActiveFirstPositon || param == SkillSpecParam.eRunSpeed && isActiveSecondPositon))
            return value;
        Debug.LogFormat("2204  命中率受影响 :{0}，移速受影响:{1} ，param:{2}--前value = {3}", isActiveFirstPositon, isActiveSecondPositon, param, value);
        // The count is fixed at 1, so the change is applied once however many stacks the caller
        // reports.
        var result = base.ApplyFeedBackTalent(param, value, index, 1);
        Debug.LogFormat("2204  后 value = {0}", result);
        return result;
    }
}
