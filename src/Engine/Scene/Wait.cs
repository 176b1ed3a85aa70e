namespace Courtlark.Engine;

public readonly struct Wait
{
    public static Wait Frame => default!;
    public static Wait EndOfFrame => default!;
    public static Wait Seconds(float time) => default!;
    public static Wait RealSeconds(float time) => default!;
    public static Wait Until(Func<bool> condition) => default!;
    public static Wait Until(IEnumerator<Wait> steps) => default!;
    public static Wait Until(Routine routine) => default!;
    public static Wait Until(Task task) => default!;
}
