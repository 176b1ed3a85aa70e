namespace Courtlark.Services;

/// <summary>What the services read of the content. They read it themselves: the table manager belongs to the client in the same process.</summary>
sealed class Rules
{
    /// <summary>The scream scores at which a player is kept in this sub-grade, and at which he gets a star. 0 for never.</summary>
    public readonly record struct SubGrade(uint Number, uint Protection, uint FullBar);

    /// <summary>A computer player: a row of NPC.</summary>
    /// <param name="Role">The character that he looks like.</param>
    public readonly record struct Computer(string Name, uint Role, uint Level);

    /// <summary>A ball or a pet.</summary>
    /// <param name="Gold">It comes to whoever has this much.</param>
    public readonly record struct Prize(uint Id, uint Gold);

    /// <summary>What a title is awarded for; the numbers are those of its table.</summary>
    public enum Deed
    {
        Matches = 1,
        Wins = 2,
    }

    /// <param name="Way">What earns it: a sentence without its full stop.</param>
    public sealed record Title(uint Id, string Name, string Way, Deed Deed, uint Times);

    /// <summary>An expression travels as a quick message with this added to its id.</summary>
    const uint EXPRESSION_BASE = 10_000_000;

    /// <summary>The highest section of the ranked grades.</summary>
    const uint LEGEND = 11;

    readonly record struct Grade(uint Score, uint Section, uint SubGrade, uint OpponentLevel, uint Trophy);

    static readonly string[] firstRoleSettings = ["gInitalFirstRoleID", "gInitalSecondRoleID", "gInitalThirdRoleID"];

    readonly string folder;
    readonly List<(uint Id, List<uint> Positions)> goalShows = [];
    readonly List<Grade> grades = [];
    readonly Dictionary<uint, SubGrade> subGrades = [];
    readonly Dictionary<uint, uint> positions = [];

    public Rules(string contentFolder)
    {
        folder = contentFolder;
        Dictionary<string, string> common = [];
        Read("Config/Common", row => common[row.Text("description")] = row.Text("value"));
        FirstRoles = [.. firstRoleSettings.Select(name => uint.TryParse(common.GetValueOrDefault(name), out var id) ? id
            : throw new IOException($"Config/Common.txt must give a role id for {name}."))];
        Read("Config/GoalShowAttr", row => goalShows.Add((row.UInt("show_id"), row.UInts("position", '&'))));
        Read("Config/RoleBase", row =>
        {
            if (row.UInt("display") == 1)
                Roles.Add(row.UInt("ID"));
            positions[row.UInt("ID")] = row.UInt("position");
            GoalShows[row.UInt("ID")] = [.. goalShows.Where(show => show.Positions.Contains(row.UInt("position"))).Select(show => show.Id)];
        });
        Read("Config/Pet", row => Pets.Add(new(row.UInt("id"), row.UInt("gold"))));
        Read("Config/SkinFXball", row =>
        {
            if (row.Text("skin_fx_ball") != "")
                BallSkins.Add(new(row.UInt("id"), row.UInt("gold")));
        });
        Read("Config/TitleSystem", row => Titles.Add(new(row.UInt("id"), row.Text("name"), row.Text("get_way"), (Deed)row.Int("unlock_condition"), row.UInt("unlock_value"))));
        Read("Config/MatchCustomMsg", row => QuickMessages.Add(row.UInt("ID")));
        Read("Config/Expression", row => QuickMessages.Add(EXPRESSION_BASE + row.UInt("ID")));
        Read("Config/NPC", row => Computers[row.UInt("NPC_ID")] = new(row.Text("name"), row.UInt("roleid"), row.UInt("level")));
        Read("Config/Practice", row => Drills[row.UInt("id")] = AwardsOf(row));
        Read("Services/Courses", row => Courses[row.UInt("record")] = row.UInt("practice"));
        Read("Config/GuideModule", row => Guides[row.UInt("id")] = []);
        Read("Services/Guides", row => Guides[row.UInt("module")] = AwardsOf(row));
        Read("Services/Skills", row => Skills[row.UInt("role")] = row.UInt("skill"));
        Read("Services/Codes", row => Codes[row.Text("code")] = AwardsOf(row));
        Read("Config/RoomMode", row => Modes.Add(ModeOf(row.Strict)));
        Read("Config/QualifyingNewer", row => grades.Add(
            new(row.UInt("score"), row.UInt("section"), row.UInt("sub_section"), row.UInt("enemy_ai"), row.UInt("trophy"))));
        Read("Config/QualifyingNewerSubGrade",
            row => subGrades[row.UInt("grade")] = new(row.UInt("grade"), row.UInt("Screamscore_protect"), row.UInt("Screamscore_addstar")));
    }

    public uint[] FirstRoles { get; }

    /// <summary>The roles that anybody may choose in a room: there is no shop to get them from.</summary>
    public HashSet<uint> Roles { get; } = [];

    public List<Mode> Modes { get; } = [];
    public Dictionary<uint, Computer> Computers { get; } = [];

    /// <summary>The awards for the first pass of each drill.</summary>
    public Dictionary<uint, Award[]> Drills { get; } = [];

    /// <summary>Progress record to the practice that it passes, for courses that the client plays without a room.</summary>
    public Dictionary<uint, uint> Courses { get; } = [];

    /// <summary>Every guide module, with what its first completion brings.</summary>
    public Dictionary<uint, Award[]> Guides { get; } = [];

    /// <summary>By role id, the skill in that role's first slot: there is no shop to get one from.</summary>
    public Dictionary<uint, uint> Skills { get; } = [];

    /// <summary>By role id, the celebrations that suit that role's position.</summary>
    public Dictionary<uint, uint[]> GoalShows { get; } = [];

    /// <summary>The best one last.</summary>
    public List<Title> Titles { get; } = [];

    public HashSet<uint> QuickMessages { get; } = [];

    /// <summary>The one for the most gold last.</summary>
    public List<Prize> Pets { get; } = [];

    /// <summary>All but the plain ball, in the same order.</summary>
    public List<Prize> BallSkins { get; } = [];

    public Dictionary<string, Award[]> Codes { get; } = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>The number of a PositionType; 0 for an unknown role.</summary>
    public uint PositionOf(uint role) => positions.GetValueOrDefault(role);

    /// <summary>The titles that he has earned, the best one last.</summary>
    public List<Title> TitlesOf(Account account)
    {
        var wins = account.Ladder.Wins + account.Ranked.Wins;
        return Titles.FindAll(title => title.Times <= (title.Deed == Deed.Wins ? wins : account.Matches));
    }

    /// <summary>The one that he wears; 0 for none yet.</summary>
    public uint TitleOf(Account account) => TitlesOf(account).LastOrDefault()?.Id ?? 0;

    public bool IsLegend(uint score) => GradeOf(score).Section >= LEGEND;

    /// <summary>The level of the computer players whom somebody with this score meets.</summary>
    public uint OpponentLevelOf(uint score) => GradeOf(score).OpponentLevel;

    /// <summary>The cup of the best grade that he has reached; 0 for none yet.</summary>
    public uint TrophyOf(Account account) => GradeOf(account.Ranked.BestScore).Trophy;

    public SubGrade SubGradeOf(uint score)
    {
        var number = GradeOf(score).SubGrade;
        return subGrades.GetValueOrDefault(number, new(number, 0, 0));
    }

    Grade GradeOf(uint score) => grades.LastOrDefault(grade => grade.Score <= score, grades[0]);

    void Read(string table, Action<TableRow> read) =>
        TableText.Read(table, File.ReadAllText(Path.Combine(folder, table + ".txt")), read, TableOptions.LineFeeds);

    static Award[] AwardsOf(TableRow row) =>
        [.. Enumerable.Range(1, 3).Select(i => new Award(row.UInt($"award_id{i}"), row.UInt($"award_value{i}"))).Where(award => award is { Id: > 0, Amount: > 0 })];

    static Mode ModeOf(TableRow row) => new((MatchType)row.Int("type"), (LeagueType)row.Int("league"), row.Int("home"), row.Int("away"), row.Int("referees"),
        [.. row.UInts("computers", '&').Where(id => id != 0)], row.UInt("extra"), row.UInt("game_mode"), [.. row.UInts("scene", '&')], row.UInt("seconds"),
        row.Int("local_alone") == 1);
}
