using System.Buffers.Binary;
using System.Text;

namespace Courtlark.Match;

/// <summary>
/// Records what decided a match: draws, phases, states, rates. The entries are kept in pieces, one for each checked
/// turn. Where all copies agree, the piece is dropped; where they don't, everything is sent in to be compared.
/// </summary>
public class MatchTracer(bool enabled)
{
    /// <summary>Off, nothing is recorded, and every operation costs this one test.</summary>
    public bool enabled = enabled;
    public GameMatch? match;

    readonly SortedDictionary<int, List<MatchTraceEntry>> _entryMap = [];
    List<MatchTraceEntry> _curEntryList = [];

    public MatchTraceData traceData { get; } = new();

    public void Log(TraceType type, params ReadOnlySpan<int> values)
    {
        if (enabled)
            Write(type, values);
    }

    public void Log(TraceType type, int a, string text)
    {
        if (enabled)
            Write(type, [a, Hash(text)]);
    }

    public void Log(TraceType type, int a, string text, Number b)
    {
        if (enabled)
            Write(type, [a, Hash(text), b.raw]);
    }

    public void Log(TraceType type, int a, int b, PrecNumber c)
    {
        if (enabled)
            Write(type, [a, b, c.raw]);
    }

    public void Log(TraceType type, int a, int b, int c, Number d)
    {
        if (enabled)
            Write(type, [a, b, c, d.raw]);
    }

    public void Log(TraceType type, int a, Vector3 v)
    {
        if (enabled)
            Write(type, [a, v.x.raw, v.y.raw, v.z.raw]);
    }

    public void Log(TraceType type, int a, int b, Number c, Number d, Number e)
    {
        if (enabled)
            Write(type, [a, b, c.raw, d.raw, e.raw]);
    }

    public void Log(TraceType type, int a, int b, PrecNumber c, PrecNumber d, PrecNumber e)
    {
        if (enabled)
            Write(type, [a, b, c.raw, d.raw, e.raw]);
    }

    public void Log(TraceType type, int a, int b, int c, int d, string text, Number e)
    {
        if (enabled)
            Write(type, [a, b, c, d, Hash(text), e.raw]);
    }

    public void Log(TraceType type, int a, int b, int c, Vector3 v)
    {
        if (enabled)
            Write(type, [a, b, c, v.x.raw, v.y.raw, v.z.raw]);
    }

    public void Log(TraceType type, int a, Number b, Vector3 v, Vector3 w)
    {
        if (enabled)
            Write(type, [a, b.raw, v.x.raw, v.y.raw, v.z.raw, w.x.raw, w.y.raw, w.z.raw]);
    }

    public void Log(TraceType type, Number a, Number b, Number c, Number d, Number e, Number f, Number g, Number h)
    {
        if (enabled)
            Write(type, [a.raw, b.raw, c.raw, d.raw, e.raw, f.raw, g.raw, h.raw]);
    }

    public void Log(TraceType type, int a, int b, PrecNumber c, PrecNumber d, PrecNumber e, PrecNumber f, PrecNumber g, PrecNumber h)
    {
        if (enabled)
            Write(type, [a, b, c.raw, d.raw, e.raw, f.raw, g.raw, h.raw]);
    }

    public void Log(TraceType type, int a, int b, Vector3 v, Quaternion q)
    {
        if (enabled)
            Write(type, [a, b, v.x.raw, v.y.raw, v.z.raw, q.x.raw, q.y.raw, q.z.raw, q.w.raw]);
    }

    public void Log(TraceType type, int a, int b, string text, Number c, Number d, Vector3 v, Quaternion q)
    {
        if (enabled)
            Write(type, [a, b, Hash(text), c.raw, d.raw, v.x.raw, v.y.raw, v.z.raw, q.x.raw, q.y.raw, q.z.raw, q.w.raw]);
    }

    public void Log(TraceType type, int a, int b, int c, int d, int e, Number f, Vector3 v, Vector3 w, Quaternion q)
    {
        if (enabled)
        {
            Write(type, [a, b, c, d, e, f.raw, v.x.raw, v.y.raw, v.z.raw, w.x.raw, w.y.raw, w.z.raw,
                q.x.raw, q.y.raw, q.z.raw, q.w.raw]);
        }
    }

    public void Log(TraceType type, int a, List<int> list)
    {
        if (enabled)
            Write(type, [a, .. list]);
    }

    /// <summary>Of each number only bits 32 to 47 and 0 to 15 are kept.</summary>
    public void Log(TraceType type, long[] numbers)
    {
        if (!enabled)
            return;
        var values = new int[numbers.Length * 2];
        for (var i = 0; i < numbers.Length; i++)
        {
            values[i * 2] = (ushort)(numbers[i] >> 32);
            values[i * 2 + 1] = (ushort)numbers[i];
        }
        Write(type, values);
    }

    /// <summary>The text as UTF-8, four bytes to a value, the first in the highest bits.</summary>
    public void Log(TraceType type, string text)
    {
        if (!enabled)
            return;
        var bytes = new byte[(Encoding.UTF8.GetByteCount(text) + 3) / 4 * 4];
        Encoding.UTF8.GetBytes(text, bytes);
        var values = new int[bytes.Length / 4];
        for (var i = 0; i < values.Length; i++)
            values[i] = BinaryPrimitives.ReadInt32BigEndian(bytes.AsSpan(i * 4));
        Write(type, values);
    }

    public void SetVersion(string version)
    {
        if (enabled)
            traceData.version = version;
    }

    public void SetDetailData(MatchDetailData data)
    {
        if (enabled)
            traceData.detail_data = data;
    }

    public void SetExitGameReq(ExitMatchType exit_type, TeamMatchData? team_data)
    {
        if (enabled)
            traceData.exit_game_req = new() { exit_type = exit_type, team_data = team_data };
    }

    public void SetExitGameResp(uint result, ExitMatchType exit_type, uint home_score, uint away_score,
        uint mark_quite_flag, uint mark_ai_flag, uint home_max_score, uint away_max_score)
    {
        if (!enabled)
            return;
        traceData.exit_game_resp = new()
        {
            result = result,
            exit_type = exit_type,
            home_score = home_score,
            away_score = away_score,
            mark_quite_flag = mark_quite_flag,
            mark_ai_flag = mark_ai_flag,
            home_max_score = home_max_score,
            away_max_score = away_max_score,
        };
    }

    public void AddRoleAttr(RoleAttrs roleAttr)
    {
        if (enabled)
            traceData.attr_data.Add(roleAttr);
    }

    public void AddSkillTrace(MatchTraceSkillInfo skillTrace)
    {
        if (enabled)
            traceData.skill_infos.Add(skillTrace);
    }

    public void AddConfigMD5(List<FileMD5> files)
    {
        if (enabled)
            traceData.config_md5.AddRange(files);
    }

    public void LogPlayerSeq(List<Player> players)
    {
        if (!enabled)
            return;
        for (var i = 0; i < players.Count; i++)
        {
            var player = players[i];
            traceData.players.Add(new() { index = i, id = (int)player.m_id, side = (int)player.m_team.m_side, name = player.m_name });
        }
    }

    /// <summary>Closes the piece of a checked turn.</summary>
    public void FinishEntryList(int turnID)
    {
        if (!enabled)
            return;
        if (!_entryMap.TryAdd(turnID, _curEntryList))
            _entryMap[turnID].AddRange(_curEntryList);
        _curEntryList = [];
    }

    /// <summary>Drops the piece of a turn on which all devices agree.</summary>
    public void DiscardEntryList(int turnID)
    {
        if (enabled)
            _entryMap.Remove(turnID);
    }

    /// <summary>Moves all pieces, by turn, and the open one into the record.</summary>
    public void Assemble()
    {
        if (!enabled)
            return;
        foreach (var entries in _entryMap.Values)
            traceData.trace_data.AddRange(entries);
        _entryMap.Clear();
        traceData.trace_data.AddRange(_curEntryList);
        _curEntryList.Clear();
    }

    void Write(TraceType type, ReadOnlySpan<int> values)
    {
        var step = match?.curGameUpdateID ?? -1;
        var entry = new MatchTraceEntry { frame_and_type = step << 16 | (int)type };
        entry.values.AddRange(values);
        _curEntryList.Add(entry);
    }

    /// <summary>The same on every machine and in every run, unlike the runtime's own.</summary>
    static int Hash(string text)
    {
        int even = 5381, odd = 5381;
        for (var i = 0; i < text.Length && text[i] != 0; i++)
        {
            if (i % 2 == 0)
                even = even * 33 ^ text[i];
            else
                odd = odd * 33 ^ text[i];
        }
        return even + odd * 1566083941;
    }
}
