namespace Courtlark.Match;

/// <summary>
/// What is regular about a buff class. The class itself holds only what is special about its kind.
/// </summary>
/// <param name="name">The kind that the class makes; the rows of the talent table name it.</param>
/// <param name="starts">The state a new buff is put into. Without one the class starts itself.</param>
/// <param name="timed">The buff ends when its time has run out, in whatever state it is.</param>
/// <param name="resets">False for a kind that does not hear a reset: to set it None changes the state and tells nobody.</param>
/// <param name="greeting">A line for the log when one is built.</param>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class KindAttribute(
    SkillBuff.BName name,
    SkillBuff.BState starts = KindAttribute.STARTS_ITSELF,
    bool timed = false,
    bool resets = true,
    string? greeting = null) : Attribute
{
    const SkillBuff.BState STARTS_ITSELF = (SkillBuff.BState)(-1);

    public SkillBuff.BName Name => name;
    public SkillBuff.BState? Starts => starts == STARTS_ITSELF ? null : starts;
    public SkillBuff.Type Type => timed ? SkillBuff.Type.TimeLimit : SkillBuff.Type.Permanent;
    public bool Resets => resets;
    public string? Greeting => greeting;
}

/// <summary>Who gets the feedback that the talent's row names, while the talent is built.</summary>
/// <param name="receivers">Rivals come before team-mates, each side in team order.</param>
/// <param name="credited">The receivers remember the holder, whose statistics count what the feedback achieves.</param>
/// <param name="optional">Rows without a feedback are fine.</param>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class GivesAttribute(To receivers, bool credited = false, bool optional = false) : Attribute
{
    public To Receivers => receivers;
    public bool Credited => credited;
    public bool Optional => optional;
}

[Flags]
public enum To
{
    Rivals = 1,
    /// <summary>The holder's team without him.</summary>
    Mates = 2,
    Self = 4,
    Team = Mates | Self,
}
