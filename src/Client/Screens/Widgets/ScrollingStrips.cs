namespace Courtlark.Client;

/// <summary>A piece of a strip that scrolls to the left without end; two of them, a width apart, make it whole.</summary>
public abstract class ScrollingStrip(float start) : Component
{
    const float WIDTH = 1280;

    readonly float start = start;

    /// <summary>Units in each frame.</summary>
    [Setting] public float speed = 1;

    /// <summary>Tells scripts where the strip starts. A change moves nothing.</summary>
    [Setting] public float posx = start;

    protected override void OnStarted() => SetX(start);

    protected override void OnFrame()
    {
        var x = Object.LocalPosition.X - speed;
        SetX(x <= -WIDTH ? WIDTH : x);
    }

    public void set_y(uint y) => Object.LocalPosition = Object.LocalPosition with { Y = y };

    void SetX(float x) => Object.LocalPosition = Object.LocalPosition with { X = x };
}

public sealed class DBG_0() : ScrollingStrip(0);

public sealed class DBG_1() : ScrollingStrip(1280);
