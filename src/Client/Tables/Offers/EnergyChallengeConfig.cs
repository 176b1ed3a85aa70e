namespace Courtlark.Client;

/// <summary>The time of day at which the energy challenge opens or closes.</summary>
public readonly record struct TimeLimit(int Hours, int Minutes, int Seconds)
{
    /// <summary>From "h:m:s"; the last second of an hour stands for the next hour.</summary>
    public static TimeLimit Parse(string text)
    {
        var parts = text.Split(':');
        var (hours, minutes, seconds) = (int.Parse(parts[0]), int.Parse(parts[1]), int.Parse(parts[2]));
        return minutes == 59 && seconds == 59 ? new(hours + 1, 0, 0) : new(hours, minutes, seconds);
    }
}

/// <summary>
/// A row of EnergyChallengeActivity: an opening of the energy challenge. Its dates and times of day are those of the <see cref="EventClock"/>.
/// </summary>
public struct EnergyChallengeData
{
    public int Id;
    public DateTime StartTime;
    public DateTime EndTime;
    public int LevelLimit;
    public string? ActivityIconAtlas;
    public string? ActivityIconSprite;
    public string? BackgroundAtlas;
    public string? BackgroundSprite;
    public string? ActivityDesc;
    public int WinAward;
    public int MatchCountLimit;
    public TimeLimit TimeLimitStart;
    public TimeLimit TimeLimitEnd;
    public string? TimeDesc;

    public readonly bool WhetherOpen() => StartTime <= EventClock.Now && EventClock.Now < EndTime;

    /// <summary>The daily slot includes its start but not its end, and never wraps past midnight.</summary>
    public readonly bool WhetherTimeSlot()
    {
        var now = EventClock.Now;
        int CompareTo(TimeLimit limit) => (now.Hour, now.Minute, now.Second).CompareTo((limit.Hours, limit.Minutes, limit.Seconds));
        return CompareTo(TimeLimitStart) >= 0 && CompareTo(TimeLimitEnd) < 0;
    }

    public readonly bool WhetherOpenLevel() => MainPlayer.Instance.Level >= LevelLimit;

    /// <summary>Only one reason is given: match count before level, time slot and dates.</summary>
    public readonly (bool Open, string? Reason) GetActivityCloseReason(int matchCount)
    {
        var (start, end) = (TimeLimitStart, TimeLimitEnd);
        if (matchCount >= MatchCountLimit)
            return Closed("Energy_Challenge_Match_Count", MatchCountLimit);
        if (!WhetherOpenLevel())
            return Closed("Energy_Challenge_Open_Level", LevelLimit);
        if (!WhetherTimeSlot())
            return Closed("Energy_Challenge_Match_Time_Slot", start.Hours, start.Minutes, start.Seconds, end.Hours, end.Minutes, end.Seconds);
        return WhetherOpen() ? (true, null) : Closed("Energy_Challenge_Match_Time", StartTime, EndTime);
    }

    static (bool, string?) Closed(string text, params object[] values) => (false, string.Format(GameSystem.Instance.ConstStringConfigData.GetInfoByName(text), values));
}

/// <summary>When the energy challenge is open, and for whom.</summary>
public sealed class EnergyChallengeConfig : ConfigBase
{
    /// <summary>Of all four files of the energy challenge.</summary>
    internal const TableOptions OPTIONS = TableOptions.LineFeeds | TableOptions.NoSurplusCells;

    readonly OrderedDictionary<int, EnergyChallengeData> challenges = [];

    public EnergyChallengeConfig() => RegisterTable("EnergyChallengeActivity", Read, OPTIONS);

    void Read(TableRow row)
    {
        var challenge = new EnergyChallengeData
        {
            Id = row.Int("id"),
            StartTime = row.Date("start_time"),
            EndTime = row.Date("end_time"),
            LevelLimit = row.Int("level"),
            ActivityDesc = row.TextOrNull("desc"),
            WinAward = row.Int("win_award"),
            MatchCountLimit = row.Int("match_limit"),
            TimeLimitStart = TimeOfDay(row, "time_limit_start"),
            TimeLimitEnd = TimeOfDay(row, "time_limit_end"),
            TimeDesc = row.TextOrNull("time_desc"),
        };
        (challenge.ActivityIconAtlas, challenge.ActivityIconSprite) = row.Halves("enter_icon", '@');
        (challenge.BackgroundAtlas, challenge.BackgroundSprite) = row.Halves("background", '@');
        challenges.TryAdd(challenge.Id, challenge);
    }

    static TimeLimit TimeOfDay(TableRow row, string title) => row.TextOrNull(title) is { } text ? TimeLimit.Parse(text) : default;

    /// <summary>The first challenge that is open now; all zeros when none is.</summary>
    public EnergyChallengeData GetEnergyChallengeData() => challenges.Values.FirstOrDefault(challenge => challenge.WhetherOpen());
}
