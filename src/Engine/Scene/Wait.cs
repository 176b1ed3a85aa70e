/*
 * Describes one pause of a routine as a small value: a kind, a time and a subject, of which each
 * kind uses only what it needs. The static members make one, and whoever runs the routine asks
 * IsOver, or takes Steps to run them first.
 */
namespace Courtlark.Engine;

/// <summary>What a routine waits for: yield return Wait.Seconds(2);</summary>
public readonly struct Wait
{
    readonly For what;
    readonly double until;
    readonly object? subject;

    Wait(For what, double until = 0, object? subject = null)
    {
        this.what = what;
        this.until = until;
        this.subject = subject;
    }

    public static Wait Frame => default;
    public static Wait EndOfFrame => new(For.EndOfFrame);
    /// <summary>
    /// The end is fixed when the Wait is made, not when the routine yields it.
    /// </summary>
    public static Wait Seconds(float time) => new(For.Time, Clock.Time(real: false) + time);
    public static Wait RealSeconds(float time) => new(For.RealTime, Clock.Time(real: true) + time);
    public static Wait Until(Func<bool> condition) => new(For.Condition, 0, condition);
    public static Wait Until(IEnumerator<Wait> steps) => new(For.Steps, 0, steps);
    public static Wait Until(Routine routine) => new(For.Routine, 0, routine);
    public static Wait Until(Task task) => new(For.Task, 0, task);

    /// <summary>Steps to run within the same routine before it goes on.</summary>
    internal IEnumerator<Wait>? Steps => what == For.Steps ? (IEnumerator<Wait>)subject! : null;

    internal bool IsForEndOfFrame => what == For.EndOfFrame;

    /// <summary>
    /// Times need a later frame as well, so Seconds(0) still lasts until the next one. Conditions,
    /// routines and tasks may be over in the same frame. A task that failed or was cancelled also
    /// counts as completed.
    /// </summary>
    internal bool IsOver(int sinceFrame) => what switch
    {
        For.Time => sinceFrame < Clock.Frame && Clock.Time(real: false) >= until - Clock.TOLERANCE,
        For.RealTime => sinceFrame < Clock.Frame && Clock.Time(real: true) >= until - Clock.TOLERANCE,
        For.Condition => ((Func<bool>)subject!)(),
        For.Routine => ((Routine)subject!).Done,
        For.Task => ((Task)subject!).IsCompleted,
        _ => sinceFrame < Clock.Frame,
    };

    /// <summary>
    /// Frame must stay first: Wait.Frame is the default value, whose kind is 0.
    /// </summary>
    enum For
    { Frame, EndOfFrame, Time, RealTime, Condition, Steps, Routine, Task }
}
