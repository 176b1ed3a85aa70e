namespace Courtlark.Services;

/// <summary>A match that runs on one player's device. The services see only its report, which is his own word.</summary>
sealed record LocalMatch(Lineup Lineup, string Ticket);
