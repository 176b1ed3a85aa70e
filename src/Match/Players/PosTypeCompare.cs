namespace Courtlark.Match;

/// <summary>Compares court positions as keys.</summary>
public sealed class PosTypeCompare : IEqualityComparer<PositionType>
{
    public bool Equals(PositionType x, PositionType y) => x == y;

    public int GetHashCode(PositionType x) => (int)x;
}
