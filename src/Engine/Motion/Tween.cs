namespace Courtlark.Engine;

/// <summary>Moves something from one value to another over time, once it is played.</summary>
public abstract class Tween : Component
{
    float wait;

    [Setting] public float Seconds { get; set; } = 1;
    [Setting] public float Delay { get; set; }
    [Setting] public Ease Ease { get; set; }

    /// <summary>Replaces the ease: how far it is, 0 to 1 and beyond, over the same range of time.</summary>
    [Setting] public Curve? Curve { get; set; }
    [Setting] public Repeat Repeat { get; set; }

    /// <summary>A number to find it by among other tweens.</summary>
    [Setting] public int Group { get; set; }

    /// <summary>Goes on while the game is paused.</summary>
    [Setting] public bool RealTime { get; set; } = true;

    /// <summary>Plays from the start whenever its object is shown.</summary>
    [Setting] public bool AutoPlay { get; set; }

    /// <summary>Called at either end. It stays set: on pooled objects assign it.</summary>
    public Action? Finished { get; set; }

    /// <summary>How much of the way is done, 0 to 1.</summary>
    public float Factor { get; set; }
    public bool Forward { get; private set; } = true;
    public bool Playing { get; private set; }

    /// <summary>Goes on from where it is, in either direction.</summary>
    public void Play(bool forward = true)
    {
        Forward = forward;
        if (!Playing || Factor is 0 or 1)
            wait = Delay;
        Playing = true;
        Enabled = true;
        Tweens.Add(this);
        if (Seconds <= 0 && Delay <= 0)
            Sample(forward ? 1 : 0);
    }

    public void Restart()
    {
        Factor = 0;
        Playing = false;
        Sample(0);
        Play();
    }

    /// <summary>Shows how it looks at a part of the way.</summary>
    public void Sample(float factor) => Apply(Curve?.At(factor) ?? Ease switch
    {
        Ease.In => factor * factor,
        Ease.Out => 1 - (1 - factor) * (1 - factor),
        Ease.InOut => Move.Smooth(factor),
        Ease.Steep => factor < 0.5f ? 8 * MathF.Pow(factor, 4) : 1 - 8 * MathF.Pow(1 - factor, 4),
        _ => factor,
    });

    internal void Advance()
    {
        var time = RealTime ? Clock.RealDelta : Clock.Delta;
        if (wait > 0)
        {
            wait -= time;
            if (wait > 0)
                return;
            time = -wait;
        }
        Factor += (Seconds > 0 ? time / Seconds : 1) * (Forward ? 1 : -1);
        var isOver = Factor >= 1 - 1e-5f && Forward || Factor <= 1e-5f && !Forward;
        if (isOver)
            TurnAround();
        Sample(Factor);
        if (isOver && Repeat == Repeat.Once)
        {
            Playing = false;
            Finished?.Invoke();
        }
    }

    internal override void JoinArea()
    {
        if (AutoPlay)
            Restart();
    }

    private protected abstract void Apply(float part);

    void TurnAround()
    {
        switch (Repeat)
        {
            case Repeat.Once:
                Factor = Forward ? 1 : 0;
                break;
            case Repeat.Loop:
                Factor -= MathF.Floor(Factor);
                break;
            case Repeat.PingPong:
                Factor = Math.Clamp(Forward ? 2 - Factor : -Factor, 0, 1);
                Forward = !Forward;
                break;
        }
    }
}

public enum Ease
{ Linear, In, Out, InOut, Steep }
public enum Repeat
{ Once, Loop, PingPong }

public abstract class Tween<T> : Tween
{
    [Setting] public T From { get; set; } = default!;
    [Setting] public T To { get; set; } = default!;

    private protected abstract T Value { get; set; }

    private protected static TTween Start<TTween>(SceneObject who, float seconds, T to) where TTween : Tween<T>, new()
    {
        var tween = who.GetOrAdd<TTween>();
        tween.Seconds = seconds;
        tween.From = tween.Value;
        tween.To = to;
        tween.Restart();
        return tween;
    }
}
