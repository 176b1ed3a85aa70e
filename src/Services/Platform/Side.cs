namespace Courtlark.Services;

/// <summary>Where somebody sits in a room. The numbers travel in requests to change places.</summary>
enum Side
{
    Home = 0,
    Away = 1,
    Referee = 2,
}
