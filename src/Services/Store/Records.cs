namespace Courtlark.Services;

/// <summary>The newest online matches, a file each, for clients to replay.</summary>
sealed class Records
{
    const int KEPT = 50;

    readonly DiskQueue disk;
    readonly ServiceOptions options;
    readonly string folder;

    public Records(Router router, DiskQueue disk, ServiceOptions options)
    {
        (this.disk, this.options) = (disk, options);
        folder = Directory.CreateDirectory(Path.Combine(options.DataFolder, "matches")).FullName;
        router.OnPlatform<MessageMatchRecordListReq>(MsgID.MessageMatchRecordListReqID,
            (user, _) => disk.Do(List, list => user.Send(MsgID.MessageMatchRecordListRspID, list)));
        router.OnPlatform<MessageMatchRecordReq>(MsgID.MessageMatchRecordReqID,
            (user, request) => disk.Do(() => Load(request.room_id), data => user.Send(MsgID.MessageMatchRecordRspID, new MessageMatchRecordRsp { data = data })));
    }

    /// <param name="turns">Of a match that is over.</param>
    public void Save(Lineup lineup, List<FrameInfo> turns) => disk.Do(() => Write(lineup, turns));

    void Write(Lineup lineup, List<FrameInfo> turns)
    {
        var record = new MatchRecordData
        {
            match_time = Rooms.OpenedAt(lineup.RoomId),
            room_id = lineup.RoomId,
            match_data = lineup.Data,
            frames = new() { frames = { turns } },
        };
        try
        {
            SafeFile.Write(PathOf(lineup.RoomId), Codec.Encode(record));
            foreach (var old in NewestFirst().Skip(KEPT))
                File.Delete(PathOf(old));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            options.Log($"The record of match {lineup.RoomId} is lost: {error.Message}");
        }
    }

    MessageMatchRecordListRsp List() =>
        new() { datas = { NewestFirst().Select(id => new MatchRecordBased { room_id = $"{id}", match_time = Rooms.OpenedAt(id) }) } };

    MatchRecordData? Load(string roomId)
    {
        if (!ulong.TryParse(roomId, out var id) || !File.Exists(PathOf(id)))
            return null;
        try
        {
            return Codec.Decode<MatchRecordData>(File.ReadAllBytes(PathOf(id)));
        }
        catch (Exception error) when (error is IOException or MessageException)
        {
            options.Log($"{PathOf(id)} cannot be read: {error.Message}");
            return null;
        }
    }

    IEnumerable<ulong> NewestFirst() => Directory.GetFiles(folder, "*.bytes")
        .Select(file => ulong.TryParse(Path.GetFileNameWithoutExtension(file), out var id) ? id : 0).Where(id => id != 0).OrderDescending();

    string PathOf(ulong roomId) => Path.Combine(folder, $"{roomId}.bytes");
}
