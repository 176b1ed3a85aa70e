namespace Courtlark.Engine;

/// <summary>
/// Scene objects, components and assets. One that was destroyed equals null, though only for == and != ;
/// calls to it still work, so that a reference kept too long does no harm.
/// </summary>
public abstract class EngineObject
{
    static int lastId;

    public virtual string Name { get; set; } = "";
    public int Id { get; } = Interlocked.Increment(ref lastId);

    internal bool Gone { get; set; }

    /// <summary>Its counterpart in the copy that is being made.</summary>
    internal EngineObject? Twin { get; set; }

    public static bool operator ==(EngineObject? a, EngineObject? b) =>
        ReferenceEquals(a, b) || (a is null ? b!.Gone : b is null && a.Gone);

    public static bool operator !=(EngineObject? a, EngineObject? b) => !(a == b);

    public override bool Equals(object? other) => ReferenceEquals(this, other);
    public override int GetHashCode() => Id;
    public override string ToString() => $"{Name} ({GetType().Name})";
}
