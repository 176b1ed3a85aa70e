namespace Courtlark.Services;

/// <summary>A kind of match that a room can be opened for: a row of Config/RoomMode.txt.</summary>
/// <param name="Home">Places of the side. Computer players take those that no person does.</param>
/// <param name="Referees">Places for people who only watch.</param>
/// <param name="Computers">The NPC rows that fill empty places. Of several levels, the people's ranked grades choose one.</param>
/// <param name="Extra">An NPC row that joins the away side beyond its places; 0 for none.</param>
/// <param name="GameModeId">A row of GameMode, which then decides time and opponents; 0 for none.</param>
/// <param name="Scenes">The courts from which each match gets one; a row of GameMode names its own.</param>
/// <param name="Seconds">Length of the match.</param>
/// <param name="IsLocalAlone">A person who is alone plays on his own device and only reports the result.</param>
sealed record Mode(MatchType Type, LeagueType League, int Home, int Away, int Referees, uint[] Computers, uint Extra, uint GameModeId, uint[] Scenes,
    uint Seconds, bool IsLocalAlone)
{
    public int Places(Side side) => side switch { Side.Home => Home, Side.Away => Away, Side.Referee => Referees, _ => 0 };
}
