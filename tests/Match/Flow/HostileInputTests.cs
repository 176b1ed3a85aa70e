namespace Courtlark.Match.Tests;

/// <summary>Whatever a server or another player sends, every step ends, and without an exception. On the game's own tables.</summary>
[Collection(OwnTables.Alone)]
public class HostileInputTests : IClassFixture<PlayTables>
{
    /// <summary>Only an endless loop takes this long.</summary>
    static readonly TimeSpan patience = TimeSpan.FromMinutes(4);

    static readonly uint[] extremes = [0, 1, 2, 3, 6, 7, 16, 255, 1001, 1018, 9999, 10000, 10001, 10031, 65536, 1 << 21, int.MaxValue, 1u << 31, (1u << 31) + 1, uint.MaxValue];

    public static TheoryData<MatchType, int, int> Modes => new()
    {
        { MatchType.MT_NORMAL, 3, 3 }, { MatchType.MT_1V1PLUS, 1, 1 }, { MatchType.MT_DOUBLE, 2, 2 }, { MatchType.MT_WHEEL_NORMAL, 3, 3 },
        { MatchType.MT_BULLFIGHT, 1, 1 }, { MatchType.MT_REBOUND_STORM, 1, 2 }, { MatchType.MT_BLOCK_STORM, 1, 1 },
        { MatchType.MT_MASSBALL, 1, 1 }, { MatchType.MT_GRABZONE, 1, 1 }, { MatchType.MT_GRABPOINT, 1, 1 },
    };

    /// <summary>Set COURTLARK_ROUNDS for a longer search.</summary>
    static int Rounds => int.TryParse(Environment.GetEnvironmentVariable("COURTLARK_ROUNDS"), out var rounds) ? rounds : 12;

    [Theory]
    [MemberData(nameof(Modes))]
    public Task Any_input_words_are_played_and_the_tables_lack_nothing(MatchType type, int home, int away) => Search(Rounds, dice =>
    {
        using var log = new LogCapture();
        Play(TestMatch.Begin(Data(type, home, away, dice)), dice, turns: 1500);
        if (log.Warnings.Find(line => line.StartsWith("Table gap")) is { } gap)
            Assert.Fail(gap);
    });

    [Theory]
    [MemberData(nameof(Modes))]
    public Task Mutated_match_data_are_refused_or_played(MatchType type, int home, int away) => Search(Rounds * 8, dice =>
    {
        var data = Data(type, home, away, dice);
        for (var mutations = dice.Next(1, 5); mutations > 0; mutations--)
            Mutate(data, dice);
        if (new GameMatchFactory().CreateMatch(data) is not { } match)
            return;
        match.Begin(new() { sync_check_interval = 10 });
        Play(match, dice, turns: 500);
    });

    [Theory]
    [InlineData(0u)]
    [InlineData(2147483647u)]
    [InlineData(2147483649u)]
    public void A_seed_that_sticks_is_replaced(uint seed)
    {
        var data = TestMatch.Data(MatchType.MT_NORMAL);
        data.random_seed = seed;
        var random = TestMatch.Create(data).m_random;
        Assert.NotEqual(random.RandomInt(), random.RandomInt());
    }

    [Theory]
    [InlineData(0u)]
    [InlineData(1u)]
    public void In_a_duel_with_the_computer_the_person_takes_the_opening_throw(uint computerIsHome)
    {
        for (var seed = 1u; seed <= 8; seed++)
        {
            var data = TestMatch.Data(MatchType.MT_BULLFIGHT, 1 - (int)computerIsHome, (int)computerIsHome);
            data.random_seed = seed;
            data.npc_players.Add(new() { npc_id = 1, is_home_field = computerIsHome, npc_roles = { new() { npc_role_id = 1002 } } });
            Assert.False(((GameMatch_BullFight)TestMatch.Begin(data)).throwStartPlayer!.isNPC);
        }
    }

    [Fact]
    public void The_rules_can_be_closed_after_asking_the_computer_to_play()
    {
        var match = ComputerMatch.Begin(MatchType.MT_BLOCK_STORM, 1, 1, seed: 1);
        match.StepTo(MatchState.State.eShowRule);
        match.Step(Command.AutoMatch);
        match.Step(Command.EndShowRule);
        Assert.False(match.IsInState(MatchState.State.eShowRule));
    }

    /// <summary>Each round has its own seed, which a failure names.</summary>
    static Task Search(int rounds, Action<System.Random> play) => Task.Run(() =>
    {
        List<string> failures = [];
        for (var seed = 0; seed < rounds; seed++)
            if (Record.Exception(() => play(new(seed))) is { } error)
                failures.Add($"Round {seed}: {error}");
        Assert.True(failures.Count == 0, string.Join('\n', failures));
    }).WaitAsync(patience);

    /// <summary>Good data, with people and computer players of any roles.</summary>
    static MatchDetailData Data(MatchType type, int home, int away, System.Random dice)
    {
        var data = TestMatch.Data(type, 0, 0, dice.Next(2) == 0 ? LeagueType.LT_CHALLENGE : LeagueType.LT_CAREER);
        (data.random_seed, data.enable_trace) = ((uint)dice.Next(), 0);
        data.game_mode_id = type == MatchType.MT_BLOCK_STORM ? 3u : 0;
        for (var i = 0; i < home + away; i++)
        {
            var role = (uint)dice.Next(1001, 1019);
            if (i == 0 || dice.Next(3) > 0)
                data.role_players.Add(TestMatch.Account(100 + i, i < home, i, role));
            else
                data.npc_players.Add(new() { npc_id = (uint)i, is_home_field = i < home ? 1u : 0, npc_roles = { new() { npc_role_id = role } } });
        }
        return data;
    }

    /// <summary>Changes one field of the record or of a record below it: an extreme number, no text, a list with one entry more or less.</summary>
    static void Mutate(object record, System.Random dice)
    {
        List<(object Owner, System.Reflection.FieldInfo Field)> fields = [];
        Collect(record);
        var (owner, field) = fields[dice.Next(fields.Count)];
        if (field.GetValue(owner) is not System.Collections.IList list)
            field.SetValue(owner, Make(field.FieldType, dice));
        else if (list.Count > 0 && dice.Next(2) == 0)
            list.RemoveAt(dice.Next(list.Count));
        else
            list.Add(list.Count > 0 ? list[0] : Make(field.FieldType.GenericTypeArguments[0], dice));

        void Collect(object owner)
        {
            foreach (var field in owner.GetType().GetFields())
            {
                fields.Add((owner, field));
                if (field.GetValue(owner) is IEnumerable<object> entries)
                    foreach (var entry in entries.Where(entry => entry is not (null or string)))
                        Collect(entry);
            }
        }
    }

    static object? Make(Type type, System.Random dice)
    {
        var number = extremes[dice.Next(extremes.Length)];
        if (type == typeof(string))
            return new[] { null, "", "100", "x" }[dice.Next(4)];
        if (type.IsEnum)
            return Enum.ToObject(type, dice.Next(-1, 24));
        if (type.IsPrimitive)
            return type == typeof(uint) ? number : Convert.ChangeType(number & 127, type);
        var record = Activator.CreateInstance(type)!;
        for (var i = type.GetFields().Length; i > 0; i--)
            Mutate(record, dice);
        return record;
    }

    /// <summary>Half of the words are any 32 bits, the others real directions and commands, so that the play gets somewhere.</summary>
    static void Play(GameMatch match, System.Random dice, int turns)
    {
        var words = new uint[GameMatch.MAX_ACCOUNTS + 1];
        for (var turn = 1; turn <= turns; turn++)
        {
            var info = new TurnInfo { turnID = turn };
            for (var i = 0; i < words.Length; i++)
                if (dice.Next(6) == 0)
                    words[i] = dice.Next(2) == 0 ? AnyWord() : (uint)(dice.Next(18) | dice.Next(42) << 8);
            info.inputs.AddRange(words.Take(dice.Next(200) == 0 ? dice.Next(words.Length + 1) : GameMatch.MAX_ACCOUNTS).Select(MatchUtils.ConvertInput));
            if (dice.Next(300) == 0)
                info.client_states.Add(new() { index = dice.Next(-1, 8), state = dice.Next(4) });
            match.Update(info);
        }
        match.OnDestroy();

        uint AnyWord() => (uint)dice.NextInt64(1L << 32);
    }
}
