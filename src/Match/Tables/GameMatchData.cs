namespace Courtlark.Match;

/// <summary>A match of a local mode as its file describes it.</summary>
public sealed class GameMatchData
{
    public MatchType type;
    public uint sceneId;
    public Number matchTime;
    public readonly List<GameMatch.Config.TeamMember> npcList = [];
    public GameMatch.Config.TeamMember? mainRole;
    public readonly List<GameMatch.Config.TeamMember> remoteList = [];
}
