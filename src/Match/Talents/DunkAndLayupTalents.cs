/*
 * Provides buffs for dunks and layups, and for the falls and rebounds around them. Those with code
 * of their own are switched by state changes, match events or GameUpdate, and are then asked for a
 * yes or no, as in GetActiveRate, or for a changed value through ApplyTalent. Chances are settled
 * with the match's own random source, so the number and order of draws influence later ones. The
 * order of calls matters most in TalentBuff_DomineeringBuckle, where GetActiveRate has to choose a
 * victim before the dunk state begins. GhostLayup and ShootHitFallDown also have a feedback buff
 * for the rivals' side.
 */
using AnimEvent = Courtlark.Match.PlayerActionEventHandler.AnimEvent;
using State = Courtlark.Match.PlayerState.State;

namespace Courtlark.Match;

[Kind(BName.EnlargeDunkArea, starts: BState.Active, resets: false)]
public sealed class TalentBuff_EnlargeDunkArea(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);

/// <summary>A certain dunk ignores blockers, the likelier the stronger the holder is. The first dunk of a match counts whatever its skill.</summary>
[Kind(BName.WillfulDunk, starts: BState.Active)]
public sealed class TalentBuff_WillfulDunk(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    readonly Number _skillId = new TalentRow(talentId).Value(TalentConditionParamID.MultCondition);

    /// <summary>By the role of the rival.</summary>
    readonly Dictionary<uint, Number> hedgingResults = Contests(player);

    /// <summary>
    /// Settles once, at construction, the chance against each rival from the strength of both. The
    /// rivals must therefore be in rivalTeam already, and later changes of strength have no effect.
    /// If the skill, its level 1 or the entry is missing, or the entry has fewer than three
    /// numbers, the result stays empty and GetActiveRate finds a chance of zero for everybody.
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
    /// A dunk with another skill does not switch the buff off but leaves its state as it was.
    /// Switching off is left to the end of each dunk, so the active state from the start lasts into
    /// the first one.
    /// </summary>
    public override void OnEnterState(PlayerState? last, PlayerState state)
    {
        if (state.m_eState != State.eDunk || m_player.m_skillSystem.GetCurSkill() is not { } dunk)
            return;
        Debug.LogFormat("--2203-----当前扣篮技能id {0} 需要:{1}", dunk.skill.id, _skillId);
        if (dunk.skill.id == _skillId)
            SetState(BState.Active);
    }

    public override void OnExitState(PlayerState state)
    {
        if (state.m_eState != State.eDunk)
            return;
        Debug.Log("--2203----失效");
        SetState(BState.InActive);
    }

    /// <summary>
    /// Draws only while active. The draw must be below the chance: at 0.4, a draw of 0.39 succeeds
    /// and 0.4 fails. A blocker without an entry gets a chance of zero and is never ignored.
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

/// <summary>Dunks with certain skills are harder to block from behind.</summary>
[Kind(BName.PlayerAddBuff_Two, starts: BState.InActive)]
public sealed class TalentBuff_PlayerAddBuff_Two(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor)
{
    readonly List<uint> skillList = new TalentRow(talentId).Ids(TalentConditionParamID.MultCondition, TalentRow.ERROR_CN);

    /// <summary>
    /// Decided anew whenever a state is entered. Without a pending skill, or with one outside the
    /// list, the buff is switched off, so no exit handler is needed.
    /// </summary>
    public override void OnEnterState(PlayerState? last, PlayerState state) =>
        SetActive(m_player.m_toSkillInstance is { } pending && skillList.Contains(pending.skill.id));
}

/// <summary>Without a team-mate near him, the holder may dunk so that he cannot be blocked from behind.</summary>
[Kind(BName.SolitaryGallbladderBuckle, starts: BState.InActive)]
public sealed class TalentBuff_SolitaryGallbladderBuckle : AffectTalentBuff
{
    /// <summary>
    /// Shared within a match, so that the static IsPlayerIsolated can use it without a holder's
    /// buff at hand.
    /// </summary>
    static readonly PerMatch<Number> workDistance = new(Number.zero);

    readonly SkillRates skill;

    /// <summary>The result of the last look around.</summary>
    public bool IsPlayerIsolatedFlag;

    public TalentBuff_SolitaryGallbladderBuckle(Player player, uint talentId, Number factor) : base(player, talentId, factor)
    {
        skill = new(player, talentId, GameConst.SOLITARY_GALLBLADDER_BUCKLE);
        var distances = new TalentRow(talentId).Numbers(TalentConditionParamID.MultCondition);
        // A level outside the list leaves the shared distance as it is: with three distances, only
        // levels 1 to 3 are looked up. While the distance is zero, only a team-mate on the very
        // same spot ends the isolation.
        if (skill.Level >= 1 && skill.Level <= distances.Count)
            workDistance.Value = distances.AtLevel(skill.Level);
    }

    /// <summary>
    /// A team-mate at exactly workDistance counts as near. The player himself must be skipped, as
    /// his distance to himself would end the test at once. With no other member in the team the
    /// answer is true.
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
        if (MatchPhase == MatchState.State.eTipOff)
            return;
        // During the tip-off this is not reached, so the flag keeps its last value until play
        // begins.
        IsPlayerIsolatedFlag = IsPlayerIsolated(m_player.m_team, m_player);
        // The state is set only when the answer changes, not at each update.
        if (IsPlayerIsolatedFlag != IsActive)
            SetActive(IsPlayerIsolatedFlag);
    }

    /// <summary>
    /// Uses a random number only while the holder is isolated, and reports the talent only on
    /// success. With a Total of 0.25, a draw of 0.2 succeeds and 0.25 does not.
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

/// <summary>For a while after a rebound the holder may dunk over a lone defender and throw him down.</summary>
[Kind(BName.DomineeringBuckle, starts: BState.InActive, timed: true)]
public sealed class TalentBuff_DomineeringBuckle(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    public static readonly SharedParameter workDistance = new(TalentConditionParamID.DistToPlayer);
    static readonly PerMatch<HedgingHelper> _domineeringBuckleHedging = new(() => new("DomineeringBuckleRate", ""));
    /// <summary>
    /// About 0.707. GameUpdate compares it with a dot product, which spares working out the angle
    /// itself.
    /// </summary>
    static readonly Number COS_45 = Math.Cos(Math.PI / 4);

    readonly SkillRates skill = new(player, talentId, GameConst.DOMINEERING_BUCKLE);
    readonly List<Number> _skillActiveTimes = new TalentRow(talentId).Numbers(TalentConditionParamID.MultCondition);
    readonly Number _domineeringBucklePara = ConfigManager.Instance.GetConfig<HedgingConfig>().GetAttribute("para", "DomineeringBucklePara");

    /// <summary>
    /// The rival to be thrown down: chosen by RefreshFalldownPlayer, and cleared after his fall or
    /// when the dunk ends.
    /// </summary>
    Player? _falldownPlayer;
    /// <summary>
    /// Set at take-off and cleared by the dunk event; GameUpdate can cause a fall only in between.
    /// </summary>
    bool onCollideTime;
    /// <summary>
    /// Tells a dunk that uses the talent from an ordinary one, whose events OnEvent has to ignore.
    /// </summary>
    bool onTalentActive;
    bool ignoreBlock;

    /// <summary>
    /// Asks for the zone again at each read, because the chosen rival may have moved away since the
    /// draw.
    /// </summary>
    bool IsFalldownPlayerNear => _falldownPlayer != null && m_player.m_AOD.GetStateByPlayer(_falldownPlayer) != AOD.Zone.eInvalid;

    /// <summary>
    /// Opens the time in which the talent can be used. If the time for the holder's level is not
    /// above zero, the state stays as it is.
    /// </summary>
    public void SetTalentActive()
    {
        if (GetSkillActiveTime() is var duration && duration > Number.zero)
            SetState(BState.Active, duration);
    }

    public Number GetSkillActiveTime() => _skillActiveTimes.AtLevel(skill.Level);

    /// <summary>
    /// Neither player is consulted: the flag holds for the whole dunk, whoever tries to block.
    /// </summary>
    public bool GetIgnoreBlock(Player dunker, Player blocker) => ignoreBlock;

    /// <summary>Whether the holder may try it now: draws only when there is somebody to dunk over.</summary>
    public bool GetActiveRate()
    {
        if (!IsActive)
            return false;
        // Must come before the draw, since the comparison of strength needs the victim. The choice
        // is kept for OnEnterState.
        RefreshFalldownPlayer();
        if (_falldownPlayer == null)
            return false;

        var advantage = (Number)(m_player.Attribute("strength", "addn_strength") - _falldownPlayer.Attribute("strength", "addn_strength"));
        // Only the part from strength goes through Bounded; the skill's chance is added
        // afterwards. If that part is 0.2 and Total is 0.15, a draw of 0.3 lies below 0.35 and
        // succeeds. IsLearned is tested last, so a successful draw still fails without the skill.
        return match.m_random.value < Bounded(advantage * _domineeringBucklePara, _domineeringBuckleHedging) + skill.Total && skill.IsLearned;
    }

    /// <summary>The one rival in the holder's area of defence; none when there are more.</summary>
    void RefreshFalldownPlayer()
    {
        _falldownPlayer = null;
        var count = 0;
        foreach (var rival in m_player.rivalTeam)
        {
            var zone = m_player.m_AOD.GetStateByPlayer(rival);
            Debug.LogFormat("----霸道隔扣 , player {0}  Zone {1} ", rival, zone);
            if (zone == AOD.Zone.eInvalid)
                continue;
            count++;
            // The first rival found is kept, the second clears the field, and no later one can
            // fill it again, because the count only rises.
            _falldownPlayer = count == 1 ? rival : null;
        }
        Debug.LogFormat("----霸道隔扣 , zoneDefensePlayerCount {0}  _falldownPlayer {1} ", count, _falldownPlayer);
    }

    /// <summary>
    /// Relies on the victim chosen by GetActiveRate. If there is none, he has left the area or the
    /// time is up, the dunk goes on as an ordinary one.
    /// </summary>
    public override void OnEnterState(PlayerState? last, PlayerState state)
    {
        if (state.m_eState != State.eDunk || !IsActive || !IsFalldownPlayerNear)
            return;
        onTalentActive = true;
        ignoreBlock = true;
        ActiveTalent(m_player, null, m_buffID);
    }

    public override void OnEvent(AnimEvent animEvent, Player sender, object? context)
    {
        if (!onTalentActive)
            return;
        // The time is checked once more at take-off: if it has run out since the dunk began, the
        // window for a fall is not opened, though ignoreBlock stays set.
        if (animEvent == AnimEvent.eLeaveGround && IsActive)
            onCollideTime = true;
        else if (animEvent == AnimEvent.eDunk)
            onCollideTime = false;
    }

    public override void GameUpdate(Number dt)
    {
        base.GameUpdate(dt);
        // IsFalldownPlayerNear has to come before the distance, because it rules out null for
        // everything after it.
        if (!onCollideTime || !IsFalldownPlayerNear || m_player.GetDistToOther(_falldownPlayer!) >= workDistance
            || _falldownPlayer!.m_StateMachine.GetState(State.eDunkHitFall) is not PlayerState_DunkHitFall fall)
            return;

        var ahead = Vector3.Dot(m_player.forward, m_player.GetDirToOther(_falldownPlayer));
        Debug.LogFormat("Dunk over a defender: ahead {0}, beside {1}, distance {2} of {3}", ahead, ahead <= COS_45,
                m_player.GetDistToOther(_falldownPlayer), workDistance.Value);
        // For vectors of length one the dot product is the cosine of the angle between them: 1
        // straight ahead, 0.5 at 60 degrees. Only a rival less than 45 degrees off the holder's
        // line falls; another may still be caught at a later update while the window is open.
        if (ahead <= COS_45)
            return;
        // The attacker is entered before the switch, so the fall already knows him when it begins.
        // Clearing the field afterwards keeps the same dunk from throwing the rival down again.
        fall.Attacker = m_player;
        _falldownPlayer.m_StateMachine.SetState(fall);
        _falldownPlayer = null;
    }

    /// <summary>
    /// Clears what belonged to this dunk but leaves the buff's own state alone, so while time
    /// remains GetActiveRate can choose a new victim for another dunk.
    /// </summary>
    public override void OnExitState(PlayerState state)
    {
        if (state.m_eState != State.eDunk)
            return;
        m_player.m_IgnoreBlock = false;
        onTalentActive = false;
        ignoreBlock = false;
        _falldownPlayer = null;
    }
}

/// <summary>The shot button stands for a dunk more often, and dunks are harder to block.</summary>
[Kind(BName.KillerTime, starts: BState.Active, greeting: ">>>>>, KillerTime.ctor")]
public sealed class TalentBuff_KillerTime(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);

/// <summary>Helps plain layups from the middle distance.</summary>
[Kind(BName.FinalAnswer, starts: BState.Active, resets: false)]
public sealed class TalentBuff_FinalAnswer(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor)
{
    /// <summary>
    /// The current state must be a layup from the middle area and the pending skill a basic one. If
    /// either fails, or no skill is pending, the value goes back unchanged.
    /// </summary>
    public override PrecNumber ApplyTalent(SkillSpecParam param, uint talentId, PrecNumber value, int index) =>
        m_player.m_StateMachine.m_curState is PlayerState_Skill { m_eState: State.eLayup, m_skillArea: Area.eMiddle }
        && m_player.m_toSkillInstance is { skill.subtype: SkillSubType.BASIC }
            ? base.ApplyTalent(param, talentId, value, index)
            : value;
}

/// <summary>Layups with certain skills shorten the rivals' reach for a block.</summary>
[Kind(BName.GhostLayup, starts: BState.Active), Gives(To.Rivals)]
public sealed class TalentBuff_GhostLayup(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    readonly List<uint> _skillIds = new TalentRow(talentId).Ids(TalentConditionParamID.MultCondition);

    public override void OnEnterState(PlayerState? last, PlayerState state)
    {
        if (state.m_eState != State.eLayup || m_player.m_skillSystem.GetCurSkill() is not { } layup)
            return;
        Debug.LogFormat("--2200-----当前上篮技能id {0}", layup.skill.id);
        // Reaches the feedback buffs of the whole rival team at once; a layup with a skill outside
        // the list leaves them alone.
        if (_skillIds.Contains(layup.skill.id))
            Switch<FeedBackBuff_GhostLayup>(m_player.rivalTeam, BState.Active);
    }

    /// <summary>
    /// Switches the feedback off after any layup without asking for its skill, so the reset does
    /// not depend on a current skill still being there at the exit.
    /// </summary>
    public override void OnExitState(PlayerState state)
    {
        if (state.m_eState == State.eLayup)
            Switch<FeedBackBuff_GhostLayup>(m_player.rivalTeam, BState.InActive);
    }
}

/// <summary>
/// Has no trigger of its own: TalentBuff_GhostLayup on the other team switches it on and off with
/// the layup.
/// </summary>
[Kind(BName.FeedBackBuff_GhostLayup, starts: BState.None)]
public sealed class FeedBackBuff_GhostLayup(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor);

/// <summary>A defender in the way has to win a contest of strength before the holder's layup or dunk becomes a forced shot.</summary>
[Kind(BName.Brask, starts: BState.Active, resets: false)]
public sealed class TalentBuff_Brask(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);

/// <summary>Some layups can't be disturbed, and some dunks can't be blocked.</summary>
[Kind(BName.TruthOfAttack, starts: BState.Active)]
public sealed class TalentBuff_TruthOfAttack(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor);

/// <summary>A shot, layup or dunk under the basket may knock down rivals who are near.</summary>
[Kind(BName.ShootHitFallDown, starts: BState.Active), Gives(To.Rivals)]
public sealed class TalentBuff_ShootHitFallDown : AffectTalentBuff
{
    /// <summary>All condition parameters of the talent that was built last.</summary>
    public static readonly PerMatch<OrderedDictionary<uint, TalentCondtionParam>?> condition = new(() => null);
    /// <summary>
    /// Read by FeedBackBuff_ShootHitFallDown as the range in which it looks for a rival with the
    /// talent.
    /// </summary>
    public static readonly SharedParameter workDistanceReduceRebound = new(TalentConditionParamID.DistToPlayer_2, Number.two);

    public TalentBuff_ShootHitFallDown(Player player, uint talentId, Number factor) : base(player, talentId, factor) =>
        condition.Value = ConfigManager.Instance.GetConfig<TalentConfig>().GetTalentConditionParams(talentId);
}

/// <summary>Shortens the reach for rebounds near a rival with the talent.</summary>
[Kind(BName.FeedBack_ShootHitFallDown, starts: BState.None)]
public sealed class FeedBackBuff_ShootHitFallDown(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor)
{
    /// <summary>
    /// Follows from the rivals alone and needs no event: true as long as FindRival returns somebody
    /// for that distance, whether or not he has just made an attempt.
    /// </summary>
    protected override bool? ActiveWhile =>
        FindRival<TalentBuff_ShootHitFallDown>(TalentBuff_ShootHitFallDown.workDistanceReduceRebound) != null;
}
