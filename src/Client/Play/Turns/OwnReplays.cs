namespace Courtlark.Client;

/// <summary>The newest matches that were played on this device alone. No server knows their turns.</summary>
public static class OwnReplays
{
    const int KEPT = 30;

    /// <summary>Drills and courses are no games, and their turns alone don't decide them.</summary>
    static readonly Core.MatchType[] lessons =
    [
        Core.MatchType.MT_NEWPLAYER, Core.MatchType.MT_GAMEGUIDE1ON1, Core.MatchType.MT_FREEPRACTICE, Core.MatchType.MT_SPECALTRIN, Core.MatchType.MT_SKILLGUIDE,
    ];

    static MatchShelf Shelf => new(Path.Combine(App.DataFolder, "replays"), KEPT, File.WriteAllBytes);

    /// <summary>When a match has been played to its end.</summary>
    public static void Keep(GameMatch match)
    {
        if (match.m_config.isPVP || lessons.Contains(match.matchType))
            return;
        var now = DateTimeOffset.UtcNow;
        var record = new MatchRecordData
        {
            match_time = (uint)now.ToUnixTimeSeconds(),
            room_id = (ulong)now.ToUnixTimeMilliseconds(),
            match_data = vesk.proto.msg.core.conv.Converter.ToOrigin(match.m_config.matchData),
            frames = new() { frames = { TurnController.Instance.turns } },
        };
        foreach (var person in record.match_data.role_players.Where(person => person.acc_id == MainPlayer.Instance.AccountID))
            person.name = MainPlayer.Instance.Name ?? "";
        Guarded.Run(() => Shelf.Save(record, (uint)match.m_homeScore, (uint)match.m_awayScore));
    }

    public static MessageMatchRecordListRsp List() => Shelf.List();

    public static void Play(string id)
    {
        MatchRecordData? record = null;
        Guarded.Run(() => record = Shelf.Load(id));
        MatchReplayer.Instance.Initialize(record?.match_data, record?.frames?.frames ?? [], recordTurns: false);
    }
}
