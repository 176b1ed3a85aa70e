using System.Globalization;

namespace Courtlark.Client;

/// <summary>Gathers what an account's own players were and did in a match, for the report against cheats at its end.</summary>
public sealed class ZekDataStatistics
{
    const int FASHION_PLACES = 12;
    const int SKILL_PLACES = 4;

    List<Core.RoleInfoCore> roles = [];
    Core.BadgeInfo? badgeInfo;
    Core.MatchPartnerCheerTeamInfo? cheerTeamInfo;

    // One for each role.
    readonly List<AttrData> finallAttrs = [];
    readonly List<OrderedDictionary<uint, uint>> hedgingLevels = [];
    readonly List<List<Core.SkillSlotProto>> allSkillSlotInfo = [];

    /// <summary>Takes what the match data say about an account's roles.</summary>
    public void SetPlayerData(Core.MatchDetailData data, string accID)
    {
        if (data.role_players.Find(player => player.acc_id == accID) is not { } account)
            return;

        roles = account.roles;
        badgeInfo = account.badge_info;
        cheerTeamInfo = account.cheer_team_info;
        foreach (var role in roles)
        {
            var book = FindBadgeBook(role);
            var drill = FindDrill(role, account.drill_info);
            finallAttrs.Add(AttrHelper.GetRoleAttrs(role, cheerTeamInfo, book, drill, 0, 0, false));
            hedgingLevels.Add(AttrHelper.GetHedgingsLevel(role, cheerTeamInfo, book, drill, 0, 1, null));
            allSkillSlotInfo.Add(role.skill_slot_info);
        }
    }

    public uint BaseAttrPH(int index) => GetAttr(index, "ph");
    public uint BaseAttrSpeed(int index) => GetAttr(index, "speed");
    public uint BaseAttrLayupMiddle(int index) => GetAttr(index, "layup_middle");
    public uint BaseAttrLayupNear(int index) => GetAttr(index, "layup_near");
    public uint BaseAttrDunkMiddle(int index) => GetAttr(index, "dunk_middle");
    public uint BaseAttrDunkNear(int index) => GetAttr(index, "dunk_near");
    public uint BaseAttrShootFar(int index) => GetAttr(index, "shoot_far");
    public uint BaseAttrShootMiddle(int index) => GetAttr(index, "shoot_middle");
    public uint BaseAttrShootNear(int index) => GetAttr(index, "shoot_near");

    public uint BaseAttrInterception(int index) => GetAttr(index, "interception");
    public uint BaseAttrStrength(int index) => GetAttr(index, "strength");
    public uint BaseAttrRebound(int index) => GetAttr(index, "rebound");
    public uint BaseAttrDisturb(int index) => GetAttr(index, "disturb");
    public uint BaseAttrSteal(int index) => GetAttr(index, "steal");
    public uint BaseAttrAntiBlock(int index) => GetAttr(index, "anti_block");
    public uint BaseAttrBlock(int index) => GetAttr(index, "block");
    public uint BaseAttrControl(int index) => GetAttr(index, "control");
    public uint BaseAttrPass(int index) => GetAttr(index, "pass");
    public uint BaseAttrAntiDisturb(int index) => GetAttr(index, "anti_disturb");

    public uint HLAaddInterception(int index) => GetHedgeLevel(index, 64);
    public uint HLAStrength(int index) => GetHedgeLevel(index, 59);
    public uint HLARebound(int index) => GetHedgeLevel(index, 55);
    public uint HLADisturb(int index) => GetHedgeLevel(index, 54);
    public uint HLASteal(int index) => GetHedgeLevel(index, 53);
    public uint HLAAntiBlock(int index) => GetHedgeLevel(index, 52);
    public uint HLABlock(int index) => GetHedgeLevel(index, 51);
    public uint HLAControl(int index) => GetHedgeLevel(index, 50);
    public uint HLAPass(int index) => GetHedgeLevel(index, 49);
    public uint HLAAntiDisturb(int index) => GetHedgeLevel(index, 48);

    public uint SpecialReboundHeight(int index) => GetAttr(index, "rebound_height");
    public uint SpecialShootFarDist(int index) => GetAttr(index, "shoot_far_dist");
    public uint SpecialBodyThrowCatchDist(int index) => GetAttr(index, "bodythrowcatch_distance");
    public uint SpecialBodyThrowCatchProb(int index) => GetAttr(index, "bodythrowcatch_prob");

    public uint RoleSkill(int index, int skillIndex) => GetSlot(index, skillIndex)?.skill_id ?? 0;

    public uint RoleId(int index) => GetRole(index)?.id ?? 0;

    public uint RolePostionType(int index) => (uint)(FindBaseData(GetRole(index))?.position ?? 0);

    /// <summary>The role's talents.</summary>
    public List<uint> RoleBuffID(int index)
    {
        if (GetRole(index) is not { } role)
            return [];
        var data = role.level == 1
            ? FindBaseData(role)
            : ConfigManager.Instance.GetConfig<RoleImproveConfig>().GetConfigData(role.id, role.level);
        return data?.special_attr ?? [];
    }

    /// <summary>What the first role's badges of one colour add, by attribute.</summary>
    public OrderedDictionary<uint, uint> GetBadgeListByBadgeGC(Core.BadgeCG cg)
    {
        OrderedDictionary<uint, uint> sums = [];
        if (GetRole(0) is not { } role || FindBadgeBook(role) is not { } book)
            return sums;

        var badges = ConfigManager.Instance.GetConfig<BadgeAttrConfig>();
        foreach (var slot in book.slot_list)
        {
            // Slots 11 to 19 take the first colour, 21 to 29 the second and so on.
            if (slot.status == Core.BadgeSlotStatus.UNLOCK && slot.badge_id != 0
                && cg != Core.BadgeCG.CG_ALL && slot.id / 10 == (uint)cg && slot.id % 10 != 0)
                AddAll(sums, badges.GetBaseConfig(slot.badge_id)?.addAttr);
        }
        return sums;
    }

    /// <summary>What a role's outfit adds, by attribute.</summary>
    public OrderedDictionary<uint, uint> GetFashionAttrList(int index)
    {
        OrderedDictionary<uint, uint> sums = [];
        if (GetRole(index) is not { } role)
            return sums;
        var outfits = ConfigManager.Instance.GetConfig<FashionConfig>();
        foreach (var slot in role.fashion_slot_info)
        {
            if (slot.goods_id != 0)
                AddAll(sums, outfits.GetFashionData(slot.goods_id)?.attrs);
        }
        return sums;
    }

    /// <summary>What a skill in a slot of a role adds, by attribute.</summary>
    public OrderedDictionary<uint, uint> GetSkillAttrList(int roleIndex, int slotIndex)
    {
        OrderedDictionary<uint, uint> values = [];
        if (GetSlot(roleIndex, slotIndex) is not { skill_id: not 0 } slot
            || ConfigManager.Instance.GetConfig<SkillConfig>().GetSkill(slot.skill_id)?.GetSkillLevel(slot.skill_level) is not { } level)
            return values;
        var names = ConfigManager.Instance.GetConfig<AttrNameConfig>();
        foreach (var (symbol, value) in level.additional_attrs)
        {
            if (names.GetAttrData(symbol) is { } name)
                values[name.id] = value;
        }
        return values;
    }

    public static List<Player> GetChallengeHomePlayers(IEnumerable<Player> players, string? mainAccID) =>
        [.. players.Where(player => player.m_roleInfo.acc_id == mainAccID)];

    public static PlayerState? GetPlayerBaseState(Player player, PlayerState.State state) => player.m_StateMachine.GetState(state);

    public static T? GetPlayerState<T>(Player player, PlayerState.State state) where T : PlayerState =>
        GetPlayerBaseState(player, state) as T;

    public Core.SecurityEndGame GenerateSecurityEndGame(GameMatch match, Player mainPlayer, int pauseTimes,
        List<int> pauseTimestamps, List<int> pauseIntervals)
    {
        var own = GetChallengeHomePlayers(match.playerMgr, mainPlayer.m_roleInfo.acc_id);
        var report = new Core.SecurityEndGame
        {
            clientendtime = DateTime.Now.ToString("yyyy-M-d HH:mm:ss", CultureInfo.InvariantCulture),
            roundpausecount = (uint)pauseTimes,
            roundtimeuse = (uint)((float)match.deltaTime * match.curGameUpdateID * 1000f),
            roundpausetimedetail = Join(pauseTimestamps),
            roundpausetimeintervaldetail = Join(pauseIntervals),
        };

        var reported = match.leagueType == Core.LeagueType.LT_PRACTISE ? 1 : Math.Clamp(own.Count, 1, 3);
        for (var role = 0; role < reported; role++)
            AddRole(report, role);
        AddBadgesAndOutfit(report);
        AddCounters(report, mainPlayer);
        AddSkillAttributes(report, 0);
        // The fields are defined for this mode alone.
        if (match.matchType == Core.MatchType.MT_1V1PLUS)
        {
            for (var role = 0; role < Math.Min(own.Count, 3); role++)
                AddRecords(report, role, own[role]);
            AddSkillAttributes(report, 1);
            AddSkillAttributes(report, 2);
        }
        return report;
    }

    void AddRole(Core.SecurityEndGame report, int index)
    {
        Func<int, uint>[] basic =
        [
            BaseAttrPH, BaseAttrSpeed, BaseAttrLayupMiddle, BaseAttrLayupNear, BaseAttrDunkMiddle, BaseAttrDunkNear,
            BaseAttrShootFar, BaseAttrShootMiddle, BaseAttrShootNear,
        ];
        Func<int, uint>[] combat =
        [
            BaseAttrInterception, BaseAttrStrength, BaseAttrRebound, BaseAttrDisturb, BaseAttrSteal, BaseAttrAntiBlock,
            BaseAttrBlock, BaseAttrControl, BaseAttrPass, BaseAttrAntiDisturb,
        ];
        Func<int, uint>[] levels =
        [
            HLAaddInterception, HLAStrength, HLARebound, HLADisturb, HLASteal, HLAAntiBlock, HLABlock, HLAControl, HLAPass,
            HLAAntiDisturb,
        ];
        Func<int, uint>[] special =
            [SpecialReboundHeight, SpecialShootFarDist, SpecialBodyThrowCatchDist, SpecialBodyThrowCatchProb];

        var role = index == 0 ? "roundrole" : $"roundrole{index + 1}";
        Set(report, role + "type", RolePostionType(index));
        Set(report, role + "id", RoleId(index));
        SetAll("baseattr", basic);
        SetAll("combatattr", combat);
        SetAll("additionattr", levels);
        if (index > 0)
            SetAll("specialattr", special);
        for (var slot = 0; slot < SKILL_PLACES; slot++)
            Set(report, $"{role}skillid{slot + 1}", RoleSkill(index, slot));
        Set(report, role + "talentbuffid", RoleBuffID(index));
        Set(report, role + "talentskillid", (uint)index);

        void SetAll(string group, Func<int, uint>[] values)
        {
            for (var i = 0; i < values.Length; i++)
                Set(report, $"{role}{group}{i + 1}", values[i](index));
        }
    }

    void AddBadgesAndOutfit(Core.SecurityEndGame report)
    {
        AddBadges("red", Core.BadgeCG.CG_RED);
        AddBadges("blue", Core.BadgeCG.CG_BLUE);
        AddBadges("green", Core.BadgeCG.CG_GREEN);
        AddBadges("gold", Core.BadgeCG.CG_GLODEN);

        var place = 1;
        foreach (var (id, value) in GetFashionAttrList(0).Take(FASHION_PLACES))
        {
            Set(report, $"roundrolefashionattrid{place}", id);
            Set(report, $"roundrolefashionattrnum{place++}", value);
        }

        void AddBadges(string name, Core.BadgeCG colour) =>
            SetMap(report, $"roundrole{name}graffitiattridlist", $"roundrole{name}graffitiattrnumlist", GetBadgeListByBadgeGC(colour));
    }

    static void AddCounters(Core.SecurityEndGame report, Player player)
    {
        AddStaminaCosts(1, PlayerState.State.eBodyThrowCatch);
        AddStaminaCosts(2, PlayerState.State.eBoxout);
        AddStaminaCosts(3, PlayerState.State.ePickAndRoll);
        AddStaminaCosts(4, PlayerState.State.eCrossOver);
        report.roundplayerscore = player.mStatistics.total_score;
        report.roundplayerskilllist = Join(player.m_StateMachine.allSkillIDs);
        report.roundplayerspeedmax = Scale(player.maxVelocity);

        if (GetPlayerState<PlayerState_Shoot>(player, PlayerState.State.eShoot) is { } shoot)
        {
            report.roundplayer2pointcount = shoot.roundplayer2pointcount;
            report.roundplayer2pointhitcount = shoot.roundplayer2pointhitcount;
            report.roundplayer2pointinterferehitcount = shoot.roundplayer2pointinterferehitcount;
            report.roundplayer2pointblockhitcount = shoot.roundplayer2pointblockhitcount;
            report.roundplayer3pointcount = shoot.roundplayer3pointcount;
            report.roundplayer3pointhitcount = shoot.roundplayer3pointhitcount;
            report.roundplayer3pointinterferehitcount = shoot.roundplayer3pointinterferehitcount;
            report.roundplayer3pointblockhitcount = shoot.roundplayer3pointblockhitcount;
            report.roundplayerhookcount = shoot.roundplayerhookcount;
            report.roundplayerhookhitcount = shoot.roundplayerhookhitcount;
            report.roundplayerhookinterferehitcount = shoot.roundplayerhookinterferehitcount;
            report.roundplayerhookblockhitcount = shoot.roundplayerhookblockhitcount;
            report.roundplayershootframemin = report.roundplayerhookframemin = Lowest(shoot.minFrameCount);
        }
        if (GetPlayerState<PlayerState_Layup>(player, PlayerState.State.eLayup) is { } layup)
        {
            report.roundplayerlayupcount = layup.roundplayerlayupcount;
            report.roundplayerlayuphitcount = layup.roundplayerlayuphitcount;
            report.roundplayerlayupinterferehitcount = layup.roundplayerlayupinterferehitcount;
            report.roundplayerlayupblockhitcount = layup.roundplayerlayupblockhitcount;
            report.roundplayerlayupframemin = Lowest(layup.minFrameCount);
        }
        if (GetPlayerState<PlayerState_Dunk>(player, PlayerState.State.eDunk) is { } dunk)
        {
            report.roundplayerdunkcount = dunk.roundplayerdunkcount;
            report.roundplayerdunkhitcount = dunk.roundplayerdunkhitcount;
            report.roundplayerdunkinterferehitcount = dunk.roundplayerdunkinterferehitcount;
            report.roundplayerdunkblockhitcount = dunk.roundplayerdunkblockhitcount;
            report.roundplayerdunkframemin = Lowest(dunk.minFrameCount);
        }
        if (GetPlayerState<PlayerState_CrossOver>(player, PlayerState.State.eCrossOver) is { } crossOver)
        {
            report.roundplayercrossovercount = (uint)crossOver.count;
            report.roundplayercrossoverAtDefencecount = (uint)crossOver.defendedCount;
            report.roundplayercrossoverframemin = Lowest(crossOver.minFrameCount);
        }
        if (GetPlayerState<PlayerState_Block>(player, PlayerState.State.eBlock) is { } block)
        {
            report.roundplayerblockcount = (uint)block.count;
            report.roundplayerblocksuccesscount = (uint)block.succCount;
            report.roundplayerblocksuccessanglecount = (uint)block.outAngleSuccCount;
            report.roundplayerblocksuccessframecount = (uint)block.outTimeRangeSuccCount;
            report.roundplayerblocksuccessdistancemax = Scale(block.maxDist2TargetOnSucc);
        }
        if (GetPlayerState<PlayerState_Steal>(player, PlayerState.State.eSteal) is { } steal)
        {
            report.roundplayerstealscount = (uint)steal.count;
            report.roundplayerstealssuccesscount = (uint)steal.succCount;
            report.roundplayerstealssuccessdistancemax = Scale(steal.maxDist2Target);
        }
        if (GetPlayerState<PlayerState_Rebound>(player, PlayerState.State.eRebound) is { } rebound)
        {
            report.roundplayerreboundcount = (uint)rebound.count;
            report.roundplayerreboundsuccesscount = (uint)rebound.succCount;
            report.roundplayerreboundsuccessdistancemax = Scale(rebound.maxDist2BasketOnSucc);
            report.roundplayerreboundsuccessballdistancemax = Scale(rebound.maxDist2BallOnSucc);
        }
        if (GetPlayerState<PlayerState_BodyThrowCatch>(player, PlayerState.State.eBodyThrowCatch) is { } dive)
        {
            report.roundplayerpickupballcount = (uint)dive.count;
            report.roundplayerpickupballdistancemax = Scale(dive.maxDist2BallOnSucc);
            report.roundplayerpickupballheightcount = Scale(dive.maxBallHeightOnSucc);
            report.roundplayerpickupframemin = Lowest(dive.minFrameCount);
        }

        void AddStaminaCosts(int place, PlayerState.State id)
        {
            if (GetPlayerBaseState(player, id) is not { } state)
                return;
            Set(report, $"roundskill{place}castendurancemax", (uint)state.maxStaminaCost);
            Set(report, $"roundskill{place}castendurancemin", Lowest(state.minStaminaCost));
        }
    }

    /// <summary>The best that each of the account's players reached, in the mode in which an account has three.</summary>
    static void AddRecords(Core.SecurityEndGame report, int index, Player player)
    {
        var role = $"roundrole{index + 1}";
        Set(report, role + "speedmax", Scale(player.maxVelocity));
        if (GetPlayerState<PlayerState_Block>(player, PlayerState.State.eBlock) is { } block)
        {
            Set(report, role + "blocksuccessdistancemax", Scale(block.maxDist2TargetOnSucc));
            Set(report, role + "blocksuccessanglecount", (uint)block.outAngleSuccCount);
            Set(report, role + "blocksuccessframecount", (uint)block.outTimeRangeSuccCount);
        }
        if (GetPlayerState<PlayerState_Steal>(player, PlayerState.State.eSteal) is { } steal)
            Set(report, role + "stealssuccessdistancemax", Scale(steal.maxDist2Target));
        if (GetPlayerState<PlayerState_Rebound>(player, PlayerState.State.eRebound) is { } rebound)
        {
            Set(report, role + "reboundsuccessdistancemax", Scale(rebound.maxDist2BasketOnSucc));
            Set(report, role + "reboundsuccessballdistancemax", Scale(rebound.maxDist2BallOnSucc));
            Set(report, role + "reboundsuccessballhightmax", Scale(rebound.maxDistBall2FloorOnSucc));
        }
        if (GetPlayerState<PlayerState_BodyThrowCatch>(player, PlayerState.State.eBodyThrowCatch) is { } dive)
        {
            Set(report, role + "pickupballdistancemax", Scale(dive.maxDist2BallOnSucc));
            Set(report, role + "pickupballheightmax", Scale(dive.maxBallHeightOnSucc));
        }
    }

    void AddSkillAttributes(Core.SecurityEndGame report, int index)
    {
        var role = $"roundrole{index + 1}";
        Set(report, role + "talentattrlist", "");
        Set(report, role + "talentattrnum", "");
        for (var slot = 0; slot < SKILL_PLACES; slot++)
            SetMap(report, $"{role}skill{slot + 1}attrlist", $"{role}skill{slot + 1}attrnum", GetSkillAttrList(index, slot));
    }

    /// <summary>The report numbers its fields by role, skill and attribute.</summary>
    static void Set(Core.SecurityEndGame report, string field, object value) =>
        typeof(Core.SecurityEndGame).GetField(field)!.SetValue(report, value);

    static void SetMap(Core.SecurityEndGame report, string idsField, string valuesField, OrderedDictionary<uint, uint> map)
    {
        Set(report, idsField, Join(map.Keys));
        Set(report, valuesField, Join(map.Values));
    }

    static string Join<T>(IEnumerable<T> items) => Utils.ConcatenateList(items, ",");

    /// <summary>Thousandths.</summary>
    static uint Scale(Number value) => (uint)(int)((float)value * 1000f);

    /// <summary>A minimum that was never set counts as 0.</summary>
    static uint Lowest(int minimum) => minimum == int.MaxValue ? 0 : (uint)minimum;

    static void AddAll(OrderedDictionary<uint, uint> sums, OrderedDictionary<uint, uint>? values)
    {
        foreach (var (id, value) in values ?? [])
            sums[id] = sums.GetValueOrDefault(id) + value;
    }

    static RoleBaseData? FindBaseData(Core.RoleInfoCore? role) =>
        role != null ? ConfigManager.Instance.GetConfig<BaseDataConfig>().GetConfigData(role.id) : null;

    Core.RoleInfoCore? GetRole(int index) => index < roles.Count ? roles[index] : null;

    Core.SkillSlotProto? GetSlot(int roleIndex, int slotIndex) =>
        roleIndex < allSkillSlotInfo.Count && slotIndex < allSkillSlotInfo[roleIndex].Count ? allSkillSlotInfo[roleIndex][slotIndex] : null;

    uint GetAttr(int index, string symbol) =>
        index < finallAttrs.Count ? finallAttrs[index].attrs.GetValueOrDefault(symbol) : 0;

    uint GetHedgeLevel(int index, uint attribute) =>
        index < hedgingLevels.Count ? hedgingLevels[index].GetValueOrDefault(attribute) : 0;

    Core.BadgeBook? FindBadgeBook(Core.RoleInfoCore role) =>
        role.badge_book_id != 0 ? badgeInfo?.badge_book.Find(book => book.id == role.badge_book_id) : null;

    static Core.VocationList? FindDrill(Core.RoleInfoCore role, Core.DrillInfo? drills)
    {
        var place = (FindBaseData(role)?.position ?? 0) - 1;
        return drills != null && place >= 0 && place < drills.vocation_list.Count ? drills.vocation_list[place] : null;
    }
}
