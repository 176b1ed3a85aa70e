/*
 * Holds talents around shots, dunks and blocks, together with the feedback buffs that some of them
 * put on rivals. Many classes only tie a kind to its starting state and leave the work to their
 * base class. The others decide when they are active, through ActiveWhile, a look around in
 * GameUpdate or the entry and exit of player states, and some add a random roll from the match. A
 * talent changes its holder's values in ApplyTalent, and a feedback buff changes a rival's in
 * ApplyFeedBackTalent. Static parameters are shared between the holders of a talent, while
 * counters and flags belong to one buff.
 */
using AnimEvent = Courtlark.Match.PlayerActionEventHandler.AnimEvent;
using State = Courtlark.Match.PlayerState.State;

namespace Courtlark.Match;

[Kind(BName.Brask, starts: BState.Active, resets: false)]
public sealed class TalentBuff_Brask(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);

[Kind(BName.ShootAfterBlock, starts: BState.Active, resets: false)]
public sealed class TalentBuff_ShootAfterBlock(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor)
{
    /// <summary>The chance to follow a blocked shot with another one.</summary>
    public readonly Number skillActiveReate = new TalentRow(talentId).Value(TalentConditionParamID.SkillActiveRate);
}

[Kind(BName.ShootStrength, starts: BState.Active, resets: false)]
public sealed class TalentBuff_ShootStrength(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor);

[Kind(BName.ShootStrengthChange, starts: BState.Active)]
public sealed class TalentBuff_ShootStrengthChange(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor);

[Kind(BName.StrengthenFarShoot, starts: BState.Active, resets: false)]
public sealed class TalentBuff_StrengthenFarShoot(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);

[Kind(BName.StrongDisturb, starts: BState.Active, resets: false)]
public sealed class TalentBuff_StrongDisturb(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);

[Kind(BName.SuicideTime, starts: BState.Active, greeting: ">>>>>, SuicideTime.ctor")]
public sealed class TalentBuff_SuicideTime(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);

[Kind(BName.TruthOfAttack, starts: BState.Active)]
public sealed class TalentBuff_TruthOfAttack(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor);

[Kind(BName.TruthOfLastSkill, starts: BState.Active)]
public sealed class TalentBuff_TruthOfLastSkill(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor);

/// <summary>Active diagonally to the basket, 30 to 60 degrees off the baseline.</summary>
[Kind(BName.TruthOfShoot, starts: BState.InActive)]
public sealed class TalentBuff_TruthOfShoot(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    protected override bool? ActiveWhile => IsDiagonal(Vector3.Angle(m_player.dirToBasket, Vector3.right));

    /// <summary>
    /// Angles run from 0 to 180 degrees, so each side of the basket needs its own range: 45 and its
    /// mirror image 135 pass, while 10 and 90 fail. The four limits themselves pass.
    /// </summary>
    public static bool IsDiagonal(Number angle) => angle >= 30 && angle <= 60 || angle >= 120 && angle <= 150;
}

/// <summary>
/// FeedBack_TraditionalCore looks for this type among the rivals' buffs, so the class has to stay
/// distinct although it adds no code of its own.
/// </summary>
[Kind(BName.TraditionalCoreOfBack, starts: BState.InActive), Gives(To.Rivals, optional: true)]
public sealed class TalentBuff_TraditionalCoreOfBack(Player player, uint talentId, Number factor) : ShotSkillTalent(player, talentId, factor);

/// <summary>Active with at most one rival near by.</summary>
[Kind(BName.TraditionalCoreOfSolo, starts: BState.InActive), Gives(To.Rivals, optional: true)]
public sealed class TalentBuff_TraditionalCoreOfSolo(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    public static readonly SharedParameter workDistance = new(TalentConditionParamID.DistToPlayer, Number.max);

    protected override bool? ActiveWhile
    {
        get
        {
            var near = 0;
            foreach (var rival in m_player.rivalTeam)
                if (m_player.GetDistToOther(rival) <= workDistance)
                    near++;
            // A rival at exactly workDistance is counted. With none or one in range the answer is
            // true, from the second on it is false.
            return near < 2;
        }
    }
}

/// <summary>Active near a rival with either of the two talents; if several have one, the last of them decides.</summary>
[Kind(BName.FeedBack_TraditionalCore, starts: BState.InActive)]
public sealed class FeedBack_TraditionalCore(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor)
{
    public static readonly SharedParameter workDistance = new(TalentConditionParamID.DistToPlayer, Number.max);

    protected override bool? ActiveWhile
    {
        get
        {
            // Stays null if no rival has either talent, which is a different answer from false,
            // given when the rival who decides is too far away. Each match overwrites the one
            // before, so the order of the team matters.
            bool? near = null;
            foreach (var rival in m_player.rivalTeam)
                if (rival.Buff<TalentBuff_TraditionalCoreOfSolo>() != null || rival.Buff<TalentBuff_TraditionalCoreOfBack>() != null)
                    near = m_player.GetDistToOther(rival) <= workDistance;
            return near;
        }
    }
}

[Kind(BName.UseSkillToAddAntiDiturb, starts: BState.None)]
public sealed class TalentBuff_UseSkillToAddAntiDiturb(Player player, uint talentId, Number factor)
    : ShotSkillTalent(player, talentId, factor, TalentRow.ERROR);

[Kind(BName.UnbendingLayUpShot, starts: BState.Active)]
public sealed class TalentBuff_UnbendingLayUpShot(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor)
{
    /// <summary>The chance to follow a blocked layup or dunk with a shot.</summary>
    public readonly Number skillActiveReate = new TalentRow(talentId).Value(TalentConditionParamID.SkillActiveRate);
}

/// <summary>A certain dunk ignores blockers, the likelier the stronger the holder is. The first dunk of a match counts whatever its skill.</summary>
[Kind(BName.WillfulDunk, starts: BState.Active)]
public sealed class TalentBuff_WillfulDunk(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    readonly Number _skillId = new TalentRow(talentId).Value(TalentConditionParamID.MultCondition);

    /// <summary>By the role of the rival.</summary>
    readonly Dictionary<uint, Number> hedgingResults = Contests(player);

    /// <summary>
    /// Works out, once for each rival while the buff is being constructed, how likely a dunk beats
    /// his block, from the strength of both players at that moment. It reads the skill's level 1
    /// entry whatever level the holder has. If the skill, the level or the attribute list is
    /// missing, or the list has fewer than three numbers, the table stays empty.
    /// </summary>
    static Dictionary<uint, Number> Contests(Player player)
    {
        Dictionary<uint, Number> results = [];
        if (ConfigManager.Instance.GetConfig<SkillConfig>().GetSkill(GameConst.WILLFUL_DUNK)?.levels.GetValueOrDefault(1u)
                ?.special_hedging_attrs.GetValueOrDefault(4u) is not [var even, var least, var most, ..])
            return results;
        var contest = new HedgingHelper("BlockDunkMiddle");
        foreach (var rival in player.rivalTeam)
        {
            results[rival.m_id] = contest.CalcSpecialHedging(player.Attribute("strength"), rival.Attribute("strength"), even, least, most, null);
            Debug.LogFormat("--2203--id 值 ,{0},{1}", rival.m_id, results[rival.m_id]);
        }
        return results;
    }

    /// <summary>
    /// Only ever switches the buff on. A dunk with another skill leaves the state alone, which is
    /// why the first dunk counts: the buff starts active, and nothing here ends that before the
    /// first dunk is over.
    /// </summary>
    public override void OnEnterState(PlayerState? last, PlayerState state)
    {
        if (state.m_eState != State.eDunk || m_player.m_skillSystem.GetCurSkill() is not { } dunk)
            return;
        Debug.LogFormat("--2203-----当前扣篮技能id {0} 需要:{1}", dunk.skill.id, _skillId);
        if (dunk.skill.id == _skillId)
            SetState(BState.Active);
    }

    /// <summary>
    /// Ends the effect with the dunk, whatever its skill was, so that a later dunk has to qualify
    /// through OnEnterState.
    /// </summary>
    public override void OnExitState(PlayerState state)
    {
        if (state.m_eState != State.eDunk)
            return;
        Debug.Log("--2203----失效");
        SetState(BState.InActive);
    }

    /// <summary>
    /// Rolls anew on each call, so asking twice about one blocker can give two answers. With a rate
    /// of 0.3, a roll of 0.29 succeeds and 0.3 fails. A blocker without an entry in the table gets
    /// the default rate. No random number is drawn while the buff is inactive.
    /// </summary>
    public bool GetActiveRate(Player blocker)
    {
        if (!IsActive)
            return false;
        var random = match.m_random.value;
        var rate = hedgingResults.GetValueOrDefault(blocker.m_id);
        Debug.LogFormat("--2203----盖帽者：{0}   随机值：{1},对抗结果{2},结果：{3}", blocker.m_name, random, rate, random < rate);
        return random < rate;
    }
}

/// <summary>Without a team-mate near him, the holder may dunk so that he cannot be blocked from behind.</summary>
[Kind(BName.SolitaryGallbladderBuckle, starts: BState.InActive)]
public sealed class TalentBuff_SolitaryGallbladderBuckle : AffectTalentBuff
{
    /// <summary>
    /// Written by the constructor and read by the static IsPlayerIsolated. The holders of this
    /// talent share it, so the last one constructed with a usable level sets the distance.
    /// </summary>
    static readonly PerMatch<Number> workDistance = new(Number.zero);

    readonly SkillRates skill;

    /// <summary>The result of the last look around.</summary>
    public bool IsPlayerIsolatedFlag;

    public TalentBuff_SolitaryGallbladderBuckle(Player player, uint talentId, Number factor) : base(player, talentId, factor)
    {
        skill = new(player, talentId, GameConst.SOLITARY_GALLBLADDER_BUCKLE);
        var distances = new TalentRow(talentId).Numbers(TalentConditionParamID.MultCondition);
        // Levels count from 1, so a list of three distances serves levels 1 to 3. A skill that is
        // not learned, or is beyond the list, leaves the shared distance as it was.
        if (skill.Level >= 1 && skill.Level <= distances.Count)
            workDistance.Value = distances.AtLevel(skill.Level);
    }

    /// <summary>
    /// Isolated means that every team-mate is farther away than workDistance; one at exactly that
    /// distance already spoils it. The player himself is skipped, since his distance to himself
    /// would otherwise count, and a team without others gives true.
    /// </summary>
    public static bool IsPlayerIsolated(Team team, Player player)
    {
        foreach (var member in team)
            if (member != player && player.GetDistToOther(member) <= workDistance)
                return false;
        return true;
    }

    public override void GameUpdate(Number dt)
    {
        base.GameUpdate(dt);
        // During the tip-off the flag and the state keep their last values.
        if (MatchPhase == MatchState.State.eTipOff)
            return;
        IsPlayerIsolatedFlag = IsPlayerIsolated(m_player.m_team, m_player);
        // Sets the state only when the answer has changed, rather than in every step.
        if (IsPlayerIsolatedFlag != IsActive)
            SetActive(IsPlayerIsolatedFlag);
    }

    /// <summary>
    /// Rolls against the total rate of the skill and reports the activation at once on success, so
    /// a call is more than a query: it uses up a random number and may trigger the talent. An
    /// inactive buff returns before the roll.
    /// </summary>
    public bool GetActiveRate()
    {
        if (!IsActive)
            return false;
        var success = match.m_random.value < skill.Total;
        if (success)
            ActiveTalent(m_player, null, m_buffID);
        Debug.LogFormat("-----天赋2140-GetActiveRate 激活等级: {0} 概率： {1}  强化等级 ：{2}  强化概率: {3}，是否激活：{4}，生效距离：{5}", skill.Level, skill.Rate,
            skill.StrengthLevel, skill.ExtraRate, success, workDistance.Value);
        return success;
    }
}

/// <summary>A far shot of a rested holder may be immune to blocks from behind, and narrows the rivals' angle for blocks.</summary>
[Kind(BName.UltimateRule, starts: BState.InActive), Gives(To.Rivals)]
public sealed class TalentBuff_UltimateRule(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    static readonly PerMatch<HedgingHelper> _ultimateRuleHedging = new(() => new("UltimateRuleRate"));

    readonly SkillRates skill = new(player, talentId, GameConst.ULTIMATE_RULE);
    readonly Number _ultimateRulePara = ConfigManager.Instance.GetConfig<HedgingConfig>().GetAttribute("para", "UltimateRulePara");

    /// <summary>The share of the greatest stamina that each level of the skill takes.</summary>
    readonly List<Number> staminaList = new TalentRow(talentId).Numbers(TalentConditionParamID.MultCondition);
    /// <summary>
    /// Starts at one, the whole of the stamina, so a skill level without an entry in staminaList
    /// demands a fully rested holder.
    /// </summary>
    Number curLevelStamina = Number.one;
    /// <summary>
    /// The outcome of the roll for the current shot, kept apart from the buff state because
    /// OnActiveTalent needs it later, when the ball leaves the hand.
    /// </summary>
    bool isActive;

    public override void OnEnterState(PlayerState? last, PlayerState state)
    {
        // Everything but a shot from the far area clears the previous outcome, including the
        // immunity on the player, which outlasts the buff state and is not reset by OnExitState.
        if (state.m_eState != State.eShoot || m_player.area != Area.eFar)
        {
            isActive = false;
            m_player.m_IgnoreBlockBack = false;
            SetState(BState.InActive);
            return;
        }
        // The roll comes first, and the stamina is looked at only if it succeeds. Swapping the two
        // would change how many random numbers the match draws.
        isActive = GetActiveRate() && IsSatisfyStamina();
        if (!isActive)
            return;
        SetState(BState.Active);
        // The rivals' buffs do nothing until they are switched on here, and OnExitState switches
        // them off again; the two calls belong together.
        Switch<FeedBackBuff_UltimateRule>(m_player.rivalTeam, BState.Active);
        m_player.m_IgnoreBlockBack = true;
    }

    bool GetActiveRate()
    {
        // Only the part that grows with the distance is bounded; the skill's own rate is added
        // afterwards and can lift the sum above that bound. With a bounded part of 0.2 and a total
        // of 0.15, rolls below 0.35 succeed.
        var rate = Bounded(DistanceToThreePointLine * _ultimateRulePara, _ultimateRuleHedging) + skill.Total;
        Debug.LogFormat("-----天赋2145-GetActiveRate 激活等级: {0} 限制范围之后的概率： {1} 当前体力值限制：{2}", skill.Level, rate, curLevelStamina);
        // The random number is drawn even if the skill is not learned, because the roll stands
        // before that check.
        return match.m_random.value < rate && skill.IsLearned;
    }

    public bool IsSatisfyStamina()
    {
        if (skill.Level >= 1 && skill.Level <= staminaList.Count)
            curLevelStamina = staminaList.AtLevel(skill.Level);
        // Compares shares, not points: with a limit of 0.8, a holder with 160 of 200 passes and
        // one with 159 does not.
        return m_player.m_stamina.m_curStamina / m_player.m_stamina.m_maxStamina >= curLevelStamina;
    }

    /// <summary>The shot leaves the hand.</summary>
    public void OnActiveTalent()
    {
        if (isActive)
            ActiveTalent(m_player, null, m_buffID);
    }

    public override void OnExitState(PlayerState state)
    {
        if (state.m_eState != State.eShoot)
            return;
        // Closes both sides of the effect when the shot ends, whether or not the roll had
        // succeeded.
        SetState(BState.InActive);
        Switch<FeedBackBuff_UltimateRule>(m_player.rivalTeam, BState.InActive);
    }
}

/// <summary>
/// Has no condition of its own. TalentBuff_UltimateRule finds it by type and sets its state, and
/// the inherited ApplyFeedBackTalent returns values unchanged as long as it is inactive.
/// </summary>
[Kind(BName.FeedBackBuff_UltimateRule, starts: BState.InActive)]
public sealed class FeedBackBuff_UltimateRule(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor);

/// <summary>Grows with every goal of the holder; its feedback does the same for the rivals, and shots compare the two.</summary>
[Kind(BName.Vengeance, starts: BState.Active), Gives(To.Rivals)]
public sealed class TalentBuff_Vengeance(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    SpecialParameters specials;
    int SuccessCount;

    protected override void Give(Player receiver)
    {
        // Has to run first, so that the lookup after it can find the feedback buff on the
        // receiver. If there is none, nothing is switched.
        base.Give(receiver);
        receiver.Buff<FeedBackBuff_Vengeance>()?.SetState(BState.Active);
    }

    public override void OnEvent(AnimEvent animEvent, Player sender, object? context)
    {
        // Scores can also answer null, for an event that settles no attempt; comparing with true
        // leaves out both that and a miss.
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
    /// <summary>
    /// Counted separately from the number in TalentBuff_Vengeance, from the events that reach this
    /// buff.
    /// </summary>
    int SuccessCount;

    public override void OnEvent(AnimEvent animEvent, Player sender, object? context)
    {
        if (Attempt.Scores(animEvent, context) == true)
            SuccessCount++;
    }

    /// <summary>
    /// The amount grows with the goals and not with stackCount: an entry of 2 after three goals
    /// turns 50 into 56, before m_fixed is applied. Without an entry, or before the first goal,
    /// only m_fixed acts on the value.
    /// </summary>
    public override PrecNumber ApplyFeedBackTalent(SkillSpecParam param, PrecNumber value, int index, int stackCount) =>
        (value + (specials.Find(param, buffID, 0)?.value ?? Number.zero) * SuccessCount) * m_fixed;
}
