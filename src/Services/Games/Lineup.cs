namespace Courtlark.Services;

/// <summary>Who plays a match, and the data from which every client builds it.</summary>
sealed class Lineup
{
    public const uint TURN_MILLISECONDS = 50;

    /// <summary>Seconds. The offline limit outlasts a match: the computer plays on for a side that has lost its links.</summary>
    const uint SHOT_CLOCK = 14, OVERTIME_LIMIT = 180, OFFLINE_LIMIT = 600;

    readonly Rules rules;
    readonly List<uint> computers;
    uint nextIndex;

    public Lineup(Room room, Rules rules, Random luck)
    {
        (this.rules, RoomId, Mode, Drill, Host, Sides) = (rules, room.Id, room.Mode, room.Drill, room.Host, room.Sides);
        Players = [.. room.On(Side.Home).Concat(room.On(Side.Away))];
        Referees = [.. room.On(Side.Referee).Select(member => member.User)];
        Address = Players.Select(member => member.User.Link?.Remote.Address).Distinct().ToList() is [{ } address] ? $"{address}" : null;
        IsLocal = Mode.IsLocalAlone && room.Members.Count == 1;
        Data = new()
        {
            match_type = Mode.Type,
            league_type = Mode.League,
            isPvP = IsLocal ? 0u : 1,
            random_seed = (uint)luck.Next(1, int.MaxValue),
            game_mode_id = Mode.GameModeId,
            match_time = Mode.Seconds,
            count24_time = SHOT_CLOCK,
            overtime_limit = OVERTIME_LIMIT,
            offline_time_limit = OFFLINE_LIMIT,
            scene_id = room.Scene,
            room_id = $"{RoomId}",
            update_interval = TURN_MILLISECONDS,
            enable_trace = 1,
        };
        var level = Players.Select(member => rules.OpponentLevelOf(member.User.Account.Ranked.Score)).DefaultIfEmpty().Max();
        var fitting = Opponents.UpTo(level, Mode.Computers, npc => rules.Computers[npc].Level);
        luck.Shuffle(fitting);
        // Whom a person plays comes last: nobody should meet his double.
        computers = [.. fitting.OrderBy(npc => Players.Exists(person => person.Role == rules.Computers[npc].Role))];
        Fill(room, Side.Home);
        Fill(room, Side.Away);
        if (Mode.Extra != 0)
            AddComputer(Mode.Extra, Side.Away);
    }

    public ulong RoomId { get; }
    public Mode Mode { get; }
    public uint Drill { get; }
    public User Host { get; }
    public bool IsLocal { get; }
    public MatchDetailData Data { get; }

    /// <summary>Home before away: the order of the input words in a turn.</summary>
    public List<Room.Member> Players { get; }

    public List<User> Referees { get; }

    /// <summary>Where everybody sat, for the next room.</summary>
    public Dictionary<User, Side> Sides { get; }

    /// <summary>The one from which all players have come; null when they have come from several.</summary>
    public string? Address { get; }

    /// <summary>Players who have left for good, and so have lost however it ends.</summary>
    public HashSet<User> Quitters { get; } = [];

    /// <summary>
    /// Players for whom the match counts: those who have begun to load it. For others it doesn't, as their version may lack its court.
    /// If it only counted from the first turn on, whoever quits while it loads could come back for a victory, and stay away from a defeat.
    /// </summary>
    public HashSet<User> Participants { get; } = [];

    /// <summary>Takes the id of a person or a computer player. Players that a game mode adds on the client count as the away team.</summary>
    public bool IsHome(string id) =>
        Data.role_players.Exists(person => person.acc_id == id && person.is_home_field == 1)
        || Data.npc_players.Exists(computer => $"{computer.npc_id}" == id && computer.is_home_field == 1);

    public string? NameOf(string id) =>
        Data.role_players.Find(person => person.acc_id == id)?.name ?? Data.npc_players.Find(computer => $"{computer.npc_id}" == id)?.npc_name;

    /// <summary>The computer players of a side, and the characters that they look like.</summary>
    public IEnumerable<(string Name, uint Role)> ComputersOf(Side side) =>
        from computer in Data.npc_players
        where computer.is_home_field == (side == Side.Home ? 1 : 0)
        from role in computer.npc_roles
        select (computer.npc_name, rules.Computers[role.npc_role_id].Role);

    /// <summary>A notice with match data of its own, which the caller may change.</summary>
    public NotifyGameStart Notice(string playerId, string ticket, bool rejoin) => new()
    {
        rejoin = rejoin ? 1u : 0,
        acc_id = playerId,
        session_id = ticket,
        match_data = Codec.Decode<MatchDetailData>(Codec.Encode(Data)),
        diff_data = Drill != 0 ? new() { practise = new() { practise_id = Drill } } : new(),
    };

    void Fill(Room room, Side side)
    {
        var place = 0u;
        foreach (var member in room.On(side))
            AddPerson(member, place++);
        for (; place < Mode.Places(side); place++)
            AddComputer(TakeComputer(room.On(side)), side);
    }

    uint TakeComputer(IEnumerable<Room.Member> mates)
    {
        var next = Math.Max(0, computers.FindIndex(npc => Suits(rules.Computers[npc].Role, mates)));
        var taken = computers[next];
        computers.RemoveAt(next);
        return taken;
    }

    /// <summary>Nobody plays beside his double. In a rebound storm both play the same position: it decides how early the computer jumps.</summary>
    bool Suits(uint role, IEnumerable<Room.Member> mates) => Mode.Type == MatchType.MT_REBOUND_STORM
        ? rules.PositionOf(role) == rules.PositionOf(Players[0].Role)
        : !mates.Any(mate => mate.Role == role);

    void AddPerson(Room.Member member, uint place) => Data.role_players.Add(new()
    {
        acc_id = member.User.Id,
        name = member.User.Account.Name,
        level = PlayerRecord.LEVEL,
        score = member.User.Account.Ranked.Score,
        race_times = member.User.Account.Matches,
        is_room_master = member.User == Host ? 1u : 0,
        is_home_field = member.Side == Side.Home ? 1u : 0,
        pos = place,
        badge_info = PlayerRecord.Badges(),
        skin_ball_id = StarterKit.BallSkinOf(member.User.Account, rules, Data.role_players.Select(other => other.skin_ball_id)),
        cur_title_id = rules.TitleOf(member.User.Account),
        cur_trophy = rules.TrophyOf(member.User.Account),
        cheer_team_info = CheerTeamOf(member.User.Account),
        roles = { RoleOf(member) },
    });

    MatchPartnerCheerTeamInfo CheerTeamOf(Account account)
    {
        var partners = StarterKit.PartnersOf(account, rules);
        return new() { cheer_team = partners.cheer_team, pets = { partners.pets } };
    }

    RoleInfoCore RoleOf(Room.Member member) => new()
    {
        id = member.Role,
        acc_id = member.User.Id,
        index = nextIndex++,
        level = 1,
        grade = 1,
        badge_book_id = PlayerRecord.BADGE_BOOK,
        is_show_fashion = StarterKit.ShowsOutfit(member.Role),
        fashion_slot_info = { StarterKit.OutfitOf(member.Role) },
        skill_slot_info = { PlayerRecord.SkillSlots(member.Role, rules) },
        goal_show_slot_info = { StarterKit.GoalShowsOf(member.Role, rules) },
    };

    void AddComputer(uint npc, Side side) => Data.npc_players.Add(new()
    {
        npc_id = (uint)Data.npc_players.Count + 1,
        npc_name = rules.Computers[npc].Name,
        is_home_field = side == Side.Home ? 1u : 0,
        npc_roles = { new() { npc_role_id = npc, index = nextIndex++ } },
    });
}
