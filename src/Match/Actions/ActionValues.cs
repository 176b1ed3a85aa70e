namespace Courtlark.Match;

/// <summary>What the actions read of a player again and again: attributes, talents, skill parameters.</summary>
static class ActionValues
{
    /// <summary>The final attribute; 0 when the player lacks it.</summary>
    public static int Attribute(this Player player, string name) =>
        player.m_finalAttrs != null && player.m_finalAttrs.TryGetValue(name, out var value) ? (int)value : 0;

    /// <summary>The final attribute and what the skill being cast adds to it.</summary>
    public static int Attribute(this Player player, string name, string addition) => player.Attribute(name) + player.Addition(addition);

    /// <summary>What the skill being cast adds to an attribute.</summary>
    public static int Addition(this Player player, string name)
    {
        var added = 0;
        player.m_skillSystem.HegdingToValue(name, ref added);
        return added;
    }

    public static T? Buff<T>(this Player player, SkillBuff.BName kind)
        where T : SkillBuff => player.m_buffSystem.GetSkillBuff(kind) as T;

    /// <summary>The player's buff of that class. The class knows its kind.</summary>
    public static T? Buff<T>(this Player player) where T : SkillBuff => player.m_buffSystem.Get<T>();

    public static bool HasBuff(this Player player, SkillBuff.BName kind) => player.m_buffSystem.GetSkillBuff(kind) != null;

    public static bool IsActive(this Player player, SkillBuff.BName kind) => player.m_buffSystem.CheckSkillBuffActive(kind);

    /// <summary>The value as the player's talent or feedback of that kind changes it, at full precision.</summary>
    public static PrecNumber ApplyBuff(this Player player, SkillBuff.BName kind, SkillSpecParam param, PrecNumber value, int index = 0) =>
        kind < SkillBuff.BName.FeedBack_ReduceBallOwnerSpeed
            ? player.m_buffSystem.ApplyTalentBuff(kind, param, value, index)
            : player.m_buffSystem.ApplyTalentFeedBackBUff(kind, param, value, index);

    /// <summary>The same, cut to the precision of <see cref="Number"/> again.</summary>
    public static Number ApplyBuff(this Player player, SkillBuff.BName kind, SkillSpecParam param, Number value, int index = 0) =>
        (Number)player.ApplyBuff(kind, param, (PrecNumber)value, index);

    /// <summary>The value multiplied or raised by a skill parameter; unchanged when the skill has none.</summary>
    public static Number Adjust(this SkillSpec? spec, Number value) => spec?.paramOp switch
    {
        SkillSpecParamOp.eMulti => value * spec.value,
        SkillSpecParamOp.eAdd => value + spec.value,
        _ => value,
    };

    public static PrecNumber Adjust(this SkillSpec? spec, PrecNumber value) => spec?.paramOp switch
    {
        SkillSpecParamOp.eMulti => value * spec.value,
        SkillSpecParamOp.eAdd => value + spec.value,
        _ => value,
    };

    public static Number Spec(this SkillInstance? skill, SkillSpecParam param) =>
        Player.GetSkillSpecialAttribute(param, skill)?.value ?? Number.zero;

    public static SkillInstance? Find(this List<SkillInstance>? skills, uint id)
    {
        if (skills != null)
        {
            foreach (var skill in skills)
            {
                if (skill.skill.id == id)
                    return skill;
            }
        }
        return null;
    }

    /// <summary>The first of the player's basic skills for the command.</summary>
    public static SkillInstance? FirstBasicSkill(this Player player, Command command) =>
        player.m_skillSystem.GetBasicSkillsByCommand(command) is [var first, ..] ? first : null;

    /// <summary>The skill that the player's current state carries out.</summary>
    public static SkillInstance? ExecutedSkill(this Player player) =>
        (player.m_StateMachine.m_curState as PlayerState_Skill)?.m_curExecSkill;

    public static PlayerState.State? CurState(this Player player) => player.m_StateMachine.m_curState?.m_eState;

    /// <summary>The clip of a skill that a state without skills of its own plays, for the hand that has the ball.</summary>
    public static string ParseAction(this Player player, SkillInstance skill) =>
        player.m_StateMachine.GetState(PlayerState.State.ePass) is PlayerState_Skill parser
            ? parser._ParseAction(skill.curAction?.action_id ?? "", skill.matchedKeyIdx)
            : "";

    /// <summary>The clip of the player's current state.</summary>
    public static string CurAction(this Player player) => player.m_StateMachine.m_curState?.curAction ?? "";

    /// <summary>How long the clip of the player's current state has played, in seconds. Beside it an earlier clip of the upper body may still end.</summary>
    public static Number ClipTime(this Player player) =>
        player.CurAction() is { Length: > 0 } clip ? player.animMgr.GetPlayInfo(clip).time : Number.zero;

    /// <summary>Whether the player can be passed to and shoot.</summary>
    public static bool IsOpen(this Player player) => player.m_StateMachine.m_curState?._CheckOpenShoot() ?? true;

    /// <summary>The player takes the ball out of whoever's hands it is in.</summary>
    public static void TakeBall(this Player player, UBasketball ball, bool caught)
    {
        ball.m_owner?.DropBall(Vector3.zero);
        player.GrabBall(ball, caught);
    }

    /// <summary>Where a node of the clip will be on the court, when the player plays it from here.</summary>
    public static bool NodeAt(this Player player, SampleNode node, string clip, Number time, out Vector3 position) =>
        player.animMgr.GetWorldNodePos(node, player.animMgr.GetPlayInfo(clip), time, out position);

    /// <summary>Where the clip's own motion will bring the player.</summary>
    public static Vector3 CalcClipEnd(this Player player, string clip)
    {
        if (!player.GetNodePosition(SampleNode.Root, clip, Number.zero, out var start)
            || !player.GetNodePosition(SampleNode.Root, clip, player.animMgr.GetDuration(clip), out var end))
            return player.position;
        return player.position + (end - start) / player.scale.x;
    }

    /// <summary>How a clip's own motion must be stretched for the ball to arrive over the target at that time.</summary>
    public static Vector3 FitJump(this Player player, string clip, Vector3 target, Number time, PlayerAnimAttribute.AnimAttr? attributes)
    {
        if (!player.NodeAt(SampleNode.Ball, clip, time, out var ball))
            return Vector3.one;
        var offset = attributes?.GetKeyFrame("Root2BallOffSet") is PlayerAnimAttribute.KeyFrame_Root2BallOffSet key ? key.offset.x : Number.zero;
        var wanted = MatchUtils.HorizonalDistance(target, player.position) + offset;
        return new(Number.one, Number.one, wanted / (MatchUtils.HorizonalDistance(ball, player.position) + offset));
    }

    /// <summary>The team-mates whose talent lifted this shot share its success.</summary>
    public static void CreditTeamgeist(this Player shooter)
    {
        if (!shooter.hasTeamgeistValue)
            return;
        foreach (var member in shooter.m_team.m_members)
        {
            if (member.HasBuff(SkillBuff.BName.Teamgeist))
                member.mStatistics.SetTalentMatchSkillCuccessInfo((uint)SkillBuff.BName.FeedBack_Teamgeist, 0);
        }
    }

    /// <summary>A shot of this one role within three seconds after a defender ran into its crossover.</summary>
    public static void CreditKingStrength(this Player shooter)
    {
        var since = shooter.crossOverBlockTime - shooter.match.m_gameTime.leftGameTimeSec;
        if (shooter.m_id == 1065 && since > Number.zero && since <= 3)
            shooter.m_buffSystem.ApplyTalentBuffCout(SkillBuff.BName.KingStrength);
    }

    public static void Raise(this Player player, PlayerActionEventHandler.AnimEvent animEvent, object? context = null) =>
        player.eventHandler.NotifyOnEvent(animEvent, player, context);

    /// <summary>
    /// Credits a defender who stops an attack in the last three seconds while the home side leads by one to three points.
    /// </summary>
    public static void CountDecidingDefense(this Player defender)
    {
        var match = defender.match;
        var left = match.m_gameTime.leftGameTimeSec;
        if (left < Number.zero || left > 3 || match.m_homeScore - match.m_awayScore is < 1 or > 3)
            return;
        defender.mStatistics.data.defense_final_hit++;
        defender.UpdatePlayerMVPScore(defender);
    }
}
