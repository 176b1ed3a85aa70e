namespace Courtlark.Match;

/// <summary>The ball's in-between animation.</summary>
public class MiddleAnimation
{
    public bool onPlaying;
    public bool onStop;
    public Number diffTime = new(0, 800);
}
