using BName = Courtlark.Match.SkillBuff.BName;

namespace Courtlark.Match;

/// <summary>Whether a player who starts a rebound now reaches the ball when its clip grabs it.</summary>
public static class ReboundHelper
{
    static readonly Number MIN_HEIGHT = new(1, 600);

    static readonly PerMatch<PrecNumber> attackReboundFixed = new(() => Hedging.GetAttrFixedRatio("AttackReboundFixed"));
    static readonly PerMatch<PrecNumber> defendReboundFixed = new(() => Hedging.GetAttrFixedRatio("DefendReboundFixed"));
    static readonly PerMatch<PrecNumber> heighFactor = new(() => Hedging.GetAttribute2("factor", "ReboundHeightFactor"));
    static readonly PerMatch<PrecNumber> distFactor = new(() => Hedging.GetAttribute2("factor", "ReboundDistFactor"));

    static HedgingConfig Hedging => ConfigManager.Instance.GetConfig<HedgingConfig>();

    public static bool InReboundRange(Player player, SkillInstance? skillInst, PlayerState.State state)
    {
        if (player.match.mCurScene.mBall is not { m_ballState: BallState.eRebound, m_picker: null } ball || ball.curVel.y > Number.zero)
            return false;

        var grabTime = skillInst != null
            ? GetEventTime(player, ParseReboundAction(player, skillInst, state), state)
            : GetDefalutEventTime(player, state);
        GetHeightRange(player, out var minHeight, out var maxHeight, skillInst ?? GetDefaultSkill(player, state));

        // The height counts when the clip grabs the ball, the distance now.
        return ball.GetPositionInAir(ball.m_fTime + grabTime, out var grabbed)
            && grabbed.y > minHeight && grabbed.y < maxHeight
            && MatchUtils.HorizonalDistance(player.position, ball.position)
                < (skillInst != null ? GetMaxDist(player, skillInst) : GetDefaultMaxDist(player, state));
    }

    public static void GetHeightRange(Player player, out Number minHeight, out Number maxHeight, SkillInstance? skillInst)
    {
        const SkillSpecParam param = SkillSpecParam.eRebound_height;
        minHeight = MIN_HEIGHT;
        var rebound = player.ApplyBuffs(SkillSpecParam.eRebound, GetRebound(player),
            BName.AddReboundByShoot, BName.AddReboundDefend, BName.NewGrummet, BName.FeedBack_CaptainTalentOverMatchTime,
            BName.FeedBack_CaptainTalentOnBoxout, BName.BasketExpert, BName.ReboundingPassAndBoxout, BName.FightingBloodline_One);
        rebound = (Number)(rebound * heighFactor.Value);
        rebound = player.ApplyBuffs(param, rebound, BName.FeedBack_ShootHitFallDown, BName.CaptainTalentReboundingBallHeigh,
            BName.FeedBackBuff_Demoralize, BName.ScoreControlMaster);

        maxHeight = skillInst.Spec(param) + rebound;
        maxHeight = (Command?)skillInst?.skill.action_type switch
        {
            Command.ReboundingBall => player.ApplyBuffs(param, maxHeight,
                BName.EnlargeReboundingArea, BName.ReboundingPassAndBoxout, BName.PlayerAddBuff_One),
            Command.Rebound => player.ApplyBuffs(param, maxHeight,
                BName.EnlargeReboundArea, BName.EnlargeReboundHeight, BName.BoxoutAddHedgingDist),
            _ => maxHeight,
        };
    }

    public static void GetDefaultHeightRange(Player player, out Number minHeight, out Number maxHeight, PlayerState.State state) =>
        GetHeightRange(player, out minHeight, out maxHeight, GetDefaultSkill(player, state));

    public static Number GetMaxDist(Player player, SkillInstance? skillInst)
    {
        const SkillSpecParam param = SkillSpecParam.eRebound_dist;
        var rebound = player.ApplyBuffs(SkillSpecParam.eRebound, GetRebound(player),
            BName.AddReboundByShoot, BName.FeedBack_CaptainTalentOverMatchTime, BName.FeedBack_CaptainTalentOnBoxout,
            BName.BasketExpert, BName.FightingBloodline_One);
        rebound = (Number)(rebound * distFactor.Value);
        rebound = player.ApplyBuff(BName.FeedBack_ShootHitFallDown, param, rebound);

        var distance = rebound + skillInst.Spec(param);
        distance = (Command?)skillInst?.skill.action_type switch
        {
            Command.ReboundingBall => player.ApplyBuffs(param, distance, BName.EnlargeReboundingArea, BName.PlayerAddBuff_One),
            Command.Rebound => player.ApplyBuffs(param, distance, BName.EnlargeReboundArea, BName.BoxoutAddHedgingDist),
            _ => distance,
        };
        distance = player.ApplyBuffs(param, distance, BName.FeedBackBuff_DominateRebound, BName.CaptainTalentOverMatchTime);
        return distance + GetRoleBonus(player);
    }

    public static Number GetDefaultMaxDist(Player player, PlayerState.State state) =>
        GetMaxDist(player, player.FirstBasicSkill(Command.Rebound));

    /// <summary>The clip of a rebound with that skill.</summary>
    public static string ParseReboundAction(Player player, SkillInstance? skillInst, PlayerState.State state)
    {
        if (skillInst == null)
            return "";
        return player.m_StateMachine.GetState(state) switch
        {
            PlayerState_Rebound rebound => rebound.ParseAction(skillInst),
            PlayerState_ReboundingBall tip => tip.ParseAction(skillInst),
            PlayerState_FollowingLayup layup => layup._MatchAction(),
            _ => "",
        };
    }

    public static Number GetEventTime(Player player, string action, PlayerState.State state) =>
        player.GetAnimKeyFrameTime(state, action, "OnRebound");

    public static Number GetDefalutEventTime(Player player, PlayerState.State state) =>
        GetDefaultSkill(player, state)?.skill.actions is [var first, ..]
            ? GetEventTime(player, first.action_id, state)
            : Number.zero;

    static SkillInstance? GetDefaultSkill(Player player, PlayerState.State state) =>
        player.FirstBasicSkill(state == PlayerState.State.eRebound ? Command.Rebound : Command.ReboundingBall);

    static Number GetRebound(Player player) => player.Attribute("rebound");

    static Number GetRoleBonus(Player player)
    {
        if (player.m_team.m_role == GameMatch.MatchRole.eOffense)
            return (Number)((PrecNumber)player.Bonus("attack_rebound") * attackReboundFixed);

        var bonus = (Number)((PrecNumber)player.Bonus("defend_rebound") * defendReboundFixed);
        if (Debug.logEnabled && bonus != Number.zero)
            Debug.LogFormat("========防守篮板距离加成:{0}", bonus);
        return bonus;
    }
}
