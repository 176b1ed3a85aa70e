namespace Courtlark.Services;

enum SeatKind
{
    Player,

    /// <summary>Begins and gets turns like a player, but has no input word.</summary>
    Referee,

    /// <summary>Comes at any time and fetches the turns in batches.</summary>
    Spectator,
}
