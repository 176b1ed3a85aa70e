namespace Courtlark.Match;

/// <summary>Commands are equal when their numbers are.</summary>
public sealed class CommandCompare : IEqualityComparer<Command>
{
    public bool Equals(Command x, Command y) => x == y;
    public int GetHashCode(Command command) => (int)command;
}
