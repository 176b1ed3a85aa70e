namespace Courtlark.Client;

/// <summary>How many take part in the show after a goal.</summary>
public enum GoalTrackType
{
    single = 1,
    withTeamMate,
    withRival,
}
