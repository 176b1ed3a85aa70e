namespace vesk.proto.msg.core;

/// <summary>The server's word that the match starts.</summary>
public class GameBeginResp
{
    public uint result;

    /// <summary>Not 0: the copies compare digests of their state,</summary>
    public uint enable_sync_check;

    /// <summary>every so many turns.</summary>
    public uint sync_check_interval;

    public string? room_id;
}

/// <summary>The inputs of one turn, as the server sends them to all.</summary>
public class FrameInfo
{
    /// <summary>Counts from 1 without gaps.</summary>
    public uint frame_num;

    /// <summary>One word for each account.</summary>
    public List<uint> inputs = [];

    public List<uint> client_states = [];
}

/// <summary>The turns of a match, one after the other.</summary>
public class PlayFrame
{
    public List<FrameInfo> frames = [];
}

/// <summary>A whole match as the server sends it, to be played again.</summary>
public class MatchReplayData
{
    public MatchDetailData? match_data;
    public List<FrameInfo> frames = [];
}

/// <summary>The result when the server has played a match again.</summary>
public class MatchReplayResult
{
    public string? error;
    public string? room_id;
    public MatchType match_type;
    public LeagueType league_type;
    public TeamMatchData? team_data;
}

/// <summary>A match kept by the server, with its turns.</summary>
public class MatchRecordData
{
    public uint match_time;
    public ulong room_id;
    public MatchDetailData? match_data;
    public PlayFrame? frames;
}

/// <summary>A line in the server's list of kept matches.</summary>
public class MatchRecordBased
{
    public uint match_time;
    public string? room_id;
    public MatchDetailData? match_data;
    public uint home_score;
    public uint away_score;
    public string? revision;
}

/// <summary>Asks the server for the list of kept matches.</summary>
public class MessageMatchRecordListReq;

/// <summary>The list of the matches that the server keeps.</summary>
public class MessageMatchRecordListRsp
{
    public List<MatchRecordBased> datas = [];
}

/// <summary>Asks the server for a kept match.</summary>
public class MessageMatchRecordReq
{
    public string? room_id;
}

/// <summary>The kept match that was asked for.</summary>
public class MessageMatchRecordRsp
{
    public MatchRecordData? data;
}
