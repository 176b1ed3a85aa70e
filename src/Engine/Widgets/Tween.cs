namespace Courtlark.Engine;

public abstract class Tween : Component
{
    [Setting] public float Seconds { get; set; } = default!;
    [Setting] public float Delay { get; set; } = default!;
    [Setting] public Ease Ease { get; set; } = default!;
    [Setting] public Curve? Curve { get; set; } = default!;
    [Setting] public Repeat Repeat { get; set; } = default!;
    [Setting] public int Group { get; set; } = default!;
    [Setting] public bool RealTime { get; set; } = default!;
    [Setting] public Action? Finished { get; set; } = default!;
    public void Play(bool forward = true) { }
    public void Restart() { }
    public void Sample(float factor) { }
    public float Factor { get; set; } = default!;
    public bool Forward => default!;
}

public enum Ease
{ Linear, In, Out, InOut, Steep }

public enum Repeat
{ Once, Loop, PingPong }

public abstract class Tween<T> : Tween
{
    [Setting] public T From { get; set; } = default!;
    [Setting] public T To { get; set; } = default!;
}
