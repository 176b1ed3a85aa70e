using System.Globalization;
using AnimEvent = Courtlark.Match.PlayerActionEventHandler.AnimEvent;
using State = Courtlark.Match.PlayerState.State;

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

/// <summary>The streak of shots from inside the three-point line.</summary>
[Kind(BName.AddSelfShootRate, starts: BState.Active, resets: false)]
public sealed class TalentBuff_AddSelfShootRate(Player player, uint talentId, Number factor)
    : ShootingStreak(player, talentId, factor, Attempt.INSIDE);

/// <summary>The streak of threes.</summary>
[Kind(BName.AddSelfFarShootRate, starts: BState.Active, resets: false)]
public sealed class TalentBuff_AddSelfFarShootRate(Player player, uint talentId, Number factor)
    : ShootingStreak(player, talentId, factor, Attempt.FAR);

/// <summary>After enough mid-range shots that scored, the next shot has a bonus.</summary>
[Kind(BName.DetonationTime, starts: BState.InActive)]
public sealed class TalentBuff_DetonationTime(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    readonly SkillRates skill = new(player, talentId, GameConst.DETONATION_TIME);
    readonly List<int> _skillActiveOverlyingCount = new TalentRow(talentId).Counts(TalentConditionParamID.SkillActiveOverlyingCount);

    uint SuccessCount;

    /// <summary>The bonus is earned and waits for the next shot.</summary>
    bool isActive;

    public override void OnEvent(AnimEvent animEvent, Player sender, object? context)
    {
        if (animEvent != AnimEvent.eShoot || Attempt.Scores(animEvent, context) is not { } scores)
            return;
        if (IsActive)
        {
            SetState(BState.InActive);
            SuccessCount = 0;
            isActive = false;
        }
        else if (scores && sender.area == Area.eMiddle && match.m_random.value <= skill.Total && skill.IsLearned)
        {
            SuccessCount++;
            if (SuccessCount < _skillActiveOverlyingCount.AtLevel(skill.Level))
                return;
            isActive = true;
            SetState(BState.Active);
        }
    }

    public override void OnEnterState(PlayerState? last, PlayerState state)
    {
        if (state.m_eState != State.eShoot)
            return;
        if (isActive)
            ActiveTalent(m_player, null, m_buffID);
        Debug.LogFormat("-----天赋2143-当前状态：{0}，激活 ： {1} ", state, m_state);
    }
}

/// <summary>Better shots after a miss from the middle distance, until one scores.</summary>
[Kind(BName.MiddleShootUngoal, starts: BState.InActive, resets: false)]
public sealed class TalentBuff_MiddleShootUngoal(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor)
{
    /// <summary>The area in which the holder took off.</summary>
    Area currArea;

    public override void OnEvent(AnimEvent animEvent, Player sender, object? context)
    {
        if (animEvent == AnimEvent.eLeaveGround)
            currArea = sender.area;
        else if (animEvent == AnimEvent.eShoot && Attempt.Scores(animEvent, context) is { } scores && (scores || currArea == Area.eMiddle))
            SetActive(!scores);
    }
}

/// <summary>Every goal makes the holder harder to disturb, every dunk harder to block, up to five times.</summary>
[Kind(BName.FlyingAttacker, starts: BState.Active)]
public sealed class TalentBuff_FlyAttacker(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor)
{
    const int MAXOVERNUM = 5;

    readonly Number mIgnoreDisturb = new TalentRow(talentId).Value(TalentConditionParamID.IgnoreDisturbAdd);
    readonly Number mIgnoreBlock = new TalentRow(talentId).Value(TalentConditionParamID.IgnoreBlockAdd);

    public int mOverDunkTimes;
    public int mOverShootTimes;

    /// <summary>Dunks that cannot be blocked throw down who stands near.</summary>
    public bool HitDown { get; set; } = new TalentRow(talentId).Value(TalentConditionParamID.HitDown) == Number.one;

    public override void OnGoal(UBasket basket, UBasketball ball)
    {
        if (ball.m_actor != m_player)
            return;
        if (ball.m_isDunk)
            mOverDunkTimes = Math.Min(mOverDunkTimes + 1, MAXOVERNUM);
        else
            mOverShootTimes = Math.Min(mOverShootTimes + 1, MAXOVERNUM);
    }

    public override PrecNumber ApplyTalent(SkillSpecParam param, uint talentId, PrecNumber value, int index)
    {
        Debug.Assert(param is SkillSpecParam.eIgnore_Disturb or SkillSpecParam.eIgnore_Block);
        var (times, add) = param == SkillSpecParam.eIgnore_Disturb ? (mOverShootTimes, mIgnoreDisturb) : (mOverDunkTimes, mIgnoreBlock);
        var result = base.ApplyTalent(param, talentId, value, index) * (Number.one + add * times);
        Debug.LogFormat("apply param:{0} over times:{1} value {2}, player:{3}", param, times, result, m_player);
        return result;
    }
}

/// <summary>Grows with every goal of the holder; its feedback does the same for the rivals, and shots compare the two.</summary>
[Kind(BName.Vengeance, starts: BState.Active), Gives(To.Rivals)]
public sealed class TalentBuff_Vengeance(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    SpecialParameters specials;
    int SuccessCount;

    protected override void Give(Player receiver)
    {
        base.Give(receiver);
        receiver.Buff<FeedBackBuff_Vengeance>()?.SetState(BState.Active);
    }

    public override void OnEvent(AnimEvent animEvent, Player sender, object? context)
    {
        if (Attempt.Scores(animEvent, context) == true)
            SuccessCount++;
    }

    /// <summary>The number is always added, and read from the row whose id is the kind.</summary>
    public override PrecNumber ApplyTalent(SkillSpecParam param, uint talentId, PrecNumber value, int index) =>
        IsActive ? (value + (specials.Find(param, (uint)m_name, 0)?.value ?? Number.zero) * SuccessCount) * m_fixed : value;
}

[Kind(BName.FeedBack_Vengeance, starts: BState.Active, timed: true)]
public sealed class FeedBackBuff_Vengeance(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor)
{
    SpecialParameters specials;
    int SuccessCount;

    public override void OnEvent(AnimEvent animEvent, Player sender, object? context)
    {
        if (Attempt.Scores(animEvent, context) == true)
            SuccessCount++;
    }

    public override PrecNumber ApplyFeedBackTalent(SkillSpecParam param, PrecNumber value, int index, int stackCount) =>
        (value + (specials.Find(param, buffID, 0)?.value ?? Number.zero) * SuccessCount) * m_fixed;
}

/// <summary>Changes the holder's shots for each attempt that team-mates have scored (its row's first list) or missed (the second). Reads the row whose id is its kind.</summary>
[Kind(BName.NewFennit, starts: BState.Active), Gives(To.Mates)]
public sealed class TalentBuff_NewFennit(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    SpecialParameters specials;

    public override PrecNumber ApplyTalent(SkillSpecParam param, uint talentId, PrecNumber value, int index)
    {
        var row = (uint)m_name;
        if (!IsActive || specials.List(row, 0) == null || specials.List(row, 1) == null)
            return value;
        foreach (var mate in m_player.m_team)
        {
            if (mate == m_player || mate.Buff<FeedBack_NewFennit>() is not { } attempts)
                continue;
            value = Weighed(value, specials.Find(param, row, 0), attempts.SuccessCount);
            value = Weighed(value, specials.Find(param, row, 1), attempts.FaliedCount);
            value *= m_fixed;
        }
        return value;
    }
}

/// <summary>Counts its holder's attempts.</summary>
[Kind(BName.FeedBack_NewFennit, starts: BState.Active, timed: true)]
public sealed class FeedBack_NewFennit(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor)
{
    public int SuccessCount { get; private set; }
    public int FaliedCount { get; private set; }

    public override void OnEvent(AnimEvent animEvent, Player sender, object? context)
    {
        if (Attempt.Scores(animEvent, context) is not { } scores)
            return;
        if (scores)
            SuccessCount++;
        else if (!m_player.isBeBlockShoot || !m_player.isBeBlockLayUpDunk)
            FaliedCount++;
    }
}

/// <summary>With each of the holder's goals, his rivals shoot, rebound and block worse.</summary>
[Kind(BName.Demoralize, starts: BState.Active), Gives(To.Rivals)]
public sealed class TalentBuff_Demoralize(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor);

/// <summary>Each goal of a rival with the talent weighs on the player, up to the row's count.</summary>
[Kind(BName.FeedBackBuff_Demoralize, starts: BState.Active)]
public sealed class FeedBackBuff_Demoralize(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor)
{
    readonly Number Count = new TalentRow(talentId).Value(TalentConditionParamID.MultCondition);
    int _enterTimes;

    public override void OnGoal(UBasket basket, UBasketball ball)
    {
        if (ball.m_actor is not { } scorer || scorer.m_team == m_player.m_team || scorer.Buff<TalentBuff_Demoralize>() == null
            || _enterTimes >= Count)
            return;
        _enterTimes++;
        Debug.LogFormat("-------天赋2211，{0} 当前进球者：{1},叠加次数{2} {3}", m_player.m_name, scorer, _enterTimes, Count);
    }

    public override PrecNumber ApplyFeedBackTalent(SkillSpecParam param, PrecNumber value, int index, int stackCount)
    {
        if (_enterTimes == 0 || param is not (SkillSpecParam.eShoot_rate or SkillSpecParam.eRebound_height or SkillSpecParam.eBlock_rate))
            return value;
        Debug.LogFormat("---2211 当前触发球员:{0}，触发buff：{1} 触发前value{2} ---{3}", m_player.m_name, param, value, _enterTimes);
        var result = base.ApplyFeedBackTalent(param, value, 0, _enterTimes);
        Debug.LogFormat("---2211 当前触发球员:{0}，触发buff：{1} 触发后value{2}", m_player.m_name, param, result);
        return result;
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
