namespace Courtlark.Match;

/// <summary>What the file of a local mode says about its match: the court, the length, who plays. See <see cref="GameMatchConfig"/>.</summary>
public sealed class GameMatchData
{
    public MatchType type;
    public uint sceneId;
    public Number matchTime;
    public readonly List<GameMatch.Config.TeamMember> npcList = [];
    public GameMatch.Config.TeamMember? mainRole;
    public readonly List<GameMatch.Config.TeamMember> remoteList = [];
}
