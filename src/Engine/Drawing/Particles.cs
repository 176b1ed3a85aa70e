using System.Numerics;

namespace Courtlark.Engine;

public sealed class Particles : Renderer
{
    public void Play() { }
    public void Stop(bool clear = false) { }
    public bool Playing => default!;
    public float Time { get; set; } = default!;
    [Setting] public bool Loop { get; set; } = default!;
    [Setting] public float Seconds { get; set; } = default!;
    [Setting] public float Rate { get; set; } = default!;
    [Setting] public float Life { get; set; } = default!;
    [Setting] public float StartSpeed { get; set; } = default!;
    [Setting] public float StartSize { get; set; } = default!;
    [Setting] public float StartTurn { get; set; } = default!;
    [Setting] public float Spread { get; set; } = default!;
    [Setting] public float Gravity { get; set; } = default!;
    [Setting] public int Burst { get; set; } = default!;
    [Setting] public Color From { get; set; } = default!;
    [Setting] public Color To { get; set; } = default!;
    [Setting] public Vector2 Sheet { get; set; } = default!;
    [Setting] public Curve? SizeOverLife { get; set; } = default!;
}
