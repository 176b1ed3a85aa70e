namespace Courtlark.Services;

/// <summary>The newest online matches, for clients to replay.</summary>
sealed class Records
{
    const int KEPT = 50;

    /// <summary>Nobody displaces more of the others' matches than this by playing on and on.</summary>
    const int SHARE = 10;

    /// <summary>Ten seconds. No match that is played ends sooner, not even the shortest duel.</summary>
    const int FEWEST_TURNS = 200;

    readonly DiskQueue saving, loading;
    readonly ServiceOptions options;
    readonly FailureLog failures;
    readonly MatchShelf shelf;
    readonly HashSet<User> awaitingList = [], awaitingMatch = [];

    /// <summary>The encoded answer to everybody who asks.</summary>
    volatile byte[] list;

    /// <param name="saving">Also saves the accounts, so that a match is listed before its players get their results.</param>
    /// <param name="loading">One of its own: whoever asks for matches delays no save.</param>
    public Records(Router router, DiskQueue saving, DiskQueue loading, ServiceOptions options)
    {
        (this.saving, this.loading, this.options, failures) = (saving, loading, options, new(options));
        shelf = new(Path.Combine(options.DataFolder, "matches"), KEPT, (path, content) => SafeFile.Write(path, content), SHARE);
        list = Codec.Encode(shelf.List());
        router.OnPlatform<MessageMatchRecordListReq>(MsgID.MessageMatchRecordListReqID, (user, _) => awaitingList.Add(user));
        router.OnPlatform<MessageMatchRecordReq>(MsgID.MessageMatchRecordReqID, Send);
    }

    /// <inheritdoc cref="MatchShelf.NewestId"/>
    public ulong NewestId => shelf.NewestId;

    /// <summary>However often somebody has asked for the list since the last step, he gets it once.</summary>
    public void Step()
    {
        foreach (var user in awaitingList)
            user.Link?.Send(MsgID.MessageMatchRecordListRspID, list);
        awaitingList.Clear();
    }

    /// <summary>What he asks for while he waits for a match is passed over.</summary>
    void Send(User user, MessageMatchRecordReq request)
    {
        if (awaitingMatch.Add(user))
            loading.Do(() => Codec.Encode(new MessageMatchRecordRsp { data = ulong.TryParse(request.room_id, out var id) ? Load(id) : null }), answer =>
            {
                awaitingMatch.Remove(user);
                user.Link?.Send(MsgID.MessageMatchRecordRspID, answer);
            });
    }

    /// <param name="turns">Of a match that is over.</param>
    public void Save(Lineup lineup, TeamMatchData report, List<FrameInfo> turns)
    {
        if (turns.Count >= FEWEST_TURNS)
            saving.Do(() => Write(lineup, report, turns));
    }

    void Write(Lineup lineup, TeamMatchData report, List<FrameInfo> turns)
    {
        var record = new MatchRecordData
        {
            match_time = (uint)options.Time.GetUtcNow().ToUnixTimeSeconds(),
            room_id = lineup.RoomId,
            match_data = lineup.Data,
            frames = new() { frames = { turns } },
        };
        try
        {
            shelf.Save(record, report.home_score, report.away_score, address: lineup.Address);
            list = Codec.Encode(shelf.List());
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            options.Log($"The record of match {lineup.RoomId} is lost: {error.Message}");
        }
    }

    MatchRecordData? Load(ulong id)
    {
        try
        {
            return shelf.Load(id);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or MessageException)
        {
            failures.Add($"The record of match {id} cannot be read: {error.Message}");
            return null;
        }
    }
}
