namespace Courtlark.Engine;

public sealed class Routine
{
    public bool Done => default!;
    public void Stop() { }
}
