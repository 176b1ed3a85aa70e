namespace Courtlark.Services;

/// <summary>Makes the record of an account that the platform sends to its client.</summary>
static class PlayerRecord
{
    public const uint LEVEL = 1;
    public const uint BADGE_BOOK = 1;

    const uint SEASON = 1;
    const uint FULL_CREDIT = 100;
    const int STORES = 7;
    const uint REWARD_TAKEN = 3;

    public static PlayerInfo Of(Account account, Rules rules) => Whole(new PlayerInfo
    {
        acc_id = account.PlayerId,
        acc_id_str = $"{account.PlayerId}",
        acc_name = account.Name,
        name = account.Name,
        zone_id = Account.ZONE,
        level = LEVEL,
        create_step = account.CreateStep,
        create_time = (uint)account.CreatedAt,
        captain = account.Roles[0],
        gold = account.Gold,
        diamond_free = account.Purse.GetValueOrDefault((uint)DataInfo.DataType.DIAMOND_FREE),

        // With a fight power of 0 the client would calculate and report it at every sign-in.
        fight_power = 1,
        extra_info = Extra(account, rules),
        simple_info = Whole(new ExtraSimpleInfo { basketball = 1, skin_ball_id = StarterKit.BallSkinOf(account, rules) }),
        complex_info = Whole(new ExtraComplexInfo
        {
            partner_info = Whole(StarterKit.PartnersOf(account, rules)),
            title_info = { rules.TitlesOf(account).Select(title => new TitleInfo { title_id = title.Id }) },
            cur_title_id = rules.TitleOf(account),
            watch_match_info = Watching(),
        }),
        credit_info = new() { score = FULL_CREDIT },
        badge_info = Badges(),
        guide_info = new() { info = { account.Guides.Select(guide => new KeyValueData { id = guide.Key, value = guide.Value ? 1u : 0 }) } },
        pvp_ladder_score = account.Ladder.Score,
        pvp_ladder = Ladder(account.Ladder),
        qualifying_newer_score = account.Ranked.Score,
        qualifying_newer = Ranked(account.Ranked, account.ScreamScore, rules),
    });

    /// <summary>The client reads records without asking whether they are there, so those that say nothing are sent empty.</summary>
    static T Whole<T>(T message) where T : Message
    {
        foreach (var part in typeof(T).GetProperties())
            if (part.PropertyType.IsSubclassOf(typeof(Message)) && part.GetValue(message) == null)
                part.SetValue(message, Activator.CreateInstance(part.PropertyType));
        return message;
    }

    /// <summary>Watching earns nothing. A client that thinks otherwise asks whoever leaves whether he gives that up.</summary>
    public static WatchMatchInfo Watching() => new() { day_award_state = REWARD_TAKEN };

    public static BadgeInfo Badges() => new() { badge_book = { new() { id = BADGE_BOOK, been_used = 1 } } };

    public static UpdatePlayerData Purse(Account account) => new()
    {
        player_data = { account.Purse.Select(held => new DataInfo { name = held.Key, value_type = DataInfo.ValueType.VT_INT32, value_int = (int)held.Value }) },
    };

    public static RefreshQualifyingNewerInfo RankedNow(Account account, Rules rules) => new()
    {
        info = Ranked(account.Ranked, account.ScreamScore, rules),
        qualifying_newer_score = account.Ranked.Score,
    };

    static ExtraInfo Extra(Account account, Rules rules) => Whole(new ExtraInfo
    {
        roles = { RolesOf(account, rules).Select(id => Role(account, id, rules)) },
        goods = { new() { category = GoodsCategory.GC_SKILL, item = { RolesOf(account, rules).SelectMany(id => SkillSlots(id, rules)).Select(SkillGoods) } } },
        store_info = { Enumerable.Range(0, STORES).Select(_ => new StoreInfo()) },
        practice = { account.PassedDrills.Select(id => new PracticeInfo { id = id, finished = 1, complete = 1 }) },
        client_settings = { account.ClientSettings.Select(setting => new StringKeyValueData { key = setting.Key, value = setting.Value }) },
    });

    /// <summary>There is no shop to get others from, so an account has all, its first ones before the rest.</summary>
    static IEnumerable<uint> RolesOf(Account account, Rules rules) => account.Roles.Union(rules.Roles);

    static RoleInfo Role(Account account, uint id, Rules rules) => new()
    {
        id = id,
        acc_id = $"{account.PlayerId}",
        level = 1,
        quality = 1,
        star = 1,
        grade = 1,
        identity = 1,
        badge_book_id = BADGE_BOOK,
        is_show_fashion = StarterKit.ShowsOutfit(id),
        fashion_slot_info = { StarterKit.OutfitOf(id) },
        skill_slot_info = { SkillSlots(id, rules) },
        goal_show_slot_info = { StarterKit.GoalShowsOf(id, rules) },
    };

    /// <summary>A role has one such skill at most, so the role's id serves as the item's.</summary>
    public static SkillSlotProto[] SkillSlots(uint role, Rules rules) => rules.Skills.TryGetValue(role, out var skill)
        ? [new() { id = 1, is_unlock = 1, skill_uuid = $"{role}", skill_id = skill, skill_level = 1 }]
        : [];

    static GoodsProto SkillGoods(SkillSlotProto slot) =>
        new() { uuid = slot.skill_uuid, id = slot.skill_id, category = GoodsCategory.GC_SKILL, num = 1, level = slot.skill_level, is_equip = 1 };

    static PvpLadderInfo Ladder(Standing standing) => new()
    {
        season = SEASON,
        race_times = standing.Matches,
        win_times = standing.Wins,
        winning_streak = standing.Streak,
        max_winning_streak = standing.BestStreak,
        max_score = standing.BestScore,
        mvp_times = standing.Mvps,
    };

    static QualifyingNewerInfo Ranked(Standing standing, uint screamScore, Rules rules) => new()
    {
        season = SEASON,
        race_times = standing.Matches,
        win_times = standing.Wins,
        winning_streak = standing.Streak,
        max_winning_streak = standing.BestStreak,
        max_score = standing.BestScore,
        max_history_score = standing.BestScore,
        mvp_times = standing.Mvps,
        scream_score = screamScore,
        is_star = rules.IsLegend(standing.Score) ? 1u : 0,
    };
}
