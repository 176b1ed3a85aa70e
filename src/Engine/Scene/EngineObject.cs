namespace Courtlark.Engine;

public abstract class EngineObject
{
    public string Name { get; set; } = default!;
    public int Id => default!;
    public static bool operator ==(EngineObject? a, EngineObject? b) => ReferenceEquals(a, b);
    public static bool operator !=(EngineObject? a, EngineObject? b) => !(a == b);
    public override bool Equals(object? other) => ReferenceEquals(this, other);
    public override int GetHashCode() => Id;
}
