/*
 * Decides when talents that bear on running are active, and works out the sprint that follows a
 * call for the ball. Most classes hold no state of their own: ActiveWhile derives the answer from
 * the match situation. The two talents that slow rivals come in pairs, where the talent holds the
 * shared distance and the feedback buff on the rival's side tests it. The sprint is driven from
 * outside instead: ActiveTalent starts it and takes the stamina, then ApplyTalent changes values
 * while it is active.
 */
using System.Globalization;

namespace Courtlark.Match;

[Kind(BName.AddBallOwnerSpeed, starts: BState.InActive)]
public sealed class TalentBuff_AddBallOwnerSpeed(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor)
{
    /// <summary>
    /// Excludes the condition of Durrowen, which needs the holder to be without the ball, so the
    /// two never hold for one player at once.
    /// </summary>
    protected override bool? ActiveWhile => m_player.m_bWithBall;
}

/// <summary>The holder runs faster while he attacks without the ball.</summary>
[Kind(BName.Durrowen, starts: BState.InActive)]
public sealed class TalentBuff_Durrowen(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    protected override bool? ActiveWhile => Attacks && !m_player.m_bWithBall;
}

/// <summary>A defender whose man has got away from him runs faster.</summary>
[Kind(BName.AddSpeedAfterOutAOD, starts: BState.InActive)]
public sealed class TalentBuff_AddSpeedOutOfAOD(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor)
{
    /// <summary>
    /// Without a defense target the pattern fails and the answer is false, so a defender who marks
    /// nobody gets nothing.
    /// </summary>
    protected override bool? ActiveWhile => Defends && m_player.m_defenseTarget is { m_AOD.m_zone: AOD.Zone.eInvalid };
}

[Kind(BName.ReduceBallOwnerSpeed, starts: BState.Active, resets: false), Gives(To.Rivals)]
public sealed class TalentBuff_ReduceBallOwnerSpeed(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    /// <summary>
    /// Read by the feedback buff, which measures from the slowed player's side.
    /// </summary>
    public static readonly SharedParameter workDistance = new(TalentConditionParamID.DistToBallOwner, Number.two);
}

[Kind(BName.FeedBack_ReduceBallOwnerSpeed, starts: BState.None)]
public sealed class FeedBackBuff_ReduceBallOwnerSpeed(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor)
{
    /// <summary>
    /// Possession is tested first, so rivals are searched only while this player has the ball.
    /// </summary>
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
        // Kind names no starting state for this class, so the constructor activates the buff
        // itself, as its last step.
        SetState(BState.Active);
    }
}

[Kind(BName.FeedBack_ReducePlayerSpeed, starts: BState.None)]
public sealed class FeedBackBuff_ReducePlayerSpeed(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor)
{
    /// <summary>
    /// Possession plays no part here, unlike in the feedback for the ball owner.
    /// </summary>
    protected override bool? ActiveWhile => FindRival<TalentBuff_ReducePlayerSpeed>(TalentBuff_ReducePlayerSpeed.workDistance) != null;
}

/// <summary>Sprinting, the holder may run over the man he plays against.</summary>
[Kind(BName.RushHit, starts: BState.Active, resets: false)]
public sealed class TalentBuff_RushHit(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);

/// <summary>A call for the ball near a team-mate starts a sprint that costs stamina. Each position has its own.</summary>
[Kind(BName.RequireBallRush, starts: BState.InActive, timed: true)]
public sealed class TalentBuff_RequireBallRush(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor)
{
    public static readonly SharedParameter workDistance = new(TalentConditionParamID.DistToPlayer);

    sealed record RequireBallRushData(Number rushTime, Number staminaCost, Amount rushSpeed);

    /// <summary>
    /// A position without an entry has no sprint: the lookups then give null, and neither stamina
    /// nor values change.
    /// </summary>
    readonly Dictionary<PositionType, RequireBallRushData> rushCondition = Rushes(talentId);

    public void ActiveTalent(PositionType position)
    {
        foreach (var mate in m_player.m_team)
        {
            // The limit is exclusive: a mate at exactly workDistance is too far away.
            if (mate == m_player || MatchUtils.HorizonalDistance(m_player.position, mate.position) >= workDistance)
                continue;
            if (rushCondition.GetValueOrDefault(position) is { } rush && m_player.m_stamina.m_curStamina >= rush.staminaCost)
            {
                SetState(BState.Active, rush.rushTime);
                m_player.m_stamina.ConsumeStamina(rush.staminaCost);
            }
            // The first mate near enough settles the call, whether or not the stamina sufficed, so
            // one call charges at most once.
            return;
        }
    }

    /// <summary>
    /// Time and cost came from the position passed to ActiveTalent, but the speed is looked up by
    /// the player's own position.
    /// </summary>
    public override PrecNumber ApplyTalent(SkillSpecParam param, uint talentId, PrecNumber value, int index) =>
        IsActive && rushCondition.GetValueOrDefault(m_player.m_position) is { } rush ? rush.rushSpeed.Apply(value) : value;

    /// <summary>Reads "position_seconds-stamina-speed*position_...".</summary>
    static Dictionary<PositionType, RequireBallRushData> Rushes(uint talentId)
    {
        Dictionary<PositionType, RequireBallRushData> rushes = [];
        foreach (var piece in new TalentRow(talentId).Pieces(TalentConditionParamID.MultCondition, TalentRow.ERROR_CN))
        {
            var parts = piece.Split('_');
            // "1_3-20-5" gives position value 1 a sprint of 3 seconds for 20 stamina, with 5
            // parsed as the speed. As the hyphen separates, no number can carry a minus sign.
            var numbers = parts[1].Split('-');
            rushes[(PositionType)uint.Parse(parts[0], CultureInfo.InvariantCulture)] =
                new(Number.Parse(numbers[0]), Number.Parse(numbers[1]), Amount.Parse(numbers[2]));
        }
        return rushes;
    }
}
