using System.Globalization;

namespace Courtlark.Match;

/// <summary>A row of QualifyingDayAwards: the daily awards of a band of ranks.</summary>
public sealed class DataById
{
    public uint rank_min;
    public uint rank_max;
    public List<QualifyingAwardsData> databyid = [];
}

/// <summary>A daily award in ranked matches, and how much of it.</summary>
public sealed class QualifyingAwardsData
{
    public uint id;
    public uint value;
    public uint type_count;
}

/// <summary>A row of QualifyingRobot: the computer team that waits in a band of ranks, and how strong it is.</summary>
public sealed class RobotTeam
{
    public uint rank_min;
    public uint rank_max;
    public uint AI_id;
    public uint level;
    /// <summary>Added to basic attributes.</summary>
    public uint basic;
    /// <summary>Multiplies contest attributes.</summary>
    public float hedging;
    public List<RobotPlayer> robotTeam = [];
}

/// <summary>A player of a <see cref="RobotTeam"/>.</summary>
public sealed class RobotPlayer
{
    public uint star;
}

/// <summary>A row of QualifyingBuyTimes: the price of one more attempt.</summary>
public sealed class QualifyingConsume
{
    public uint buy_times;
    public uint consume_type;
    public uint consume_value;
}

/// <summary>Ranked matches: the computer teams that are met there, the daily awards, and the price of further attempts.</summary>
public sealed class QualifyingConfig : ConfigBase
{
    public readonly List<DataById> DayAwardsData = [];
    public readonly List<RobotTeam> RobotPlayerData = [];
    public readonly List<QualifyingConsume> qualifyingConsumes = [];

    public QualifyingConfig()
    {
        RegisterTable("QualifyingDayAwards", row =>
        {
            var (min, max) = ReadRanks(row);
            var band = new DataById { rank_min = min, rank_max = max };
            for (var n = 1; n <= 3 && row.Text($"id{n}") != ""; n++)
                band.databyid.Add(new() { id = row.Strict.UInt($"id{n}"), value = row.Required.Strict.UInt($"value{n}") });
            DayAwardsData.Add(band);
        }, TableOptions.Xml);
        RegisterTable("QualifyingRobot", row =>
        {
            var (min, max) = ReadRanks(row);
            var modify = row.List("modify", '&');
            RobotPlayerData.Add(new()
            {
                rank_min = min,
                rank_max = max,
                AI_id = row.Strict.UInt("AI"),
                level = row.Strict.UInt("level"),
                basic = modify.Length == 2 ? uint.Parse(modify[0]) : 0,
                hedging = modify.Length == 2 ? float.Parse(modify[1], CultureInfo.InvariantCulture) : 1,
                robotTeam = [.. Enumerable.Range(1, 3).Select(n => new RobotPlayer { star = row.Strict.UInt($"star{n}") })],
            });
        }, TableOptions.Xml);
        RegisterTable("QualifyingBuyTimes", row => qualifyingConsumes.Add(new()
        {
            buy_times = row.UInt("buy_times"),
            consume_type = row.UInt("consume_type"),
            consume_value = row.UInt("consume_value"),
        }), TableOptions.Xml);
    }

    public DataById? GetAwardsData(uint rank)
    {
        var band = DayAwardsData.Find(band => band.rank_min <= rank && rank <= band.rank_max);
        if (band != null)
            Debug.LogFormat("--------------qualifydata:{0}", band.rank_min);
        return band;
    }

    public List<RobotPlayer> GetRobotPlayer(uint level) => GetRobotPlayerAttr(level)?.robotTeam ?? [];

    public RobotTeam? GetRobotPlayerAttr(uint level) => RobotPlayerData.Find(team => team.level == level);

    public uint RobotTeamAI(uint rank) => RobotPlayerData.Find(team => team.rank_min <= rank && rank <= team.rank_max)?.AI_id ?? 0;

    public QualifyingConsume? GetQualifyingConsume(uint times) => qualifyingConsumes.Find(row => row.buy_times == times);

    /// <summary>First and last rank, or one rank alone.</summary>
    static (uint Min, uint Max) ReadRanks(TableRow row)
    {
        var ranks = row.Strict.UInts("ranking", ',', parsedOnly: true);
        return (ranks[0], ranks[ranks.Count > 1 ? 1 : 0]);
    }
}
