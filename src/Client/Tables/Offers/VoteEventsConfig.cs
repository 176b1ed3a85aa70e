namespace Courtlark.Client;

/// <summary>A row of VoteEvents: a vote event. Its times are those of the <see cref="EventClock"/>.</summary>
public struct VoteEventsData
{
    public int ID;
    public DateTime StartTime;
    public DateTime EndTime;
    public string? BackgroundAtlas;
    public string? BackgroundSprite;
    public string? ButtonAtlas;
    public string? ButtonSprite;
    public string? Desc;
    public int LimitLevel;
    public int AwardId;

    /// <summary>-1 before the event, 0 while it runs, 1 after it.</summary>
    public readonly int GetVoteEventsStatus() => EventClock.Now < StartTime ? -1 : EventClock.Now > EndTime ? 1 : 0;

    public readonly string GetVoteEventsTimeDesc() => FormattableString.Invariant($"{StartTime:yyyy-MM-dd} ~ {EndTime:yyyy-MM-dd}");
}

/// <summary>Vote events and their dates.</summary>
public sealed class VoteEventsConfig : ConfigBase
{
    public OrderedDictionary<int, VoteEventsData> voteEventsConfigDic = [];

    public VoteEventsConfig() => RegisterTable("VoteEvents", Read, TableOptions.LineFeeds | TableOptions.NoSurplusCells);

    void Read(TableRow row)
    {
        var vote = new VoteEventsData
        {
            ID = row.Int("id"),
            StartTime = row.Date("start_time"),
            EndTime = row.Date("end_time"),
            Desc = row.TextOrNull("desc"),
            LimitLevel = row.Int("limit_level"),
            AwardId = row.Int("award_id"),
        };
        (vote.BackgroundAtlas, vote.BackgroundSprite) = row.Halves("background", '@');
        (vote.ButtonAtlas, vote.ButtonSprite) = row.Halves("icon", '@');
        voteEventsConfigDic.TryAdd(vote.ID, vote);
    }

    /// <summary>The first event that runs now; all zeros when none does.</summary>
    public VoteEventsData GetVoteEventsData() => voteEventsConfigDic.Values.FirstOrDefault(vote => vote.GetVoteEventsStatus() == 0);
}
