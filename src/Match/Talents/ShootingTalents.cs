using System.Globalization;
using AnimEvent = Courtlark.Match.PlayerActionEventHandler.AnimEvent;

namespace Courtlark.Match;

/// <summary>A streak of good shots. The row says how far each outcome raises or lowers it.</summary>
[Kind(BName.AccurateShoot, starts: BState.Active)]
public sealed class TalentBuff_AccurateShoot(Player player, uint talentId, Number factor) : CountingTalent(player, talentId, factor)
{
    readonly int overlyCount = new TalentRow(talentId).OverlyingCount;
    readonly Dictionary<int, int> feedConditionList = Changes(new TalentRow(talentId).Item?.fadeCondition ?? "");

    /// <param name="condition">A <see cref="TalentFadeConditionID"/>.</param>
    public void ActiveTalent(int condition) =>
        SuccessCount = Math.Clamp(SuccessCount + feedConditionList.GetValueOrDefault(condition), 0, overlyCount);

    protected override void Record(SkillSpecParam param, SkillSpec spec, PrecNumber value, PrecNumber result)
    {
    }

    /// <summary>Reads "condition:change&amp;condition:change".</summary>
    static Dictionary<int, int> Changes(string text)
    {
        Dictionary<int, int> changes = [];
        foreach (var item in text.Split('&'))
        {
            var parts = item.Split(':');
            changes[int.Parse(parts[0], CultureInfo.InvariantCulture)] = int.Parse(parts[1], CultureInfo.InvariantCulture);
        }
        return changes;
    }
}

/// <summary>Each shot from certain areas that scores raises the next one's chance; a miss or a block starts over.</summary>
/// <param name="area">The flag of the shot event that tells whether the shot counts.</param>
public abstract class ShootingStreak(Player player, uint talentId, Number factor, int area) : CountingTalent(player, talentId, factor)
{
    public override void OnEvent(AnimEvent animEvent, Player sender, object? context)
    {
        if (animEvent != AnimEvent.eShoot || context is not IReadOnlyList<bool> flags || !flags[area])
            return;
        if (flags[Attempt.SCORED])
        {
            SuccessCount++;
            SetState(BState.Active);
        }
        else
        {
            ResetActive();
        }
    }

    public void ResetActive()
    {
        SuccessCount = 0;
        SetState(BState.InActive);
    }
}

[Kind(BName.AddSelfShootRate, starts: BState.Active, resets: false)]
public sealed class TalentBuff_AddSelfShootRate(Player player, uint talentId, Number factor)
    : ShootingStreak(player, talentId, factor, Attempt.INSIDE);

[Kind(BName.AddSelfFarShootRate, starts: BState.Active, resets: false)]
public sealed class TalentBuff_AddSelfFarShootRate(Player player, uint talentId, Number factor)
    : ShootingStreak(player, talentId, factor, Attempt.FAR);

[Kind(BName.AccuarteControl, starts: BState.Active)]
public sealed class TalentBuff_AcurrateControl(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);

[Kind(BName.AddShootRateByPass, starts: BState.Active, resets: false), Gives(To.Team, credited: true)]
public sealed class TalentBuff_AddShootRateByPass(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    public static readonly SharedParameter ValidTime = new(TalentConditionParamID.ValidTime);
}

/// <summary>Whoever catches the pass of a holder shoots better for a while, once, unless he passes on.</summary>
[Kind(BName.FeedBack_AddShootRateByPass, starts: BState.None, timed: true)]
public sealed class FeedBackBuff_AddShootRateByPass(Player player, uint talentId, Number factor) : OneUseFeedback(player, talentId, factor)
{
    public override void OnEvent(AnimEvent animEvent, Player sender, object? context)
    {
        if (animEvent == AnimEvent.ePass && IsActive)
            SetState(BState.None);
        else if (animEvent == AnimEvent.eCatchPassBall && match.mCurScene.mBall?.m_passer is { } passer
            && passer.m_team == m_player.m_team && passer.IsActive(BName.AddShootRateByPass))
            SetState(BState.Active, TalentBuff_AddShootRateByPass.ValidTime);
    }
}

[Kind(BName.AtAnyTime, starts: BState.Active)]
public sealed class TalentBuff_AtAnyTime(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor);

/// <summary>Only marks the passer: the bonus is with those who catch.</summary>
[Kind(BName.BestAssist, starts: BState.Active, timed: true), Gives(To.Mates)]
public sealed class TalentBuff_BestAssist(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor);

/// <summary>A bonus for a while after a holder's pass, as long as the catcher attacks with the ball.</summary>
[Kind(BName.FeedBack_BestAssist, starts: BState.InActive, timed: true)]
public sealed class FeedBack_BestAssist(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor)
{
    public static readonly SharedParameter ValidTime = new(TalentConditionParamID.ValidTime);

    protected override bool? ActiveWhile => Attacks && m_player.m_bWithBall ? null : false;

    public override void OnEvent(AnimEvent animEvent, Player sender, object? context)
    {
        if (animEvent == AnimEvent.eCatchPassBall && match.mCurScene.mBall?.m_passer?.Buff<TalentBuff_BestAssist>() != null)
            SetState(BState.Active, ValidTime);
    }
}

[Kind(BName.BestDisturb, starts: BState.Active)]
public sealed class TalentBuff_BestDisturb(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor);

/// <summary>Raises attributes and skill values when enough players of certain positions are on a team.</summary>
[Kind(BName.BasketExpert, starts: BState.Active)]
public sealed class TalentBuff_BasketExpert(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor)
{
    enum AddAttrType : uint
    {
        None,
        AddPlayerAttr,
        AddSkillSpecialParm,
    }

    /// <param name="Param">An attribute id or a <see cref="SkillSpecParam"/>.</param>
    /// <param name="count">How many players of the positions it takes.</param>
    sealed record BasketExpertParms(AddAttrType addType, uint Param, int count, PositionType[] jobID, Amount addValue)
    {
        public static BasketExpertParms Parse(string text)
        {
            var parts = text.Split('-');
            return new(
                (AddAttrType)uint.Parse(parts[0], CultureInfo.InvariantCulture),
                uint.Parse(parts[1], CultureInfo.InvariantCulture),
                int.Parse(parts[2], CultureInfo.InvariantCulture),
                [.. parts[3].Split('+').Select(position => (PositionType)uint.Parse(position, CultureInfo.InvariantCulture))],
                Amount.Parse(parts[4]));
        }

        public bool Applies(Team team)
        {
            var found = 0;
            foreach (var member in team)
                if (jobID.Contains(member.m_position))
                    found++;
            return found >= count;
        }
    }

    /// <summary>By the side whose players are counted: the first is the holder's own, any other that of his rivals.</summary>
    readonly OrderedDictionary<int, OrderedDictionary<uint, BasketExpertParms>> conditionParms = Conditions(talentId);

    /// <summary>Adds to the final attributes of the player; called once, when he is set up.</summary>
    public void GetAttrAddValue(Player player)
    {
        if (player.m_finalAttrs is not { } attributes)
            return;
        var names = ConfigManager.Instance.GetConfig<AttrNameConfig>();
        foreach (var (side, items) in conditionParms)
            foreach (var item in items.Values)
            {
                if (item.addType != AddAttrType.AddPlayerAttr || !item.Applies(TeamOf(side, player)))
                    continue;
                var symbol = names.GetAttrSymbol(item.Param);
                if (!attributes.TryGetValue(symbol, out var value))
                    continue;
                attributes[symbol] = item.addValue.IsFactor
                    ? (uint)((Number)value * item.addValue.Value).floor
                    : value + (uint)(int)item.addValue.Value;
            }
    }

    public override PrecNumber ApplyTalent(SkillSpecParam param, uint talentId, PrecNumber value, int index)
    {
        if (!IsActive)
            return value;
        foreach (var (side, items) in conditionParms)
            if (items.TryGetValue((uint)param, out var item) && item.addType == AddAttrType.AddSkillSpecialParm && item.Applies(TeamOf(side, m_player)))
                value = item.addValue.Apply(value);
        return value;
    }

    static Team TeamOf(int side, Player player) => side == (int)Team.Side.eHome ? player.m_team : player.rivalTeam;

    /// <summary>Reads "side_item|item*side_item", an item being "type-parameter-count-position+position-value".</summary>
    static OrderedDictionary<int, OrderedDictionary<uint, BasketExpertParms>> Conditions(uint talentId)
    {
        OrderedDictionary<int, OrderedDictionary<uint, BasketExpertParms>> conditions = [];
        foreach (var entry in new TalentRow(talentId).Pieces(TalentConditionParamID.MultCondition, TalentRow.ERROR_CN))
        {
            var parts = entry.Split('_');
            OrderedDictionary<uint, BasketExpertParms> items = [];
            if (!conditions.TryAdd(int.Parse(parts[0], CultureInfo.InvariantCulture), items))
                continue;
            foreach (var item in parts[1].Split('|').Select(BasketExpertParms.Parse))
                items[item.Param] = item;
        }
        return conditions;
    }
}

[Kind(BName.AddBallOwnerSpeed, starts: BState.InActive)]
public sealed class TalentBuff_AddBallOwnerSpeed(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor)
{
    protected override bool? ActiveWhile => m_player.m_bWithBall;
}

[Kind(BName.AddBallOwnerSpeedAfterCrossOver, starts: BState.None, timed: true)]
public sealed class TalentBuff_AddBallOwnerSpeedAfterCrossOver(Player player, uint talentId, Number factor)
    : TimedTalent<TalentBuff_AddBallOwnerSpeedAfterCrossOver>(player, talentId, factor);

[Kind(BName.AddSpeedAfterCatchBall, starts: BState.None, timed: true)]
public sealed class TalentBuff_AddSpeedAfterCatchBall(Player player, uint talentId, Number factor)
    : TimedTalent<TalentBuff_AddSpeedAfterCatchBall>(player, talentId, factor);

[Kind(BName.AddBackToBack, starts: BState.Active, resets: false)]
public sealed class TalentBuff_AddBackToBack(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);

[Kind(BName.AddBackToBackNew, starts: BState.Active, resets: false)]
public sealed class TalentBuff_AddBackToBackNew(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);
