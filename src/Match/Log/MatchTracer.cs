using System.Buffers.Binary;
using System.Text;

namespace Courtlark.Match;

/// <summary>
/// Records what decided a match: draws, phases, states, rates. The entries are kept in pieces, one for each checked
/// turn. Where all copies agree, the piece is dropped; where they don't, everything is sent in to be compared.
/// </summary>
public class MatchTracer(bool enabled)
{
    /// <summary>Off, nothing is recorded, and nothing allocated.</summary>
    public bool enabled = enabled;
    public GameMatch? match;

    readonly SortedDictionary<int, List<MatchTraceEntry>> _entryMap = [];
    List<MatchTraceEntry> _curEntryList = [];

    public MatchTraceData traceData { get; } = new();

    public void Log(TraceType type, params ReadOnlySpan<TraceValue> values)
    {
        if (!enabled)
            return;
        var entry = Add(type);
        foreach (var value in values)
            value.WriteTo(entry.values);
    }

    /// <summary>The text as UTF-8, four bytes to a value, the first in the highest bits.</summary>
    public void Log(TraceType type, string text)
    {
        if (!enabled)
            return;
        var bytes = new byte[(Encoding.UTF8.GetByteCount(text) + 3) / 4 * 4];
        Encoding.UTF8.GetBytes(text, bytes);
        var entry = Add(type);
        for (var i = 0; i < bytes.Length; i += 4)
            entry.values.Add(BinaryPrimitives.ReadInt32BigEndian(bytes.AsSpan(i)));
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

    MatchTraceEntry Add(TraceType type)
    {
        var step = match?.curGameUpdateID ?? -1;
        var entry = new MatchTraceEntry { frame_and_type = step << 16 | (int)type };
        _curEntryList.Add(entry);
        return entry;
    }
}
