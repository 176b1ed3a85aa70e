using BName = Courtlark.Match.SkillBuff.BName;

namespace Courtlark.Match;

/// <content>Whether a skill can be used here and now. A level without a number that its test needs makes the skill unusable.</content>
public sealed partial class SkillSystem
{
    static readonly PerMatch<PrecNumber> heightFactor = new(() => GetReboundFactor("ReboundHeightFactor"));
    static readonly PerMatch<PrecNumber> distFactor = new(() => GetReboundFactor("ReboundDistFactor"));

    /// <summary>Metres. The jump starts a step after it is chosen, so the hands meet a falling ball about 0.3 m lower.</summary>
    static readonly Number LOWEST_PUT_BACK = new(1, 300);

    /// <summary>Metres of reach that each point of "rebound" adds to a following dunk.</summary>
    static readonly PrecNumber FOLLOWING_DUNK_HEIGHT_FACTOR = PrecNumber.Raw(2500);

    /// <summary>Buffs that change the greatest distance to the basket for layups and for dunks, in this order.</summary>
    static readonly BName[] layupReachBuffs = [BName.FeedBack_TraditionalCore, BName.AtAnyTime];
    static readonly BName[] dunkReachBuffs =
    [
        BName.EnlargeDunkArea, BName.InsideStrong, BName.NewGrummet, BName.FeedBack_BestAssist,
        BName.FeedBack_TraditionalCore, BName.TopBattle, BName.AtAnyTime,
    ];

    Number DistanceToBasket => MatchUtils.HorizonalDistance(player.position, player.match.mCurScene.mBasket.m_vShootTarget);

    public bool _MatchArea(GameMatch match, SkillInstance instance)
    {
        var area = instance.skill.area;
        if (area.Count == 0)
            return true;
        if (!area.Contains((uint)player.area))
            return false;
        switch ((Command)instance.skill.action_type)
        {
            case Command.Shoot:
                return Param(instance, SkillSpecParam.eMiddle_Shoot_dist_max) is not { } limit || DistanceToBasket <= limit;
            case Command.Layup:
                return IsWithin(instance, SkillSpecParam.eLayup_dist_min, SkillSpecParam.eLayup_dist_max, layupReachBuffs);
            case Command.Dunk:
                return IsWithin(instance, SkillSpecParam.eDunk_dist_min, SkillSpecParam.eDunk_dist_max, dunkReachBuffs);
            case Command.FakeAttackAndPass:
                return Param(instance, SkillSpecParam.eFakeAttackAndPass_dist_min) is { } min
                    && Param(instance, SkillSpecParam.eFakeAttackAndPass_dist_max) is { } max
                    && DistanceToBasket >= min && DistanceToBasket <= max;
            default:
                return true;
        }
    }

    /// <summary>Some skills are only for the last seconds.</summary>
    public bool _MatchTime(GameMatch match, SkillInstance instance) =>
        Param(instance, SkillSpecParam.eGame_Time) is not { } seconds || match.m_gameTime.leftGameTimeSec <= seconds;

    public bool _MatchActionCondition(SkillInstance instance)
    {
        foreach (var condition in instance.skill.condition)
            if (condition == 1 && !player.m_bWithBall || condition == 2 && player.m_bWithBall)
                return false;
        return true;
    }

    public bool CheckBuff(SkillInstance instance)
    {
        if (Param(instance, SkillSpecParam.eCheckBuffActive) is not { } talent)
            return true;
        return ConfigManager.Instance.GetConfig<TalentConfig>().GetConfigData((uint)(int)talent) is { } row
            && player.IsActive((BName)row.types);
    }

    /// <summary>The talent of the top battle opens skills by the player's score in the match.</summary>
    public bool CheckTopBattleBuff(SkillInstance instance, SkillSpecParam param) =>
        player.Buff<TalentBuff_TopBattle>() is not { } talent || Param(instance, param) == null
        || talent.GetCurSkillList().Contains(instance.skill.id);

    /// <param name="validDefender">Who stands too near for this layup or dunk; none when it fails for another reason or fits.</param>
    public bool _MatchSkillSpecParam(SkillInstance instance, out Player? validDefender)
    {
        validDefender = null;
        var ball = player.match.mCurScene.mBall;
        var command = (Command)instance.skill.action_type;
        switch (command)
        {
            case Command.Layup or Command.Dunk when player.match is not GameMatch_BlockStorm && GetCloseDefender(instance) is { } defender:
                validDefender = defender;
                return false;
            case Command.Pass when !MatchPass(instance):
                return false;
            case Command.Block:
                return ball != null && BlockHelper.BlockAreaFiltering(ball, player, instance, out _) && CheckBuffs(instance);
            case Command.Rebound when ball == null || !MatchRebound(instance, ball):
                return false;
            case Command.Steal:
                return StealHelper.StealAngleFilter(ball, player, instance);
            case Command.PickAndRoll when !MatchJumpingScreen(instance, ball):
                return false;
            case Command.FollowingDunk when ball == null || !MatchFollowingDunk(instance, ball):
                return false;
        }
        if (Param(instance, SkillSpecParam.eCheckInMiddleAngle) != null
            && !player.match.mCurScene.mGround.InMiddleAngle(player.position.xz))
            return false;
        return CheckBuffs(instance);
    }

    public bool _MatchStamina(SkillInstance instance)
    {
        Number cost = instance.curLevel?.stama ?? 0;
        if (cost != Number.zero)
            cost = player.ApplyBuff(BName.FeedBack_SpiritOppression, SkillSpecParam.staminaConsume, cost);
        var command = (Command)instance.skill.action_type;
        if (IsFree(command))
            return true;
        if (command != Command.PickAndRoll && player.IsActive(BName.AccuarteControl))
            cost = player.ApplyBuff(BName.AccuarteControl, SkillSpecParam.staminaConsume, cost);
        return player.m_stamina.m_curStamina >= cost;
    }

    /// <summary>A screen that stands has been paid for, and one talent dives for nothing.</summary>
    bool IsFree(Command command) => command switch
    {
        Command.PickAndRoll => player.CurState() is PlayerState.State.ePickAndRoll or PlayerState.State.ePickAndRollJump,
        Command.BodyThrowCatch or Command.BodyThrowCatchPass => player.IsActive(BName.AddBackToBackNew),
        _ => false,
    };

    static PrecNumber GetReboundFactor(string node) =>
        ConfigManager.Instance.GetConfig<HedgingConfig>().GetAttribute2("factor", node);

    static Number? Param(SkillInstance instance, SkillSpecParam param) => Player.GetSkillSpecialAttribute(param, instance)?.value;

    bool IsWithin(SkillInstance instance, SkillSpecParam minParam, SkillSpecParam maxParam, ReadOnlySpan<BName> reachBuffs)
    {
        if (Param(instance, minParam) is not { } min || Param(instance, maxParam) is not { } max)
            return false;
        var distance = DistanceToBasket;
        if (distance < player.ApplyBuff(BName.AtAnyTime, minParam, min))
            return false;
        foreach (var buff in reachBuffs)
            if (CanLengthen(buff, instance.skill.area))
                max = player.ApplyBuff(buff, maxParam, max);
        return distance <= max;
    }

    bool CanLengthen(BName buff, List<uint> area) => buff switch
    {
        BName.EnlargeDunkArea => area.Contains((uint)Area.eMiddle),
        BName.FeedBack_BestAssist => player.m_position is PositionType.PT_PF or PositionType.PT_C,
        _ => true,
    };

    bool CheckBuffs(SkillInstance instance) =>
        CheckBuff(instance) && CheckTopBattleBuff(instance, SkillSpecParam.eCheckBuffSkillActive);

    /// <summary>The rival who is too near for this layup or dunk.</summary>
    Player? GetCloseDefender(SkillInstance instance)
    {
        if (player.Buff<TalentBuff_DomineeringBuckle>()?.GetActiveRate() == true)
            return null;
        if (player.m_defenseTarget is not { } target)
            return null;
        Player? nearest = null;
        var distance = Number.max;
        foreach (var rival in target.m_team.m_members)
        {
            if (player.m_AOD.GetStateByPlayer(rival) == AOD.Zone.eInvalid || player.GetDistToOther(rival) > distance)
                continue;
            nearest = rival;
            distance = player.GetDistToOther(rival);
        }
        return distance < instance.skill.attrange ? nearest : null;
    }

    bool MatchPass(SkillInstance instance)
    {
        if (player.m_passTarget is not { } target
            || Param(instance, SkillSpecParam.ePass_dist_min) is not { } min
            || Param(instance, SkillSpecParam.ePass_dist_max) is not { } max)
            return false;
        var distance = player.GetDistToOther(target);
        if (distance < min || distance >= max)
            return false;
        return Param(instance, SkillSpecParam.ePass_defender) is not { } lane || GetPassLane(target) == (int)lane;
    }

    /// <summary>0 for a free lane, 1 with a rival beside it, 2 with one in its middle.</summary>
    int GetPassLane(Player target)
    {
        if (player.m_defenseTarget is not { } defenseTarget)
            return 0;
        var lateral = Vector3.Cross(player.GetDirToOther(target), Vector3.up);
        var middle = (player.position + target.position) * Number.half;
        var lane = 0;
        foreach (var rival in defenseTarget.m_team.m_members)
        {
            if (MatchUtils.HorizonalDistance(rival.position, middle) <= Number.half)
                return 2;
            var offset = player.GetDistToOther(rival) * Vector3.Dot(rival.GetDirToOther(player), lateral);
            if (Math.Abs(offset) <= Number.half)
                lane = 1;
        }
        return lane;
    }

    bool MatchRebound(SkillInstance instance, UBasketball ball)
    {
        if (Param(instance, SkillSpecParam.eRebound_height) is not { } height || Param(instance, SkillSpecParam.eRebound_dist) is not { } reach)
            return false;
        PrecNumber rebound = player.Attribute("rebound");
        return GetBallAt(instance, ball, PlayerState.State.eRebound, "OnRebound").y <= height + (Number)(rebound * heightFactor)
            && MatchUtils.HorizonalDistance(ball.position, player.position) <= reach + (Number)(rebound * distFactor);
    }

    bool MatchFollowingDunk(SkillInstance instance, UBasketball ball)
    {
        var distance = DistanceToBasket;
        if (!CanFollowUp(Command.FollowingDunk)
            || Param(instance, SkillSpecParam.eFollowingDunk_radius) is not { } radius || distance > radius
            || Param(instance, SkillSpecParam.eFollowingDunk_angle) is not { } angle
            || Param(instance, SkillSpecParam.eRebound_height) is not { } height)
            return false;
        var future = GetBallAt(instance, ball, PlayerState.State.eFollowingDunk, "OnCatchBall");
        if (Vector3.Angle(player.dirToBasket, MatchUtils.HorizonalNormalized(future, player.position)) > angle
            || MatchUtils.HorizonalDistance(future, player.position) > distance)
            return false;
        height += (Number)((PrecNumber)player.Attribute("rebound") * FOLLOWING_DUNK_HEIGHT_FACTOR);
        return future.y >= LOWEST_PUT_BACK
            && future.y <= player.ApplyBuff(BName.CaptainTalentOverMatchTime, SkillSpecParam.eRebound_height, height);
    }

    /// <summary>A jumping screen needs a defender in reach. Its state learns here whom and where.</summary>
    bool MatchJumpingScreen(SkillInstance instance, UBasketball? ball)
    {
        if (Param(instance, SkillSpecParam.ePickAndRoll_jump_dist) is not { } reach)
            return true;
        if (ball?.m_owner is not { } owner
            || player.match.m_defenseTeam?.GetSortedPlayersByDistance(owner, true) is not { Count: > 0 } defenders)
            return false;
        var defender = defenders[0];
        var offset = Param(instance, SkillSpecParam.ePickAndRoll_jump_offset) ?? Number.zero;
        var target = defender.position;
        if (defender.GetDistToOther(owner) >= offset)
            target += defender.GetDirToOther(owner) * offset;
        if (MatchUtils.HorizonalDistance(player.position, target) > reach)
            return false;
        if (Param(instance, SkillSpecParam.ePickAndRoll_jump_angle) is { } angle
            && Vector3.Angle(MatchUtils.HorizonalNormalized(player.position, target), owner.GetDirToOther(defender)) < angle)
            return false;
        if (player.m_StateMachine.GetState(PlayerState.State.ePickAndRollJump) is PlayerState_PickAndRollJump jump)
        {
            jump.m_defender = defender;
            jump.m_targetPosition = target;
        }
        return true;
    }

    /// <summary>Where the ball will be when the skill's clip gets to a key frame.</summary>
    Vector3 GetBallAt(SkillInstance instance, UBasketball ball, PlayerState.State state, string keyFrame)
    {
        var clip = instance.curAction?.action_id ?? "";
        if (clip.IndexOf('/') is > 0 and var end)
            clip = clip[..end];
        ball.GetPositionInAir(ball.m_fTime + player.GetAnimKeyFrameTime(state, clip, keyFrame), out var position);
        return position;
    }
}
