namespace Courtlark.Match;

/// <summary>Compares players' commands as keys.</summary>
public sealed class CommandCompare : IEqualityComparer<Command>
{
    public bool Equals(Command x, Command y) => x == y;
    public int GetHashCode(Command command) => (int)command;
}
