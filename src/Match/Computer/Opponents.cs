namespace Courtlark.Match;

/// <summary>Chooses the computer players whom somebody meets, by how well he plays.</summary>
public static class Opponents
{
    /// <summary>Those of the highest level up to the given one; if all are above it, the weakest.</summary>
    public static T[] UpTo<T>(uint level, IReadOnlyCollection<T> computers, Func<T, uint> levelOf)
    {
        var met = computers.Select(levelOf).Order().DefaultIfEmpty().Aggregate((best, next) => next <= level ? next : best);
        return [.. computers.Where(computer => levelOf(computer) == met)];
    }
}
