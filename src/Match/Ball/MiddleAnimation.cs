namespace Courtlark.Match;

/// <summary>What a ball remembers of its in-between animation.</summary>
public class MiddleAnimation
{
    public bool onPlaying;
    public bool onStop;
    public Number diffTime = new(0, 800);
}
