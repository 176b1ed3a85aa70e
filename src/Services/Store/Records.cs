namespace Courtlark.Services;

/// <summary>The newest online matches, for clients to replay.</summary>
sealed class Records
{
    const int KEPT = 50;

    readonly DiskQueue disk;
    readonly ServiceOptions options;
    readonly MatchShelf shelf;

    public Records(Router router, DiskQueue disk, ServiceOptions options)
    {
        (this.disk, this.options) = (disk, options);
        shelf = new(Path.Combine(options.DataFolder, "matches"), KEPT, (path, content) => SafeFile.Write(path, content));
        router.OnPlatform<MessageMatchRecordListReq>(MsgID.MessageMatchRecordListReqID,
            (user, _) => disk.Do(shelf.List, list => user.Send(MsgID.MessageMatchRecordListRspID, list)));
        router.OnPlatform<MessageMatchRecordReq>(MsgID.MessageMatchRecordReqID,
            (user, request) => disk.Do(() => Load(request.room_id), data => user.Send(MsgID.MessageMatchRecordRspID, new MessageMatchRecordRsp { data = data })));
    }

    /// <param name="turns">Of a match that is over.</param>
    public void Save(Lineup lineup, TeamMatchData report, List<FrameInfo> turns) => disk.Do(() => Write(lineup, report, turns));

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
            shelf.Save(record, report.home_score, report.away_score);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            options.Log($"The record of match {lineup.RoomId} is lost: {error.Message}");
        }
    }

    MatchRecordData? Load(string roomId)
    {
        try
        {
            return shelf.Load(roomId);
        }
        catch (Exception error) when (error is IOException or MessageException)
        {
            options.Log($"The record of match {roomId} cannot be read: {error.Message}");
            return null;
        }
    }
}
