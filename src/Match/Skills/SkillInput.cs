namespace Courtlark.Match;

/// <summary>
/// The input that calls for a skill: a command and a direction. Two are the same when both are; no direction can be written
/// in two ways.
/// </summary>
public struct SkillInput : IEquatable<SkillInput>
{
    public EDirection moveDir;
    /// <summary>Lower and upper angle, in degrees.</summary>
    public Vector2 moveAngleRange;
    public InputDirType inputType;
    public Command cmd;

    readonly EDirection Direction => moveDir == EDirection.eNull ? EDirection.eNone : moveDir;

    public readonly bool Equals(SkillInput other) => Direction == other.Direction && cmd == other.cmd;

    public override readonly bool Equals(object? obj) => obj is SkillInput other && Equals(other);

    public override readonly int GetHashCode() => (int)Direction ^ (int)cmd;

    public static bool operator ==(SkillInput a, SkillInput b) => a.Equals(b);

    public static bool operator !=(SkillInput a, SkillInput b) => !a.Equals(b);
}
